/*
 * Adapts a map to the battle when it starts. The scene fills the lists through the optional fields
 * bound below; started() then picks one set by the level mode, and in normal mode by the level's
 * ID as well. Modes without a branch leave the map as it is.
 */
#include "battle/field/battle_show_hide_set.h"

#include "data/state/levels_state.h"

namespace game {

namespace {

using Objects = std::vector<Ref<Object>>;

void SetShows(const Objects& objects) {
  for (const Ref<Object>& object : objects) object->setActive(true);
}

void SetHides(const Objects& objects) {
  for (const Ref<Object>& object : objects) object->setActive(false);
}

void SetScaleZeros(const Objects& objects) {
  for (const Ref<Object>& object : objects) object->setLocalScale({0, 0, 0});
}

}  // namespace

BEHAVIOUR(BattleShowHideSet) {
  for (std::size_t i = 0; i < 5; ++i) {
    // Field names count from 1 while the array counts from 0: `shows_1_1` fills `levels[0]`.
    const std::string level = "_1_" + std::to_string(i + 1);
    // `i` is captured by value, so each accessor keeps its own index.
    it.field("shows" + level, [i](BattleShowHideSet& set) -> Objects& {
        return set.levels[i].shows;
      }).optional();
    it.field("hides" + level, [i](BattleShowHideSet& set) -> Objects& {
        return set.levels[i].hides;
      }).optional();
  }
  it.field("shows_chongtu", [](BattleShowHideSet& set) -> Objects& { return set.chongtu.shows; }).optional();
  it.field("hides_chongtu", [](BattleShowHideSet& set) -> Objects& { return set.chongtu.hides; }).optional();
  it.field("shows_qumo", [](BattleShowHideSet& set) -> Objects& { return set.qumo.shows; }).optional();
  it.field("hides_qumo", [](BattleShowHideSet& set) -> Objects& { return set.qumo.hides; }).optional();
  it.field("hides_season", [](BattleShowHideSet& set) -> Objects& { return set.season.hides; }).optional();
  FIELD(scaleZero_chongtu).optional();
}

void BattleShowHideSet::started() {
  const LevelsState& save = *LevelsState::me;
  if (save.levelMode == LevelMode::XunHuan) {
    SetShows(qumo.shows);
    // The hides of this mode are shrunk to nothing but stay active, unlike those of the other
    // modes.
    SetScaleZeros(qumo.hides);
  } else if (save.levelMode == LevelMode::ChongTu) {
    SetShows(chongtu.shows);
    SetHides(chongtu.hides);
    SetScaleZeros(scaleZero_chongtu);
  } else if (save.levelMode == LevelMode::Season) {
    SetHides(season.hides);
  } else if (save.levelMode == LevelMode::Normal) {
    for (std::size_t i = 0; i < levels.size(); ++i) {
      // Level IDs count from 0: `1|0` takes `levels[0]`, whose fields end in `_1_1`. Other IDs
      // match nothing and change nothing.
      if (save._getLevelID != "1|" + std::to_string(i)) continue;
      SetShows(levels[i].shows);
      SetHides(levels[i].hides);
    }
  }
}

}  // namespace game
