#include "data/records/levels.h"

#include "data/records/content_names.h"
#include "data/records/dialogues.h"
#include "data/records/reward_checks.h"
#include "engine/content/record.h"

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
  FIELD(previousLevel);
  for (int n = 0; n < 5; ++n) FIELD_AS("item" + std::to_string(n + 1), items[n]).checked(mistakeInRewards);
  FIELD(tip);
}

RECORD(AutoIncomeDataClass) {
  FIELD(name);
  FIELD(item).checked(names<ContentNames::battleScene>);
  FIELD(_upPer);
}

}  // namespace game
