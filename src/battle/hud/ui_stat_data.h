// What each hero has done in the battle, compared with the others.
#pragma once

#include <array>
#include <string>
#include <vector>

#include "engine/scene/only_one.h"
#include "engine/ui/widgets.h"
#include "game.h"

namespace game {

/// One hero.
class UI_StatDataChild final : public Behaviour {
 public:
  Ref<Image> im_head;
  Ref<Label> tx_level;
  // Damage dealt, damage taken, healing
  std::vector<Ref<Slider>> sliders;
  std::vector<Ref<Label>> values;
};

class UI_StatData final : public OnlyOne<UI_StatData> {
 public:
  std::vector<Ref<UI_StatDataChild>> uI_StatDataChildrens;  ///< rows for a full team

  /// Shows what was done until now. The battle waits for the reader.
  void BtnCallStatDataPannel();
  void BtnCloseStatDataPannel();

 private:
  void AwakeSetMe();
  void showHero(UI_StatDataChild& row, const std::string& hero, const std::array<int, 3>& best);
};

}  // namespace game
