// The tavern: heroes who wait to be recruited, for a letter each.
#pragma once

#include <string>
#include <vector>

#include "engine/scene/only_one.h"
#include "features/roster/ui_ch_head.h"
#include "features/tavern/hero_store_parts.h"

namespace game {

/// The service chooses who waits here. Nobody of them is among the player's heroes before being recruited.
class UI_HeroStore final : public OnlyOne<UI_HeroStore>, public HeroStoreParts {
 public:
  bool Opening = false;                ///< it is open
  std::vector<std::string> storeList;  ///< keys of the heroes shown, in their order

  void SetOpening(bool open);
  /// Other heroes, for a bell.
  void BtnRefeshStore();

  /// Chooses a hero of the tavern.
  void SetLeft(const Ref<UI_ChHead>& head);
  /// Of those who still wait after one was recruited.
  void ChooseFirst();
  void BuyHeroButton();
  /// Leaves the tavern for the details of a new hero.
  void CloseStoreShowHeroDetail(const Ref<UI_ChHead>& hero);
  /// From the details of a recruited hero to the team screen.
  void BtnBuyOverToTeamClosSet();

  void BtnLevelUp();
  void ReSetLevelShow();

 protected:
  void started() override;

 private:
  /// Shows how long they wait, and who waits now, if that has changed.
  void UpdateStore();
  /// Brings the heroes who wait to their places, one after the other.
  Routine CleanCreatHeadPannel();
  void showPlaces();
  /// Nobody is chosen any more.
  void HideLeft();
  /// What the chosen hero will have, and what he costs.
  void SetGoldDetail();
  /// Of all prices; red ones can't be paid.
  void CheckItemEnoughChangeColor();
  Routine watchTime();
  int minutesLeft() const;
  /// Shows how long it takes until others come.
  void GoCountTimeUp();
  /// Others come because it is time.
  void relieve();
  /// The bell rings, and those who waited have left.
  void SetRefreshLoading(bool isLoading);
  Routine restBell();

  Routine LockBtnBuyHero();
  /// Shows that a hero comes, and asks the game service for him.
  void PlayFabBuyRole(const Ref<UI_ChHead>& head);
  /// He has come.
  void BuyRole_OverSet(const std::string& hero);
  /// Marks what the player lacks for the next level, or that it can be had.
  void SetShow_StoreLevelColorAndRedpoint(bool hasPlayerLevel, bool hasGold);
  void HeroStoreLevelUp_OverSet(int level);

  Ref<UI_ChHead> chosen_;
  RoutineHandle coming_;  ///< heroes take their places
};

}  // namespace game
