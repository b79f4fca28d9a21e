// Units that are made from a row of the table, without a hero of the player's.
#include <algorithm>

#include "battle/field/battle_factory.h"
#include "battle/field/game_manager.h"
#include "battle/field/home.h"
#include "battle/field/map_cube_parent.h"
#include "battle/hud/tank_status.h"
#include "battle/hud/ui_role_chat.h"
#include "battle/units/tank_ai.h"
#include "data/save_manager.h"
#include "data/state/made_keys.h"
#include "engine/base/log.h"
#include "engine/base/random.h"
#include "rules/commands.h"
#include "rules/growth.h"
#include "rules/key_lists.h"
#include "ui/key_strings.h"
#include "ui/lg.h"

namespace game {

namespace {

/// Ground cells on which helpers of the story's first levels appear, by the level's number.
std::vector<int> helperCells(const std::string& levelID) {
  // The numbers index the ground cells in the order in which `allBelow` lists them.
  // `NewGameCreatHelpTank` tries them from left to right, so the first is preferred.
  static const OrderedMap<std::string, std::vector<int>> cells{{"1|6", {8, 14, 15, 16}},
                                                               {"1|7", {3, 9, 10, 11}},
                                                               {"1|8", {7, 8, 3, 0}},
                                                               {"1|9", {2, 7, 8, 9}},
                                                               {"1|10", {1, 4, 5, 7}}};
  const std::vector<int>* const found = cells.find(levelID);
  // A level that isn't listed gets no cells, and so no helper.
  return found ? *found : std::vector<int>();
}

/// A key that nobody in this account has.
template <class Map>
std::string freeKey(int row, const Map& taken) {
  // Tries the row with the suffix alone, then puts a random number behind it. The bound grows from
  // 99 to 199, 299 and so on, so a free key turns up even when many are taken. Each try starts
  // from `base`, so the key doesn't get longer and longer.
  const std::string base = std::to_string(row) + kMadeForBattle;
  std::string key = base;
  for (int bound = 99; taken.contains(key); bound += 100)
    key = base + std::to_string(chance().whole(0, bound));
  return key;
}

/// The unit that waits off the field comes onto the cell.
Ref<TankAI> bringIn(TankStatus& head, MapCube& target) {
  GameManager& battle = *GameManager::gameManager;
  // Must come before `saveMapcube` is read: the unit is built on the cell that the head holds
  // after this call.
  battle.CheckIAmBackTank(head, target);
  MapCube& cell = *(battle.touchMapCube = head.saveMapcube);
  // The head's flag decides whether `BuildTank` reuses the waiting unit or makes a new one.
  cell.BuildTank((*SaveManager::me->dataTankM)[head._tankLine], head.iAmBackTank, head._tankLine, head);
  return cell.tankAI;
}

}  // namespace

std::string BattleFactory::SetSapChData(int tankLine, int level) {
  SaveManager& save = *SaveManager::me;
  const std::string key = freeKey(tankLine, save.dic_ChKey_TankLine);
  save.dic_ChKey_Level[key] = level;
  save.dic_ChKey_TankLine[key] = tankLine;
  return key;
}

void BattleFactory::SetSnapWeaponData(int weaLine, const std::string& chKey, float level, float upDamage) {
  SaveManager& save = *SaveManager::me;
  const WeaponDataClass& weapon = (*save.dataWeaponM)[weaLine];
  const auto first = [](const std::string& list) { return KeyLists::StringToFloatList(list).at(0); };
  // Growth and extra damage are added to each other, not multiplied: 0.4 and 0.1 make 1.5, which
  // turns a damage of 20 into 30. Range, rate and hit rate stay as in the table.
  const float stronger = 1 + weaponGrowth(level) + upDamage;
  const std::string key = freeKey(weaLine, save.dic_WeaKey_Att);
  AttributeMap& attributes = save.dic_WeaKey_Att[key];
  // Gives every listed attribute an entry first, so those that aren't filled in below read as 0.
  for (const std::string& name : save.list_weaAttName) attributes[name] = 0;
  attributes["damageWL"] = stronger * first(weapon.damageWL);
  attributes["damageYS"] = stronger * first(weapon.damageYS);
  attributes["range"] = first(weapon.range);
  attributes["ratetime"] = first(weapon.ratetime);
  attributes["hitRate"] = first(weapon.hitRate);
  // Ties the weapon to the hero's key.
  save.dic_chKey_WeaKey[chKey] = key;
}

Ref<TankAI> BattleFactory::CreatOneTank(int tankLine, const Ref<MapCube>& target, int roleLevel, int weaLevel,
                                        float upDamage) {
  if (!target) return {};
  // Hero and weapon are stored under the new key before the head is made from it.
  const std::string key = SetSapChData(tankLine, roleLevel);
  SetSnapWeaponData((*SaveManager::me->dataTankM)[tankLine].weaponLine, key, float(weaLevel), upDamage);
  GameManager& battle = *GameManager::gameManager;
  const Ref<TankStatus> head = battle.SetHeadButton(key);
  battle.CreatDestroyTank(*head);
  return bringIn(*head, *target);
}

Ref<TankAI> BattleFactory::CreatBackTank(int tankLine, const Ref<MapCube>& target, float upPer) {
  for (const Ref<TankStatus>& head : GameManager::gameManager->selectTankPanel->allBelow<TankStatus>()) {
    // Only the first head with this row is brought back, even if several wait.
    if (head->_tankLine != tankLine) continue;
    const Ref<TankAI> unit = bringIn(*head, *target);
    unit->_upTriSkillPer += upPer;
    return unit;
  }
  // Reached when no waiting head has this row; the caller gets an empty reference.
  log::error("tankBtn == null");
  return {};
}

void BattleFactory::CreatSunmonTank(int tankLine, const Ref<TankAI>& summoner, const Ref<MapCube>& target,
                                    int roleLevel, int weaLevel, float life, bool iAmSkillSum,
                                    float upDamage) {
  const Ref<TankAI> made = CreatOneTank(tankLine, target, roleLevel, weaLevel, upDamage);
  if (!made) return;
  if (iAmSkillSum) {
    KeyStrings::UpdateList(list_userSkillSum);
    list_userSkillSum.push_back(made);
  }
  made->iAmSumon = true;
  made->iAmSumonFrmTank = summoner;
  made->_sumonLife = life;
  (made->myMapCube->iAmEbase ? summonRole_E : summonRole) = made;
  // Runs on the game manager rather than on the summon, so the wait goes on even if the unit ends
  // earlier. That is why `made` is tested after it, and once more after the summoner has been
  // told.
  GameManager::gameManager->start([this, made, summoner, life]() -> Routine {
    co_await battleSeconds(life);
    if (made) tell(summoner, Moment::HelperGone);
    std::erase(list_userSkillSum, made);
    if (made) made->myMapCube->RemoveTank();
  });
}

void BattleFactory::bringGuest(int tankLine, const Ref<MapCube>& target) {
  // The target must be a cell: without one `CreatOneTank` answers empty, and there is no unit to
  // refer to.
  TankAI& guest = *CreatOneTank(tankLine, target, 1, 1, 0);
  guest._upDamageP += 1;
  guest._addTriSkillPer += 0.35f;
}

void BattleFactory::NewGameCreatHelpTank() {
  // Nobody comes while the base is unhurt.
  if (Home::_hp >= Home::_allhp) return;
  const std::vector<Ref<MapCube>> cells = MapCubeParent::me->groundMapCubeParent->allBelow<MapCube>();
  for (const int number : helperCells(SaveManager::me->_getLevelID)) {
    // Skips numbers beyond this map's ground cells, and cells that are taken. In "1|6" with a unit
    // on cell 8, the helper goes to 14.
    if (number >= int(cells.size()) || cells[std::size_t(number)]->tankAI) continue;
    TankAI& helper = *CreatOneTank(kStrawSailor, cells[std::size_t(number)], 1, 1, 0);
    helper._sumonLife = 0;  // nobody calls it back, so its bar doesn't run out
    helper.buff_antiHalo = true;
    helper._upDefenWLP += 1;
    constexpr float kHasBegun = 0.3f;  ///< seconds: its own skill strikes back less hard
    // The capture refers to the unit, not to the local name, so it doesn't dangle when this method
    // returns. The timer belongs to the unit too.
    helper.later(kHasBegun, [&helper] { helper.buff_antiTrue_Value = 0.05f; });
    Vec2 at{GameManager::gameManager->mainCamera->worldToScreen(helper.hpPosition->position())};
    if (UI_RoleChat::me) UI_RoleChat::me->CallTipsChat(LG::St("L_b_helper"), at, 3);
    // One helper for each call. `Home::SetDamage` calls again at the next hit, which can bring
    // another while a listed cell is free.
    return;
  }
}

}  // namespace game
