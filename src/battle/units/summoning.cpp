/*
 * Brings helpers, walking robots and mines onto the field for a unit. Helpers and mines start from
 * a random ground cell in the unit's range, while robots start where the unit stands. Robots and
 * mines are copied from a pattern by one shared method each, which sets the owner and hands back
 * the mine, and the callers then fill in its damage and slowing. Laying a mine can fail and give
 * an empty Ref, so that result has to be tested before use.
 */
#include "battle/units/summoning.h"

#include "battle/enemies/mine.h"
#include "battle/enemies/road.h"
#include "battle/field/game_manager.h"
#include "battle/field/map_cube.h"
#include "battle/field/ty_mode_data_manager.h"
#include "battle/units/robot_ai.h"
#include "battle/units/tank_ai.h"
#include "content/bundle_manager.h"
#include "data/state/weapons_state.h"
#include "engine/base/random.h"
#include "engine/base/text.h"

namespace game {

namespace {

constexpr int kMostMines = 10;
constexpr float kSlowed = 0.7f;  ///< speed that a mine leaves
constexpr float kMineHeight = 0.75f;

Ref<Object> patternOf(const std::string& name) {
  // The file name is made lower case, so "ROZH_Robot_Z" loads rozh_robot_z.prefab.
  return BundleManager::me->LoadPrefabAB("battle_mine", lowerCase(name) + ".prefab", 1);
}

/// One of the ground cells in the unit's range; absent when there is none.
Ref<MapCube> chooseCell(const TankAI& unit, bool mustBeFree) {
  std::vector<Ref<MapCube>> cells;
  for (const Ref<BoxCollider>& ground : unit.groundBoxList) {
    const Ref<MapCube> cell = ground ? ground->object().get<MapCube>() : Ref<MapCube>();
    if (cell && !(mustBeFree && cell->tankAI)) cells.push_back(cell);
  }
  // The empty list is handled first, because there would be no valid index to draw.
  return cells.empty() ? Ref<MapCube>() : cells[std::size_t(chance().whole(0, int(cells.size())))];
}

/// Units on the field that make robots.
int HaveFMJCount() {
  constexpr int kMaker = 2;  ///< row of the unit table
  const auto makes = [](const Ref<MapCube>& cell) {
    return cell && cell->tankAI && cell->_tankLine == kMaker;
  };
  return int(std::ranges::count_if(GameManager::gameManager->mapCubeList, makes));
}

/// Whichever path of the class change the hero took, by its step.
template <class T>
T byStep(const TankAI& unit, T none, T first, T second, T third) {
  // The value for no step is also what a unit gets that never changed class.
  return unit.TansferIs("At1")   ? first
         : unit.TansferIs("At2") ? second
         : unit.TansferIs("At3") ? third
                                 : none;
}

}  // namespace

TankAI& Summoning::unit() {
  return static_cast<TankAI&>(*this);
}

void Summoning::Call_Summon_XianZhe(float seconds) {
  TankAI& tank = unit();
  const Ref<MapCube> cell = chooseCell(tank, true);
  if (!cell) return;
  const bool isOpponent = tank.myMapCube->iAmEbase;
  // Set before the helper is created, so the cell already belongs to the summoner's side.
  cell->iAmEbase = isOpponent;
  const auto& mine = WeaponsState::me->dic_WeaKey_Att;
  const auto* weapon = isOpponent ? TYMode_DataManager::me->dic_WeaKey_Att.find(tank.weaKey) : nullptr;
  // An opponent whose weapon is not in its own table falls back on the player's. If neither has
  // it, or it has no level, the helper gets weapon level 1.
  if (!weapon) weapon = mine.find(tank.weaKey);
  const float* const weaponLevel = weapon ? weapon->find("level") : nullptr;
  GameManager& battle = *GameManager::gameManager;
  Ref<TankAI>& summoned = isOpponent ? battle.summonRole_E : battle.summonRole;
  // This refers to the battle's own field, one for each side. Clearing it first lets the test
  // below tell a new helper from the one of an earlier call.
  summoned = nullptr;
  battle.CreatSunmonTank(byStep(tank, 32, 37, 38, 39), tank, cell, tank._level,
                         weaponLevel ? int(*weaponLevel) : 1, seconds, false, 0);
  if (!summoned) return;
  // The helper is captured as a copy, since a further summon within 0.2 s would change the shared
  // field. It may be gone by then, hence the test.
  tank.later(0.2f, [this, helper = summoned] {
    if (helper) SetXianXianAtkAndRateTime(*helper);
  });
}

void Summoning::SetXianXianAtkAndRateTime(TankAI& helper) {
  const TankAI& tank = unit();
  const float bonus = tank._upDamageP + tank._upDamageYSP + tank._talentBuff_KeXueHGY;
  // The bonuses are added up before they multiply: 200 damage with 0.1, 0.2 and 0.2 gives 0.6 *
  // 200 * 1.5 = 180. The saved value is written as well, so both agree.
  helper._damageYS = helper._damageSaveYS = 0.6f * tank._damageYS * (1 + bonus);
  if (tank.b_isBt && tank.buff_xianXGetRateTime_Per > 0) {
    helper._upRatetimeP = tank._upRatetimeP * tank.buff_xianXGetRateTime_Per;
  }
}

// ---- Robots

void Summoning::Call_Sunmon_Robot(float damage) {
  TankAI& tank = unit();
  const float up = 1 + tank._talentBuff_KeXueHGY;
  // Damage and bonus are copied because delayed calls run after this method has returned.
  const auto usual = [&tank, damage, up] {
    Mine& mine = tank.CreatRobotV(damage, up);
    // Replaces the slowing that CreatRobotV() has just set. With a talent of 0.2, the speed left
    // is 0.4 instead of 0.56.
    if (tank.b_isAt) mine._slowPercent = (1 - tank._talentBuff_KeXueHGY) * 0.5f;
  };
  const int extra = tank.buff_bgcRobotCount;
  // Three usual robots, then the fourth call makes the special one and starts the count again.
  // With extra robots it takes four usual ones, and the fifth call is special.
  if (tank._robotCount < (extra > 0 ? 4 : 3)) {
    ++tank._robotCount;
    return usual();
  }
  tank._robotCount = 0;
  // The extra robots need at least two makers on the field; a lone one gets a usual robot instead.
  if (extra > 0 && HaveFMJCount() < 2) {
    usual();
  } else if (extra > 0) {
    // They come one after the other: three extra ones at 0, 0.2 and 0.4 s.
    for (int i = 0; i < extra; ++i) tank.later(0.2f * float(i), usual);
  } else if (tank.b_isAt) {
    CreatRobotP(damage, up);
  } else {
    CreatRobotZ(damage, up);
  }
}

void Summoning::DevBuff_CreatRobotV() {
  const TankAI& tank = unit();
  // Stands outside the cycle: _robotCount is neither read nor raised.
  if (tank._devBuff_Vrobot > 0) CreatRobotV(tank.buff_robotDmg, 1);
}

Mine& Summoning::CreatRobotV(float damage, float up) {
  Mine& mine = creatRobot("ROZH_Robot_Y", 5.5f, damage * up);
  mine._slowPercent = (1 - unit()._talentBuff_KeXueHGY) * kSlowed;
  // The damage bonus serves as the slowing time too, so a bonus factor of 1.2 also means _slowTime
  // 1.2.
  mine._slowTime = up;
  mine._upRange = 0.3f;
  return mine;
}

Mine& Summoning::CreatRobotZ(float damage, float up) {
  // Twice the damage at a lower speed: 50 with a factor of 1.2 makes 120.
  Mine& mine = creatRobot("ROZH_Robot_Z", 4, damage * up * 2);
  mine._upRange = 1;
  return mine;
}

Mine& Summoning::CreatRobotP(float damage, float up) {
  Mine& mine = creatRobot("ROZH_Robot_P", 7, damage * up);
  mine.b_penetrate = true;
  return mine;
}

Mine& Summoning::creatRobot(const char* pattern, float speed, float damage) {
  TankAI& tank = unit();
  // The pattern must carry a RobotAI with its mine attached, as both are used without a test.
  RobotAI& robot = *world().copy(patternOf(pattern), tank.object().position())->get<RobotAI>();
  robot.frmTank = tank;
  // Must be set before the robot's started() runs, because the route is chosen there by this side.
  robot.iAmEbase = tank.myMapCube->iAmEbase;
  robot._speed = speed;
  robot.myMine->tankAI = tank;
  robot.myMine->_damage = damage;
  return *robot.myMine;
}

// ---- Mines

void Summoning::Call_Buff_BushMine(float share, int damage) {
  unit().start(Buff_BushMine(share, damage));
}

Routine Summoning::Buff_BushMine(float share, int damage) {
  TankAI& tank = unit();
  co_await seconds(3);
  // Limit and pause are read once, after the first wait, so later changes to the buff or the class
  // don't reach a routine already running.
  const int most = kMostMines + tank.buff_addLei_count;
  const float pause = byStep(tank, 6.f, 4.2f, 3.6f, 3.f);
  while (tank.mineCount <= most) {
    while (tank.IAmBackTank() || tank.mineCount >= most) co_await nextFrame();
    // Comes after the wait for room, so once there is room again a full pause still passes before
    // the next mine.
    co_await seconds(pause);
    const Ref<Mine> mine = SetMine("Skill_Mine");
    // No cell was in range, or the unit went to the back during the pause; the next try comes
    // after another pause.
    if (!mine) continue;
    const float strength = 1 + tank._talentBuff_KeXueHGY;
    // The talent strengthens the fixed part and the share alike: 1.2 * (30 + 100 * 0.5) = 96.
    mine->_damage = strength * (float(damage) + tank._zhuDamage * share);
    mine->_slowPercent = (1 - tank._talentBuff_KeXueHGY) * kSlowed;
    mine->_slowTime = strength * 0.5f;
  }
}

void Summoning::Call_Buff_SkillTriCallMine() {
  const TankAI& tank = unit();
  if (!tank.b_skillTriCallMine) return;
  Call_Buff_BushOneceMine(tank._buff_skillTriSlowPer, tank._buff_skillTriCallMineCount);
}

void Summoning::Call_Buff_BushOneceMine(float speedLeft, int count) {
  const TankAI& tank = unit();
  // Tested once for the whole batch and without buff_addLei_count, unlike in Buff_BushMine().
  if (tank.mineCount >= kMostMines) return;
  for (int i = 0; i < count; ++i) {
    const Ref<Mine> mine = SetMine("Skill_xianjing");
    // If one mine can't be laid, the rest of the batch is given up.
    if (!mine) return;
    mine->_damage = 1;
    mine->_slowPercent = speedLeft;
    mine->_slowTime = (1 + tank._talentBuff_KeXueHGY) * 3;
  }
}

Ref<Mine> Summoning::SetMine(const std::string& pattern) {
  TankAI& tank = unit();
  // A cell with a unit on it will do, since the mine goes to the road nearest to it and not onto
  // the cell.
  const Ref<MapCube> cell = chooseCell(tank, false);
  if (!cell || tank.IAmBackTank()) return {};
  const auto scatter = [](float back, float ahead) {
    const float far = chance().unit();
    // One draw gives both side and distance. With 0.5 and 2, a draw of 0.8 gives -0.4 and one of
    // 0.3 gives 0.6, so the result lies between -0.5 and -0.25 or between 0 and 1.
    return far > 0.5f ? -back * far : ahead * far;
  };
  const Vec2 road = nearestRoad(cell->object().position(), cell->iAmEbase).middle;
  // Drawn in a statement of its own, since C++ doesn't fix the order in which two draws among the
  // arguments below would happen.
  const float aside = scatter(0.5f, 2);
  const Vec3 place = Vec3(road.x, 0, road.y) + Vec3(aside, kMineHeight, scatter(1.8f, 1.8f));
  const Ref<Mine> mine = world().copy(patternOf(pattern), place)->get<Mine>();
  // The unit turns to the mine only when idle, so that laying it doesn't break off an attack or a
  // skill.
  if (!tank.attaking && !tank.skillTime) {
    tank.LookAtTarget(mine->object().position());
    tank.animator->setTrigger("Ready");
  }
  mine->tankAI = tank;
  mine->helpNewGame = true;
  // Counted here for both ways of laying mines, so callers must not count again.
  ++tank.mineCount;
  return mine;
}

}  // namespace game
