/*
 * Binds the columns of enemies and of opposing teams to their records, and attaches checks to
 * cells that refer to other content. Models, head pictures, projectiles and effects are resolved
 * through ContentNames, skills and team members as rows of other tables.
 */
#include "data/records/enemies.h"

#include "data/records/content_names.h"
#include "data/records/levels.h"
#include "engine/content/record.h"

namespace game {

/// The level that opens it; without "|" it never opens.
static std::string mistakeInPage(const std::string& level) {
  // A cell such as "0" has no bar and passes as a page that stays shut; "1|4" goes on to
  // mistakeInLevel.
  return level.find('|') == std::string::npos ? "" : mistakeInLevel(level);
}

RECORD(EnemyDataClass) {
  FIELD(name).term();
  FIELD(des).term();
  FIELD(prefab).checked(names<ContentNames::monster>);
  FIELD(icon).checked(names<ContentNames::monsterHead>);
  FIELD(isBoss);
  FIELD(camp);
  FIELD(job);
  FIELD(_hp);
  FIELD(_levelUpPer);
  FIELD(_defenWL);
  FIELD(_defenYS);
  FIELD(_defenWLPer);
  FIELD(_defenYSPer);
  FIELD(_dodge);
  FIELD(_defenDianCiP);
  FIELD(_defenReNengP);
  FIELD(_defenCritP);
  FIELD(_defenFushiP);
  FIELD(_defenBurningP);
  FIELD(_defenSlowP);
  FIELD(_defenBleedP);
  FIELD(runMode);
  FIELD(_moveSpeed);
  FIELD(zhuDamage);
  FIELD(_damageWL);
  FIELD(_damageYS);
  FIELD(_range);
  FIELD(_rateTime);
  FIELD(_hitRate);
  FIELD(atkTarget);
  FIELD(atkMode);
  FIELD(bulletPrefab).checked(names<ContentNames::projectile>);
  // Column numbers start at 1, so _skillID1 fills skills[0] and _skillID3 fills skills[2].
  for (int n = 0; n < 3; ++n) FIELD_AS("_skillID" + std::to_string(n + 1), skills[n]).row("DataEnemySkill");
  FIELD(buffEffect).checked(names<ContentNames::effect>);
  FIELD(_giveGold);
  FIELD(_giveOre);
  FIELD(_costOre);
  FIELD(awkHandbookLevel).checked(mistakeInPage);
  FIELD(_crit);
  FIELD(tip);
  FIELD(tip_des);
}

RECORD(TuYangEnemysDataClass) {
  FIELD(name).term();
  FIELD(tankIDs).row("DataTank(RO)(Cloud)");
  FIELD(_tankLevel);
}

}  // namespace game
