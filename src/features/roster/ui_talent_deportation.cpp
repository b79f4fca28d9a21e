/*
 * Lets the hero selected on the team screen go. A press first checks that he is neither locked nor
 * on a team, then asks the player to confirm. The routine shows the farewell, sends unsaved
 * changes and waits for the team edit flag to drop before it calls the service. The player's state
 * here is touched only after the service agrees, so a refusal just takes the farewell away and
 * tells the reason.
 */
#include "features/roster/ui_talent_deportation.h"

#include <algorithm>

#include "backend/ask.h"
#include "backend/calls/heroes.h"
#include "backend/play_fab_manager.h"
#include "data/state/roster_state.h"
#include "data/tables.h"
#include "engine/base/finally.h"
#include "engine/content/description.h"
#include "features/roster/ui_deportation_ani.h"
#include "features/roster/ui_role_set.h"
#include "features/roster/ui_team_edit.h"
#include "ui/gained_items.h"
#include "ui/lg.h"
#include "ui/ui_manager.h"
#include "ui/ui_pop_com.h"

namespace game {

BEHAVIOUR(UI_TalentDeportation) {
  ACTION(BtnDeportation);
}

// Only a lock value of 1 keeps him; a hero without an entry, or with another value, may go.
bool UI_TalentDeportation::B_RoleIsLock(bool tells) const {
  const int* const lock = RosterState::me->dic_chKey_LockStatus.find(UI_TeamEdit::me->selectChKey);
  if (!lock || *lock != 1) return false;
  if (tells) showRefusal("L_dep_needunlock");
  return true;
}

bool UI_TalentDeportation::B_RoleInTeam(bool tells) const {
  const RosterState& player = *RosterState::me;
  const std::string& hero = UI_TeamEdit::me->selectChKey;
  // Returns true in either case, so that each finding below can leave the method in one step, with
  // or without a toast.
  const auto tell = [tells](const std::string& why) {
    if (tells) showRefusal(why);
    return true;
  };
  if (std::ranges::count(player.inTeamList, hero) > 0) return tell(LG::St("L_dep_notdep"));
  // Goes through all positions and all teams, not just the team on show. A hero found on team 2
  // gets the toast with "2" filled in.
  for (const auto& [position, teams] : player.dic_ChPoint_teamIDOrChKey) {
    for (const auto& [team, standing] : teams) {
      if (standing == hero)
        return tell(KeyStrings::ReplaceF1(LG::St("L_dep_zaiduiwu"), std::to_string(team)));
    }
  }
  return false;
}

void UI_TalentDeportation::BtnDeportation() {
  if (B_RoleIsLock() || B_RoleInTeam()) return;
  UI_PopCom::me->Ask(LG::St("L_qiansongtip"), LG::St("L_qiansong"), *this,
                     [this] { start(Deportation(UI_TeamEdit::me->selectChKey)); });
}

/// The service has to know first who stands on no team any more.
Routine UI_TalentDeportation::Deportation(std::string hero) {
  const TankDataClass row = (*Tables::me->dataTankM)[KeyStrings::GetTankLine(hero)];
  UI_DeportationAni::me->ShowMe(UI_DeportationAni::kDismissed, Lookups::GetHeroSmallSprite(row.headCath),
                                LG::St(row.name), KeyLists::qualityOf(hero));
  PlayFabManager::me->sendUnsaved();
  {
    // Counted as a wait only inside this block; the count drops again on leaving it, before the
    // service is called.
    ++UIManager::waitsUnderWay;
    const Finally over(*this, [] { --UIManager::waitsUnderWay; });
    co_await until([] { return !PlayFabManager::me->teamIsEditChge; });
  }
  Cloud_Deportation(hero);
}

void UI_TalentDeportation::Cloud_Deportation(const std::string& hero) {
  const auto refused = [](const std::string& reason) {
    UI_DeportationAni::me->HideMe();
    showRefusal(reason);
  };
  ask(calls::TalentDeportation{hero, ""}, *this,
      [this, hero](const Rewards& back) {
        constexpr float kRead = 2;  // seconds: a page's header has room for one toast
        TalentDeportation_SetOver(hero);
        // Without cores the gains are shown at once. With cores a toast comes first, and the gains
        // follow 2 seconds later.
        if (back.cores.empty()) return showGained(back);
        UIManager::uiManager->CallPrompt(LG::St("L_dep_alltisdown"), kStackedToast);
        later(kRead, [back] { showGained(back); });
      },
      {.refused = refused});
}

void UI_TalentDeportation::TalentDeportation_SetOver(const std::string& hero) {
  UI_RoleSet::me->BtnCloseSet();
  UI_DeportationAni::me->HideMe();
  for (auto& [position, teams] : RosterState::me->dic_ChPoint_teamIDOrChKey) {
    for (auto& [team, standing] : teams) {
      // Empties the name but keeps the entry of that position and team. This comes before
      // RemoveHero, which expects a hero who stands on no team.
      if (standing == hero) standing.clear();
    }
  }
  UI_TeamEdit::me->RemoveHero(hero);
}

}  // namespace game
