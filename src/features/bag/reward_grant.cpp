// Showing what the game service has given.
#include "data/tables.h"
#include "features/bag/ui_bag.h"
#include "features/roster/ui_deportation_ani.h"
#include "features/roster/ui_team_edit.h"
#include "features/tavern/ui_hero_store.h"
#include "lobby/lobby_manager.h"
#include "ui/lg.h"
#include "ui/ui_manager.h"
#include "ui/ui_pop_show_item.h"

namespace game {

// Heroes come before the pop-up because CreatRoleAndShow starts by closing the panels. `rewardsIn`
// turns the rest into a list, and when that is empty no pop-up opens.
void UI_Bag::CreatLocalAndShowMoreTypeItems(const Rewards& given) {
  UIManager::uiManager->ForceCloseWaitBuy();
  // The rewards are shown without a lobby too; then no item of the lobby is refreshed.
  for (const auto& [item, count] : given.items) {
    if (LobbyManager::me) LobbyManager::me->LocalResetItemsShow(item, true);
  }
  for (const std::string& hero : given.heroes) CreatRoleAndShow(hero);
  const std::vector<Reward> rewards = rewardsIn(given);
  if (!rewards.empty()) UI_PopShowItem::me->CallItemShowCom(rewards, "", LG::St("L_queding"));
}

// With several heroes in one grant, a later call closes the panels again before it opens the
// details of its own hero.
void UI_Bag::CreatRoleAndShow(const std::string& chKey) {
  UIManager::uiManager->SetAllPannelClose();
  UI_HeroStore::me->CloseStoreShowHeroDetail(UI_TeamEdit::me->GetNewHero(chKey));
  // The key itself holds no name or picture; its line in dataTankM does.
  const TankDataClass& row = (*Tables::me->dataTankM)[KeyStrings::GetTankLine(chKey)];
  UI_DeportationAni::me->ShowMe(UI_DeportationAni::kRecruited, Lookups::GetHeroSmallSprite(row.headCath),
                                LG::St(row.name), KeyLists::qualityOf(chKey));
  UI_DeportationAni::me->HideMe();  // after it was read
}

}  // namespace game
