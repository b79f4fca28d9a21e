// A speech bubble that explains something for a few seconds.
#pragma once

#include <string>

#include "engine/ui/widgets.h"
#include "game.h"

namespace game {

class InfoBubbleTip final : public Behaviour {
 public:
  static Ref<InfoBubbleTip> me;

  Ref<Label> text;
  Ref<Object> im_tanhao;  ///< the exclamation mark beside it

  /// At a point of the world on the canvases. An earlier call still closes the bubble at its own time.
  void CallMe(const std::string& words, const Vec2& place, float seconds);

 protected:
  void started() override;

 private:
  Routine close(float after);
};

}  // namespace game
