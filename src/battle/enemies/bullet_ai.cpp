#include "battle/enemies/bullet_ai.h"

namespace game {

BEHAVIOUR(BulletAI) {
  FIELD(hitEffectName);
}

}  // namespace game
