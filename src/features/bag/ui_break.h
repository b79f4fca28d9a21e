// Talent cores that nobody needs become experience for their talents.
#pragma once

#include <optional>
#include <string>

#include "engine/scene/only_one.h"
#include "engine/ui/widgets.h"
#include "game.h"

namespace game {

/// The player chooses cores one by one and sees what they will bring. Until then they stay what they are.
class UI_Break final : public OnlyOne<UI_Break> {
 public:
  Ref<Object> bookGrid;     ///< cores to choose from
  Ref<Object> getShowGrid;  ///< what they bring, a cell for each talent
  Ref<Object> obj_tip;      ///< shown while nothing is chosen
  Ref<Object> obj_none;     ///< there is no core to break up
  Ref<Button> btn_canCel, btn_break;
  Ref<Object> ef_breaking;  ///< while they are broken up

  /// Who has none that may go is told so instead.
  void BtnOpenSet();
  void BtnCloseSet();
  /// Takes back what was chosen.
  void ToBackBag();
  void BtnGoBreak();

 private:
  void choose(const std::string& key);
  void listCores();
  void showLeft();
  /// `added`: the talent of which there is more just now.
  void ShowCanGetRefresh(int added = -1);
  Routine Cloud_Sysnthetic();

  OrderedMap<std::string, int> dic_key_count;  ///< chosen
  RoutineHandle breaking_;
  std::optional<OrderedMap<int, int>> gained_;  ///< experience by talent, once the service has answered
};

}  // namespace game
