/*
 * Fills a table with each team member's damage dealt, damage taken and healing, and opens or
 * closes it as a panel. Opening takes the highest value of each of Dashboard's three tallies, then
 * gives each member a row whose sliders are shares of those values. The rows are filled on opening
 * and don't follow the tallies afterwards.
 */
#include "battle/hud/ui_stat_data.h"

#include <algorithm>

#include "battle/field/dashboard.h"
#include "battle/field/game_manager.h"
#include "battle/field/home.h"
#include "battle/field/standstill.h"
#include "data/state/roster_state.h"
#include "ui/ui_manager.h"

namespace game {

BEHAVIOUR(UI_StatDataChild) {
  FIELD(im_head);
  FIELD(tx_level);
  FIELD(sliders);
  FIELD(values);
}

BEHAVIOUR(UI_StatData) {
  FIELD(uI_StatDataChildrens);
  ACTION(BtnCallStatDataPannel);
  ACTION(BtnCloseStatDataPannel);
}

namespace {

constexpr float kWeak = 0.05f;  ///< share of the best hero's value
const Color color_gray = Color::bytes(82, 82, 82), colorStrong = Color::hex(0x1D283C);

// The order matches the sliders and values of a row: one index picks a tally, its best value and
// both widgets.
std::array<const OrderedMap<std::string, int>*, 3> tallies() {
  return {&Dashboard::dicStatData_chKey_Damage, &Dashboard::dicStatData_chKey_Bear,
          &Dashboard::dicStatData_chKey_Heal};
}

}  // namespace

void UI_StatData::BtnCallStatDataPannel() {
  AwakeSetMe();
  // Once the battle is decided or the home has fallen, the clock is not held.
  const bool isRunning = GameManager::_victoryID == 0 && !Home::hasFallen();
  if (isRunning) Standstill::clock.hold(object());
  UIManager::uiManager->SetChildOpenPannel(object());
  object().setLastSibling();
}

void UI_StatData::BtnCloseStatDataPannel() {
  UIManager::uiManager->SetChildClosePannel(object());
}

void UI_StatData::AwakeSetMe() {
  std::array<int, 3> best{};
  for (std::size_t i = 0; i < best.size(); ++i) {
    for (const auto& [hero, value] : *tallies()[i]) best[i] = std::max(best[i], value);
  }
  const std::vector<std::string>& team = RosterState::me->inTeamList;
  for (std::size_t i = 0; i < uI_StatDataChildrens.size(); ++i) {
    UI_StatDataChild& row = *uI_StatDataChildrens[i];
    row.object().setActive(i < team.size());
    if (i < team.size()) showHero(row, team[i], best);
  }
}

void UI_StatData::showHero(UI_StatDataChild& row, const std::string& hero, const std::array<int, 3>& best) {
  row.im_head->sprite = Dashboard::GetHeadSprite(hero);
  row.tx_level->text = Dashboard::ShowLevel(hero);
  for (std::size_t i = 0; i < best.size(); ++i) {
    const int* const known = tallies()[i]->find(hero);
    const int value = known ? *known : 0;
    // A tally of zeros would divide by zero, so its share is 0. With a best of 1000, a hero's 40
    // gives 0.04 and a gray number, while 60 gives 0.06 and the strong color.
    const float share = best[i] > 0 ? float(value) / float(best[i]) : 0;
    row.sliders[i]->set(share);
    row.values[i]->text = BattleMoney::ToThousand(value);
    row.values[i]->color = share <= kWeak ? color_gray : colorStrong;
  }
}

}  // namespace game
