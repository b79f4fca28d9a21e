/*
 * Fills the clash panel and starts the battle against one of two opponents. GetSetChongTuData
 * shows the rewards with the fight buttons locked, then asks for the round. The answer fills both
 * opponents, unlocks the buttons and starts a clock, which refreshes the counters every five
 * seconds and loads the panel anew when the UTC day changes. Buying an attempt goes through the
 * shared two-button box, and its answer brings the counts from which the next prices are worked
 * out.
 */
#include "lobby/modes/ui_chong_tu_pane.h"

#include <algorithm>

#include "backend/ask.h"
#include "battle/field/level_start.h"
#include "battle/field/ty_mode_data_manager.h"
#include "data/save_manager.h"
#include "engine/base/palette.h"
#include "engine/content/description.h"
#include "engine/ui/canvas.h"
#include "features/rankings/ui_rank_user_content.h"
#include "lobby/lobby_manager.h"
#include "lobby/ui_level_pop.h"
#include "rules/clash_attempts.h"
#include "rules/item_rows.h"
#include "rules/times.h"
#include "ui/box_parts.h"
#include "ui/item_cell.h"
#include "ui/lg.h"
#include "ui/ui_get_way.h"
#include "ui/ui_manager.h"
#include "ui/ui_pop_com.h"
#include "ui/ui_pop_show_item.h"

namespace game {

BEHAVIOUR(UI_ChongTuPane) {
  FIELD(tx_remainCount);
  FIELD(tx_reaminChongTuTime);
  FIELD(iconGrid);
  FIELD(tx_chongItemUpPer);
  FIELD(tx_temaLevel);
  FIELD(tx_normalName);
  FIELD(tx_hardName);
  FIELD(im_normal);
  FIELD(im_hard);
  FIELD(heads_normal);
  FIELD(heads_hard);
  FIELD(btn_chongNormal);
  FIELD(btn_chongHard);
  FIELD(btn_addCount);
  ACTION(BtnCallAddCount);
  ACTION(BtnCloseSet);
}

namespace {

constexpr char kClash[] = "0|0";
// An opponent of this difficulty fills the hard half of the panel, one of another value the normal
// half.
constexpr int kHard = 3;

const LevelDataClass& clashLevel() {
  return (*SaveManager::me->dataLevelChongTuM)[0];
}

SpriteRef headOf(int hero) {
  return Lookups::GetHeroSmallSprite((*SaveManager::me->dataTankM)[hero].headCath);
}

void ShowChongTuRoleIcons(const Object& heads, const std::vector<int>& heroes) {
  // Slots beyond the team are switched off, and heroes beyond the slots are left out. With 3
  // heroes and 5 slots, 0 to 2 get a head and 3 and 4 are hidden; the test of activeSelf then
  // keeps the index within the team.
  for (int i = 0; i < heads.childCount(); ++i) {
    const Ref<Object> slot = heads.child(i);
    slot->setActive(i < int(heroes.size()));
    if (slot->activeSelf()) slot->find("head")->get<Image>()->sprite = headOf(heroes[std::size_t(i)]);
  }
}

/// Chooses the level. Should the opponent's heroes not arrive, others from the same row stand in for them.
void ChontTuSetGetWay(const calls::ClashOpponent& opponent) {
  SaveManager& save = *SaveManager::me;
  chooseLevel(clashLevel(), kClash, LevelMode::ChongTu);
  save._difficult = 1;  // how strong the opponent is comes with its team
  SaveManager::ty_withList = true;
  // The assignment replaces the whole row, its name included, so the user's name has to be put in
  // afterwards.
  SaveManager::ty_tuyangData = (*save.dataTuYangEnemysM)[opponent.teamLine];
  SaveManager::ty_tuyangData.name = UI_RankUserContent::ShownName(opponent.userName);
}

/// Until midnight at the service.
int minutesToNewAttempts() {
  const DateTime now = gameClock().utcNow();
  // The lower bound shows 1 when less than a whole minute remains, so the panel doesn't promise
  // new attempts in 0 minutes.
  return std::max(1, wholeMinutes(now, timeOf(dayOf(now) + " 23:59:59")));
}

}  // namespace

void UI_ChongTuPane::GetSetChongTuData() {
  // The level is chosen as soon as the panel fills, because the rewards are shown from what
  // chooseLevel returns; a fight chooses it again.
  UI_LevelPop::GetSetItem(*iconGrid, chooseLevel(clashLevel(), kClash, LevelMode::ChongTu));
  SetChongItemUpShow();
  // Cleared before the refresh below, so that the buttons of an earlier round stay locked until
  // the new answer is here.
  hasOpponents_ = false;
  GetChongTuData();
  ask(calls::GetEnemyUserData{"Rank_ChongTu"}, *this,
      [this](const calls::ClashRound& round) { GetEnemyUserData_OverSet(round); });
}

void UI_ChongTuPane::SetChongItemUpShow() {
  const int level = SaveManager::me->_teamLevel;
  tx_temaLevel->text = std::to_string(level);
  // One percent for each team level above the first: level 1 shows +0%, level 12 shows +11%.
  tx_chongItemUpPer->text = "+" + std::to_string(level - 1) + "%";
}

void UI_ChongTuPane::GetEnemyUserData_OverSet(const calls::ClashRound& round) {
  bought_ = round.bought;
  // Has to be set before GetChongTuData, which unlocks the two fight buttons by it.
  hasOpponents_ = true;
  for (const auto& [id, opponent] : round.playerTeamDate) SetEnemyTeamHeads(id, opponent);
  GetChongTuData();
  // The clock of an earlier round ends here, so that two of them don't refresh the panel side by
  // side.
  watching_.stop();
  watching_ = start(watchClock());
  // Places count from 0, and a negative one means that there is no result to tell: 0 is shown as
  // place 1.
  if (round.lastPlace < 0) return;
  UI_PopShowItem::me->CallItemShowCom(
      rewardsIn(round.rankItemArr),
      KeyStrings::ReplaceF1(LG::St("L_clash_lastweek"), std::to_string(round.lastPlace + 1)),
      LG::St("L_queding"));
}

Routine UI_ChongTuPane::watchClock() {
  constexpr float kOften = 5;  // seconds
  // The day is taken once, so the loop ends when the UTC date differs from it, about five seconds
  // late at most. A panel found hidden after a wait ends the routine without asking anew; the next
  // answer starts another clock.
  const std::string today = dayOf(gameClock().utcNow());
  while (today == dayOf(gameClock().utcNow())) {
    co_await realSeconds(kOften);
    if (isHidden(object())) co_return;
    GetChongTuData();
  }
  GetSetChongTuData();
}

void UI_ChongTuPane::GetChongTuData() {
  const int left = SaveManager::me->hasChongTuData.remainCount;
  tx_remainCount->text = std::to_string(left);
  tx_remainCount->color = left > 0 ? Lookups::color_white : Color::hex(palette::kWarning);
  btn_addCount->object().get<Image>()->shape = left > 0 ? "button secondary" : "button primary";
  // Two separate conditions: clickable depends on whether the opponents have come, while showReady
  // is told whether a battle may begin.
  for (const Ref<Button>& button : {btn_chongNormal, btn_chongHard}) button->clickable = hasOpponents_;
  const bool canBegin = LobbyManager::CanGoBattle(LevelMode::ChongTu, clashLevel());
  showReady(btn_chongNormal, canBegin);
  showReady(btn_chongHard, canBegin, "button danger");
  tx_reaminChongTuTime->text =
      KeyStrings::ReplaceF1(LG::St("L_clash_renewed"), TimeState::MinutesReturnDate(minutesToNewAttempts()));
}

void UI_ChongTuPane::SetEnemyTeamHeads(const std::string& id, const calls::ClashOpponent& opponent) {
  // A team needs at least one hero: the first is the portrait, and at(0) throws on an empty list.
  const bool isHard = opponent.difficulty == kHard;
  (isHard ? tx_hardName : tx_normalName)->text = UI_RankUserContent::ShownName(opponent.userName);
  (isHard ? im_hard : im_normal)->sprite = headOf(opponent.heroes.at(0));
  ShowChongTuRoleIcons(*(isHard ? heads_hard : heads_normal), opponent.heroes);
  const Ref<Button> button = isHard ? btn_chongHard : btn_chongNormal;
  // id and opponent are captured by value, because the references lead into the answer, which
  // needn't outlive this call.
  button->onClick.set(*this, [this, id, opponent] { fight(id, opponent); });
}

void UI_ChongTuPane::fight(const std::string& id, const calls::ClashOpponent& opponent) {
  // The level and the opponent's team are in place before the lobby is asked to start the battle.
  // _difficult is 1 by then, and the opponent's own difficulty goes along as an argument.
  ChontTuSetGetWay(opponent);
  TYMode_DataManager::me->SetSelectPlayfabID(id);
  constexpr int kOpponentFirst = 0;  // instead of a scene
  LobbyManager::me->CheckTicAndGoBattle(kOpponentFirst, LevelMode::ChongTu, clashLevel(), opponent.difficulty,
                                        0);
}

void UI_ChongTuPane::BtnCallAddCount() {
  UI_PopCom& box = *UI_PopCom::me;
  // The box is shared with other callers, so both handlers are set at each opening.
  box.buttonOK->onClick.set(*this, [this] { BuyChongCount(true); });
  box.buttonOther->onClick.set(*this, [this] { BuyChongCount(false); });
  // Each currency has its own count of purchases, and each price is worked out from its own count
  // alone.
  const int diamonds = NeedDimond(bought_.useDiamondCount), gold = NeedGold(bought_.useGoldCount);
  const bool hasDiamonds = owned(kDiamonds) >= diamonds, hasGold = owned(kGold) >= gold;
  const auto price = [](const char* term, int count, bool hasIt) {
    return (hasIt ? "" : "<color=warning>") + KeyStrings::ReplaceF1(LG::St(term), groupedDigits(count));
  };
  box.CallPopComTwoButton(LG::St("L_lv_ctbuycount"), price("L_clash_diamonds", diamonds, hasDiamonds),
                          price("L_clash_gold", gold, hasGold));
  showReady(box.buttonOK, hasDiamonds);
  showReady(box.buttonOther, hasGold, "button secondary");
}

void UI_ChongTuPane::BuyChongCount(bool inDiamonds) {
  const int price = inDiamonds ? NeedDimond(bought_.useDiamondCount) : NeedGold(bought_.useGoldCount);
  // Price and stock are compared again at the press. With 50 owned and a price of 60 the player is
  // led to a way to get more, the box stays open and nothing is asked of the service; exactly 60
  // is enough.
  if (const int item = inDiamonds ? kDiamonds : kGold; owned(item) < price) {
    UI_GetWay::me->CallSetMe(item);
    return UIManager::uiManager->CallPrompt(LG::St(inDiamonds ? "L_tip_no20" : "L_tip_no1"), kPlainToast);
  }
  UI_PopCom::me->BtnCloseSet();
  ask(calls::BuyChongTuCount{.rc_useDimaond = inDiamonds ? "true" : "false"}, *this,
      [this](const calls::BoughtClashes& bought) {
        // The new counts replace the old ones, so that the next opening of the box works out its
        // prices from them.
        bought_ = bought;
        GetChongTuData();
        UIManager::uiManager->CallPrompt(LG::St("L_store_buyok"), kStrongToast);
      });
}

void UI_ChongTuPane::BtnCloseSet() {
  UIManager::uiManager->SetClosePannel(object());
}

}  // namespace game
