// The skills of an enemy. None acts yet: each operation is called when its skills are due.
#include "battle/enemies/enemy_ai.h"

namespace game {

/// Sorts one skill into EnemySkills by when it acts.
void EnemyAI::GetSkill(int /*skillID*/) {}

/// Counts to the next skill that comes every so many seconds, and casts it.
void EnemyAI::AutoSkill(float /*interval*/) {}
/// Casts it for a model without such a clip.
void EnemyAI::TriggerSkillNoAction() {}
void EnemyAI::TriggerSkill() {}
void EnemyAI::SkillAniEnd() {}

/// Storms at the unit that it goes up to.
void EnemyAI::DashTank() {}
/// Once, after a hit that left it badly hurt.
void EnemyAI::LessHpSkill() {}
/// What it does in death, before it counts as killed.
void EnemyAI::DeadSkill() {}

}  // namespace game
