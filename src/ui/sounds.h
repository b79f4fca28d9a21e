// Numbers of the interface's sounds, as scenes and AudioControl::guiAudios hold them.
#pragma once

namespace game::sounds {

inline constexpr int kSelect = 0;       ///< something in a list; waiting begins
inline constexpr int kStart = 1;        ///< something long begins
inline constexpr int kRisen = 2;        ///< a place, weapon or gem rises by a level
inline constexpr int kLearned = 3;      ///< a point of leadership
inline constexpr int kHint = 4;         ///< a description opens
inline constexpr int kBench = 5;        ///< a panel that works on one thing opens
inline constexpr int kDeviceBench = 6;  ///< the same for a device
inline constexpr int kPanel = 7;        ///< any other panel or bag opens
inline constexpr int kFitted = 8;       ///< something is put into its place
inline constexpr int kClaimed = 9;      ///< a task or reward
inline constexpr int kWorking = 10;     ///< while merging, breaking, changing or dismissing
inline constexpr int kDone = 11;        ///< ... and when it is over
inline constexpr int kMerged = 12;
inline constexpr int kFinished = 13;  ///< a forge line; a core chosen for sure
inline constexpr int kAwakened = 14;  ///< a page of the handbook; gems that come back
inline constexpr int kUnloaded = 15;  ///< the harbour's goods
inline constexpr int kTavern = 16;
inline constexpr int kCoreComes = 17;  ///< out of its box
inline constexpr int kPlainCore = 18;
inline constexpr int kFineCore = 19;  ///< also a legendary hero in the tavern
inline constexpr int kForging = 20;
inline constexpr int kForged = 21;   ///< the next two are for epic and legendary things
inline constexpr int kLevelUp = 24;  ///< of the player or the tavern
inline constexpr int kHeroJoins = 25;
inline constexpr int kReward = 26;
inline constexpr int kHeroLeaves = 27;
inline constexpr int kEditing = 28;  ///< the team

}  // namespace game::sounds
