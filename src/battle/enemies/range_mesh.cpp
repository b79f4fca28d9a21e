#include "battle/enemies/range_mesh.h"

#include <algorithm>

#include "battle/enemies/enemy_ai.h"
#include "battle/units/tank_ai.h"

namespace game {

BEHAVIOUR(RangeMesh) {}

namespace {

void mark(const Fighter& fighter, bool inRange) {
  if (const Ref<EnemyAI> enemy = fighter.object().get<EnemyAI>()) {
    inRange ? enemy->ChangeOutLineColor() : enemy->ResetOutLineColor();
  } else if (const Ref<TankAI> unit = fighter.object().get<TankAI>()) {
    inRange ? unit->ChangeOutLineColor() : unit->ResetOutLineColor();
  }
}

}  // namespace

void RangeMesh::contactBegan(const Contact& contact) {
  if (lockEnter || contact.other.isTrigger) return;
  const Ref<Fighter> fighter = contact.other.object().get<Fighter>();
  if (!fighter || std::ranges::count(saveTankList, fighter)) return;
  mark(*fighter, true);
  saveTankList.push_back(fighter);
}

void RangeMesh::contactEnded(const Contact& contact) {
  const Ref<Fighter> fighter =
      contact.other.isTrigger ? Ref<Fighter>() : contact.other.object().get<Fighter>();
  if (fighter && std::erase(saveTankList, fighter) > 0) mark(*fighter, false);
}

void RangeMesh::ResetAllColor() {
  for (const Ref<Fighter>& fighter : saveTankList) {
    if (fighter) mark(*fighter, false);
  }
  saveTankList.clear();
  lockEnter = true;
}

}  // namespace game
