// The harbour: a ship brings what was earned while the player was away.
#pragma once

#include <string>
#include <vector>

#include "engine/anim/animator.h"
#include "engine/scene/only_one.h"
#include "engine/ui/widgets.h"
#include "features/harbour/harbour_map.h"
#include "game.h"

namespace game {

namespace calls {
struct HarbourCargo;
}

class UI_AutoIncome final : public OnlyOne<UI_AutoIncome>, public HarbourMap {
 public:
  bool iAmOpen = false;
  /// The harbour has come into view, some time after it was opened.
  bool isShown() const { return iAmOpen && isShown_; }

  Ref<Object> obj_scence;  ///< the harbour with its camera
  Ref<Animator> ani_portShip;
  Ref<Object> goods_less, goods_normal, goods_more;  ///< on the ship

  Ref<Label> tx_des, tx_leaveTime;  ///< what the ship does, and since when
  Ref<Object> im_load, tip_null;
  Ref<Object> iconGrid;
  Ref<Button> btn_GetItem, btn_callDetail;
  Ref<Label> tx_allStar, tx_getPer;
  Ref<Object> detailPannel;
  std::vector<Ref<Object>> detail_items, detail_itemsNoUp;  ///< rates that grow with stars, and others

  OrderedMap<int, int> dic_cangetItem_count;  ///< what is aboard

  /// Opens the harbour, and asks what the ship brings unless that was just told.
  void GetCheckAutoIncome();
  void BtnCloseSet();
  /// Unloads the ship, after a question when there is no room for everything.
  void GetAllItems();
  void OpenDetail();
  void CloseDetail();
  /// Opens the map of the weekly challenge, with the levels of this week's harbour.
  void BtnGoKaiTuo();
  void CloseMap();

  /// Writes how much of an item waits at the harbour, when there will be some, or what has to be won for it.
  static void TellWaiting(int itemLine, const Ref<Label>& text);

 protected:
  void created() override;

 private:
  Routine OpenSetIE(bool shipIsIn);
  /// Asks now and then what has come while the harbour stays open.
  Routine keepWatch();
  void SetLoadAni(bool on);
  void showTime(int minutes);
  /// What is aboard, so many minutes after the last collection.
  void ShowStaus(int minutes);
  /// A cell for each item aboard.
  void ShowGetSetItem();
  /// The service has told what is aboard.
  void OverSet(const calls::HarbourCargo& cargo);
  /// What an hour brings.
  void SetCanGetDetails(const OrderedMap<int, float>& rates);
  void ShowGoodsAmount(const Ref<Object>& pile);  ///< absent: none
  void GetAllItemsGo();
  /// These were unloaded.
  void OverSet_GetAllAutoItem(const OrderedMap<int, int>& items);
  void showError();
  void findPoints();
  /// Asks which harbours can be fought for this week.
  void GetServer_GetPlayModeData();
  /// Shows which harbours are near, and how often the player may still go there.
  void SetWeekLineShowIE();

  std::string saveLocalTime, saveLastOpenTime;  ///< of the last collection, and of the last question
  RoutineHandle watching_;
  bool shipIsIn_ = false;
  bool isShown_ = false;
};

}  // namespace game
