// The ground of tests of what units can do.
#pragma once

#include <utility>

#include "support/battle_test.h"

namespace game {

inline constexpr int kMurkling = 1;

/// A hero with a single skill, made by the test.
class SkillsTest : public BattleTest {
 protected:
  TankAI& placeWith(SkillTriggerDataClass skill, const std::string& cellName = "Px=0") {
    std::vector<SkillTriggerDataClass>& skills = save.dataSkillTriggerM->Table.Rows;
    const auto& own = (*save.dataTankM)[13].triggers;
    skills[std::size_t(own[0])] = std::move(skill);
    skills[std::size_t(own[1])] = skills[0];
    begin("1|0");
    world.clock.setTimeScale(1);
    TankAI& unit = place("13|1", cellName);
    unit._ratetime = 2;  // in which twin guns strike twice
    unit._timer = 0;
    unit._upRatetimeP = 0;
    world.run(1);
    return unit;
  }
  SkillTriggerDataClass skill(TriggerIs when, float number, PassiveSkillDataClass effect, float seconds) {
    SkillTriggerDataClass skill;
    skill.triggerIs = when;
    skill._tiFloat = number;
    skill.noAni = true;
    skill.passives[0] = {save.dataPassiveSkillM->Count(), seconds};
    save.dataPassiveSkillM->Table.Rows.push_back(std::move(effect));
    return skill;
  }
  /// His skill is a hit ten times as strong, after so many attacks.
  TankAI& placeWithStrike(float attacks) {
    SkillTriggerDataClass strike = skill(TriggerIs::atkEvery, attacks, {._typeID = 9, ._float = 10}, 0);
    strike.target = Target::weaponTarget;
    TankAI& unit = placeWith(strike);
    unit._crit = 0;
    return unit;
  }
  EnemyAI& enemyBefore(const TankAI& unit) {
    const Vec3 at = unit.object().position() * Vec3(1, 0, 1) + Vec3(0, 0, 3);
    const Vec3 ahead = at + Vec3(0, 0, 50);  // or it arrives once it was stunned
    EnemyAI& enemy = *EnemyOpen::me->GetWayPointSet(kMurkling, {.waypoints = {ahead}}, at);
    enemy._speed = enemy._dodge = 0;
    enemy._hp = enemy._allhp = 1e6f;
    enemy.stopMove = true;
    world.run(0.05);
    return enemy;
  }
  /// "s" for each strike, "." for others.
  std::string nextHits(const TankAI& unit, const EnemyAI& enemy, std::size_t count) {
    std::string hits;
    for (float hp = enemy._hp; hits.size() < count; hp = enemy._hp) {
      world.frame();
      if (enemy._hp < hp) hits += hp - enemy._hp > 4 * unit._damageWL ? 's' : '.';
    }
    return hits;
  }
};

}  // namespace game
