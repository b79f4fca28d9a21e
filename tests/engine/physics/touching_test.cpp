/*
 * Runs a random life of shapes through Touching for 200 rounds and checks its contacts against a
 * search over all pairs. Each round adds and removes bodies, places some anew, then takes the
 * reported changes and gives each back with note(). The set of known pairs is built from these
 * reports alone, so a lost, repeated or wrong report shows up.
 */
#include "engine/physics/touching.h"

#include <gtest/gtest.h>

#include <random>
#include <set>

namespace eng {
namespace {

/// Moves, switches, removes and adds shapes at random, and compares the contacts with those of a plain
/// search.
TEST(Touching, KnowsTheSameContactsAsAPlainSearch) {
  struct Body {
    int number;
    Shape shape;
    bool trigger;
    int owner;
  };
  // The fixed seed lets a failing round come again in the same build.
  std::mt19937 chance(5);
  const auto between = [&](float low, float high) {
    return low + (high - low) * float(chance() % 1000) / 1000;
  };
  // Only the addresses matter: each element stands for one owner, and bodies of the same owner
  // make no contact.
  const int owners[50] = {};

  Touching touching;
  std::vector<Body> bodies;
  std::set<std::pair<int, int>> known;
  int contactsSeen = 0;
  for (int round = 0; round < 200; ++round) {
    for (int i = 0; i < 8; ++i) {
      if (bodies.size() < 150) {
        const int owner = int(chance() % 50);
        bodies.push_back({touching.add(&owners[owner]), {}, chance() % 3 == 0, owner});
        bodies.back().shape.center = Vec3(NAN);
      }
      // The contacts of a leaving body are ended here, in Touching and in the known set, before
      // its number is given up. The last body then fills the gap, which is harmless because each
      // body carries its number along.
      if (chance() % 3 == 0) {
        Body& gone = bodies[chance() % bodies.size()];
        for (const int other : touching.contactsOf(gone.number)) {
          touching.note({gone.number, other, false});
          known.erase(std::minmax(gone.number, other));
        }
        touching.remove(gone.number);
        gone = bodies.back();
        bodies.pop_back();
      }
    }
    for (Body& body : bodies) {
      // Every fifth round places all bodies, the others about a quarter of them.
      if (round % 5 != 0 && chance() % 4 != 0) continue;
      const Mat4 placement =
          glm::mat4_cast(glm::normalize(Quat(1, between(0, 1), between(0, 1), between(0, 1))));
      const Vec3 center(between(0, 20), between(0, 5), between(0, 20));
      body.shape = chance() % 2
                       ? Shape::sphere(placement, center, between(0, 4))
                       : Shape::box(placement, center, {between(0, 5), between(0, 5), between(0, 5)});
      if (chance() % 8 == 0) body.trigger = !body.trigger;
      touching.place(body.number, body.shape, body.trigger);
    }

    for (const Touching::Change& change : touching.changes()) {
      const auto pair = std::minmax(change.first, change.second);
      EXPECT_TRUE(change.began ? known.insert(pair).second : known.erase(pair) == 1) << "told twice";
      touching.note(change);
    }
    std::set<std::pair<int, int>> expected;
    for (const Body& a : bodies) {
      for (const Body& b : bodies) {
        // Comparing the numbers takes each pair once, smaller number first, as minmax orders the
        // known pairs.
        if (a.number < b.number && a.owner != b.owner && (a.trigger || b.trigger) &&
            touch(a.shape, b.shape)) {
          expected.insert({a.number, b.number});
        }
      }
    }
    ASSERT_EQ(known, expected) << "in round " << round;
    contactsSeen += int(known.size());
  }
  // That is more than 50 contacts a round on average; without it, two empty sets could agree.
  EXPECT_GT(contactsSeen, 10000) << "the search had something to find";
}

}  // namespace
}  // namespace eng
