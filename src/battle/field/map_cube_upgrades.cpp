// What the player buys for a unit on the field.
#include "battle/field/game_manager.h"
#include "battle/field/map_cube.h"
#include "data/save_manager.h"
#include "rules/battle_economy.h"

namespace game {

namespace {

constexpr int kLevelsOfAll = 5, kPriceStep = 6;  ///< rows of the general constants
constexpr float kSpeedShare = 0.42f;             ///< of the table's value
constexpr float kCritWithRange = 0.02f;

}  // namespace

int MapCube::levelOf(int upgrade) const {
  return upgrade == 1 ? levelDamage : upgrade == 2 ? levelRatetime : levelRange;
}

int MapCube::upgradeCost(int upgrade) const {
  const SaveManager& save = *SaveManager::me;
  return upgradePrice((*save.upAttributesDataM)[upgrade - 1], levelOf(upgrade),
                      (*save.dataMyM)[kPriceStep]._count);
}

bool MapCube::isFullyUpgraded(int upgrade) const {
  const float allowed = (*SaveManager::me->dataMyM)[kLevelsOfAll]._count;
  return !canUpgrade(levelOf(upgrade), levelDamage + levelRatetime + levelRange, allowed);
}

bool MapCube::UpAttribute(int upgrade) {
  GameManager& battle = *GameManager::gameManager;
  const int price = upgradeCost(upgrade);
  if (!tankAI || isFullyUpgraded(upgrade) || price > battle._gold) return false;
  const UpAttributesClass& row = (*SaveManager::me->upAttributesDataM)[upgrade - 1];
  if (upgrade == 1) {
    tankAI->_damageWL = tankAI->_damageSaveWL *= 1 + row._upDamage;
    tankAI->_damageYS = tankAI->_damageSaveYS *= 1 + row._upDamage;
    ++levelDamage;
  } else if (upgrade == 2) {
    tankAI->_upRatetimeP += row._upRatetime * kSpeedShare;
    ++levelRatetime;
  } else {
    tankAI->_radiusSave *= 1 + row._upRange;
    tankAI->range->radius = tankAI->_radiusSave;
    tankAI->_crit += kCritWithRange;
    ++levelRange;
  }
  battle.GoldChange(true, price);
  return true;
}

}  // namespace game
