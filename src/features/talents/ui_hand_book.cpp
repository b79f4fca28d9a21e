#include "features/talents/ui_hand_book.h"

#include "data/state/weapons_state.h"
#include "rules/key_lists.h"

namespace game {

void UI_HandBook::created() {
  me = *this;
  WeaponsState::deviceArrived.add(*this, [this](const std::string& devKey) {
    const std::vector<int> key = KeyLists::StringToIntList(devKey);
    ActiveOne("device", key.at(0), key.at(1));
  });
}

}  // namespace game
