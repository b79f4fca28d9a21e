/*
 * Takes a box's key apart: "0|1=4" gives chapter 0, difficulty 1 and the level "1|4", which leaves
 * the chapter out.
 */
#include "rules/chapter_boxes.h"

#include "rules/key_lists.h"

namespace game {

ChapterBox chapterBox(const std::string& previousLevel) {
  const std::size_t end = previousLevel.find('=');
  const std::vector<int> place = KeyLists::StringToIntList(previousLevel.substr(0, end));
  return {place.at(0), place.at(1), std::to_string(place[1]) + '|' + previousLevel.substr(end + 1)};
}

}  // namespace game
