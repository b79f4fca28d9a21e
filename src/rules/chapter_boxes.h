// The box at the end of each chapter, one for each difficulty.
#pragma once

#include <string>

namespace game {

inline constexpr char kChapterBoxes[] = "stage";  ///< among the claimed rewards

struct ChapterBox {
  int chapter = 0;  ///< from 0
  int difficulty = 0;
  std::string level;  ///< that opens it, "1|4"
};
/// From "chapter|difficulty=number of the level".
ChapterBox chapterBox(const std::string& previousLevel);

}  // namespace game
