#include "engine/base/ordered_map.h"

#include <gtest/gtest.h>

#include <string>

namespace eng {
namespace {

using Map = OrderedMap<std::string, int>;

TEST(OrderedMap, WalksInTheOrderOfAdding) {
  Map map{{"b", 1}, {"a", 2}, {"c", 3}};
  map["b"] = 4;  // keeps its place
  EXPECT_TRUE(map.erase("a"));
  EXPECT_FALSE(map.erase("a"));
  map["a"] = 5;  // comes last now
  EXPECT_EQ(map, (Map{{"b", 4}, {"c", 3}, {"a", 5}}));
  EXPECT_NE(map, (Map{{"a", 5}, {"b", 4}, {"c", 3}}));
  // Lookups still find the entries that moved up.
  EXPECT_EQ(map.at("c"), 3);
  EXPECT_EQ(*map.find("a"), 5);
  EXPECT_EQ(map.find("d"), nullptr);
  EXPECT_THROW(map.at("d"), std::out_of_range);
}

}  // namespace
}  // namespace eng
