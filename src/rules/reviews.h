// Who may write about a hero.
#pragma once

namespace game {

inline constexpr int kReviewTeamLevel = 10, kReviewTalentLevels = 12;
inline constexpr int kShortestReview = 5, kLongestReview = 160;  ///< UTF-16 units
inline constexpr int kReviewsAtOnce = 3;                         ///< for a hero, in this many minutes:
inline constexpr int kReviewPause = 360;  ///< also until a hero's reviews can be voted on again

}  // namespace game
