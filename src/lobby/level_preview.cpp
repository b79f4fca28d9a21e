// What waits in a level, and what it gives.
#include <algorithm>
#include <cmath>
#include <functional>

#include "data/state/levels_state.h"
#include "data/state/roster_state.h"
#include "data/tables.h"
#include "engine/base/log.h"
#include "engine/base/numbers.h"
#include "features/roster/ui_ch_head.h"
#include "lobby/ui_level_pop.h"
#include "rules/battle_economy.h"
#include "rules/drops.h"
#include "rules/enemy_scaling.h"
#include "rules/general_rows.h"
#include "rules/key_lists.h"
#include "rules/story_growth.h"
#include "ui/item_cell.h"
#include "ui/key_strings.h"
#include "ui/lg.h"
#include "ui/lookups.h"
#include "ui/ui_description.h"

namespace game {

namespace {

constexpr std::size_t kMostHeads = 13;

const Color co_nor = Color::hex(0x8CA5BC), co_hard1 = Color::hex(0xD2C19B), co_hard2 = Color::hex(0xEAA47D),
            co_hard3 = Color::hex(0xFF6D42);

/// On average of the best, as many as can stand on the field when a battle begins.
int heroLevel() {
  const RosterState& roster = *RosterState::me;
  const auto level = [&](const std::string& hero) { return roster.dic_ChKey_Level.at(hero); };
  std::vector<std::string> team = roster.inTeamList;
  std::ranges::stable_sort(team, std::greater(), level);
  int room = populationCap(LevelsState::me->levelMode, LevelsState::me->_difficult, false,
                           (*Tables::me->dataMyM)[kStartPopulation]._count);
  int sum = 0, count = 0;
  for (const std::string& hero : team) {
    room -= UI_ChHead::PopulationOf(hero);
    if (room < 0 && count > 0) break;
    sum += level(hero);
    ++count;
  }
  return count == 0 ? 1 : sum / count;
}

/// Kinds of enemies in the order in which they come, with the level of the first group of each.
OrderedMap<int, int> enemiesOf(const WaveDataClassObject& waves) {
  OrderedMap<int, int> levels;
  for (const WaveDataClass& wave : waves.Table.Rows) {
    for (const WaveChildDataClass& group : wave.waveChildData->Table.Rows) {
      for (const int enemy : KeyLists::StringToIntList(group._enemyLines)) {
        if (levels.size() < kMostHeads && !levels.contains(enemy)) levels[enemy] = group._level;
      }
    }
  }
  return levels;
}

/// Says that a reward comes only once, each hour, or by chance.
void ShowItemMark(const Object& cell, const LevelReward& reward) {
  cell.find("firstMark")->setActive(reward.mark == kFirstClear);
  cell.find("autoItemMark")->setActive(reward.mark == kHourlyIncome);
  cell.find("perMark")->setActive(reward.comesByChance());
  if (reward.mark != kHourlyIncome) return;
  cell.find("tx_count")->get<Label>()->text =
      KeyStrings::ReplaceF1(LG::St("L_timeonexiaos"), std::to_string(reward.count));
}

}  // namespace

void UI_LevelPop::SetEnemyHead(const LevelDataClass& levelData) {
  showEnemies(gridEnemyHeads, enemyHeadCach, levelData, [this](int level) { return shownEnemyLevel(level); });
  if (tx_allEnemies) tellOnce();
}

/// What is true of all enemies stands beside the title, not below each of them.
void UI_LevelPop::tellOnce() {
  const std::vector<Ref<Label>> words = gridEnemyHeads->allBelow<Label>();
  const bool areEqual = words.size() > 1 && std::ranges::all_of(words, [&](const Ref<Label>& word) {
                          return word->text == words.front()->text;
                        });
  tx_allEnemies->text = areEqual ? words.front()->text : "";
  if (!areEqual) return;
  tx_allEnemies->color = words.front()->color;
  for (const Ref<Label>& word : words) word->text = "";
}

void UI_LevelPop::showEnemies(const Ref<Object>& list, const Ref<Object>& pattern,
                              const LevelDataClass& levelData,
                              const std::function<int(int level)>& shownLevel) {
  while (list->childCount() > 0) {
    const Ref<Object> head = list->child(0);
    head->setParent({});
    head->destroy();
  }
  const auto waves = Lookups::GetLevelWaveData(levelData.waveData);
  if (!waves) return log::error("waveData == null");
  for (const auto& [line, level] : enemiesOf(*waves)) {
    const EnemyDataClass enemy = (*Tables::me->dataEnemyM)[line];
    const Object& head = *world().copy(pattern, list);
    head.find("im_head")->get<Image>()->sprite = Lookups::GetMonsterSprite(enemy.icon);
    head.get<UI_Description>()->des = titled(LG::St(enemy.name), LG::St(enemy.des));
    GetEnemyHeadLevelName(shownLevel(level), head.getBelow<Label>());
  }
}

int UI_LevelPop::shownEnemyLevel(int level) const {
  if (myMode == LevelMode::XunHuan) {
    // Teams grow with every wave there: steady players hold out until enemies have about three times the
    // level of equal ones elsewhere
    constexpr float kFelt = 0.45f;
    return truncated(kFelt * float(loopEnemyLevel(LevelsState::me->_xunhuanNextLayer)));
  }
  if (myMode == LevelMode::Season) return feltInSeason(seasonEnemyLevel(_xhLayer));
  if (myMode == LevelMode::JinJi) return LevelsState::me->_jinjiMode_EnemyLevel + 1;
  if (myMode == LevelMode::Challenge) return level + 1 + levelsAddedBy(LevelsState::me->_difficult);
  // In the story few enemies of a high level can be as hard as many of a low one
  if (myMode == LevelMode::Normal)
    return equalEnemyLevel(usualHeroLevel(LevelsState::me->_difficult, _getDataLine));
  return level + 1;
}

int UI_LevelPop::feltInSeason(int enemyLevel) {
  // Floors only raise levels, and teams gain more than those: steady ones of level 21 win about 12 floors, of
  // level 30 about 25, of level 37 about 42
  constexpr float kFirst = 17;  // level from which on they do
  const float felt = std::pow(kFirst / float(heroLevel()), 1.5f);
  return truncated(std::min(felt, 1.f) * float(enemyLevel));
}

Ref<Label> UI_LevelPop::GetEnemyHeadLevelName(int enemyLevel, const Ref<Label>& label) {
  if (RosterState::me->inTeamList.empty()) {
    label->text = LG::St("L_lv_noteam");
    label->color = co_hard3;
    return label;
  }
  const int above = enemyLevel - equalEnemyLevel(heroLevel());
  const int step = above < -19 ? 0 : above < -9 ? 1 : above < 5 ? 2 : above < 11 ? 3 : above < 31 ? 4 : 5;
  label->text = LG::St("L_lv_mondiffer" + std::to_string(step));
  if (step >= 2) label->color = std::array{co_nor, co_hard1, co_hard2, co_hard3}[std::size_t(step - 2)];
  return label;
}

void UI_LevelPop::GetSetItem(const Object& cells, const std::vector<LevelReward>& rewards) {
  for (int i = 0; i < cells.childCount(); ++i) cells.child(i)->setActive(false);
  int next = 0;
  for (const LevelReward& reward : rewards) {
    if (reward.count < 1) continue;
    const Ref<Object> cell = cells.child(next++);
    cell->setActive(true);
    showItem(*cell, reward.item, reward.count);
    ShowItemMark(*cell, reward);
  }
}

}  // namespace game
