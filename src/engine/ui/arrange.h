// Widgets that place others.
#pragma once

#include <vector>

#include "engine/ui/widget.h"

namespace eng {

/// Puts the active children in order, in a row, a column or a grid. Spacing may be negative. Scale doesn't
/// count: a child of scale 0 keeps its place. Children of rows and columns stand in the middle across.
class Flow final : public Widget {
 public:
  enum class Direction { Row, Column, Grid } direction = Direction::Column;
  Vec2 spacing{0, 0};
  Vec2 cell{0, 0};  ///< the size given to each child; 0: the child keeps its own, in a grid that of the first
  float padding = 0;
  int columns = 0;  ///< of a grid; 0: as many as fit
  /// The rectangle takes the size of its children or of the Label on the same object, where its anchors don't
  /// stretch it and no outer Flow gives it a size. Under a label that wraps only the height follows.
  bool fits = false;
  enum class Place { Start, Middle, End } place = Place::Start;  ///< of the whole, when there is room left

 protected:
  void workingChanged(bool working) override;

 private:
  friend class Ui;
  /// Returns whether anything had to be moved.
  bool layOut();
  /// Where the children's upper left corners go, from that of the whole, with y downwards, and how large that
  /// is.
  struct Plan {
    std::vector<Vec2> corners;
    Vec2 size{0, 0};
  };
  Plan planLine(const std::vector<Vec2>& sizes) const;
  Plan planGrid(const std::vector<Vec2>& sizes) const;
  /// Returns whether the rectangle had another size.
  bool fitTo(Vec2 content);

  bool isListed_ = false;  ///< among what the interface lays out
};

/// Shows a part of its first child, the content, which the player drags or turns the wheel over. Content that
/// lies out of bounds, wherever it came from, slides back. Content smaller than the area rests where its
/// pivot says: one with its pivot at the top rests at the top.
class ScrollArea final : public Widget, public PointerHandler {
 public:
  bool horizontal = false;
  bool vertical = true;
  Vec2 velocity{0, 0};  ///< of the content, in units per second

  bool catchesPointer() const override { return true; }
  bool shutsOut(Vec2 point) const override { return !rectContains(object(), point); }

 private:
  void advance(float seconds) override;
  void workingChanged(bool working) override;
  void wheelTurned(const Pointer& pointer) override;
  bool wantsDrag(const Pointer& pointer) const override;
  void dragBegan(const Pointer& pointer) override;
  void dragged(const Pointer& pointer) override;
  void dragEnded(const Pointer& pointer) override;

  Ref<Object> content() const;
  /// How far the content has to go to be in bounds.
  Vec2 wayBack() const;
  bool held_ = false;
  Vec3 last_{0, 0, 0};  ///< where this has moved the content
};

}  // namespace eng
