// A hero's talent slots and the cores in them.
#pragma once

#include <string>

#include "features/not_there_yet.h"
#include "game.h"

namespace game {

class UI_Talent final : public Behaviour {
 public:
  inline static Ref<UI_Talent> me;
  void BtnOpenSet() { notThereYet("UI_Talent::BtnOpenSet"); }
};

/// One slot.
class UI_TalentPoint final : public Behaviour {
 public:
  int _nowPoint = 0;  ///< points put into it; below 1 it is not active
};

class UI_TalentBookItem final : public Behaviour {
 public:
  std::string status;  ///< where it is; "inBag": in the bag
};

class UI_TalentWash final : public Behaviour {
 public:
  inline static Ref<UI_TalentWash> me;

  bool b_Opening = false;  ///< meanwhile a long press opens nothing
  /// Asks whether to take the selected core out of its slot.
  void BtnDown() { notThereYet("UI_TalentWash::BtnDown"); }
};

}  // namespace game
