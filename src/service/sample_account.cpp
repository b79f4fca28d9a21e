#include <nlohmann/json.hpp>

#include "service/account.h"

namespace game {

Account Account::sample() {
  Account account;
  account.items = {{1, 48200}, {2, 36500}, {3, 240}, {4, 85},  {5, 130},   {7, 60}, {8, 42}, {9, 18}, {10, 7},
                   {13, 6},    {16, 3},    {18, 5},  {19, 7},  {20, 1260}, {21, 4}, {22, 2}, {23, 1}, {24, 3},
                   {26, 2},    {36, 1},    {43, 12}, {46, 25}, {47, 150},  {50, 9}, {51, 2}, {54, 4}};
  account.weapons = Json{
      {"0|1|1",
       {{"damageWL", 40}, {"hp", 134}, {"ratetime", 1.8}, {"range", 6}, {"level", 3}, {"location", "13|1"}}},
      {"17|2|2", {{"damageWL", 78}, {"ratetime", 1.9}, {"range", 14}, {"level", 1}, {"location", "bag"}}},
  };
  return account;
}

}  // namespace game
