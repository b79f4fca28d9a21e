// What the card of a hero in the tavern tells besides the head: quality, talent slots and price.
#pragma once

#include <string>
#include <vector>

#include "engine/ui/widgets.h"
#include "game.h"

namespace game {

class UI_HeroOffer final : public Behaviour {
 public:
  Ref<Label> tx_quality;
  std::vector<Ref<Image>> slots;
  Ref<Image> im_letter;
  Ref<Object> light;  ///< around the chosen hero

  void Show(const std::string& chKey);
};

/// Shows as many marks as a hero will have talent slots, in the colour of the quality. Returns how many.
int showTalentSlots(const std::vector<Ref<Image>>& marks, const std::string& chKey);

}  // namespace game
