// The program's window, its picture and what the player's hands do in it.
#pragma once

#include <memory>
#include <string>

#include "engine/base/math.h"
#include "engine/view/pixels.h"

namespace eng {

class Input;

/// Has an OpenGL 3.3 core context, current for the calling thread. Everything is drawn into framebuffer 0,
/// which has no multisampling: painters that want it bring their own target or smooth their edges themselves.
class Window {
 public:
  /// Without a display the same picture is made with nothing to see. Throws when there is no OpenGL 3.3.
  explicit Window(const std::string& title, int width = 1280, int height = 720);
  ~Window();
  Window(const Window&) = delete;
  Window& operator=(const Window&) = delete;

  /// In pixels; changes when the player resizes the window.
  int width() const;
  int height() const;
  /// Whether a person can see it.
  bool isVisible() const;
  /// Opens a box of the system and waits until it is closed: for what the program itself can't show.
  void tell(const std::string& text) const;

  /// F11 and Alt+Enter let the picture fill the screen, and give the window back.
  void setFullScreen(bool full);
  /// The picture that lists of windows show.
  void setIcon(Pixels picture);
  /// Whether the screen stays on while nobody touches anything. At first the system's setting decides.
  void keepScreenOn(bool on);
  /// Size, place and whether it is maximised or fills the screen, as a text to keep for the next start.
  std::string place() const;
  /// What `place` has told; anything else is ignored.
  void setPlace(const std::string& place);

  /// Tells the input what happened, in canvas units. Keys go by SDL's names, like "Escape" and "Backspace".
  void readEvents(Input& input);
  bool closeWanted() const;
  /// Minimised or hidden: the game is to pause.
  bool inBackground() const;
  /// The player has turned to another window. One that takes the keys for an instant doesn't count.
  bool isLeft() const;

  /// Shows what was drawn since the last call.
  void show();

 private:
  struct Data;
  std::unique_ptr<Data> data_;
};

/// How many pixels a canvas unit measures in a window of that size.
float pixelsPerUnit(int width, int height);

}  // namespace eng
