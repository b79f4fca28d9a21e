#include "data/records/levels.h"

#include "data/records/content_names.h"
#include "data/records/dialogues.h"
#include "data/records/number_checks.h"
#include "data/records/reward_checks.h"
#include "engine/base/numbers.h"
#include "engine/base/text.h"
#include "engine/content/record.h"

namespace game {

static std::string mistakeInStop(const std::string& cell) {
  const std::string mistake = mistakeInNumbers(cell, 1);
  const std::vector<std::string> parts = eng::split(cell, '|');
  int enemy = 0;
  const bool presents = parts.size() > 1 && parts[0] == "4" && eng::parseNumber(parts[1], enemy);
  return mistake.empty() && presents ? eng::missingRow("DataEnemy(RO)", enemy) : mistake;
}

/// "0|1=4"
static std::string mistakeInChapter(const std::string& cell) {
  const std::vector<std::string> parts = eng::split(cell, '=');
  const bool fits = parts.size() == 2 && numbers<2>(parts[0]).empty() && numbers<1>(parts[1]).empty();
  return fits ? "" : "expected chapter|difficulty=level, such as 0|1=4";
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
  FIELD(sceneID).checked(names<ContentNames::battleScene, ContentNames::battleMap>);
  FIELD(reverse);
  FIELD(chaterEnd);
  FIELD(_ticketNeed);
  FIELD(waveData).checked(names<ContentNames::waves>);
  for (int n = 0; n < 5; ++n) FIELD_AS("item" + std::to_string(n + 1), items[n]).checked(mistakeInDrop);
  FIELD(dialogueData);
  FIELD(tip_des);
}

RECORD(LevelStageRewardDataClass) {
  FIELD(name).term();
  FIELD(_needStar);
  FIELD(previousLevel).checked(mistakeInChapter);
  for (int n = 0; n < 5; ++n) FIELD_AS("item" + std::to_string(n + 1), items[n]).checked(mistakeInRewards);
  FIELD(tip);
}

RECORD(AutoIncomeDataClass) {
  FIELD(name);
  FIELD(item).checked(names<ContentNames::battleScene>);
  FIELD(_upPer);
}

}  // namespace game
