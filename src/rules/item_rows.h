// Rows of the item table that the code knows.
#pragma once

namespace game {

inline constexpr int kGold = 1;
inline constexpr int kExperience = 2;
inline constexpr int kSeasonPearls = 4;
inline constexpr int kScrap = 5;
inline constexpr int kRuneEssence = 7;
inline constexpr int kInk = 10;
inline constexpr int kAlloy = 12;
inline constexpr int kSlotFile = 15;
inline constexpr int kMarketBell = 16;  ///< brings other goods
inline constexpr int kHuntTickets = 18;
inline constexpr int kTowerTickets = 19;
inline constexpr int kDiamonds = 20;
inline constexpr int kOpenedCase = 30;  ///< the simplest one
inline constexpr int kCoreKeys = 36;
inline constexpr int kTimeReels = 43;
inline constexpr int kLuckyCoins = 45;
inline constexpr int kDeviceOil = 46;
inline constexpr int kStamina = 47;
inline constexpr int kCoreEssence = 49;
inline constexpr int kRecruitItems[] = {50, 50, 50, 51, 52};  ///< by the hero's quality
inline constexpr int kTavernBell = 54;                        ///< brings other heroes
inline constexpr int kSailorsGift = 82;

}  // namespace game
