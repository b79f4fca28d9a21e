// An enemy of the proving scene: walks its route again and again.
#pragma once

#include "game.h"

namespace game {

class Walker final : public Behaviour {
 public:
  Ref<Object> route;  ///< its children are the points to walk to, in order
  float speed = 3;    ///< world units a second
  int from = 0;       ///< the point it begins at
  int strength = 4;   ///< hits it stands

  /// The last one sends it back to the first point.
  void takeHit();

 protected:
  void started() override;
  void frame() override;

 private:
  void goTo(int point);
  int next_ = 0;
  int hits_ = 0;
};

}  // namespace game
