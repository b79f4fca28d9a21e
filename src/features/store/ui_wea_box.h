// Boxes of the store that are bought where they stand. Both hide themselves, and nothing shows them yet.
#pragma once

#include <string>

#include "engine/ui/widgets.h"
#include "game.h"

namespace game {

/// A chest with a weapon, for diamonds.
class UI_WeaBox final : public Behaviour {
 public:
  int _typeLine = 999;  ///< 999: a rare one, 998: a royal one

  void BuyWeaBox();

 protected:
  void started() override;

 private:
  void CallCheck();
};

/// A gift for a film that was watched to its end: five, and then an hour's pause. This game shows no films,
/// so none ever ends.
class UI_TimeBox final : public Behaviour {
 public:
  std::string myTypeID = "ADBox_1";
  Ref<Label> tx_detail, tx_remainCount;
  Ref<Button> btn_buy;

  void Init();
  void CompleteMethod(bool completed);

 protected:
  void started() override;

 private:
  void GetTimeAndRestShow();
};

}  // namespace game
