/*
 * Fills the card of a waiting hero from his key alone, and shares the drawing of the talent marks
 * with the sheet of the chosen hero.
 */
#include "features/tavern/ui_hero_offer.h"

#include "data/state/store_state.h"
#include "data/tables.h"
#include "engine/content/description.h"
#include "rules/key_lists.h"
#include "rules/talents.h"
#include "ui/lookups.h"

namespace game {

BEHAVIOUR(UI_HeroOffer) {
  FIELD(tx_quality);
  FIELD(slots);
  FIELD(im_letter);
  FIELD(light);
}

// The hero must still wait in the tavern: at() throws if he has no entry there.
void UI_HeroOffer::Show(const std::string& chKey) {
  const int quality = KeyLists::qualityOf(chKey);
  tx_quality->text = Lookups::TalentQualityName(quality);
  tx_quality->color = Lookups::QualityColor(quality);
  im_letter->sprite = (*Tables::me->dataItemM)[StoreState::me->dic_heroStoreLine_NeedItem.at(chKey)].icon;
  showTalentSlots(slots, chKey);
}

int showTalentSlots(const std::vector<Ref<Image>>& marks, const std::string& chKey) {
  const std::vector<int> numbers = KeyLists::StringToIntList(chKey);
  // The key holds the hero's row first and his quality second. at() throws for a key with fewer
  // numbers, before numbers[1] is read below.
  const int count = talentSlots(numbers.at(1), numbers.at(0));
  for (int i = 0; i < int(marks.size()); ++i) {
    const Ref<Image>& mark = marks[std::size_t(i)];
    mark->object().setActive(i < count);
    mark->tint = Lookups::QualityColor(numbers[1]);
  }
  // The full number, even if there are fewer marks to show it.
  return count;
}

}  // namespace game
