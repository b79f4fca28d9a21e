// Makes the world's sounds audible.
#pragma once

#include <memory>

namespace eng {

class Sound;

class Speaker {
 public:
  /// Without a sound device it stays silent.
  Speaker();
  ~Speaker();

  /// Plays what the world wants to be heard now. Called once a frame.
  void update(const Sound& sound);
  /// Everything stands still, and goes on from there.
  void pause(bool paused);

 private:
  struct Data;
  std::unique_ptr<Data> data_;
};

}  // namespace eng
