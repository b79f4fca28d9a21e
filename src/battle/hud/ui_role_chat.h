// What heroes and the game say in a speech bubble.
#pragma once

#include <string>

#include "engine/ui/widgets.h"
#include "game.h"

namespace game {

/// There is one bubble. While it is shown, whatever else is said is lost.
class UI_RoleChat final : public Behaviour {
 public:
  inline static Ref<UI_RoleChat> me;

  Ref<Object> bubble;
  Ref<Label> des;

  /// Beside a point of the screen, for some seconds.
  void CallTipsChat(const std::string& text, Vec2 screen, float life);

 protected:
  void created() override;

 private:
  bool startchat = false;  ///< shown, or closing
};

}  // namespace game
