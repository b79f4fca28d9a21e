// The weapon in a unit's hands.
#include "battle/enemies/bullet_ai.h"
#include "battle/units/held_weapon.h"
#include "battle/units/tank_ai.h"
#include "battle/units/weapon_animator.h"
#include "data/tables.h"
#include "engine/base/log.h"
#include "ui/lookups.h"

namespace game {

// The bullet comes from the weapon's row in the table, and the empty one is always the same
// prefab. Both need a BulletAI, since their components are used unchecked.
void TankAI::GetSetBullet() {
  bullet = Lookups::GetBulletPrefab((*Tables::me->dataWeaponM)[_weaLine].bulletCath);
  bulletEmpty = Lookups::GetBulletPrefab("Bullet/Bullet_emptyNoAudioGun");
  // Reads the real bullet's speed, so bullet has to be set before this.
  bulletEmpty->get<BulletAI>()->_getNewSpeed = bullet->get<BulletAI>()->_speed;
}

void TankAI::GetSetMyWeaponAndAnimator() {
  const WeaponDataClass& weapon = (*Tables::me->dataWeaponM)[_weaLine];
  if (const Ref<Object> held = holdWeapon(weapon.maHandCath, maHandPoint, "weapon")) {
    // A model without a WeaponAnimator is still held; the unit then keeps its own animator and
    // gets no ready effect from here.
    if (const Ref<WeaponAnimator> settings = held->get<WeaponAnimator>()) useWeapon(*settings);
  }
  // Both an empty path and "0" stand for a weapon without a second part.
  if (weapon.offHandCath.empty() || weapon.offHandCath == "0") return;
  if (!offHandPoint) {
    return log::error(object().name() + "的offHandPoint是需要的，但目前是空,取消角色创建");
  }
  holdWeapon(weapon.offHandCath, offHandPoint, "offWeapon");
}

void TankAI::useWeapon(const WeaponAnimator& weapon) {
  constexpr int kOwnGrip[] = {33, 34};
  if (!b_useMyAnimator && weapon.newAnimator) animator->controller = weapon.newAnimator;
  // Only rows 33 and 34 take the weapon's own grip, and only if they don't use their own animator.
  if (!b_useMyAnimator && weapon.changePos && std::ranges::count(kOwnGrip, _myLine)) {
    weapon.object().setLocalPosition(weapon.newPosition);
    weapon.object().setLocalAngles(weapon.newRotation);
  }
  if (weapon.weaReadyEffectName.empty()) return;
  weaReadyEffect = Lookups::GetBattleEffectPrefab(weapon.weaReadyEffectName);
  weaEFPoint = weapon.weaEFPoint;
}

}  // namespace game
