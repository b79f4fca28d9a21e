// What the commander's skills do where he points.
#include <optional>

#include "battle/around.h"
#include "battle/enemies/enemy_ai.h"
#include "battle/enemies/mine.h"
#include "battle/enemies/road.h"
#include "battle/field/game_manager.h"
#include "battle/field/map_cube.h"
#include "battle/hit_numbers.h"
#include "battle/hud/skill_button.h"
#include "battle/hud/text_blood_manager.h"
#include "battle/units/tank_ai.h"
#include "content/bundle_manager.h"
#include "engine/base/random.h"
#include "engine/base/text.h"
#include "engine/ui/input.h"
#include "engine/ui/ui.h"
#include "rules/commands.h"
#include "ui/audio_control.h"
#include "ui/lg.h"
#include "ui/ui_manager.h"

namespace game {

namespace {

constexpr float kEffectShown = 2;  ///< seconds
constexpr LayerMask kEverywhere = layerBit(MapCube::kLayer) | layerBit(kEnemyLayer) | layerBit(kUnitLayer);

// A mine above the cell or the enemy it is put on
constexpr float kMineAbove = 0.75f, kMineOnEnemy = 0.5f;

constexpr float kInCross = 60;  ///< canvas units: a shot takes whom its cross surrounds

const Color kReach = Color::hex(0x9FE4FF);  ///< of those that reach all around

/// Of the cell or fighter that was hit; on the way it is the very place.
Vec3 middleOf(const RayHit& hit) {
  const Object& under = hit.collider->object();
  return under.layer == MapCube::kLayer && !under.get<MapCube>() ? hit.point : under.position();
}

/// Shows what strikes there, and tells where that is; nothing when nothing was hit.
std::optional<Vec3> strike(const RayHit& hit, const char* effect) {
  // The empty result makes the skill return before OverSet().
  if (!hit.collider) return {};
  const Vec3 center = middleOf(hit);
  GameManager::gameManager->InstantiateEffect(effect, kEffectShown, center, {});
  return center;
}

}  // namespace

// Each skill aims for itself and calls OverSet() only once it has really acted. A miss or a
// refusal returns earlier, so a new skill has to keep to that order.
void SkillButton::fire() {
  switch (_dataLine) {
    case commands::kShot:
      return Skill_Juji();
    case commands::kMine:
      return Skill_Dilei();
    case commands::kDecoy:
      return Skill_MuOuRen();
    case commands::kTurret:
      return Skill_PaoTai();
    case commands::kIce:
      return Skill_BingDSL();
    case commands::kHealing:
      return Skill_HuiFuZZ();
    default:
      throw std::logic_error("command " + std::to_string(_dataLine) +
                             " does nothing yet: see SkillButton::fire");
  }
}

// Over the interface the result is an empty hit, the same as when nothing lies under the pointer.
// Callers therefore have to test the collider before they use anything else of it.
RayHit SkillButton::aim(LayerMask layers, Triggers triggers) const {
  if (world().ui().pointerIsOverUi()) return {};
  return BattleQueries::underPointer(layers, triggers);
}

void SkillButton::playAttack() const {
  AudioControl::me->GoAuodio(attackAudio);
}

// ---- Shot

void SkillButton::Skill_Juji() {
  const RayHit hit = aim(layerBit(kEnemyLayer) | layerBit(Mine::kLayer), Triggers::Include);
  const Ref<Mine> mine = hit.collider ? hit.collider->object().get<Mine>() : Ref<Mine>();
  const Ref<EnemyAI> direct = hit.collider ? hit.collider->object().get<EnemyAI>() : Ref<EnemyAI>();
  // What lies directly under the pointer goes first, a mine or an enemy. Only without either does
  // the cross look for somebody close by.
  if (mine) {
    shootMine(*mine);
  } else if (const Ref<EnemyAI> enemy = direct ? direct : enemyInCross()) {
    // Share of speed that the enemy keeps. With 0.7 in the table and an upgrade of 0.3 it is 0.4,
    // which is below one half and shows the shackles too. With an upgrade of 0.8 it would be
    // negative, so kFreeze is passed instead.
    const float left = floats[2] - _upSlowPercent;
    if (left < 0.5f) enemy->CreatEffect("EF_debuff_shufu", floats[3], enemy->object());
    enemy->SetSlow(left > 0 ? left : kFreeze, floats[3], false);
    // A fixed part plus a share of full hit points, both raised by the upgrade: 100 and 0.1 of
    // 2000 make 300, and an upgrade of 0.5 turns that into 450.
    enemy->SetDamage((floats[1] + enemy->_allhp * floats[0]) * (1 + _upDamageP), kSureHit, {});
  } else {
    return missed("L_b_tip_aim_enemy");
  }
  playAttack();
  OverSet();
}

// Works in two steps: the ground under the pointer gives the enemies within reach in the world,
// then their hit positions are compared with the pointer on the screen. Without ground under the
// pointer nobody is found.
Ref<EnemyAI> SkillButton::enemyInCross() const {
  constexpr float kNear = 8;  // world units; more than the cross covers anywhere
  const RayHit ground = aim(layerBit(MapCube::kLayer));
  Ref<EnemyAI> closest;
  if (!ground.collider) return closest;
  // Starting at the limit makes one comparison do both jobs: whoever is 60 or more away is
  // skipped, and so is whoever is no closer than the best so far.
  float best = kInCross;
  for (const Ref<EnemyAI>& enemy : enemiesAround(ground.point, kNear)) {
    const Vec3 seen = GameManager::gameManager->mainCamera->worldToScreen(enemy->hitPosition->position());
    const float distance = glm::distance(Vec2(seen), world().input().pointer());
    if (distance >= best) continue;
    best = distance;
    closest = enemy;
  }
  return closest;
}

void SkillButton::missed(const char* why) const {
  // Over the interface aim() finds nothing either, but letting go there is no missed shot, so no
  // prompt appears.
  if (!world().ui().pointerIsOverUi()) UIManager::uiManager->CallPrompt(LG::St(why), kPlainToast);
}

void SkillButton::shootMine(Mine& mine) {
  const float roll = chance().unit();
  // The limits belong to the higher step: a roll of 0.59 gives 0.5 more damage, 0.6 gives 0.75,
  // and 0.9 gives 1.
  const auto [term, more] = roll < 0.6f   ? std::pair("L_b_2boom", 0.5f)
                            : roll < 0.9f ? std::pair("L_b_3boom", 0.75f)
                                          : std::pair("L_b_4boom", 1.f);
  mine._upRange = 1;
  mine._upDamageP = more;
  // Raised last, when range and damage are already in place for the blast.
  mine.onMine = true;
  TextBloodManager::me->DebuffTextAni(LG::St(term), mine.object().position());
}

// ---- What he places

void SkillButton::Skill_Dilei() {
  const RayHit hit = aim(layerBit(MapCube::kLayer) | layerBit(kEnemyLayer));
  const Ref<Object> under = hit.collider ? Ref<Object>(hit.collider->object()) : Ref<Object>();
  const bool onEnemy = under && under->layer == kEnemyLayer;
  // The layer of the cells also holds ground that is no cell. Such a place counts as road up to
  // half the road's width from its middle; an enemy may be hit anywhere.
  const bool onRoad = under && !under->get<MapCube>() && nearestRoad(hit.point).away <= kRoadWidth / 2;
  if (!onEnemy && !onRoad) return missed("L_hud_needs_road");
  playAttack();
  if (skillData.skillmodel == "0") return;
  SetMine(hit.point, onEnemy);
  OverSet();
  ++_count;
  CountChange();
}

void SkillButton::SetMine(Vec3 position, bool b_targetIsEnemy) const {
  position.y += kMineAbove;
  // An enemy can be hit at any height of its body, so the result is capped. A hit at 1.2 would
  // give 1.95 and becomes 0.5, while on a road at height 0 the mine stays at 0.75.
  if (b_targetIsEnemy) position.y = std::min(position.y, kMineOnEnemy);
  const std::string model = lowerCase(skillData.skillmodel) + ".prefab";
  Mine& mine = *world().copy(BundleManager::me->LoadPrefabAB("battle_mine", model, 1), position)->get<Mine>();
  mine._upDamageP = _upDamageP;
  mine._upSlowPercent = _upSlowPercent;
}

void SkillButton::Skill_MuOuRen() {
  summon(kStrawSailor, true, 1);
}

void SkillButton::Skill_PaoTai() {
  summon(kTurretUnit, false, int(floats[0]));
}

void SkillButton::summon(int tankLine, bool onGround, int weaponLevel) {
  const Ref<MapCube> cell = BattleQueries::cellUnderPointer(tankLine);
  // No cell and a cell of the wrong height get the same prompt. This test has to come first, as
  // the next one reads the cell.
  if (!cell || cell->isGround() != onGround)
    return missed(onGround ? "L_hud_needs_ground" : "L_hud_needs_raised");
  if (cell->tankAI) return UIManager::uiManager->CallPrompt(LG::St("L_b_tip_zsnot"), kPlainToast);
  playAttack();
  GameManager::gameManager->CreatSunmonTank(tankLine, {}, cell, int(floats[0]), weaponLevel, floats[1], true,
                                            0);
  OverSet();
  constexpr float kUntilReady = 0.3f;
  // The bonuses are put on after a delay, because the new unit needs a moment before it can take
  // them. UpTank() then has to find it again.
  later(kUntilReady, [this, tankLine] { UpTank(tankLine); });
}

void SkillButton::UpTank(int tankLine) {
  GameManager& battle = *GameManager::gameManager;
  // Takes the unit summoned last and checks its row. If the list is empty, the unit is gone or
  // another kind was summoned in the meantime, no bonus is given.
  const Ref<TankAI> unit = battle.list_userSkillSum.empty() ? Ref<TankAI>() : battle.list_userSkillSum.back();
  if (!unit || unit->_myLine != tankLine) return;
  const auto raise = [&](int attribute, float value) {
    // Upgrades that the player doesn't have are 0 and are left out.
    if (value > 0) BattleLineUp::SetAttToTank(*unit, attribute, value, true);
  };
  raise(10, _upTankHp);
  raise(0, _upTankDmg);
  raise(5, _upTankRange);
  raise(9, float(_upAtkCount));
  if (_upTankBuffDmg <= 0) return;
  unit->buff_antiHalo = true;
  unit->buff_antiTrue_Value = _upTankBuffDmg;
}

// ---- Areas

void SkillButton::showReach() {
  if (_dataLine != commands::kIce && _dataLine != commands::kHealing) return;
  GameManager& battle = *GameManager::gameManager;
  const RayHit hit = aim(kEverywhere);
  if (!hit.collider) return battle.HideRangeMesh();
  // The index has to match the radius that the skill itself uses: 2 in Skill_BingDSL(), 1 in
  // Skill_HuiFuZZ(). Otherwise the circle shown and the area struck differ.
  battle.ShowRange(middleOf(hit), floats[_dataLine == commands::kIce ? 2 : 1], kReach);
}

void SkillButton::Skill_BingDSL() {
  const std::optional<Vec3> center = strike(aim(kEverywhere), "Effect/EF_hit_uskillIce");
  if (!center) return;
  for (const Ref<EnemyAI>& enemy : enemiesAround(*center, floats[2])) {
    enemy->SetSlow(kFreeze, floats[1], true);
    // Here the table holds percent of the hit points left, unlike the share in the shot. With 25,
    // an enemy with 800 left and an upgrade of 0.2 takes 1.2 * 800 * 25 / 100 = 240.
    enemy->SetDamage((1 + _upDamageP) * enemy->_hp * floats[0] / 100, kSureHit, {});
  }
  OverSet();
}

void SkillButton::Skill_HuiFuZZ() {
  const std::optional<Vec3> center = strike(aim(kEverywhere), "Effect/EF_hit_uskillHeal");
  if (!center) return;
  for (const Ref<TankAI>& unit : unitsAround(*center, floats[1])) {
    // Goes by full hit points, not by those left: a share of 0.3 gives a unit with 1000 at most
    // 300, however badly it is hurt.
    unit->SetDamage(floats[0] * unit->_allhp, true, 1, false);
    if (floats[2] > 0) unit->Call_Buff_UpHPRecover(floats[2] * unit->_allhp, kMendingSeconds, "HuiFuZZ");
  }
  // A share of 0 spares the enemies altogether, the fixed 200 included. With 0.1, an enemy with
  // 500 left takes 250.
  if (floats[3] > 0) {
    for (const Ref<EnemyAI>& enemy : enemiesAround(*center, floats[1])) {
      enemy->SetDamage(200 + floats[3] * enemy->_hp, kSureHit, {});
    }
  }
  OverSet();
}

}  // namespace game
