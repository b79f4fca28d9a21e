// Numbers of the guides that code names itself. Their steps, and all others, stand in lobby_guides.cpp.
#pragma once

namespace game {

inline constexpr int kToAdventure = 2, kToTasks = 3, kToBag = 4, kToTavern = 5, kToAFreePosition = 6,
                     kToWeapons = 9, kToArmAHero = 10, kToLeadership = 12, kToEntries = 16, kToMarket = 17,
                     kToCoreBoxes = 18, kToRaiseAHero = 23, kToLightspire = 25, kToHarbour = 28,
                     kToDeviceSlots = 29, kToSupplies = 30, kToGifts = 34, kToHard = 41, kToNightmare = 42,
                     kToTheDeep = 44, kToAPosition = 51, kToDecoy = 55, kToAClassChange = 56,
                     kToGiveATalent = 58, kToSeasonStore = 59, kToDailyItems = 60;

}  // namespace game
