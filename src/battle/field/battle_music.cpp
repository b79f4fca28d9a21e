// Changes a battle's music when it becomes dangerous: with the last wave, and while a boss lives.
#include <algorithm>

#include "battle/around.h"
#include "battle/enemies/enemy_ai.h"
#include "battle/enemies/enemy_open.h"
#include "engine/content/description.h"
#include "ui/music.h"

namespace game {

class BattleMusic final : public Behaviour {
  void started() override { start(listen()); }

  Routine listen() {
    constexpr float kWholeMap = 200;
    while (true) {
      const auto enemies = enemiesAround(object().position(), kWholeMap);
      const bool danger = (EnemyOpen::me && EnemyOpen::me->maxMave) ||
                          std::ranges::any_of(enemies, [](const auto& enemy) { return enemy->thisIsBoss; });
      object().get<Music>()->heard = danger ? 1 : 0;
      co_await realSeconds(0.5f);
    }
  }
};

BEHAVIOUR(BattleMusic) {}

}  // namespace game
