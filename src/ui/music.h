// The music of a scene or panel.
#pragma once

#include <memory>
#include <vector>

#include "engine/sound/sound.h"
#include "game.h"

namespace game {

/// Plays while its object is shown, from when it appears until another one does: music goes on from scene to
/// scene. The player turns all of it off in the settings.
class Music final : public Behaviour {
 public:
  static Ref<Music> playing;

  std::shared_ptr<const SoundShape> first;  ///< played once before the others
  std::vector<std::shared_ptr<const SoundShape>>
      pieces;     ///< all run side by side, so that they can change places
  int heard = 0;  ///< which of them
  float bar = 0;  ///< seconds; pieces with the same bars change places from one bar to the next

 protected:
  void frame() override;

 private:
  bool isShown() const;
  /// Ends what doesn't belong to this, and begins what does.
  void begin();
  void hear();

  bool wasShown_ = false;
};

}  // namespace game
