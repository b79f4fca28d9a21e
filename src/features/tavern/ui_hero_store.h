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
  /// Shows who waits now, if that has changed.
  void showOffers();
  Routine bringHeroes();
  void showPlaces();
  void hideLeft();
  void showPrices();
  Routine watchTime();
  int minutesLeft() const;
  void showMinutes();
  Routine restBell();

  Routine LockBtnBuyHero();
  void welcome(const std::string& hero);
  void levelRose(int level);

  Ref<UI_ChHead> chosen_;
  RoutineHandle coming_;  ///< heroes take their places
};

}  // namespace game
