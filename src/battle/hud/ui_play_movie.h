// Short films that show how to play. A film is a set of pictures that follow each other, again and again.
#pragma once

#include <string>
#include <vector>

#include "engine/ui/widgets.h"
#include "game.h"

namespace game {

/// On a child of its panel. A battle stands still while a film runs.
class UI_PlayMovie final : public Behaviour {
 public:
  inline static Ref<UI_PlayMovie> me;

  Ref<Image> rawImage;
  Ref<Label> tx_des;

  /// The name of a film and its caption. Another one that runs ends.
  void Play(const std::string& cach, const std::string& des);
  void Stop();
  bool isRunning() const { return !pictures_.empty(); }

 protected:
  void created() override { me = *this; }
  void frame() override;

 private:
  std::vector<SpriteRef> pictures_;  ///< empty while none runs
  float shownFor_ = 0;               ///< seconds since the film began
};

/// The films to choose from, by their number.
class UI_PlayVideo final : public Behaviour {
 public:
  std::vector<std::string> videoClips, captions;

  void Play_Video(int i);
  void Stop_Video();
};

}  // namespace game
