// What the player buys for a unit on the field.
#include "battle/field/game_manager.h"
#include "battle/field/map_cube.h"
#include "battle/units/tank_ai.h"
#include "data/tables.h"
#include "rules/battle_economy.h"
#include "rules/general_rows.h"
#include "ui/audio_control.h"
#include "ui/lg.h"
#include "ui/ui_manager.h"

namespace game {

namespace {

constexpr float kSpeedShare = 0.42f;  ///< of the table's value
constexpr float kCritWithRange = 0.02f;

}  // namespace

// Upgrades count from 1: damage, then rate of fire, and any other number is range. Rows of the
// table count from 0, hence the upgrade - 1 in the methods below.
int MapCube::levelOf(int upgrade) const {
  return upgrade == 1 ? levelDamage : upgrade == 2 ? levelRatetime : levelRange;
}

int MapCube::upgradeCost(int upgrade) const {
  const Tables& save = *Tables::me;
  return upgradePrice((*save.upAttributesDataM)[upgrade - 1], levelOf(upgrade),
                      (*save.dataMyM)[kUpgradePriceStep]._count);
}

// Attack speed is also full, at whatever level, once the unit cannot attack faster.
bool MapCube::isFullyUpgraded(int upgrade) const {
  if (upgrade == kAttackSpeed && !tankAI->canAttackFaster()) return true;
  const float _levelFull = (*Tables::me->dataMyM)[kUpgradesOfAll]._count;
  return !canUpgrade(levelOf(upgrade), LevelFull(), _levelFull);
}

float MapCube::upgradeGain(int upgrade) const {
  const UpAttributesClass& row = (*Tables::me->upAttributesDataM)[upgrade - 1];
  return upgrade == 1 ? row._upDamage : upgrade == 2 ? row._upRatetime * kSpeedShare : row._upRange;
}

// Both refusals come before the first change, so a refused upgrade leaves unit, levels and gold as
// they were. A price equal to the gold is accepted.
void MapCube::UpAttribute(int upgrade) {
  if (!tankAI || upgrade == 0) return;
  GameManager& battle = *GameManager::gameManager;
  const auto refuse = [](const char* term) { UIManager::uiManager->CallPrompt(LG::St(term), kPlainToast); };
  if (isFullyUpgraded(upgrade)) return refuse("L_b_up_full");
  const int price = upgradeCost(upgrade);
  if (price > battle._gold) return refuse("L_b_up_nogold");

  const float gain = upgradeGain(upgrade);
  if (upgrade == 1) {
    // What an effect has added for a time stays, and is taken back at its own end.
    for (const auto& [now, base] : {std::pair(&TankAI::_damageWL, &TankAI::_damageSaveWL),
                                    std::pair(&TankAI::_damageYS, &TankAI::_damageSaveYS)}) {
      // The gain is reckoned from the base and added to both values. With base 100, now 150 and a
      // gain of 0.2, they become 120 and 170, so the 50 of the effect is not multiplied.
      const float damage = (*tankAI).*base * gain;
      (*tankAI).*now += damage;
      (*tankAI).*base += damage;
    }
  } else if (upgrade == 2) {
    tankAI->_upRatetimeP += gain;
  } else {
    // Range grows on what it has reached: a gain of 0.1 taken twice turns 10 into 11 and then
    // 12.1, while the rate above just adds its shares.
    tankAI->_radiusSave *= 1 + gain;
    tankAI->gainCrit(kCritWithRange);
  }
  AudioControl::me->GoGUIAudio("levelUp");
  if (iAmEbase) return;  // its own controller pays and counts
  ++(upgrade == 1 ? levelDamage : upgrade == 2 ? levelRatetime : levelRange);
  battle.GoldChange(true, price);
  UIManager::uiManager->CallPrompt(LG::St("L_b_up_done"), kDoneToast);
}

}  // namespace game
