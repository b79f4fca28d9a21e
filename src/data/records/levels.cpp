#include "data/records/levels.h"

#include "data/records/content_names.h"
#include "engine/content/description.h"

namespace game {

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
  FIELD(_stopID);
}

RECORD(LevelDataClass) {
  FIELD(name).term();
  FIELD(des).term();
  FIELD(sceneID).names(ContentNames::battleScene).names(ContentNames::battleMap);
  FIELD(reverse);
  FIELD(chaterEnd);
  FIELD(_ticketNeed);
  FIELD(waveData).names(ContentNames::waves);
  for (int n = 0; n < 5; ++n) FIELD_AS("item" + std::to_string(n + 1), items[n]);
  FIELD(dialogueData);
  FIELD(tip_des);
}

RECORD(LevelStageRewardDataClass) {
  FIELD(name).term();
  FIELD(_needStar);
  FIELD(previousLevel);
  for (int n = 0; n < 5; ++n) FIELD_AS("item" + std::to_string(n + 1), items[n]);
  FIELD(tip);
}

RECORD(AutoIncomeDataClass) {
  FIELD(name);
  FIELD(item).names(ContentNames::battleScene);
  FIELD(_upPer);
}

}  // namespace game
