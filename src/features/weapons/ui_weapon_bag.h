// The bag of weapons.
#pragma once

#include <string>

#include "engine/base/json.h"
#include "features/not_there_yet.h"
#include "game.h"

namespace game {

class UI_WeaponBag final : public Behaviour {
 public:
  inline static Ref<UI_WeaponBag> me;

  /// Takes a new weapon from what the game service sent about all weapons, and shows it in the bag.
  void CreatOneWeapon(const std::string& /*weaKey*/, const Json& /*allWeapons*/, bool /*needGuide*/) {
    notThereYet("UI_WeaponBag::CreatOneWeapon");
  }
};

}  // namespace game
