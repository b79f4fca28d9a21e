// The world as people see it: the 3D scene with the interface over it, in a window.
#pragma once

#include <memory>
#include <optional>
#include <string>

#include "engine/view/painter3d.h"
#include "engine/view/window.h"

namespace eng {

class World;

struct ViewSettings {
  std::string title;
  int width = 1280, height = 720;
  std::optional<Quality> quality;  ///< not set: the best one that keeps 30 frames a second
};

class View {
 public:
  /// The world must outlive it. Throws when no window can be made.
  View(World& world, const ViewSettings& settings);
  ~View();

  Window& window();
  /// Lists of windows show the head of that model, which has to be there already.
  void setIcon(const std::string& model);
  /// Shows the world as it is between two game frames.
  void draw();
  /// The same at full quality as a PNG file. Returns false when it can't be written.
  bool savePicture(const std::string& file);
  Quality quality() const;

 private:
  struct Data;
  std::unique_ptr<Data> data_;
};

}  // namespace eng
