// The loading screen, through which every change of the scene goes.
#pragma once

#include <functional>

#include "engine/scene/only_one.h"
#include "engine/ui/widgets.h"
#include "game.h"

namespace game {

/// Whoever changes the scene opens the panel first. The scene that comes brings its own.
class UI_Loading final : public OnlyOne<UI_Loading> {
 public:
  Ref<Image> circle;  ///< the share that is there
  Ref<Label> tx_load, tx_des;

  /// 0: the sign-in, 1: the lobby. Waits until the player's state is complete. Replaces a load that has not
  /// got far.
  void LoadLevel(int sceneID, float delay);
  /// The battle scene of that number.
  void LoadBattle(int sceneID, float delay);
  void SetRandomTip();

 protected:
  void frame() override;

 private:
  void begin(float delay, std::function<void()> load);
  Routine LoadAsync(float delay, std::function<void()> load);
  void show(float share);

  float timr = 0;  ///< seconds of all loads
  bool callTime = false;
  float _loadPerSave = 0;  ///< what the wait for the player's state has filled
  RoutineHandle loadRoutine;
};

}  // namespace game
