/*
 * Runs the map of the story: which chapter page and difficulty are shown, where the camera stands,
 * and where the battle button leads. Set-up waits for the result of the last battle, then
 * showDifficulty redraws the whole map; switching difficulty goes through the same method. What is
 * won is read from LevelsState under keys such as "2|7", difficulty before line. The buttons draw
 * themselves in AwakeSet and call back through CreatLightToMe when the light belongs to them. The
 * list of chapter ends must be filled before a page can be chosen or a level numbered.
 */
#include "lobby/ui_level.h"

#include <algorithm>
#include <cmath>

#include "backend/play_fab_manager.h"
#include "data/state/levels_state.h"
#include "data/tables.h"
#include "engine/anim/tween.h"
#include "engine/base/finally.h"
#include "engine/look/look.h"
#include "features/rewards/ui_level_stage_reward.h"
#include "lobby/lobby_manager.h"
#include "lobby/ui_level_btn_select.h"
#include "rules/levels.h"
#include "ui/lg.h"
#include "ui/ui_manager.h"

namespace game {

namespace {

constexpr float kTurnTime = 0.45f;    ///< seconds
constexpr float kLongestSave = 5.5f;  ///< seconds that the map waits for the last battle's result

/// Where the way goes on once a difficulty is won.
struct Beyond {
  const char* name;
  const char* button;
};
// Indexed by difficulty - 1, so the order must stay normal, hard, nightmare.
constexpr Beyond kDifficulties[] = {
    {"L_lobby_normal", "btn_diffNormal"}, {"L_kunnan", "btn_diffHard"}, {"L_emeng", "btn_diffMare"}};
constexpr Beyond kLightspire{"L_lobby_tower", "btn_tower"}, kTide{"L_lobby_loop", "btn_loop"};

bool isWhole(LevelRange levels, const LevelDataClassObject& table, int difficulty = 1) {
  return highestLayer(LevelsState::me->dic_levelOpen, levels, difficulty) + 1 >= table.Count();
}

/// The first difficulty that isn't won; 0 when all are.
int openDifficulty() {
  for (int difficulty = 1; difficulty <= 3; ++difficulty) {
    if (!isWhole(kCampaign, *Tables::me->dataLevelM, difficulty)) return difficulty;
  }
  return 0;
}

/// Levels that were won and that a name would hide, which stands so far above another level's middle.
int hiddenBy(const UI_LevelBtnSelect& next, float above) {
  constexpr float kWide = 145, kTall = 66;
  const auto isHidden = [&](const Ref<UI_LevelBtnSelect>& other) {
    const Vec2 way = other->object().anchoredPosition() - next.object().anchoredPosition();
    return other->_dataLevelLine < next._dataLevelLine && std::abs(way.x) < kWide &&
           std::abs(way.y - above) < kTall;
  };
  return int(std::ranges::count_if(next.object().parent()->allBelow<UI_LevelBtnSelect>(), isHidden));
}

// Goes by the whole save and not by the difficulty shown: with normal won and hard unfinished,
// openDifficulty gives 2 and the way leads to btn_diffHard.
const Beyond& beyond() {
  const int difficulty = openDifficulty();
  if (difficulty > 0) return kDifficulties[difficulty - 1];
  return isWhole(kTower, *Tables::me->dataLevelPataM) ? kTide : kLightspire;
}

}  // namespace

BEHAVIOUR(UI_Level) {
  FIELD(pannel_PopLevel).optional();  // bound by the scene, like the views
  FIELD(levels);
  FIELD(views).optional();
  FIELD(tx_chapterName);
  FIELD(opening);
  FIELD(tx_opening);
  FIELD(btn_previous);
  FIELD(btn_next);
  FIELD(btn_starReward);
  FIELD(btn_chongCountReward);
  FIELD(btn_diffNormal);
  FIELD(btn_diffHard);
  FIELD(btn_diffMare);
  FIELD(tip_diffHard);
  FIELD(tip_diffMare);
  FIELD(tx_battle);
  FIELD(tx_battleCost);
  FIELD(nowLight);
  FIELD(pannel_Star);
  ACTION(BtnSelectDiff);
  ACTION(BtnTurnPage);
  ACTION(BtnNextLevel);
}

void UI_Level::created() {
  OnlyOne::created();
  if (LevelsState::me) SetChapterStatusDic();  // other panels name levels while they are set up
}

// Appends without clearing, so it must run once per object. Entry n is the line that ends chapter
// n, both from 0.
void UI_Level::SetChapterStatusDic() {
  const auto& table = *Tables::me->dataLevelM;
  for (int line = 0; line < table.Count(); ++line) {
    if (table[line].chaterEnd) dic_chapterID_NeedLevelLine.push_back(line);
  }
}

void UI_Level::started() {
  start(awakeSet());
}

Routine UI_Level::awakeSet() {
  // The last battle may open a level
  if (PlayFabManager::me->saveLevelDataDoing()) {
    ++UIManager::waitsUnderWay;
    // Lowers the count when this block is left, before the map is drawn, and also if the routine
    // is destroyed while it waits.
    const Finally over(*this, [] { --UIManager::waitsUnderWay; });
    float left = kLongestSave;
    // The manager is looked up anew each frame, as it may go away during the wait. After 5.5
    // seconds the map is drawn with what the save holds by then.
    while (PlayFabManager::me && PlayFabManager::me->saveLevelDataDoing() && left > 0) {
      left -= gameClock().delta();
      co_await nextFrame();
    }
  }
  // A save without a last difficulty holds 0, which becomes normal.
  _selectDifficulty = std::max(LevelsState::me->_lastDifficult, 1);
  showDifficulty();
  const LevelsState& save = *LevelsState::me;
  if (!save._lastGetLevelID.empty()) LobbyManager::me->GuideToPreviousLevel(save.lastSelectLevelMode);
}

void UI_Level::BtnSelectDiff(int difficulty) {
  if (difficulty != _selectDifficulty) start(changeDifficulty(difficulty));
}

Routine UI_Level::changeDifficulty(int difficulty) {
  // Both are set before the wait, so a second press on the same tab is already ignored by
  // BtnSelectDiff while the mask closes.
  _selectDifficulty = LevelsState::me->_lastDifficult = difficulty;
  UIManager::uiManager->ShowCanvasBlackMask();
  co_await seconds(0.35f);
  showDifficulty();
  UIManager::uiManager->HideCanvasBlackMask();
}

// The order matters. The buttons compare themselves with lastKey while SetAllPoint refreshes them,
// and SetAllPoint closes all pages, so the page to show is opened after it. SetChapterName then
// reads openLevel, which that refresh has set.
void UI_Level::showDifficulty() {
  SetLastKey();
  SetAllPoint();
  GoToLastLevel();

  const Ref<Button> tabs[] = {btn_diffNormal, btn_diffHard, btn_diffMare};
  for (int i = 0; i < 3; ++i) {
    tabs[i]->object().get<Image>()->shape = i + 1 == _selectDifficulty ? "tab on" : "tab";
  }
  tip_diffHard->setActive(_selectDifficulty == 2);
  tip_diffMare->setActive(_selectDifficulty == 3);

  const UI_LevelBtnSelect& next = *nextLevel();
  // nextLevel falls back to the last button, so a won "next" level means that this difficulty is
  // finished.
  const bool isOver = isWon(next._dataLevelLine);
  tx_battle->text =
      isOver ? LG::St(beyond().name) : LG::St("L_lobby_battle") + ' ' + LevelNumber(next._dataLevelLine);
  tx_battleCost->text = std::to_string(next.levelData._ticketNeed);
  const Ref<Object> cost = tx_battleCost->object().parent();
  cost->setActive(!isOver);
  // The label moves left to make room for the ticket cost, and back to the middle when there is
  // none.
  tx_battle->object().setAnchoredPosition({isOver ? 0 : -cost->rectSize().x * 0.6f, 0});
}

void UI_Level::SetLastKey() {
  lastKey.clear();
  const std::string beginning = std::to_string(_selectDifficulty) + '|';
  for (const auto& [id, stars] : LevelsState::me->dic_levelOpen) {
    // Other modes share the beginning, such as the challenge with "1|", so the line must lie in
    // the campaign too. The last match in the map's order stays.
    if (id.starts_with(beginning) && kCampaign.has(levelNumber(id))) lastKey = id;
  }
}

void UI_Level::SetAllPoint() {
  // The light is hidden first; the button it belongs to brings it back from its AwakeSet. If none
  // claims it, it stays off.
  if (selectLight) selectLight->setActive(false);
  for (int chapter = 0; chapter < int(levels.size()); ++chapter) {
    for (const auto& button : buttonsOf(chapter)) button->AwakeSet();
    UIManager::uiManager->SetChildClosePannel(levels[std::size_t(chapter)]);
  }
}

void UI_Level::GoToLastLevel() {
  showChapter(chapterOf(nextLevel()->_dataLevelLine));
}

int UI_Level::chapterOf(int line) const {
  int chapter = 0;
  while (chapter + 1 < int(levels.size()) && dic_chapterID_NeedLevelLine.at(std::size_t(chapter)) < line) {
    ++chapter;
  }
  return chapter;
}

void UI_Level::ShowPageOf(int line) {
  if (chapterOf(line) != _chapterID) showChapter(chapterOf(line));
}

void UI_Level::showChapter(int chapter) {
  UIManager::uiManager->SetChildClosePannel(levels[std::size_t(_chapterID)]);
  _chapterID = chapter;
  UIManager::uiManager->SetChildOpenPannel(levels[std::size_t(chapter)]);
  // A page turn may still be moving the camera and would overwrite the position set next.
  stopTweens(*LobbyManager::me->camera_home);
  LobbyManager::me->camera_home->setPosition(views[std::size_t(chapter)]->position());
  SetChapterName();
  CheckBtnActive();
  UI_LevelStageReward::me->ReSetMe(chapter, _selectDifficulty);
}

void UI_Level::SetChapterName() {
  tx_chapterName->text = KeyStrings::ReplaceF1(LG::St("L_zangjief1"), std::to_string(_chapterID + 1));
  const auto buttons = buttonsOf(_chapterID);
  // The story's first battle is won before the player comes here
  const int first = std::max(buttons.at(0)->_dataLevelLine, 1);
  opening->setActive(_selectDifficulty == 1 && buttons.at(0)->openLevel && !isWon(first));
  tx_opening->text = LG::St("chapter_opening_" + std::to_string(_chapterID));
}

void UI_Level::CheckBtnActive() {
  btn_previous->object().setActive(_chapterID > 0);
  // The last chapter has no page after it; on the others the way on appears once the chapter's
  // last level is won.
  btn_next->object().setActive(_chapterID + 1 < int(levels.size()) && ChapterIsOpen());
}

bool UI_Level::ChapterIsOpen() const {
  const int last = dic_chapterID_NeedLevelLine.at(std::size_t(_chapterID));
  return isWon(last);
}

// The target page isn't checked against the range here; CheckBtnActive hides the arrows at both
// ends.
void UI_Level::BtnTurnPage(bool next) {
  Object& camera = *LobbyManager::me->camera_home;
  const Ref<Camera> lens = camera.get<Camera>();
  const Vec3 from = camera.position();
  // This puts the camera at its goal at once, which gives the goal and the view from there. It
  // also stops older tweens, so the new ones must start afterwards.
  showChapter(_chapterID + (next ? 1 : -1));
  const Vec3 to = camera.position(), middle(to.x, 0, 0);
  const float seenAfter = lens->worldToScreen(middle).x;
  camera.setPosition(from);
  tweenPosition(camera, to, kTurnTime, Ease::InOut);

  // The levels come along with their land
  Object& buttons = *levels[std::size_t(_chapterID)]->child(0);
  // If the chapter's middle is seen at 1620 from the start and at 540 from the goal, the page
  // begins 1080 to the right. The same time and easing as the camera's keep levels and land
  // together.
  buttons.setLocalPosition({lens->worldToScreen(middle).x - seenAfter, 0, 0});
  tweenLocalPosition(buttons, {0, 0, 0}, kTurnTime, Ease::InOut);
}

void UI_Level::BtnNextLevel() {
  const UI_LevelBtnSelect& next = *nextLevel();
  // Pressing the level's own button takes the same path as a tap on the map, locks included.
  if (!isWon(next._dataLevelLine)) return next.object().get<Button>()->press();
  world().find(beyond().button)->get<Button>()->press();
}

void UI_Level::CreatLightToMe(const UI_LevelBtnSelect& level) {
  // One copy serves the whole map and moves from level to level.
  if (!selectLight) selectLight = world().copy(nowLight);
  selectLight->find("tx_name")->get<Label>()->text = LG::St(level.levelData.name);
  selectLight->setParent(level.object().parent(), Keep::Local);
  selectLight->setAnchoredPosition(level.object().anchoredPosition());
  constexpr float kAbove = 93, kTip = 43;
  // The name goes below only if it hides fewer won levels there; a tie leaves it above.
  const bool isBelow = hiddenBy(level, -kAbove) < hiddenBy(level, kAbove);
  const Ref<Object> name = selectLight->find("bubble");
  // Measured from the template and not from the copy's present place, so that repeated calls don't
  // add up. Below means 2 * 93 = 186 lower.
  name->setAnchoredPosition(nowLight->find("bubble")->anchoredPosition() - Vec2(0, isBelow ? 2 * kAbove : 0));
  name->find("tip")->setAnchoredPosition(nowLight->find("tip")->anchoredPosition() +
                                         Vec2(0, isBelow ? 9 + kTip : 0));
  selectLight->setLastSibling();
  selectLight->setActive(true);
}

std::string UI_Level::LevelNumber(int line) const {
  int chapter = 1, before = -1;
  for (const int last : dic_chapterID_NeedLevelLine) {
    if (last >= line) break;
    ++chapter;
    before = last;
  }
  return std::to_string(chapter) + '-' + std::to_string(line - before);
}

std::string UI_Level::idOf(int line) const {
  return std::to_string(_selectDifficulty) + '|' + std::to_string(line);
}

std::vector<Ref<UI_LevelBtnSelect>> UI_Level::buttonsOf(int chapter) const {
  return levels.at(std::size_t(chapter))->allBelow<UI_LevelBtnSelect>();
}

// Passes over all pages in order and remembers each button, so that the last one is left when no
// button has the wanted line. Callers use the result without a test, so the pages must hold at
// least one button.
Ref<UI_LevelBtnSelect> UI_Level::nextLevel() const {
  const int next = highestLayer(LevelsState::me->dic_levelOpen, kCampaign, _selectDifficulty) + 1;
  Ref<UI_LevelBtnSelect> last;
  for (int chapter = 0; chapter < int(levels.size()); ++chapter) {
    for (const auto& button : buttonsOf(chapter)) {
      last = button;
      if (button->_dataLevelLine == next) return last;
    }
  }
  return last;
}

std::string levelName(int level) {
  if (kCampaign.has(level)) return UI_Level::me->LevelNumber(level);
  if (!kTower.has(level)) return "";
  // Floors count from 1: the tower's first level is floor 1.
  return KeyStrings::ReplaceF1(LG::St("L_guanhuilayer"), std::to_string(level - kTower.first + 1));
}

}  // namespace game
