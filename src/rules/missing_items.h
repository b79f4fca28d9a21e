// What the player reads when there isn't enough of something.
#pragma once

#include "rules/item_rows.h"

namespace game {

/// A term, "Not enough gold".
constexpr const char* missingItemTerm(int item) {
  switch (item) {
    case kGold:
      return "L_tip_nogold";
    case kExperience:
      return "L_noexp";
    case kDiamonds:
      return "L_tip_no20";
    case kStamina:
      return "L_tip_notili";
    case kTowerTickets:
      return "L_tip_noghzj";
    case kHuntTickets:
      return "L_tip_nojinjizj";
    default:
      return "L_needitemno";
  }
}

}  // namespace game
