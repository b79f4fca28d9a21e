// The lock that guards a hero, weapon, talent core or device against being used up.
#pragma once

#include <string>

#include "engine/ui/widgets.h"
#include "game.h"

namespace game {

class UI_LockManager final : public Behaviour {
 public:
  int _typeID = 0;  ///< number of its calls::LockType
  std::string key;
  bool b_lock = false;
  Ref<Object> im_lock, im_unLock;  ///< what shows the state

  /// Shows whether what has this key is locked; a press then changes it.
  void ResetLockStatus(const std::string& key);
  void ClickMe();

 protected:
  void started() override;

 private:
  void show(bool locked);
};

}  // namespace game
