// Many shapes, and which of them touch.
#pragma once

#include <cstdint>
#include <vector>

#include "engine/physics/shape.h"

namespace eng {

/// Finds the contacts that began or ended since the last look. Pairs of two solid shapes are of no interest,
/// nor are pairs of one owner.
class Touching {
 public:
  struct Change {
    int first, second;
    bool began;
  };

  /// A new shape, which is nowhere until it is placed. Its number is used again once it is removed.
  int add(const void* owner);
  void place(int shape, const Shape& at, bool trigger);
  /// From now on it touches nothing.
  void lift(int shape);
  /// Its contacts must have been noted as ended.
  void remove(int shape);

  const Shape& at(int shape) const { return shapes_[std::size_t(shape)].at; }

  /// Each pair once, in no special order. They must be noted, unless one of the two is lifted.
  std::vector<Change> changes();
  /// From now on this is the known state of the pair.
  void note(const Change& change);
  /// Shapes whose contact with this one was noted.
  std::vector<int> contactsOf(int shape) const;

  /// All that touch this volume now.
  std::vector<int> within(const Shape& volume) const;

 private:
  /// One bit for each shape of a block.
  using Bits = std::uint64_t;

  /// The spheres around 64 shapes, in the layout that vector instructions like, and what else is asked of
  /// many.
  struct Block {
    float x[64], y[64], z[64], reach[64];
    Bits boxes = 0, triggers = 0;
    Bits moved = 0;     ///< placed anew since the last look
    Bits switched = 0;  ///< were solid and are triggers now, or the other way round
  };
  struct Entry {
    Shape at;
    const void* owner = nullptr;
    std::vector<Bits> contacts;  ///< one element for each block
  };

  Bits around(const Block& block, const Shape& volume) const;
  Bits touchingIn(std::size_t block, const Shape& volume, Bits of) const;

  std::vector<Block> blocks_;
  std::vector<Entry> shapes_;
  std::vector<int> free_;
};

}  // namespace eng
