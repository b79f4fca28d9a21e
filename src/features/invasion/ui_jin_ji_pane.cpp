/*
 * Prepares the battle against one invader and shows it. The choice goes into LevelsState and
 * LobbyManager, the UI_LevelPop of the same object shows the level, and the pane adds what is
 * special to an invader. Much of that is copied from the widgets of the point, so the point must
 * have been filled by ResetMe, and the map must already have chosen _sceneType and _sceneLine.
 * Nothing here follows later changes of the point; the pane has to be set again.
 */
#include "features/invasion/ui_jin_ji_pane.h"

#include <algorithm>

#include "data/state/levels_state.h"
#include "data/state/roster_state.h"
#include "data/state/time_state.h"
#include "data/tables.h"
#include "engine/content/description.h"
#include "features/invasion/ui_jin_ji_mo_wu.h"
#include "features/invasion/ui_jin_ji_mo_wu_point.h"
#include "features/rankings/ui_rank_user_content.h"
#include "lobby/lobby_manager.h"
#include "lobby/ui_level_pop.h"
#include "rules/invasion.h"
#include "rules/modes.h"
#include "ui/filled_list.h"
#include "ui/item_cell.h"
#include "ui/key_strings.h"
#include "ui/lg.h"
#include "ui/reward_cells.h"
#include "ui/ui_pop_com.h"

namespace game {

BEHAVIOUR(UI_JinJiPane) {
  FIELD(im_monster);
  FIELD(tx_lv);
  FIELD(tx_remainHp);
  FIELD(tx_remainTime);
  FIELD(tx_tipdes);
  FIELD(tx_mapDes);
  FIELD(tx_hit);
  FIELD(tx_pointName);
  FIELD(slider_monHp);
  FIELD(btn_callDeadReward);
  FIELD(rankGrid);
  FIELD(nobody);
}

// Needs a UI_LevelPop on the same object, which is used without a check.
void UI_JinJiPane::SetJijiMoWuShow(const UI_JinJiMoWuPoint& point) {
  const calls::InvaderRecord& invader = point.myData;
  const UI_JinJiMoWu& map = *UI_JinJiMoWu::me;
  LevelsState& levels = *LevelsState::me;
  // The point, the level and the kind of place are left in shared state, outside this pane, so
  // they outlast the call.
  levels._jinjiMode_EnemyPointID = invader._point;
  levels._jinjiMode_EnemyLevel = levels._jinji_monsterLevel = invader._level;
  levels._jinji_sceneType = map._sceneType;
  RosterState::me->list_DownPopRoles.clear();  // of a harbour

  LobbyManager::me->SetBattleMode(modeRow(LevelMode::JinJi).layout);
  // A copy of the table's row: the scene drawn for this battle replaces its sceneID without
  // touching the table.
  LevelDataClass level = (*Tables::me->dataLevelJinJiMoWuM)[invader._dataLine];
  level.sceneID = map._sceneLine;
  UI_LevelPop& pop = *object().get<UI_LevelPop>();
  pop.SetPopPannel(level, invader._dataLine, 1, LevelMode::JinJi);
  // Emptied after SetPopPannel, so that no number set there remains; the pane names the point
  // instead.
  pop.tx_levelNumber->text = "";

  tx_pointName->text = KeyStrings::ReplaceF1(LG::St("L_jinji_pointname"), std::to_string(invader._point));
  im_monster->sprite = point.im_mosterHead->sprite;
  tx_lv->text = point.tx_level->text;
  tx_remainHp->text = point.tx_remainHP->text;
  slider_monHp->fillColor = point.slider_hp->fillColor;
  slider_monHp->set(point.slider_hp->value());
  tx_remainTime->text = KeyStrings::ReplaceF1(LG::St("L_invasion_arrives"),
                                              TimeState::MinutesReturnDate(invader._remainMinutes));
  tx_tipdes->text = point.GetTip();
  tx_mapDes->text = map.GetMapDes();
  // A hit can't take more than is left: if hitOn gives 5000 and 3000 health remain, 3000 is shown.
  const int hit = std::min(hitOn(invader._point, invader._allHp), invader._remainHp);
  tx_hit->text = KeyStrings::ReplaceF1(LG::St("L_invasion_hit"), groupedDigits(std::to_string(hit)));
  ShowJinJiOneMonsterDamageRank(point);
  btn_callDeadReward->object().setActive(!point.deadbox.empty());
  // The handler holds its own copy of the box, because the reference to the point is only good
  // during this call.
  btn_callDeadReward->onClick.set(*this, [box = point.deadbox] { ShowJinJiDeadReward(box); });
}

// Relies on rank_userIDs being sorted by damage already; the place is simply the index plus one.
void UI_JinJiPane::ShowJinJiOneMonsterDamageRank(const UI_JinJiMoWuPoint& point) {
  const auto& hunters = point.rank_userIDs;
  nobody->setActive(hunters.empty());
  // Back to the top, in case the list was scrolled for another invader.
  rankGrid->setAnchoredPosition({0, 0});
  fillList(rankGrid, rankGrid->child(0), hunters.size(), [&](const Object& row, std::size_t i) {
    const calls::InvaderHunter& hunter = hunters[i].second;
    row.find("tx_rank")->get<Label>()->text = std::to_string(i + 1);
    row.find("tx_userName")->get<Label>()->text = UI_RankUserContent::ShownName(hunter.username);
    // The percentage is of the invader's full health, not of the damage done by all players. With
    // 1000 health, 375 damage reads "375 [38%]".
    row.find("tx_damage")->get<Label>()->text =
        groupedDigits(std::to_string(hunter.allDamage)) + " [" + point.percentOf(hunter.allDamage) + ']';
  });
}

// The box becomes the items of an otherwise empty Rewards, so that the common reward cells can
// show it.
void UI_JinJiPane::ShowJinJiDeadReward(const OrderedMap<int, int>& box) {
  UI_PopCom::me->CallItemShow(rewardsIn(Rewards{.items = box}), LG::St("L_tongjigongxun"),
                              LG::St("L_queding"), LG::St("L_jishajiangjin"));
}

}  // namespace game
