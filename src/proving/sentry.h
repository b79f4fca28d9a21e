// A hero of the proving scene: shoots at the first walker in range, when its animation says so.
#pragma once

#include <vector>

#include "game.h"
#include "proving/walker.h"

namespace game {

class Sentry final : public Behaviour {
 public:
  float interval = 1.5f;  ///< seconds between two shots
  Ref<Object> shot;       ///< what is seen at the barrel
  Ref<Object> hit;        ///< and where it strikes

  /// Called by the clip of the attack.
  void AttackTime();

 protected:
  void frame() override;
  void contactBegan(const Contact& contact) override;
  void contactEnded(const Contact& contact) override;

 private:
  std::vector<Ref<Walker>> inRange_;
  float sinceShot_ = 0;
};

}  // namespace game
