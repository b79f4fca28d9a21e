/*
 * Checks when spheres and boxes touch, how a placement matrix shapes them, and how far a ray flies
 * before it hits one. Two small makers build the shapes, and the expected values follow from plain
 * geometry. Several cases lie close to a limit, so that a cruder search, such as one that ignores
 * a box's turn, would give another answer.
 */
#include "engine/physics/shape.h"

#include <gtest/gtest.h>

#include <glm/gtc/matrix_transform.hpp>

namespace eng {
namespace {

constexpr float kRoot2 = 1.41421356f;

Shape sphereAt(Vec3 center, float radius) {
  return Shape::sphere(Mat4(1), center, radius);
}

/// A box turned about y.
Shape boxAt(Vec3 center, Vec3 size, float degrees = 0) {
  // The matrices apply from right to left: the box turns about its own center and is then moved.
  const Mat4 placement = glm::rotate(glm::translate(Mat4(1), center), glm::radians(degrees), Vec3(0, 1, 0));
  return Shape::box(placement, Vec3(0), size);
}

TEST(Shape, TouchesWhatSharesAPoint) {
  // A box of size 2 reaches 1 to each side, but 1.414 along x once turned by 45 degrees. The
  // sphere at 2.3 with radius 1 begins at x = 1.3 and so meets only the turned box. The two turned
  // boxes overlap in x and in z; only across their slanted sides are they apart, as 1.514 * 1.414
  // = 2.14 is more than 1 + 1.
  const struct {
    const char* what;
    Shape a, b;
    bool touches;
  } cases[] = {
      {"spheres that just meet", sphereAt({0, 0, 0}, 1), sphereAt({3, 0, 0}, 2), true},
      {"spheres apart", sphereAt({0, 0, 0}, 1), sphereAt({3.01f, 0, 0}, 2), false},
      {"a sphere beside a side", boxAt({0, 0, 0}, {2, 2, 2}), sphereAt({1.9f, 0.9f, 0}, 1), true},
      {"a sphere near a corner, inside the sphere around the box", boxAt({0, 0, 0}, {2, 2, 2}),
       sphereAt({1.6f, 1.6f, 1.6f}, 1), false},
      {"a sphere that the turned box reaches", boxAt({0, 0, 0}, {2, 2, 2}, 45), sphereAt({2.3f, 0, 0}, 1),
       true},
      {"a sphere inside a box", boxAt({0, 0, 0}, {9, 9, 9}), sphereAt({1, 1, 1}, 0.1f), true},
      {"boxes side by side", boxAt({0, 0, 0}, {2, 2, 2}), boxAt({2.1f, 0, 0}, {2, 2, 2}), false},
      {"the same, one turned", boxAt({0, 0, 0}, {2, 2, 2}), boxAt({2.1f, 0, 0}, {2, 2, 2}, 45), true},
      {"boxes corner to corner", boxAt({0, 0, 0}, {2, 2, 2}, 45),
       boxAt({kRoot2 + 0.1f, 0, kRoot2 + 0.1f}, {2, 2, 2}, 45), false},
      {"a flat box on another", boxAt({0, 0, 0}, {4, 0, 4}), boxAt({1, 0.4f, 1}, {1, 1, 1}), true},
  };
  for (const auto& [what, a, b, touches] : cases) {
    EXPECT_EQ(touch(a, b), touches) << what;
    EXPECT_EQ(touch(b, a), touches) << what << ", the other way round";
  }
}

// A sphere has one radius, so it takes the largest scale: 2 * 3 = 6. A box scales each axis by
// itself.
TEST(Shape, FollowsPlacementAndScale) {
  const Mat4 placement = glm::scale(glm::translate(Mat4(1), Vec3(10, 0, 0)), Vec3(1, 3, 2));
  const Shape sphere = Shape::sphere(placement, {1, 1, 1}, 2);
  EXPECT_EQ(sphere.center, Vec3(11, 3, 2));
  EXPECT_FLOAT_EQ(sphere.reach, 6);
  const Shape box = Shape::box(placement, {0, 1, 0}, {2, 2, 2});
  EXPECT_EQ(box.center, Vec3(10, 3, 0));
  EXPECT_EQ(box.halfSize, Vec3(1, 3, 2));
}

TEST(Shape, TellsHowFarARayFlies) {
  const Shape sphere = sphereAt({10, 0, 0}, 2);
  const Shape box = boxAt({10, 0, 0}, {2, 2, 2}, 45);
  const Vec3 right(1, 0, 0);
  EXPECT_FLOAT_EQ(hitDistance(sphere, {0, 0, 0}, right).value(), 8);
  EXPECT_NEAR(hitDistance(box, {0, 0, 0}, right).value(), 10 - kRoot2, 1e-5);
  // Half a unit beside the corner, the slanted side is met half a unit later.
  EXPECT_NEAR(hitDistance(box, {0, 0, 0.5f}, right).value(), 10.5f - kRoot2, 1e-5);
  EXPECT_EQ(hitDistance(sphere, {10, 1, 0}, right), 0) << "begins inside";
  EXPECT_EQ(hitDistance(box, {10, 0, 1}, right), 0) << "begins inside";
  for (const Shape& shape : {sphere, box}) {
    EXPECT_FALSE(hitDistance(shape, {20, 0, 0}, right)) << "behind";
    EXPECT_FALSE(hitDistance(shape, {0, 2.1f, 0}, right)) << "above";
  }
  // The turned box ends at z = 1.414 and the sphere around it at 1.73, so 1.5 lies between them.
  EXPECT_FALSE(hitDistance(box, {0, 0, 1.5f}, right)) << "past the edge, through the sphere around it";
}

}  // namespace
}  // namespace eng
