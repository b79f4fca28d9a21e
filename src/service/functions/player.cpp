// What the player owns.
#include "backend/calls/load.h"
#include "rules/rune_board.h"
#include "service/attempts.h"
#include "service/functions.h"
#include "service/shopping.h"
#include "service/talent_boxes.h"

namespace game {

namespace {

/// A damaged record can have taken gems away that rune pages still name.
void forgetLostGems(Account& account) {
  for (auto& [number, page] : account.runePages) {
    const OrderedMap<std::string, std::string> gems = page.gems;
    for (const auto& [place, gem] : gems) {
      if (!account.gems.contains(gem)) page.gems.erase(place);
    }
    if (page.gems != gems) page.sets = GetAwakedSetList(page.gems);
  }
}

}  // namespace

SERVICE_FUNCTION(GetUserItems) {
  Account& account = service.account();
  attemptsNow(account);
  shoppingNow(account);
  talentBoxesNow(account);
  forgetLostGems(account);
  service.tellEverything();
}

}  // namespace game
