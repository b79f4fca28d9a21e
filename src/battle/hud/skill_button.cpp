#include "battle/hud/skill_button.h"

namespace game {

BEHAVIOUR(SkillButton) {
  FIELD(tx_Count).optional();
  FIELD(icon).optional();
}

void SkillButton::CountChange() {
  if (tx_Count) tx_Count->text = std::to_string(_countMax - _count) + "/" + std::to_string(_countMax);
}

}  // namespace game
