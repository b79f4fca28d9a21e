// Entering the boxes of talent cores.
#include "backend/client/entered_parts.h"

namespace game {

namespace {

void enterTalentBoxes(SaveManager& player, const TalentBoxes& boxes) {
  TextMap& saved = player.dic_saveTime_data;
  // Pairs the service's name of a box with the key under which the player's saved data holds its
  // last opening.
  for (const auto& [box, key] :
       {std::pair{"freeQ1", "normalTalentBox_LastTime"}, std::pair{"freeQ3", "goodTalentBox_LastTime"}}) {
    // A box without an entry leaves the saved time as it was.
    if (const std::string* const opened = boxes.opened.find(box)) saved[key] = *opened;
  }
  saved["freeDay"] = boxes.day;
  // The saved data is text, so the numbers are written out.
  saved["freeCount"] = std::to_string(boxes.openedToday);
  saved["TXTalentBox_BaoDiCount"] = std::to_string(boxes.sureCount);
  saved["TXTalentBox_BaoDiGet"] = std::to_string(boxes.sureCore);
}
const EnteredPart talentBoxes(&Account::talentBoxes, enterTalentBoxes);

}  // namespace

}  // namespace game
