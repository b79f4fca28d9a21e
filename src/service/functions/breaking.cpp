// Talent cores that nobody carries become experience for their talents.
#include "backend/calls/days.h"
#include "rules/talents.h"
#include "service/functions.h"
#include "service/lists.h"
#include "service/using_up.h"

namespace game {

// Uses up the named cores entry by entry and sums their experience by talent row, so that several
// qualities of one talent end in one total, which is both credited and returned.
CLOUD_FUNCTION(Break) {
  constexpr char kCores[] = "1";
  if (call.rc_type != kCores || call.rc_keyArr.empty()) refuse(kNotPossible);
  OrderedMap<int, int> gained;
  for (const std::string& item : call.rc_keyArr) {
    const std::vector<std::string> keyAndCount = partsOf(item, 2, ':');
    const std::string& key = keyAndCount[0];
    const int count = numberIn(keyAndCount[1]);
    useUpCores(account, key, count);
    const std::vector<std::string> rowAndQuality = partsOf(key, 2, '|');
    // For "12=3|2:4" the row is 12, the quality 2 and the count 4. Without a "=" the whole first
    // part is the number.
    const int row = numberIn(rowAndQuality[0].substr(0, rowAndQuality[0].find('=')));
    gained[row] += BreakTalentGetEXP(numberIn(rowAndQuality[1])) * count;
  }
  for (const auto& [row, experience] : gained) account.talents[row].experience += experience;
  return gained;
}

}  // namespace game
