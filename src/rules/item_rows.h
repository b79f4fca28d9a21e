// Rows of the item table that the code knows.
#pragma once

namespace game {

inline constexpr int kGold = 1, kExperience = 2, kSeasonPearls = 4, kInk = 10, kSlotFile = 15,
                     kHuntTickets = 18, kTowerTickets = 19, kDiamonds = 20, kCoreKeys = 36, kLuckyCoins = 45,
                     kDeviceOil = 46, kStamina = 47, kCoreEssence = 49;

}  // namespace game
