#include "rules/story_growth.h"

#include <algorithm>
#include <iterator>

namespace game {

namespace {

struct Chapter {
  int last;      ///< level
  int from, to;  ///< levels of the heroes in its first and its last battle
};
constexpr Chapter kChapters[] = {{4, 1, 1}, {9, 6, 13}, {16, 14, 22}, {26, 23, 35}, {39, 36, 50}};
constexpr int kLastChapter = int(std::size(kChapters)) - 1;
constexpr int kRaisedAtOnce = 6;  ///< as soon as positions can rise, after the first chapter

}  // namespace

int usualHeroLevel(int difficulty, int storyLevel) {
  int chapter = 0;
  while (chapter < kLastChapter && kChapters[chapter].last < storyLevel) ++chapter;
  // Hard is fought after the same chapter, nightmare after the next one
  if (difficulty > 1) {
    return std::max(kChapters[std::min(chapter + difficulty - 2, kLastChapter)].to, kRaisedAtOnce);
  }
  const Chapter& now = kChapters[chapter];
  const int first = chapter == 0 ? 0 : kChapters[chapter - 1].last + 1;
  return now.from + (now.to - now.from) * (storyLevel - first) / (now.last - first);
}

}  // namespace game
