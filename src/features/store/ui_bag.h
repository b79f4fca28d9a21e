// The bag of items, and the way in which rewards of the game service get there.
#pragma once

#include "engine/base/json.h"
#include "engine/ui/widgets.h"
#include "features/not_there_yet.h"
#include "game.h"

namespace game {

class UI_Bag final : public Behaviour {
 public:
  inline static Ref<UI_Bag> me;
  bool iAmOpen = false;

  /// Enters rewards of any kind into the player's state and shows them.
  void CreatLocalAndShowMoreTypeItems(const Json& /*rewards*/) {
    notThereYet("UI_Bag::CreatLocalAndShowMoreTypeItems");
  }
};

/// One day of the daily pack.
class UI_DailyPackageHead final : public Behaviour {
 public:
  Ref<Button> btn_buy;  ///< claims it
};

}  // namespace game
