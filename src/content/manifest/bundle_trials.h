// For trying bundles out in development scenes. The game itself uses none of these.
#pragma once

#include <string>

#include "game.h"

namespace game {

/// Opens a bundle with what it needs, tells what is in it, and shows its first template.
class BundleLoader final : public Behaviour {
 public:
  std::string loadBundle = "model131";
  float progress = 0;  ///< of the trial below, up to 1

  /// The same with the bundle "booster", a step in each frame.
  void Start_Async() { start(loadAsync()); }

 protected:
  void started() override { Start_Edu(); }

 private:
  void Start_Edu();
  Routine loadAsync();
};

/// Loads a scene from a bundle.
class Demo_LoadScene final : public Behaviour {
 public:
  std::string bundleName, assetName;

 protected:
  void started() override;
};

}  // namespace game
