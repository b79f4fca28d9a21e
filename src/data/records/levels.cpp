/*
 * Binds the columns of waves, levels, reward boxes and season maps to their records. The checks
 * above the records test the form of a cell first and then whether the rows it names exist. Boxes
 * reuse the level check, which the handbook pages of enemies call too.
 */
#include "data/records/levels.h"

#include <stdexcept>

#include "data/records/content_names.h"
#include "data/records/dialogues.h"
#include "data/records/number_checks.h"
#include "data/records/reward_checks.h"
#include "engine/base/numbers.h"
#include "engine/base/text.h"
#include "engine/content/record.h"
#include "rules/chapter_boxes.h"
#include "rules/levels.h"

namespace game {

static std::string mistakeInStop(const std::string& cell) {
  const std::string mistake = mistakeInNumbers(cell, 1);
  const std::vector<std::string> parts = split(cell, '|');
  int enemy = 0;
  // Only a stop of kind 4 names a row: "4|12" has enemy 12 looked up, while "3|1" is checked for
  // its numbers alone.
  const bool presents = parts.size() > 1 && parts[0] == "4" && parseNumber(parts[1], enemy);
  return mistake.empty() && presents ? missingRow("DataEnemy(RO)", enemy) : mistake;
}

std::string mistakeInLevel(const std::string& levelID) {
  const int number = levelNumber(levelID);
  if (number < 0) return '"' + levelID + "\" is no level: expected one such as 1|4";
  // The row is looked up only for numbers within kCampaign; other level numbers pass without it.
  return kCampaign.has(number) ? missingRow("DataLevel(Cloud)", number) : "";
}

static std::string mistakeInBoxPlace(const std::string& previousLevel) {
  try {
    const ChapterBox box = chapterBox(previousLevel);
    const bool isPlace = previousLevel.find('=') != std::string::npos;
    // The difficulty must be 1 to 3 and the level within the campaign, so mistakeInLevel is left
    // to find whether its row exists. Whatever fails here falls through to the message at the end.
    if (isPlace && box.difficulty >= 1 && box.difficulty <= 3 && kCampaign.has(levelNumber(box.level)))
      return mistakeInLevel(box.level);
  } catch (const std::logic_error&) {  // no numbers, or too few
  }
  return '"' + previousLevel + "\" is no place of a box: expected one such as 0|1=4";
}

RECORD(WaveChildDataClass) {
  FIELD(name);
  FIELD(_delayTime);
  FIELD(_routeID);
  FIELD(_enemyLines).row("DataEnemy(RO)");
  FIELD(_level);
  FIELD(_hpUp);
  FIELD(_defenUp);
  FIELD(_count);
  FIELD(_gapTime);
}

RECORD(WaveDataClass) {
  FIELD(waveChildData);
  FIELD(_waveRate);
  FIELD(_waveGold);
  FIELD(_stopID).checked(mistakeInStop);
}

RECORD(LevelDataClass) {
  FIELD(name).term();
  FIELD(des).term();
  // One number stands for two things, and both are checked: 12 needs the scene "lvid12" and the
  // picture "id12".
  FIELD(sceneID).checked(names<ContentNames::battleScene, ContentNames::battleMap>);
  FIELD(reverse);
  FIELD(chaterEnd);
  FIELD(_ticketNeed);
  FIELD(waveData).checked(names<ContentNames::waves>);
  // Level rewards may carry a third number, so they go through mistakeInDrop, while boxes use
  // mistakeInRewards.
  for (int n = 0; n < 5; ++n) FIELD_AS("item" + std::to_string(n + 1), items[n]).checked(mistakeInDrop);
  FIELD(dialogueData);
  FIELD(tip_des);
}

RECORD(LevelStageRewardDataClass) {
  FIELD(name).term();
  FIELD(_needStar);
  FIELD(previousLevel).checked(mistakeInBoxPlace);
  for (int n = 0; n < 5; ++n) FIELD_AS("item" + std::to_string(n + 1), items[n]).checked(mistakeInRewards);
  FIELD(tip);
}

RECORD(AutoIncomeDataClass) {
  FIELD(name);
  // The cell holds a bare scene number as text, and only the scene is checked, not a map picture.
  FIELD(item).checked(names<ContentNames::battleScene>);
  FIELD(_upPer);
}

}  // namespace game
