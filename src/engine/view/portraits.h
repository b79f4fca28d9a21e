// Pictures of models for the interface's tiles.
#pragma once

#include <map>
#include <memory>
#include <string>

#include "engine/view/painter3d.h"
#include "engine/view/pixels.h"

namespace eng {

class Portraits {
 public:
  Portraits(Painter3d& painter, FindModel find) : painter_(painter), find_(std::move(find)) {}

  /// Figures show their head and shoulders without what they hold, everything else shows whole. The
  /// background is transparent; for an unknown model there is nothing else. Colours are as in Model::colors.
  Pixels make(const std::string& model, const std::string& colors, int width, int height);

 private:
  std::shared_ptr<const ModelShape> bareShape(const std::string& model);

  Painter3d& painter_;
  FindModel find_;
  std::map<std::string, std::shared_ptr<const ModelShape>> shapes_;  ///< without what the hands hold
};

}  // namespace eng
