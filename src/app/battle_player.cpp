/*
 * Plays a battle by itself in one of three manners: lazy, steady or clever. playToTheEnd is the
 * loop: about twice a second it places a hero, then, depending on the manner, buys room, takes an
 * upgrade, improves a hero and uses a command. The choices rest on two estimates, goodCells for
 * where a unit watches the most road and worthAgainstThem for how much it hurts this level's
 * enemies. Some steps call the battle's objects directly, while commands go through pointer input,
 * which needs frames to run in between.
 */
#include "app/battle_player.h"

#include <algorithm>
#include <glm/geometric.hpp>
#include <limits>
#include <optional>

#include "battle/around.h"
#include "battle/enemies/enemy_ai.h"
#include "battle/enemies/enemy_open.h"
#include "battle/enemies/routes.h"
#include "battle/field/game_manager.h"
#include "battle/field/home.h"
#include "battle/field/map_cube_parent.h"
#include "battle/hud/skill_button.h"
#include "battle/hud/tank_status.h"
#include "battle/hud/ui_add_population.h"
#include "battle/hud/ui_alter_choices.h"
#include "battle/hud/ui_monster_store.h"
#include "battle/units/tank_ai.h"
#include "data/state/levels_state.h"
#include "data/state/run_state.h"
#include "data/tables.h"
#include "engine/ui/input.h"
#include "engine/ui/ui.h"
#include "rules/battle_economy.h"
#include "rules/commands.h"
#include "rules/damage.h"
#include "rules/key_lists.h"
#include "rules/unit_assembly.h"

namespace game {

namespace {

constexpr int kDamage = 1;  ///< number of that upgrade
// buyRoom stops after 4 * kRooms of added population, while improveHeroes saves below
// kPopulationStep * kRooms. Were the second bound greater, gold would be kept for a room that is
// not bought.
constexpr int kRooms =
    2;  ///< that a clever player buys before anything else; a steady one leaves gold for one
constexpr float kStep = 2;  ///< world units between two looks at the road
/// Worth of a piece of road that another of their kind watches, and of one where some hold and others shoot
constexpr float kWatched = 0.6f, kHeldUnderFire = 2;

// Leaves out the height, so raised cells and the road are compared as seen from above.
float flatDistance(const Vec3& a, const Vec3& b) {
  return glm::distance(Vec2(a.x, a.z), Vec2(b.x, b.z));
}

std::vector<Vec3> roadSpots() {
  std::vector<Vec3> spots;
  for (const Ref<GetWaypoint>& way : GetWaypointManager::me->tslist) {
    // Written as i + 1 < size, since size - 1 would wrap around for an empty way.
    for (std::size_t i = 0; i + 1 < way->waypoint.size(); ++i) {
      const Vec3 from = way->waypoint[i], to = way->waypoint[i + 1];
      const float length = flatDistance(from, to);
      // The end of a piece is left out because the next piece begins there: a length of 5 gives
      // spots at 0, 2 and 4. A length of 0 gives none, so nothing is divided by it. Road that two
      // ways share is listed twice and so counts double.
      for (float at = 0; at < length; at += kStep) spots.push_back(glm::mix(from, to, at / length));
    }
  }
  return spots;
}

std::vector<Ref<MapCube>> freeCells(bool onGround) {
  const MapCubeParent& cells = *MapCubeParent::me;
  std::vector<Ref<MapCube>> found =
      (onGround ? cells.groundMapCubeParent : cells.tableMapCubeParent)->allBelow<MapCube>(false);
  std::erase_if(found, [](const Ref<MapCube>& cell) { return bool(cell->tankAI); });
  return found;
}

template <class Worth>
void sortByWorth(std::vector<Ref<MapCube>>& cells, const Worth& worth) {
  // Works out each worth once, as it may walk the whole road, and then sorts by it, greatest
  // first. Cells of equal worth keep their order.
  std::vector<std::pair<float, Ref<MapCube>>> valued;
  for (const Ref<MapCube>& cell : cells) valued.emplace_back(worth(*cell), cell);
  std::ranges::stable_sort(valued, std::greater(), [](const auto& pair) { return pair.first; });
  std::ranges::transform(valued, cells.begin(), [](const auto& pair) { return pair.second; });
}

/// Damage a second that the unit does on average to the enemies of this level.
float worthAgainstThem(const TankAI& unit) {
  // Averages the damage over the hit points of all waves. Flyers count in the total but add no
  // damage for a ground unit: with half of the hit points in the air, its worth is halved.
  float damage = 0, enemies = 0;
  const bool onGround = unit.myPlace == Place::Ground;
  for (const WaveDataClass& wave : LevelsState::me->getWave->Table.Rows) {
    for (const WaveChildDataClass& group : wave.waveChildData->Table.Rows) {
      // Only the first enemy of a group's list stands for the group.
      const EnemyDataClass& enemy =
          (*Tables::me->dataEnemyM)[KeyLists::StringToIntList(group._enemyLines).at(0)];
      const float weight = float(group._count) * enemy._hp;
      enemies += weight;
      if (onGround && enemy.runMode == RunMode::Fly) continue;
      damage += weight * (GetCutHuJiaDmg(unit._damageWL, enemy._defenWL) +
                          GetCutHuJiaDmg(unit._damageYS, enemy._defenYS));
    }
  }
  // At least 1, so a level without enemies does not lead to a division by zero.
  return damage / std::max(enemies * GetRateTime(unit._weaTypeID, unit._ratetime, 0), 1.f);
}

std::vector<Ref<EnemyAI>> enemiesOnField() {
  std::vector<Ref<EnemyAI>> all;
  // Searches the roots of the world only; an enemy placed below another object would be missed.
  for (const auto& root : world().roots()) {
    const Ref<EnemyAI> enemy = root->get<EnemyAI>();
    if (enemy && enemy->onField && enemy->alive() && !enemy->iAmEbase) all.push_back(enemy);
  }
  return all;
}

/// Where a command does most, if it is worth using now.
std::optional<Vec3> targetOf(int command) {
  using namespace commands;
  constexpr float kArea = 6;
  const std::vector<Ref<EnemyAI>> enemies = enemiesOnField();
  if (command == kHealing) {
    // Takes the first unit below half of its hit points, not the weakest.
    for (const Ref<MapCube>& cell : GameManager::gameManager->mapCubeList) {
      if (cell->tankAI->hpShare() < 0.5f) return cell->tankAI->object().position();
    }
    return {};
  }
  if (command == kDecoy || command == kTurret) {
    if (enemies.size() < 3) return {};
    const auto cells = goodCells(command == kDecoy, command == kDecoy ? 6.f : 13.f);
    return cells.empty() ? std::nullopt : std::optional(cells.front()->object().position());
  }
  const Vec3 base = Home::me->object().position();
  const auto worth = [&](const Ref<EnemyAI>& enemy) {
    const Vec3 at = enemy->object().position();
    if (command == kShot) return enemy->_hp;
    // The enemy counts itself, so this is at least 1. The distance to the base, divided by 100,
    // mainly decides between equal crowds, in favour of the one nearer to the base.
    const auto near = std::ranges::count_if(
        enemies, [&](const auto& other) { return flatDistance(other->object().position(), at) < kArea; });
    return float(near) - flatDistance(at, base) / 100;
  };
  const auto best = std::ranges::max_element(enemies, {}, worth);
  if (best == enemies.end()) return {};
  // With kIce, three enemies close together at 20 from the base give 3 - 0.2 = 2.8 and pass 2.5,
  // while two cannot. For the other area commands a single enemy passes 0.5 once it is nearer than
  // 50.
  const bool isWorthIt =
      command == kShot ? (*best)->_hp > 100 : worth(*best) > (command == kIce ? 2.5f : 0.5f);
  return isWorthIt ? std::optional((*best)->object().position() + Vec3(0, 0.8f, 0)) : std::nullopt;
}

}  // namespace

// Free cells of one kind, best first, possibly none. Each road spot starts at 1 and is multiplied
// for every placed unit that reaches it: two of the same kind leave 0.6 * 0.6 = 0.36, one of each
// kind gives 0.6 * 2 = 1.2. A cell is worth the sum of the spots within range.
std::vector<Ref<MapCube>> goodCells(bool onGround, float range) {
  const std::vector<Vec3> road = roadSpots();
  std::vector<float> worth(road.size(), 1);
  for (const Ref<MapCube>& cell : GameManager::gameManager->mapCubeList) {
    const float share = cell->isGround() == onGround ? kWatched : kHeldUnderFire;
    for (std::size_t i = 0; i < road.size(); ++i) {
      if (flatDistance(cell->object().position(), road[i]) < cell->tankAI->reach()) worth[i] *= share;
    }
  }
  std::vector<Ref<MapCube>> cells = freeCells(onGround);
  sortByWorth(cells, [&](const MapCube& cell) {
    float sum = 0;
    for (std::size_t i = 0; i < road.size(); ++i) {
      if (flatDistance(cell.object().position(), road[i]) < range) sum += worth[i];
    }
    return sum;
  });
  return cells;
}

void BattlePlayer::playToTheEnd(double longest) {
  const double end = world().clock.realTime() + longest;
  while (GameManager::_victoryID == 0 && !Home::hasFallen() && world().clock.realTime() < end) {
    // While the game is paused or a command waits for its target, the player does nothing but
    // wait.
    if (!RunState::gamePause && !GameManager::b_userSkillPointer) {
      placeHeroes();
      if (LevelsState::me->levelMode == LevelMode::ChongTu) playClash();
      if (manner_ == Manner::Clever) {
        // Comes before the upgrades of heroes, so that room has the first claim on the gold.
        buyRoom();
        chooseUpgrade();
      }
      if (manner_ != Manner::Lazy) improveHeroes();
      if (manner_ == Manner::Clever) useCommands();
    }
    // Lets the battle run on between two rounds of decisions.
    hands_.play("wait 0.5");
  }
}

std::vector<Ref<TankStatus>> BattlePlayer::whoComesNext() const {
  std::vector<Ref<TankStatus>> heads = GameManager::gameManager->selectTankPanel->allBelow<TankStatus>(false);
  // Heads without a tankAI are dropped here because the worth and the reach are read from it
  // later.
  std::erase_if(heads, [](const Ref<TankStatus>& head) { return !head->isReady() || !head->tankAI; });
  if (manner_ != Manner::Clever) return heads;
  // One who holds them, then whoever hurts them most for the room
  const auto& cells = GameManager::gameManager->mapCubeList;
  const bool isHeld = std::ranges::any_of(cells, [](const Ref<MapCube>& cell) { return cell->isGround(); });
  const auto value = [&](const Ref<TankStatus>& head) {
    const float damage = worthAgainstThem(*head->tankAI) / float(std::max(head->_cost, 1));
    const bool holds = head->dataTank.job == Job::zhanDun;
    // While no unit stands on the ground, a holder who can hurt these enemies goes before all
    // others; afterwards holders are ranked by damage for their cost too.
    return holds && !isHeld && damage > 0 ? std::numeric_limits<float>::max() : damage;
  };
  std::ranges::stable_sort(heads, std::greater(), value);
  return heads;
}

std::vector<Ref<MapCube>> BattlePlayer::cellsFor(const TankStatus& head) const {
  const bool onGround = head.dataTank.place == Place::Ground;
  if (manner_ != Manner::Lazy) return goodCells(onGround, onGround ? 6 : head.tankAI->reach());
  std::vector<Ref<MapCube>> cells = freeCells(onGround);
  const Vec3 base = Home::me->object().position();
  // Negated, as sortByWorth puts the greatest first and the cell nearest to the base is wanted.
  sortByWorth(cells, [&](const MapCube& cell) { return -flatDistance(cell.object().position(), base); });
  return cells;
}

// Places at most one hero a call, since each one changes the free cells, the room and the worth of
// the road for the next.
void BattlePlayer::placeHeroes() {
  GameManager& battle = *GameManager::gameManager;
  if (!GameManager::canvasBG->drawn) return;
  const std::vector<Ref<TankStatus>> heads = whoComesNext();
  const auto waits = [](const Ref<TankStatus>& head) { return head->PopIsMax(); };
  // The first time that all ready heroes lack room, a lazy player settles for the population
  // reached. With room_ at 20 and 18 in use, a hero who costs 3 is then passed over, even if the
  // battle has more room.
  if (manner_ == Manner::Lazy && room_ == 0 && !heads.empty() && std::ranges::all_of(heads, waits))
    room_ = battle._popNow;
  for (const Ref<TankStatus>& head : heads) {
    if (head->PopIsMax() || (room_ > 0 && battle._popNow + head->_cost > room_)) continue;
    const std::vector<Ref<MapCube>> cells = cellsFor(*head);
    if (cells.empty()) continue;
    // Has to come before BuildTank, which is called on head->saveMapcube; nothing else here sets
    // that cell.
    battle.CheckIAmBackTank(*head, *cells.front());
    head->saveMapcube->BuildTank(head->dataTank, true, head->_tankLine, head);
    return;
  }
}

void BattlePlayer::buyRoom() {
  GameManager& battle = *GameManager::gameManager;
  const Ref<UI_AddPopulation>& room = UI_AddPopulation::me;
  const auto heads = battle.selectTankPanel->allBelow<TankStatus>(false);
  const bool somebodyWaits =
      std::ranges::any_of(heads, [](const auto& head) { return head->isReady() && head->PopIsMax(); });
  // Population added since the start, not the number of purchases: from 20 to 28 is 8, which
  // reaches 4 * kRooms and ends the buying.
  const int bought = battle._popMax - BattleMoney::AwkSetPopMax();
  if (!room || GameManager::IsNewGame() || !somebodyWaits || bought >= 4 * kRooms ||
      battle._gold < room->price())
    return;
  room->AddPopulation();
}

void BattlePlayer::chooseUpgrade() {
  UI_AlterChoices& choices = *UI_AlterChoices::me;
  // Opening the choice comes first, so that isChoosing below can already see it.
  if (choices.btn_callAlter->object().active()) choices.AlterChoiceSet();
  if (!choices.isChoosing()) return;
  // Takes the first offer if its button is shown, otherwise the second.
  const bool first = choices.offers[0].button->object().active();
  choices.offers[first ? 0 : 1].button->press();
  hands_.play("wait 0.3");
}

void BattlePlayer::improveHeroes() {
  const GameManager& battle = *GameManager::gameManager;
  if (battle.mapCubeList.empty()) return;
  if (!GameManager::IsNewGame()) {
    // A clever player saves for two rooms and a steady one for one, if b_autoAlterChoice is set;
    // with 0 the comparison below does not hold back gold. Saving also needs a hero who is ready.
    const int rooms = manner_ == Manner::Clever ? kRooms : RunState::b_autoAlterChoice ? 1 : 0;
    const bool savesForRoom = battle._popMax - BattleMoney::AwkSetPopMax() < kPopulationStep * rooms &&
                              std::ranges::any_of(battle.selectTankPanel->allBelow<TankStatus>(false),
                                                  [](const auto& head) { return head->isReady(); });
    if (savesForRoom) return;
  }
  const auto value = [this](const Ref<MapCube>& cell) {
    const float share = manner_ == Manner::Clever ? worthAgainstThem(*cell->tankAI) : 1.f;
    // Dividing by the level spreads the upgrades: a unit worth 30 at level 2 counts 10 and loses
    // to one worth 12 at level 0. A steady player, with 1 for each unit, improves the least
    // upgraded.
    return share / float(1 + cell->levelDamage);
  };
  // Can be dereferenced because an empty list has returned above. If this unit is fully upgraded
  // or too dear, no other is tried, which lets the gold add up for it.
  const Ref<MapCube> cell = *std::ranges::max_element(battle.mapCubeList, {}, value);
  if (!cell->isFullyUpgraded(kDamage) && cell->upgradeCost(kDamage) <= battle._gold)
    cell->UpAttribute(kDamage);
}

// Uses at most one command a call, with the pointer: a press on its button, then one on the
// target. b_userSkillPointer tells after each press whether the command still waits for a target.
void BattlePlayer::useCommands() {
  for (const Ref<SkillButton>& skill : GameManager::gameManager->skillButtons) {
    if (!skill->isReady()) continue;
    const std::optional<Vec3> target = targetOf(skill->_dataLine);
    Vec2 button{0, 0};
    if (!target || !world().ui().screenPointOf(skill->object(), button)) continue;
    press(button);
    if (!GameManager::b_userSkillPointer) return;
    press(Vec2(GameManager::gameManager->mainCamera->worldToScreen(*target)));
    if (!GameManager::b_userSkillPointer) return;
    // The other button gives the command up. If the flag stayed set, playToTheEnd would skip its
    // decisions from then on.
    world().input().pressButton(1, true);  // it hit nothing
    hands_.runFrame();
    world().input().pressButton(1, false);
    hands_.runFrame();
    return;
  }
}

void BattlePlayer::playClash() {
  GameManager& battle = *GameManager::gameManager;
  if (!GameManager::b_chongTuStartBattle) {
    const auto heads = battle.selectTankPanel->allBelow<TankStatus>(false);
    const auto fits = [this](const auto& head) {
      return head->isReady() && !head->PopIsMax() && !cellsFor(*head).empty();
    };
    // The clash begins once no ready hero has both room and a free cell; until then placeHeroes
    // goes on filling the field.
    if (std::ranges::none_of(heads, fits)) battle.ChonTuGoBattle();
  } else if (manner_ == Manner::Clever) {
    for (const auto& offer : UI_MonsterStore::me->gridMonsterHead->allBelow<UI_MonsterStoreHead>()) {
      // Buys the first offer that the ore covers and stops, so the next purchase is weighed
      // against what is left.
      if (battle._oreMy >= offer->_oreCost) return offer->Buy();
    }
  }
}

// Move, press and release each get a frame of their own, so that the game sees them as separate
// events.
void BattlePlayer::press(Vec2 place) {
  world().input().movePointer(place);
  hands_.runFrame();
  world().input().pressButton(0, true);
  hands_.runFrame();
  world().input().pressButton(0, false);
  hands_.runFrame();
}

}  // namespace game
