// A hero's talent slots and the cores in them.
#pragma once

#include <string>

#include "engine/ui/widgets.h"
#include "features/not_there_yet.h"
#include "game.h"

namespace game {

class UI_Talent final : public Behaviour {
 public:
  inline static Ref<UI_Talent> me;
  bool iAmOpen = false;

  void BtnOpenSet() { notThereYet("UI_Talent::BtnOpenSet"); }
  /// Shows the slots of a hero.
  void ResetTalentPannle(const std::string& /*chKey*/) { notThereYet("UI_Talent::ResetTalentPannle"); }
};

/// One slot.
class UI_TalentPoint final : public Behaviour {
 public:
  int _nowPoint = 0;  ///< points put into it; below 1 it is not active
};

/// A talent core outside the slots, also called a book.
class UI_TalentBookItem final : public Behaviour {
 public:
  /// Where it is: "inTalentBookBag", "inBag", "creatRole" (among a new player's first choices)...
  std::string status;
  std::string talentKey;  ///< "row|quality"
  int _talentLine = 0, qualityID = 0, _typeID = 0;

  Ref<Label> tx_level, tx_Count, tx_Title;
  Ref<Button> button;  ///< explains the core
  Ref<Image> icon, im_quality;
  Ref<Image> im_follow;  ///< the player follows this core

  /// Gives up a first choice of a new player; `mark` is what told that it was chosen.
  void CreatRoleTalentRemoveMe(const Ref<Object>& mark);
};

class UI_TalentWash final : public Behaviour {
 public:
  inline static Ref<UI_TalentWash> me;

  bool b_Opening = false;  ///< meanwhile a long press opens nothing
  /// Asks whether to take the selected core out of its slot.
  void BtnDown() { notThereYet("UI_TalentWash::BtnDown"); }
};

}  // namespace game
