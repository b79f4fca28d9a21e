// The season's panel, and its first page: the floor.
#include "features/season/ui_season.h"

#include <algorithm>

#include "backend/ask.h"
#include "backend/calls/load.h"
#include "backend/calls/season.h"
#include "backend/client/account_changed.h"
#include "battle/field/level_start.h"
#include "content/bundle_manager.h"
#include "data/state/items_state.h"
#include "data/state/levels_state.h"
#include "data/state/roster_state.h"
#include "data/state/time_state.h"
#include "data/tables.h"
#include "engine/base/value_in.h"
#include "engine/content/description.h"
#include "engine/io/stores.h"
#include "engine/ui/ui.h"
#include "features/season/ui_season_over_show.h"
#include "features/store/ui_store.h"
#include "features/weapons/ui_device_synthetic.h"
#include "lobby/modes/ui_pata_button.h"
#include "lobby/ui_level_pop.h"
#include "rules/item_rows.h"
#include "rules/levels.h"
#include "rules/season.h"
#include "rules/times.h"
#include "ui/box_parts.h"
#include "ui/item_cell.h"
#include "ui/lg.h"
#include "ui/ui_manager.h"
#include "ui/ui_pop_com.h"

namespace game {

namespace {

constexpr int kShownBelow = 10;  ///< floors that were won
constexpr int kNames = 20;       ///< of seasons; they take turns
constexpr char kRulesSeen[] = "lastSeasonTitleDate";

// Only the rule of a cheaper hero has slots to fill: _float is that hero's row in the table and
// _float2 a whole number for the text. Other rules are shown as they are.
std::string ruleText(const GroupSkillDataClass& rule) {
  const std::string text = LG::St(rule.description);
  if (rule._typeID != kCheaperHero) return text;
  const std::string hero = LG::St((*Tables::me->dataTankM)[int(rule._float)].name);
  return KeyStrings::ReplaceF2(KeyStrings::ReplaceF1(text, hero), std::to_string(int(rule._float2)));
}

/// Why a try can't begin, a term; empty when it can.
std::string whyNoTry() {
  // A count of zero stops the player only if it was recorded today. With a count from yesterday
  // the try may be asked for, and the service decides in UseChongCount.
  const Season& season = LevelsState::me->hasSeasonData;
  // A new day brings other attempts, which the service tells later
  if (season.attempts < 1 && season.day == dayOf(gameClock().utcNow())) return "L_tip_nocount";
  return RosterState::me->inTeamList.empty() ? "L_team_empty" : "";
}

}  // namespace

// The widgets of the four pages and the head are inherited from their records but listed here with
// the panel's own. The table of maps isn't among them, as started() fetches it from the bundle.
BEHAVIOUR(UI_Season) {
  FIELD(dataSeasonAtt_SeasonTitle);
  FIELD(ui_SeasonOverShow).optional();
  FIELD(tx_pearls);
  FIELD(tx_reaminSeasonTime);
  FIELD(tx_remainCount);
  FIELD(tx_floor);
  FIELD(steps);
  FIELD(btn_giveUp);
  FIELD(mp_ready);
  FIELD(btn_start);
  FIELD(btn_seasonBtnCach);
  FIELD(btnGrid);
  FIELD(layerSelectLight);
  FIELD(tx_seasonName);
  FIELD(tx_rules);
  FIELD(tx_diff);
  FIELD(readyRewards);
  FIELD(mp_selecEnemy);
  FIELD(tx_theme);
  FIELD(tx_themeDes);
  FIELD(figures);
  FIELD(gridEnemyHeads);
  FIELD(enemyHeadCach);
  FIELD(im_enemyAtts);
  FIELD(btn_regetEnemy);
  FIELD(mp_selecAtt);
  FIELD(btn_selecAtts);
  FIELD(tx_talentAttDess);
  FIELD(ts_heads);
  FIELD(tx_attDes);
  FIELD(btn_nextGoSelecMap);
  FIELD(mp_selecMap);
  FIELD(btn_selecMaps);
  FIELD(tx_monsterGains);
  FIELD(tx_heroGains);
  FIELD(mapRewards);
  FIELD(tx_mapDes);
  FIELD(btn_goBattle);
  ACTION(BtnCloseSet);
  ACTION(GoModeCheck);
  ACTION(CallSeasonTittleMp);
  ACTION(CloseSeasonTittleMp);
  ACTION(BtnGoDeviceSyn);
  ACTION(BtnGoStore);
  ACTION(BtnReShowEnmey);
  ACTION(ShowAtt);
  ACTION(GoShowMap);
  ACTION(BtnModeCancelReHomePage);
}

void UI_Season::created() {
  OnlyOne::created();
  dayBegan.add(*this, [this] {
    Vec2 place{0, 0};
    // The list of floors is opened anew only when the floor page has a place on the screen; in
    // other cases just the season's end is looked into.
    if (world().ui().screenPointOf(*mp_ready, place)) return OpenSet();
    hearOfSeasonsEnd();
  });
  hearOfSeasonsEnd();  // it may have been during a battle
}

// Nothing is sent while no season is known (number 0) or while a try is under way, which shows in
// the floor page being off.
void UI_Season::hearOfSeasonsEnd() {
  const int known = LevelsState::me->hasSeasonData.number;
  const bool isTrying = !mp_ready->activeSelf();
  if (known > 0 && !isTrying && seasonHasBegun(known, gameClock().utcNow()))
    tell(calls::SeasonOverSetData{}, *this);
}

void UI_Season::started() {
  dataSeasonAtt_Map = BundleManager::me->GetDataSeasonAtt_Map();
  ItemsState::itemsChanged.add(*this, [this](const ItemChange& change) {
    if (change.line == kSeasonPearls) showHead();
  });
  // The head is drawn again only for changes that touch it, here the season's part and above the
  // pearls. This also renews the start button, which depends on the attempts.
  accountChanged.add(*this, [this](const AccountParts& parts) {
    if (parts.contains("season")) showHead();
  });
}

// When the known season is over, the floors are listed only after the service has answered,
// whatever the answer says, because the list is built from the season's state. Otherwise the panel
// opens at once and the service is told afterwards, without waiting.
void UI_Season::OpenSet() {
  if (seasonHasBegun(LevelsState::me->hasSeasonData.number, gameClock().utcNow())) {
    return ask(calls::SeasonOverSetData{}, *this, [this](bool) { AwakeSetSeason(); });
  }
  AwakeSetSeason();
  tell(calls::SeasonOverSetData{}, *this);  // a new day may have begun since the sign-in
}

void UI_Season::BtnCloseSet() {
  // With the floor page off, a try is under way, so closing becomes the question whether to give
  // it up, and the panel itself stays open.
  if (!mp_ready->activeSelf()) return BtnModeCancelReHomePage();
  UIManager::uiManager->SetClosePannel(object());
}

// Turns on one of the four pages and sets the marks of the steps to match. The floor page is page
// 0 and has no step, so step i belongs to page i + 1. On the strengths page, page 2, step 0 is
// done, step 1 is lit and step 2 still shows its number.
void UI_Season::showPage(const Ref<Object>& page) {
  const Ref<Object> pages[] = {mp_ready, mp_selecEnemy, mp_selecAtt, mp_selecMap};
  const auto now = std::size_t(std::ranges::find(pages, page) - pages);
  for (const Ref<Object>& other : pages) other->setActive(other == page);
  for (std::size_t i = 0; i < steps.size(); ++i) {
    steps[i]->get<Image>()->shape = i + 1 == now ? "tab on" : "tab";
    steps[i]->find("done")->setActive(i + 1 < now);
    steps[i]->find("number")->setActive(i + 1 >= now);
  }
  btn_giveUp->setActive(now > 0);
  showHead();
}

void UI_Season::showHead() {
  const Season& season = LevelsState::me->hasSeasonData;
  tx_pearls->text = groupedDigits(std::to_string(valueIn(ItemsState::me->dic_HaveItems, kSeasonPearls)));
  tx_remainCount->text = KeyStrings::ReplaceF1(LG::St("L_season_attempts"), std::to_string(season.attempts));
  showReady(btn_start, whyNoTry().empty());
  // The minutes fall below zero once the season is over and the service hasn't yet begun the next,
  // so the display stops at zero.
  const int minutes =
      TimeState::TwoDifferTimeMinutes(TimeState::me->GetNowJetTime(), seasonOverTime(season.number).text());
  tx_reaminSeasonTime->text = TimeState::TimeLeft(std::max(0, minutes));
}

// Builds the list of floors from the player's progress and chooses the next one, which fills the
// rest of the page through ResetMe.
void UI_Season::AwakeSetSeason() {
  LevelsState::me->GetNextSeasonLayer();
  nextFloor_ = LevelsState::me->_seasonNextLayer;
  // The light hangs on the button chosen last and would be destroyed with it, so it is moved out
  // before the list is cleared.
  layerSelectLight->setParent(mp_ready, Keep::Local);
  while (btnGrid->childCount() > 0) {
    const Ref<Object> old = btnGrid->child(0);
    // Taking the button out of the grid lowers childCount at once; the loop relies on that to end.
    old->setParent({});
    old->destroy();
  }
  // With floor 14 next, the list runs from 4 to 14; with floor 3 next, it starts at 0. The next
  // floor is always the last button, which is the one chosen below.
  for (int floor = std::max(0, nextFloor_ - kShownBelow); floor <= nextFloor_; ++floor) {
    const Ref<Object> button = world().copy(btn_seasonBtnCach, btnGrid);
    button->get<UI_PataButton>()->SetPaTaButton(
        floor, UI_LevelPop::layerName(LevelMode::Season, floor),
        floor < nextFloor_ ? UI_PataButton::State::Won : UI_PataButton::State::Next);
    button->get<Button>()->onClick.add(*this, [this, button] { chooseFloor(button); });
  }
  chooseFloor(btnGrid->child(btnGrid->childCount() - 1));
  start(scrollToNext());
}

void UI_Season::chooseFloor(const Ref<Object>& button) {
  const int floor = button->get<UI_PataButton>()->_myLayer;
  ResetMe(floor, "1|" + std::to_string(kSeasonClimb.first + floor));
  layerSelectLight->setParent(button, Keep::Local);
  layerSelectLight->setAnchoredPosition({0, 0});
  layerSelectLight->setActive(true);
}

Routine UI_Season::scrollToNext() {
  co_await nextFrame();  // the column has its height then
  co_await nextFrame();
  // The part of the column that doesn't fit its frame: a column of 1500 in a frame of 900 moves by
  // 600, which brings the next floor at its end into view. A shorter column stays at 0.
  const float room = btnGrid->rectSize().y - btnGrid->parent()->rectSize().y;
  btnGrid->setAnchoredPosition({0, std::max(room, 0.f)});
}

// Shows the floor page for a floor, both when one is chosen and when a try is given up, so it has
// to undo what a try changed on the screen. The rewards it keeps are those that the map page
// raises later.
void UI_Season::ResetMe(int _layer, const std::string& levelID) {
  _selectLayer = _layer;
  selectLevelID = levelID;
  showPage(mp_ready);
  MusicSeason(false);
  const LevelDataClass& level = (*Tables::me->dataLevelSeasonM)[climbRow(_layer)];
  rewards_ = chooseLevel(level, levelID, LevelMode::Season, _layer);
  UI_LevelPop::GetSetItem(*readyRewards, rewards_);
  tx_floor->text = UI_LevelPop::layerName(LevelMode::Season, _layer);
  // Monsters are those of the next floor, also on the floors above it
  constexpr int kShownGrowth = 6;
  // With floor 4 next, the level that is turned into the shown difficulty is 4 * 6 + 1 = 25,
  // whichever floor is chosen.
  UI_LevelPop::GetEnemyHeadLevelName(UI_LevelPop::feltInSeason(nextFloor_ * kShownGrowth + 1), tx_diff);
  SeasonTitleSet();

  const SeasonEnd& last = LevelsState::me->hasSeasonData.last;
  // The result of the last season goes before the daily rules, so the two never open together from
  // here. It comes back with each choice of a floor as long as the record holds floors.
  if (last.floors > 0) return ui_SeasonOverShow->CallMe(last);
  DayShowSeasonTitle();
}

// Has to run before the rules are shown or a try begins: the pop-up takes its texts from here, and
// GoShowEnmey adds gains by rules_. The heroes' costs are also put into the team's state here.
void UI_Season::SeasonTitleSet() {
  const int season = LevelsState::me->hasSeasonData.number;
  rules_ = seasonRules(*dataSeasonAtt_SeasonTitle, season);
  RosterState::me->list_DownPopRoles = costsByRules(rules_);
  seasontitleDes.clear();
  for (const GroupSkillDataClass& rule : rules_)
    seasontitleDes += (seasontitleDes.empty() ? "" : "  ") + ruleText(rule);
  // Seasons count from 1 and names from 0: season 1 has name 0, season 20 has name 19, and season
  // 21 has name 0 again. Season 0, when none is known, also gets name 0.
  tx_seasonName->text = LG::St("season_name_" + std::to_string(std::max(0, season - 1) % kNames));
  tx_rules->text = seasontitleDes;
}

void UI_Season::DayShowSeasonTitle() {
  const std::string seen = world().stores().saveFile.get(kRulesSeen, "");
  // The day is saved when the pop-up is closed, not when it opens, so the rules come up once a day
  // after the player has put them away. A season without rules has no pop-up.
  if (!rules_.empty() && seen != TimeState::me->GetLocalNowDay()) CallSeasonTittleMp();
}

void UI_Season::CallSeasonTittleMp() {
  UIManager& ui = *UIManager::uiManager;
  // Loaded at the first call and kept; later calls only fill in the texts again and bring it to
  // the front.
  if (!mp_SeasonPop) {
    const Ref<Object> pattern = BundleManager::me->LoadPrefabAB("lobby/once_pack", "mp_seasonpop", 0.5f);
    mp_SeasonPop = world().copy(pattern, ui.trendCanvas->object());
  }
  mp_SeasonPop->find("title")->get<Label>()->text = tx_seasonName->text;
  mp_SeasonPop->find("tx_titleAtt")->get<Label>()->text = seasontitleDes;
  ui.SetOpenPannel_LastSibling(mp_SeasonPop);
}

void UI_Season::CloseSeasonTittleMp() {
  UIManager::uiManager->SetClosePannel(mp_SeasonPop);
  world().stores().saveFile.set(kRulesSeen, TimeState::me->GetLocalNowDay());
}

void UI_Season::BtnGoDeviceSyn() {
  UI_DeviceSynthetic::me->PageToMeSet();  // over this panel, which is there again when it closes
}

void UI_Season::BtnGoStore() {
  UI_Store::me->CallMeSet();
  UI_Store::me->ShowPage("season");
}

void UI_Season::GoModeCheck() {
  // Checked before the question, so that nobody is asked to spend an attempt on a try that can't
  // begin.
  if (const std::string why = whyNoTry(); !why.empty()) return showRefusal(why);
  UI_PopCom::me->Ask(LG::St("L_seas_ingametip"), LG::St("L_queding"), *this, [this] { UseChongCount(); });
}

// The service takes the attempt, and the try begins only on its answer. When it refuses, the
// player sees why and the panel is opened again with the state as it is now.
void UI_Season::UseChongCount() {
  const auto refused = [this](const std::string& term) {
    showRefusal(term);
    OpenSet();  // which shows what is true now
  };
  ask(calls::MinusSeasonCount{}, *this, [this] { UseOverSet(); },
      {.refused = refused, .doing = LG::St("L_seas_createnmy")});
}

/// A try has begun.
void UI_Season::UseOverSet() {
  // Set before the monsters are drawn, because GoShowEnmey reads it for the state and text of the
  // button.
  b_canreGetEnm = true;
  GoShowEnmey();
}

void UI_Season::BtnModeCancelReHomePage() {
  // Giving up returns to the same floor through ResetMe, which turns all pages of the try off. No
  // attempt is given back.
  UI_PopCom::me->Ask(LG::St("L_seas_yixiaohao"), LG::St("L_queding"), *this,
                     [this] { ResetMe(_selectLayer, selectLevelID); });
  MusicSeason(false);
}

void UI_Season::MusicSeason(bool b_ON) {
  isHeard = b_ON;
}

}  // namespace game
