// The store: pages of offers, and the one way in which all of them are bought.
#pragma once

#include <string>
#include <vector>

#include "data/account/rewards.h"
#include "engine/scene/only_one.h"
#include "features/store/store_parts.h"
#include "features/store/ui_store_head.h"
#include "rules/store.h"

namespace game {

/// While it is closed it is parked, so that its timers go on. What was bought, and what can be bought, the
/// service tells: slots show it anew whenever that changes.
class UI_Store final : public OnlyOne<UI_Store>,
                       public StorePages,
                       public MarketPage,
                       public CoresPage,
                       public PackPages,
                       public FirstPackPage,
                       public FundButtons {
 public:
  static bool Opening;

  // Pages, by the names of their objects
  void CallMeSet();
  void CloseMeSet();
  void OpenAt(const std::string& page);
  void ShowPage(const std::string& page);
  void ShowPacks(const std::string& page);
  void BtnClickBuyDiamond();
  /// On the way into the store: something is free.
  void CheckRedPoint();

  // Offers
  static const StoreItemDataClassObject& GetStoreData(const std::string& typeName);
  /// A new slot, which isn't on a page yet.
  Ref<UI_StoreHead> CreatHead(int _storItLine, const std::string& typeName);
  /// Shows anew what changes with the account and the day.
  void ResetShow();

  // Buying
  void CallWashPop(const Ref<UI_StoreHead>& headCom);
  void RefreshToServer(const std::string& isBuy);
  /// On the button that buys the fund. `shape` is its look while the player can pay.
  static void ShowFundPrice(const Ref<Button>& button, int fund, const char* shape);
  void BuyJiJin(int type);
  void TakeFirstPack();
  /// Takes the free diamonds that unlock it, too.
  void BtnFirstGift();

  /// The bar of the sure core.
  void ResetBaoDiShow();
  int _baodiTalentLine = -1;  ///< the talent that it is of; -1: none is chosen
  void BtnSetBaoDi();

 protected:
  void created() override;
  void started() override;
  void frame() override;

 private:
  Routine AwakeLocalShowIE();
  void fillPage(const std::string& shop, const Ref<Object>& grid);
  void RefreshTchip();
  void AwkVIPCardStore();
  void put(const Ref<UI_StoreHead>& head, const Ref<Object>& grid);
  void showHeads(bool shown);

  /// Leads to where the item comes from when the player can't pay so many times.
  static bool lacks(const Price& price, int count = 1);
  void Buy(const OfferPlace& place, int count);
  Routine Server_Buy(OfferPlace place, int count);
  void Call_PlayfabAPI(const OfferPlace& place, int count);
  void Server_OverSet(const std::string& shop, const Rewards& rewards);
  void forgetBuying();

  void RefreshRandom();
  void ShowTimeCountUpdate();
  Routine LockReferesh();

  void AwkGiftPackStore();
  void LinkagePackAwake();

  /// Also turns to its page as long as it wasn't taken, unless the store stays where it is: `b_buyOver`.
  void CheckFirstPayPackShow(bool b_buyOver);
  void ResetBuyJiJinButton();
  void Server_BuyJiJin(int type);

  std::vector<Ref<UI_StoreHead>> heads_;     ///< of all pages
  RandomShop goods_;                         ///< that the market shows, with those that were bought since
  std::int64_t minute_ = 0;                  ///< for which slots are shown
  std::vector<Ref<Object>> otherResources_;  ///< that the bar showed before
  int otherPlace_ = 0;                       ///< of the bar: a panel may have covered it
  bool lockRefesh = false;                   ///< the goods have just changed
  static constexpr float kLookAtClocks = 1;  ///< seconds
  float _coutTime = 0;                       ///< since the clocks were last looked at
  static constexpr int _heapBuyMax = 2;      ///< purchases in a row after which the next one waits longer
  int _heapBuyCount = 0;                     ///< purchases in quick succession
  static constexpr float _heapMaxTime = 4;   ///< seconds after which they are forgotten
  float _heapTime = 0;                       ///< seconds since the last one, with the store closed
  RoutineHandle buying_;
};

}  // namespace game
