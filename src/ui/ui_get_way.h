// Tells where an item can be got, and leads there.
#pragma once

#include <string>
#include <vector>

#include "engine/scene/only_one.h"
#include "engine/ui/widgets.h"
#include "game.h"

namespace game {

/// Only works in the lobby, where the guides are.
class UI_GetWay final : public OnlyOne<UI_GetWay> {
 public:
  Ref<Image> im_quality, im_head;
  Ref<Label> tx_name, tx_des;
  Ref<Label> tx_haveCount;
  Ref<Label> tx_notHaveTip;            ///< instead of the ways
  std::vector<Ref<Object>> childWays;  ///< a row for each of the item's first four ways
  /// Guides to what isn't open yet, and the level that opens it. Filled by the locks of the lobby.
  OrderedMap<int, int> dic_showID_needLevelLine;

  void CallSetMe(int _itemLine);
  /// "Win 2-2 First Dark first"; empty when the place of a guide is open.
  std::string whatOpens(int guideID) const;
  void BtnCloseSet();

 private:
  void showWay(const Object& row, int guideID, int item);
  /// A way that isn't open tells what opens it, and has no button; nor has one whose first victories were all
  /// that gave the item.
  void CheckSetWayNotOpen(const Ref<Button>& btn_go, const Ref<Label>& tx_notOpen, int guideID,
                          int item) const;
};

}  // namespace game
