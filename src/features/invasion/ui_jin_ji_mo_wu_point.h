// An invader on the map.
#pragma once

#include <string>
#include <utility>
#include <vector>

#include "backend/calls/invasion.h"
#include "engine/ui/widgets.h"
#include "game.h"

namespace game {

/// How an invader is marked: by its level, or as a great one. 1 to 4.
int GetQualitySp(int point, int level);

class UI_JinJiMoWuPoint final : public Behaviour, public PointerHandler {
 public:
  Ref<Image> im_mosterHead, im_quality, frame;
  Ref<Label> tx_level, tx_myPointID, tx_remainHP;
  Ref<Slider> slider_hp;
  Ref<Object> obj_rankTop;  ///< who has hit it most
  Ref<Label> tx_rankTop_Per, tx_rankTop_Name;

  calls::InvaderRecord myData;
  /// Players who have hit it, by their ids; who did most comes first.
  std::vector<std::pair<std::string, calls::InvaderHunter>> rank_userIDs;
  OrderedMap<int, int> deadbox;

  void ResetMe(const calls::InvaderRecord& data);
  /// Zooms its way with the map, as UI_JinJiMoWu::BtnSet does.
  void BtnSet(int size);
  std::string GetTip() const;
  /// In percent of its health, rounded.
  std::string percentOf(int damage) const;

 private:
  int _size = 0;  ///< of the map

  /// Puts it where it is on its way: the farther it is, the farther behind its place.
  void SetPosition();
  void SetRankData(const std::string& rank);
  void ShowRankTopName();
  void pointerEntered(const Pointer&) override;
  void pointerLeft(const Pointer&) override;
};

}  // namespace game
