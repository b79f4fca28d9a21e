/*
 * Puts a copy of a weapon's model into a figure's hand. An empty name or an unknown model ends
 * early with an empty reference.
 */
#include "battle/units/held_weapon.h"

#include "engine/look/look.h"
#include "ui/lookups.h"

namespace game {

Ref<Object> holdWeapon(const std::string& weapon, const Ref<Object>& hand, const std::string& part) {
  const Ref<Object> pattern = weapon.empty() ? Ref<Object>() : Lookups::GetWeaPrefab(weapon);
  if (!pattern) return {};
  const Ref<Object> held = world().copy(pattern, hand);
  if (const Ref<Model> look = held->get<Model>()) look->heldBy = part;
  return held;
}

}  // namespace game
