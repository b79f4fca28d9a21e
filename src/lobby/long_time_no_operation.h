// Leads a player back to the sign-in who has left the lobby alone for long.
#pragma once

#include "engine/ui/input.h"
#include "game.h"

namespace game {

/// Off where its scene doesn't switch it on: on a PC nobody else plays meanwhile, and the day's news come
/// with the next sign-in. Counts real time of the running game, so that the sleep of a laptop is no idleness.
class LongTimeNoOperation final : public Behaviour {
 public:
  static constexpr double maxTimeOffset = 1200;  ///< seconds

  bool IsEditorOpen = false;  ///< the switch
  double lasterTime = 0;      ///< of the last input
  bool isOpenCheck = false;

  void OpenCheck();
  void CloseCheck() { isOpenCheck = false; }

 protected:
  void started() override { OpenCheck(); }
  void frame() override;

 private:
  bool isUsed(const Input& input);
  Vec2 pointer_{0, 0};
};

}  // namespace game
