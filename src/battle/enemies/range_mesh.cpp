/*
 * Gives fighters an outline when they enter the trigger and takes it back when they leave, with
 * saveTankList remembering who has one.
 */
#include "battle/enemies/range_mesh.h"

#include <algorithm>

namespace game {

BEHAVIOUR(RangeMesh) {}

void RangeMesh::contactBegan(const Contact& contact) {
  if (lockEnter || contact.other.isTrigger) return;
  const Ref<Fighter> fighter = contact.other.object().get<Fighter>();
  if (!fighter || std::ranges::count(saveTankList, fighter)) return;
  fighter->ChangeOutLineColor();
  saveTankList.push_back(fighter);
}

void RangeMesh::contactEnded(const Contact& contact) {
  const Ref<Fighter> fighter =
      contact.other.isTrigger ? Ref<Fighter>() : contact.other.object().get<Fighter>();
  if (fighter && std::erase(saveTankList, fighter) > 0) fighter->ResetOutLineColor();
}

void RangeMesh::ResetAllColor() {
  for (const Ref<Fighter>& fighter : saveTankList) {
    // A fighter may have been destroyed while it was inside, which leaves an empty reference.
    if (fighter) fighter->ResetOutLineColor();
  }
  saveTankList.clear();
  lockEnter = true;
}

}  // namespace game
