// Presents a kind of enemy that comes for the first time.
#pragma once

#include "engine/ui/widgets.h"
#include "game.h"

namespace game {

class UI_EnemyNewPannel final : public Behaviour {
 public:
  Ref<Image> thisHeadImage;
  Ref<Label> enemyName, enemyText;
  Ref<Object> infoPannel;  ///< stays on the screen when this one is closed
  Ref<Image> infoPannelHead;

  /// The row of the enemy table.
  void OpenEnemyNewPannel(int i);
  void CloseEnemyNewPannel();
};

}  // namespace game
