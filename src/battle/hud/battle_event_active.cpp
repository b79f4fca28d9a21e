/*
 * Reacts to an enemy entering the zone by showing a tip above the first skill button that is
 * ready. A zone answers only while the direction of the ways matches its own, and then rests for a
 * while.
 */
#include "battle/hud/battle_event_active.h"

#include <algorithm>

#include "battle/enemies/enemy_ai.h"
#include "battle/enemies/routes.h"
#include "battle/field/game_manager.h"
#include "battle/hud/skill_button.h"
#include "battle/hud/ui_role_chat.h"
#include "engine/ui/ui.h"
#include "ui/lg.h"

namespace game {

BEHAVIOUR(BattleEventActive) {
  FIELD(IAmReverse);
}

namespace {

constexpr Vec2 kAboveButton{0, 65};
constexpr float kShown = 3, kQuiet = 5;  ///< seconds

}  // namespace

bool BattleEventActive::canActive() const {
  const int direction = GetWaypointManager::me->_isReverseID;  // 0 until it is known
  // While the direction is still 0 it equals neither 1 nor -1, so no zone answers.
  return direction == (IAmReverse ? -1 : 1);
}

void BattleEventActive::contactBegan(const Contact& contact) {
  if (isDoing || !canActive() || !contact.other.object().get<EnemyAI>()) return;
  const std::vector<Ref<SkillButton>>& skills = GameManager::gameManager->skillButtons;
  const auto isReady = [](const Ref<SkillButton>& skill) { return skill->isReady(); };
  const auto ready = std::ranges::find_if(skills, isReady);
  Vec2 at{0, 0};
  // Leaving here sets no rest, so the next enemy to enter tries again.
  if (ready == skills.end() || !world().ui().screenPointOf((*ready)->object(), at)) return;
  UI_RoleChat::me->CallTipsChat(LG::St("L_tip_qinguse"), at + kAboveButton, kShown);
  isDoing = true;
  later(kQuiet, [this] { isDoing = false; });
}

}  // namespace game
