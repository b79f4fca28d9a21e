/*
 * Shows one upgrade of a unit: its value now and after the next level, the price, the levels
 * bought and whether the gold suffices. show reads all of this from the cell and keeps nothing, so
 * it has to be called again whenever gold or unit change. A press goes to UpgradePanel, which
 * upgrades the cell it has open.
 */
#include "battle/hud/upgrade_button.h"

#include <algorithm>

#include "battle/field/game_manager.h"
#include "battle/field/map_cube.h"
#include "battle/hud/upgrade_panel.h"
#include "battle/units/tank_ai.h"
#include "engine/base/numbers.h"
#include "engine/base/palette.h"
#include "rules/battle_economy.h"
#include "rules/unit_assembly.h"
#include "ui/box_parts.h"
#include "ui/lg.h"
#include "ui/shown_attributes.h"

namespace game {

BEHAVIOUR(UpgradeButton) {
  FIELD(_selectInt);
  FIELD(tx_value);
  FIELD(tx_price);
  FIELD(levelLights);
  ACTION(SetInt_And_UpGrade);
}

namespace {

/// After an upgrade that adds `gain`; 0 for what it is now.
std::string valueOf(const TankAI& unit, int upgrade, float gain) {
  if (upgrade == 1) {
    // The gain is a share of _damageSaveWL and is added before the raise: 100 with a saved 80 and
    // a gain of 0.25 makes 120 to be raised. Only the larger of the two kinds is shown.
    const float physical = raised(unit._damageWL + unit._damageSaveWL * gain, unit._upDamageWLP, unit);
    const float elemental = raised(unit._damageYS + unit._damageSaveYS * gain, unit._upDamageYSP, unit);
    return std::to_string(roundHalfEven(std::max(physical, elemental)));
  }
  if (upgrade == 3) return LG::Number(fixedText(unit.reach() * (1 + gain), 1));
  // Here the gain joins the other raises of the rate instead of multiplying the result, as it does
  // for range.
  return LG::Number(fixedText(GetRateTime(unit._weaTypeID, unit._ratetime, unit._upRatetimeP + gain), 2));
}

}  // namespace

void UpgradeButton::show(const MapCube& cell) {
  object().setActive(_selectInt != MapCube::kAttackSpeed || cell.tankAI->canAttackFaster());
  const bool isFull = cell.isFullyUpgraded(_selectInt);
  const int price = cell.upgradeCost(_selectInt);
  tx_value->text = valueOf(*cell.tankAI, _selectInt, 0);
  if (!isFull)
    tx_value->text += " <color=confirm>→ " + valueOf(*cell.tankAI, _selectInt, cell.upgradeGain(_selectInt));
  // Done last, so that the unit of time is put on the whole text, including the value after the
  // arrow.
  if (_selectInt == MapCube::kAttackSpeed) tx_value->text = secondsText(tx_value->text);
  tx_price->text = isFull ? "L_hud_full_level" : std::to_string(price);
  AwakeLevelLight(cell.levelOf(_selectInt));
  const bool isPayable = price <= GameManager::gameManager->_gold;
  // A full level has nothing to pay, so its text never takes the warning color.
  tx_price->color = Color::hex(isFull || isPayable ? palette::kGold : palette::kWarning);
  showReady(object().get<Button>(), !isFull && isPayable, "button secondary");
}

void UpgradeButton::AwakeLevelLight(int level) {
  levelLights->text.clear();
  for (int i = 0; i < kUpgradeLevels; ++i) levelLights->text += i < level ? "●" : "○";
}

void UpgradeButton::SetInt_And_UpGrade() {
  GameManager::gameManager->upgradeTankPanel->UpgradeTank(_selectInt);
}

}  // namespace game
