// Makes the content of a scrolling list as high as its rows need.
#pragma once

#include "game.h"

namespace game {

/// On the content of the list. It grows, and never shrinks.
class ScrollManager final : public Behaviour {
 public:
  float _oneSize = 30;            ///< height of a row
  bool b_notStartAwake = false;   ///< not by itself after the start
  bool b_gridPosSetOver = false;  ///< the caller has just done it: the next SetThisScoll does nothing

  /// Grows, and goes back to the top.
  void SetThisScoll();
  void ReSetScollSize();
  void ReSetScollSizeAndGrid();

 protected:
  void started() override;
};

}  // namespace game
