/*
 * Fills the pop-up that presents a level before the battle and starts it. SetPopPannel is the way
 * in: it stores mode and level number, lists the items and has the other methods draw
 * difficulties, stars, enemies, team marks and cost from them. SelectHighMode goes through it
 * again with another difficulty. Tickets and attempts may change while the pop-up is open, so
 * started listens for that and refreshes the battle button.
 */
#include "lobby/ui_level_pop.h"

#include "backend/client/account_changed.h"
#include "backend/client/questions.h"
#include "battle/field/level_start.h"
#include "battle/field/map_region.h"
#include "data/state/levels_state.h"
#include "data/state/roster_state.h"
#include "engine/base/palette.h"
#include "lobby/lobby_manager.h"
#include "lobby/ui_level.h"
#include "rules/battle_result.h"
#include "rules/challenge.h"
#include "rules/modes.h"
#include "ui/box_parts.h"
#include "ui/lg.h"
#include "ui/ui_manager.h"

namespace game {

namespace {

// The row of difficulties appears from level number 5 on.
constexpr int kLastWithoutDifficulties = 4;
constexpr int kHuntLevel = 6;  ///< of the player, for the invasion

std::string levelNumber(LevelMode mode, int line) {
  if (mode == LevelMode::Challenge)
    return std::to_string(line % kHarbourLevels + 1) + " / " + std::to_string(kHarbourLevels);
  const bool isLayer = mode == LevelMode::PaTa || modeRow(mode).isEndless;
  return isLayer ? UI_LevelPop::layerName(mode, line) : UI_Level::me->LevelNumber(line);
}

/// Hit points that the base must keep for the second and the third star.
std::pair<int, int> hitPointsForStars(LevelMode mode) {
  const int all = baseHitPoints(mode, 1);
  return {all / 2, all - 1};
}

bool lacksCaptainLevel(LevelMode mode) {
  return mode == LevelMode::JinJi && LevelsState::me->_userLevel < kHuntLevel;
}

}  // namespace

BEHAVIOUR(UI_LevelPop) {
  FIELD(btn_goBattle);
  FIELD(btn_return);
  FIELD(tx_levelPointName);
  FIELD(tx_levelNumber);
  FIELD(des);
  FIELD(miniMap);
  FIELD(btn_diffs);
  FIELD(difficultyRow);
  FIELD(starFactors);
  FIELD(mark_downPop);
  FIELD(mark_canUpRole);
  FIELD(tx_needTicket);
  FIELD(gridEnemyHeads);
  FIELD(enemyHeadCach);
  FIELD(tx_allEnemies).optional();
  FIELD(iconGrid);
  ACTION(SelectHighMode);
  ACTION(BtnCloseSet);
}

void UI_LevelPop::SetPopPannel(const LevelDataClass& levelData, int dataLine, int difficulty,
                               LevelMode selectMode) {
  const ModeRow& mode = modeRow(selectMode);
  myMode = selectMode;
  // Modes share one numbering, so the mode's first level is added to the line. Keys and difficulty
  // checks use this sum, and SelectHighMode takes the offset off again. It is set before the calls
  // below, which read it together with myMode.
  _getDataLine = dataLine + mode.levels.first;
  _xhLayer = mode.isEndless ? dataLine : 0;
  const std::string levelID = std::to_string(difficulty) + '|' + std::to_string(_getDataLine);
  GetSetItem(*iconGrid, chooseLevel(levelData, levelID, selectMode, _xhLayer));

  ResetButtonStatus(difficulty);
  SetOther(levelData, dataLine, difficulty);
}

void UI_LevelPop::SetOther(const LevelDataClass& levelData, int dataLine, int difficulty) {
  showStars();
  SetEnemyHead(levelData);
  showTeamMarks();
  // A description of "0" stands for none.
  des->text = levelData.des == "0" ? "" : LG::St(levelData.des);
  tx_levelPointName->text = LG::St(levelData.name);
  tx_levelNumber->text = levelNumber(myMode, dataLine);
  miniMap->sprite = MapRegion::pictureOf(miniMapName(LevelsState::me->_sceneID, levelData));
  const EntryCost cost = entryCost(myMode, levelData);
  tx_needTicket->text = std::to_string(cost.count);
  // The whole ticket display goes when the battle costs nothing.
  tx_needTicket->object().parent()->setActive(cost.count > 0);
  showWhetherItCanBegin();

  // The level is captured by value, because the reference passed in may be gone by the time of the
  // press. myMode is read at the press.
  btn_goBattle->onClick.set(*this, [this, levelData, dataLine, difficulty] {
    // In JinJi a player of level 5 gets this message and no battle; from level 6 on the way is
    // free.
    if (lacksCaptainLevel(myMode)) {
      return UIManager::CallOverPop(LG::St("L_jinji_tiaojian"), LG::St("L_queding"));
    }
    LobbyManager::me->CheckTicAndGoBattle(LevelsState::me->_sceneID, myMode, levelData, difficulty, dataLine);
  });
}

void UI_LevelPop::started() {
  accountChanged.add(*this, [this](const AccountParts& parts) {
    // Sweeping takes tickets, too, and a new day brings attempts
    const bool concernsMe = parts.contains("items") || parts.contains("attempts");
    // A hidden pop-up can skip this, as SetOther checks the button again whenever a level is
    // shown.
    if (concernsMe && !isHidden(object())) showWhetherItCanBegin();
  });
}

void UI_LevelPop::showWhetherItCanBegin() const {
  showReady(btn_goBattle,
            !lacksCaptainLevel(myMode) && LobbyManager::CanGoBattle(myMode, LevelsState::me->_getLevelData));
}

// Layers count from 0. In the loop a layer is named by its waves: layer 0 is "1-10" and layer 2 is
// "21-30". Other modes show the layer plus one.
std::string UI_LevelPop::layerName(LevelMode mode, int layer) {
  if (mode != LevelMode::XunHuan)
    return KeyStrings::ReplaceF1(LG::St("L_lv_layer"), std::to_string(layer + 1));
  constexpr int kWaves = 10;  // in each layer
  return std::to_string(kWaves * layer + 1) + '-' + std::to_string(kWaves * (layer + 1));
}

void UI_LevelPop::BtnCloseSet() {
  UIManager::uiManager->SetClosePannel(object());
}

// Difficulty 1 is open from the start; above it, the same level must be won one difficulty lower.
// For level 7 on nightmare that is the key "2|7".
bool UI_LevelPop::isReached(int difficulty) const {
  const std::string below = std::to_string(difficulty - 1) + '|' + std::to_string(_getDataLine);
  return difficulty == 1 || LevelsState::me->dic_levelOpen.contains(below);
}

void UI_LevelPop::ResetButtonStatus(int difficulty) {
  const bool hasDifficulties = myMode == LevelMode::Normal || myMode == LevelMode::Challenge;
  difficultyRow->setActive(hasDifficulties && _getDataLine > kLastWithoutDifficulties);
  const Color locked = Color::hex(0x4B5A7B),
              open[] = {{}, Color::hex(palette::kHard), Color::hex(palette::kNightmare)};
  for (int i = 0; i < int(btn_diffs.size()); ++i) {
    const Object& button = btn_diffs[std::size_t(i)]->object();
    button.get<Image>()->shape = i + 1 == difficulty ? "tab on" : "tab";
    button.find("im_lock")->setActive(!isReached(i + 1));
    button.getBelow<Label>()->color = isReached(i + 1) ? open[i] : locked;
  }
}

void UI_LevelPop::SelectHighMode(int difficulty) {
  // Locked tabs can still be pressed, and this is where they are turned down.
  if (!isReached(difficulty)) return showRefusal("L_tip_weidatiaojian");
  // Only the story has rows of its own for each difficulty
  const LevelDataClass shown = LevelsState::me->_getLevelData;
  const LevelDataClass* level =
      myMode == LevelMode::Normal ? findStoryLevel(difficulty, _getDataLine) : &shown;
  // Without a row for that difficulty the pop-up stays as it is. The offset is taken off because
  // SetPopPannel adds it again.
  if (level) SetPopPannel(*level, _getDataLine - modeRow(myMode).levels.first, difficulty, myMode);
}

void UI_LevelPop::showStars() {
  const bool hasStars = myMode != LevelMode::Challenge && myMode != LevelMode::XunHuan;
  starFactors.at(0)->object().parent()->child("star")->setActive(hasStars);
  const bool hasThree = hasStars && LevelsState::me->_difficult == 1;
  // Asks the star rule itself with a poor result, so the limit for easy levels isn't repeated
  // here.
  const auto [second, third] = hitPointsForStars(myMode);
  // The first levels give all stars for any victory
  const bool isForgiving = victoryStars(myMode, 1, _getDataLine, 1, 10) == 3;
  // Starts at 1: the first star's condition keeps its text and needs no number.
  for (std::size_t i = 1; i < starFactors.size(); ++i) {
    starFactors[i]->object().parent()->setActive(hasThree && !isForgiving);
    starFactors[i]->text =
        KeyStrings::ReplaceF1(LG::St("L_level_keeps"), std::to_string(i == 1 ? second : third));
  }
}

// Looks at each position for the selected team. A hero there may be one whose cost the mode
// raises; a position without one counts as free if it has no price or a price below 1.
void UI_LevelPop::showTeamMarks() {
  const RosterState& save = *RosterState::me;
  const bool changesCosts = modeRow(myMode).changesCosts;
  bool costsMore = false, hasFreePosition = false;
  for (const auto& [position, heroes] : save.dic_ChPoint_teamIDOrChKey) {
    const std::string* const hero = heroes.find(save._selectTeamID);
    // A missing entry and an empty name both mean that nobody stands there.
    if (hero && !hero->empty()) {
      costsMore |= changesCosts && save.list_DownPopRoles.contains(KeyStrings::GetTankLine(*hero));
    } else {
      const int* const price = save.dic_ChPoint_Price.find(position);
      hasFreePosition |= !price || *price < 1;
    }
  }
  mark_downPop->setActive(costsMore);
  // A free position is worth a mark only if a hero is left in the bag to fill it.
  mark_canUpRole->setActive(hasFreePosition && !save.inBagChList.empty());
}

}  // namespace game
