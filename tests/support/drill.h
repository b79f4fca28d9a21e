// What a hero is worth: he fights for some time beside the same partners, before the same enemies.
#pragma once

#include <array>
#include <functional>
#include <string>
#include <vector>

#include "battle/units/tank_ai.h"
#include "engine/base/random.h"
#include "rules/damage.h"
#include "rules/device_levels.h"
#include "rules/enemy_in_force.h"
#include "support/battle_test.h"

namespace game {

/// Means of a drill: hit points a second, shares, and world units.
struct Drilled {
  float damage = 0;                ///< by the hero, his helpers and his partners
  float healed = 0;                ///< to him and his partners
  float lost = 0, lostBeside = 0;  ///< by him, and by his partners
  float stopped = 0;               ///< of their way that enemies don't walk
  float weakened = 0;              ///< of the damage of enemies
  float reach = 0;
  friend bool operator==(const Drilled&, const Drilled&) = default;
};

/// Whom the units of a drill meet: enemies that stand still, while a plain hit meets each unit every second.
struct Lane {
  std::vector<int> enemies = {1};  ///< rows; they take turns on the five places
  bool isFight = false;            ///< instead they come and strike
  bool isHelped = false;  ///< instead nobody hurts the units, and partners did to the enemies what they can
};

/// Nobody dies for good: enemies are hurt more and more for 20 s and then new, units before they fall.
class DrillTest : public BattleTest {
 protected:
  Lane lane;

  /// Of the hero of a row, who has taken this step of a class change; empty for none.
  Drilled drill(int hero, const std::string& step, float seconds) {
    meet(hero, step);
    Drilled sum;
    const double end = world.clock.gameTime() + seconds;
    double next = 0;
    for (int second = 0; world.clock.gameTime() < end;) {
      rescue();
      const bool isNext = world.clock.gameTime() >= next;
      if (isNext) renew(second++);
      const std::vector<float> before = health();
      if (isNext) {
        next = world.clock.gameTime() + 1;
        if (!lane.isFight && !lane.isHelped) hitAll(sum);
      }
      world.frame();
      count(before, sum);
    }
    for (float Drilled::*value : {&Drilled::damage, &Drilled::healed, &Drilled::lost, &Drilled::lostBeside})
      sum.*value /= seconds;
    for (float Drilled::*value : {&Drilled::stopped, &Drilled::weakened, &Drilled::reach})
      sum.*value /= seconds * 60;
    return sum;
  }
  /// What else the hero of this key gets before the battle.
  std::function<void(const std::string& hero)> equip;

  /// Nothing but a plain weapon of this row, with the skill that it brings.
  void arm(const std::string& hero, int weapon) {
    const std::string key = std::to_string(weapon) + "|0|77";
    save.dic_chKey_WeaKey[hero] = key;
    save.dic_WeaKey_Att[key] = save.GetNewWeaAttDic(weapon);
    if (const int skill = (*save.dataWeaponM)[weapon].triggers[0])
      save.dic_WeaKey_Att[key]["skill"] = float(skill);
    save.dic_WeaKey_SlotID_DevKey.clear();
  }
  /// Into the weapon that he carries.
  void fit(const std::string& hero, int device, int quality) {
    const std::string key = std::to_string(device) + "|" + std::to_string(quality) + "|77";
    save.dic_DevKey_Att[key] = newDevice((*save.dataDeviceM)[device], quality);
    save.dic_WeaKey_SlotID_DevKey[save.dic_chKey_WeaKey.at(hero)] = {{0, "0=" + key}};
  }

 private:
  static constexpr int kEnemies = 5;
  static constexpr float kHealth = 2000;

  void meet(int hero, const std::string& step) {
    const std::string key = std::to_string(hero) + "|1";
    const std::vector<TankDataClass> heroes = save.dataTankM->Table.Rows;
    std::vector<std::string> beside;
    for (const int row : {23, 42, 13}) {
      if (row == hero || beside.size() == 2) continue;
      beside.push_back(std::to_string(row) + "|7");
      save.dataTankM->Table.Rows[std::size_t(row)].triggers = {};  // no luck of their own
    }
    save.inTeamList.clear();
    for (const std::string& one : {key, beside[0], beside[1]}) addHero(one);
    save.dic_ChKey_tansfer.clear();
    if (!step.empty()) save.dic_ChKey_tansfer[key] = step;
    if (equip) equip(key);
    begin("1|0");
    EnemyOpen::me->stopRoutines();  // no waves
    world.clock.setTimeScale(1);
    chance().setSeed(1);
    turn_ = 0;
    const bool onGround = heroes[std::size_t(hero)].place == Place::Ground;
    units_ = {place(key, onGround ? "x=3" : "Px=1"), place(beside[0], "Px=0"), place(beside[1], "Px=2")};
    for (std::size_t i = 1; i < units_.size(); ++i) units_[i]->_crit = 0;
    world.run(1);
    for (int i = 0; i < kEnemies; ++i) enemies_[std::size_t(i)] = enemyAt(i);
    world.run(0.2);
    save.dataTankM->Table.Rows = heroes;
  }
  Vec3 placeOf(int enemy) const {
    if (enemy == kEnemies - 1) return GetWaypointManager::me->GetOne(0).front();  // helpers walk there
    const TankAI& hero = *units_[0];
    const float ahead = hero.PlaceInGround() ? 2.5f : 6.5f;
    return hero.object().position() * Vec3(1, 0, 1) + Vec3(float(enemy) - 1.5f, 0, ahead + float(enemy % 2));
  }
  Ref<EnemyAI> enemyAt(int place) {
    const Vec3 at = placeOf(place);
    const int row = lane.enemies[std::size_t(turn_++) % lane.enemies.size()];
    EnemyAI& enemy = *EnemyOpen::me->GetWayPointSet(row, {.waypoints = {at, at + Vec3(0, 0, 50)}}, at);
    enemy._dodge = 0.1f;
    enemy._allhp = enemy._hp = kHealth;
    if (lane.isFight) return enemy;
    enemy._speed = enemy._range = 0;
    enemy.stopMove = units_[0]->PlaceInGround();  // or they would fight him
    return enemy;
  }
  void renew(int second) {
    for (int i = 0; i < kEnemies; ++i) {
      Ref<EnemyAI>& enemy = enemies_[std::size_t(i)];
      if (!enemy || !enemy->onField) enemy = enemyAt(i);
      if (!lane.isFight || enemy->listTank.empty()) enemy->object().setPosition(placeOf(i));
      if (lane.isHelped) suffer(*enemy);
      enemy->_hp = second % 20 == 19 ? 1 : kHealth * (1 - 0.045f * float(second % 20));
    }
  }
  void rescue() {
    for (const Ref<TankAI>& unit : units_) {
      if (unit->hpShare() < 0.25f) unit->_hp = unit->_lastTriSkillHP = unit->_allhp;
    }
  }
  static void suffer(EnemyAI& enemy) {
    constexpr float kSeconds = 1.1f, kLittle = 0.001f;
    enemy.SetSlow(0.9f, kSeconds, false);
    enemy.Call_DeBuff_Burning(1, kSeconds, 1, 0, false);
    enemy.Call_DeBuff_Corrosion(kLittle, 1, kSeconds, false);
    enemy.Call_DeBuff_Bleed(kLittle, kSeconds, 1);
  }
  void hitAll(Drilled& sum) {
    for (const Ref<TankAI>& unit : units_) {
      const float before = unit->_hp;
      unit->SetDamage(GetCutHuJiaDmg(50, unit->_defenWL * (1 + unit->_upDefenWLP)), false, 0, false);
      lostBy(unit, sum) += std::max(before - unit->_hp, 0.f);
    }
  }
  float& lostBy(const Ref<TankAI>& unit, Drilled& sum) {
    return unit == units_[0] ? sum.lost : sum.lostBeside;
  }
  std::vector<float> health() const {
    std::vector<float> all;
    for (const Ref<EnemyAI>& enemy : enemies_) all.push_back(enemy && enemy->onField ? enemy->_hp : 0);
    for (const Ref<TankAI>& unit : units_) all.push_back(unit->_hp);
    return all;
  }
  void count(const std::vector<float>& before, Drilled& sum) {
    const std::vector<float> now = health();
    for (std::size_t i = 0; i < now.size(); ++i) {
      (i < kEnemies ? sum.damage : sum.healed) +=
          std::max(i < kEnemies ? before[i] - now[i] : now[i] - before[i], 0.f);
      if (i >= kEnemies && lane.isFight)
        lostBy(units_[i - kEnemies], sum) += std::max(before[i] - now[i], 0.f);
    }
    for (const Ref<EnemyAI>& enemy : enemies_) {
      if (!enemy || !enemy->onField) continue;
      sum.stopped += (1 - (enemy->HaveStopDeBuff() ? 0 : slowedTo(*enemy))) / kEnemies;
      sum.weakened += enemy->_downDamage / kEnemies;
    }
    sum.reach += units_[0]->reach();
  }

  std::array<Ref<TankAI>, 3> units_;
  std::array<Ref<EnemyAI>, kEnemies> enemies_;
  int turn_ = 0;  ///< of the lane's enemies
};

}  // namespace game
