/*
 * Keeps shapes in blocks of 64 and answers with bit masks: a cheap test of bounding spheres covers
 * a whole block, and touch() then decides where a box is involved. place() and lift() only store
 * the volume and mark the shape; changes() compares fresh tests with the recorded contacts and
 * clears the marks. Contact bits are set and cleared by note() alone, so reported changes have to
 * be passed back to it.
 */
#include "engine/physics/touching.h"

#include <bit>
#include <cmath>
#include <cstring>

namespace eng {

namespace {

constexpr std::uint64_t bit(int shape) {
  return std::uint64_t(1) << (shape % 64);
}

// Shape 70 is bit 6 of block 1. The mask is a copy, so visit may clear bits in the original
// meanwhile.
template <class Visit>
void eachBit(std::uint64_t bits, std::size_t block, Visit visit) {
  for (; bits; bits &= bits - 1) visit(int(block) * 64 + std::countr_zero(bits));
}

}  // namespace

int Touching::add(const void* owner) {
  if (free_.empty()) {
    const int first = int(shapes_.size());
    blocks_.emplace_back();
    shapes_.resize(shapes_.size() + 64);
    // Older shapes need the new element too, as contacts are indexed by the other shape's block.
    for (Entry& entry : shapes_) entry.contacts.resize(blocks_.size());
    // Counting down leaves the lowest number on top of the free list. Lifting keeps unused slots
    // from counting as points at the origin.
    for (int shape = first + 63; shape >= first; --shape) {
      lift(shape);
      free_.push_back(shape);
    }
  }
  const int shape = free_.back();
  free_.pop_back();
  shapes_[std::size_t(shape)].owner = owner;
  return shape;
}

void Touching::place(int shape, const Shape& at, bool trigger) {
  Block& block = blocks_[std::size_t(shape / 64)];
  Entry& entry = shapes_[std::size_t(shape)];
  const bool wasTrigger = block.triggers & bit(shape);
  if (at == entry.at && trigger == wasTrigger) return;
  entry.at = at;
  const int i = shape % 64;
  block.x[i] = at.center.x;
  block.y[i] = at.center.y;
  block.z[i] = at.center.z;
  block.reach[i] = at.reach;
  block.moved |= bit(shape);
  block.boxes = at.isBox ? block.boxes | bit(shape) : block.boxes & ~bit(shape);
  if (trigger != wasTrigger) {
    block.triggers ^= bit(shape);
    // A trigger turned solid needs one more look, in which its contacts with other solids end.
    block.switched |= bit(shape);
  }
}

void Touching::lift(int shape) {
  // No distance to such a place is ever small enough.
  place(shape, {.center = Vec3(NAN), .axes = {}}, false);
}

// Contact bits stay untouched here, so one not noted as ended would pass to the next shape of this
// number.
void Touching::remove(int shape) {
  lift(shape);
  free_.push_back(shape);
}

Touching::Bits Touching::around(const Block& block, const Shape& volume) const {
  // Both loops become vector instructions.
  std::uint8_t near[64];
  for (int i = 0; i < 64; ++i) {
    const float x = block.x[i] - volume.center.x;
    const float y = block.y[i] - volume.center.y;
    const float z = block.z[i] - volume.center.z;
    const float reach = block.reach[i] + volume.reach;
    // Spheres that just meet count: reaches 1 and 2 at distance 3 give 9 <= 9. The NaN of a lifted
    // shape makes this false.
    near[i] = x * x + y * y + z * z <= reach * reach;
  }
  Bits bits = 0;
  for (int i = 0; i < 64; i += 8) {
    Bits eight;
    std::memcpy(&eight, near + i, 8);
    // The product carries the bit of byte k to 56 + k: for k = 3 from 24 to 59, which the shift
    // turns into 3. This needs near[i] in the lowest byte, as on little-endian machines.
    bits |= (eight * 0x0102040810204080 >> 56) << i;  // the lowest bits of eight bytes, side by side
  }
  return bits;
}

Touching::Bits Touching::touchingIn(std::size_t block, const Shape& volume, Bits of) const {
  Bits bits = around(blocks_[block], volume) & of;
  // Between two spheres the first test is already exact.
  eachBit(volume.isBox ? bits : bits & blocks_[block].boxes, block, [&](int other) {
    if (!touch(volume, at(other))) bits &= ~bit(other);
  });
  return bits;
}

std::vector<Touching::Change> Touching::changes() {
  std::vector<Change> found;
  for (std::size_t home = 0; home < blocks_.size(); ++home) {
    eachBit(blocks_[home].triggers | blocks_[home].switched, home, [&](int first) {
      const Entry& entry = shapes_[std::size_t(first)];
      const bool isTrigger = blocks_[home].triggers & bit(first);
      const bool moved = blocks_[home].moved & bit(first);
      for (std::size_t block = 0; block < blocks_.size(); ++block) {
        const Block& others = blocks_[block];
        // If neither shape of a pair moved, its noted state still holds and no test is needed.
        const Bits look = moved ? ~Bits(0) : others.moved;
        if (!look) continue;
        const Bits now = touchingIn(block, entry.at, isTrigger ? look : look & others.triggers);
        // Without the mask, noted contacts that were not tested this time would seem to have
        // ended.
        eachBit((now ^ entry.contacts[block]) & look, block, [&](int second) {
          const bool alsoLooks = (others.triggers | others.switched) & bit(second);
          // Triggers 3 and 9 are reported at 3 only. This also drops a trigger's contact with
          // itself.
          if (alsoLooks && second <= first) return;  // the pair was seen from the other side
          if (shapes_[std::size_t(second)].owner == entry.owner) return;
          found.push_back({first, second, bool(now & bit(second))});
        });
      }
    });
  }
  for (Block& block : blocks_) block.moved = block.switched = 0;
  return found;
}

// Both sides are written, because changes() may come to the pair from either one.
void Touching::note(const Change& change) {
  const auto set = [&](int of, int other) {
    Bits& bits = shapes_[std::size_t(of)].contacts[std::size_t(other / 64)];
    bits = change.began ? bits | bit(other) : bits & ~bit(other);
  };
  set(change.first, change.second);
  set(change.second, change.first);
}

std::vector<int> Touching::contactsOf(int shape) const {
  std::vector<int> found;
  const std::vector<Bits>& contacts = shapes_[std::size_t(shape)].contacts;
  for (std::size_t block = 0; block < contacts.size(); ++block) {
    eachBit(contacts[block], block, [&](int other) { found.push_back(other); });
  }
  return found;
}

// Tests the volumes as placed now, triggers and solids alike, whatever was noted.
std::vector<int> Touching::within(const Shape& volume) const {
  std::vector<int> found;
  for (std::size_t block = 0; block < blocks_.size(); ++block) {
    eachBit(touchingIn(block, volume, ~Bits(0)), block, [&](int other) { found.push_back(other); });
  }
  return found;
}

}  // namespace eng
