// A hero's talent slots and the cores in them.
#pragma once

#include <string>
#include <vector>

#include "engine/scene/only_one.h"
#include "engine/ui/widgets.h"
#include "game.h"

namespace game {

struct Offer;

/// One slot.
class UI_TalentPoint final : public Behaviour {
 public:
  std::string talentID;  ///< row of the core, with more behind a "="; empty: none
  int _qualityID = 0;
  int _nowPoint = 0;  ///< the talent's level; below 1 it is not active

  Ref<Image> im_icon, im_qualityBG;
  Ref<Label> tx_Level;
  Ref<Object> obj_empty;

  /// Shows a core.
  void ResetMy(const std::string& talent, int quality);
  void SetMeToEmpty();
  /// A free slot of the player's hero asks which core to put in.
  void DoPointerUpTalent();

 protected:
  void started() override;

 private:
  /// What can be done with the core here.
  std::vector<Offer> offers(int talentLine) const;
};

class UI_Talent final : public OnlyOne<UI_Talent> {
 public:
  bool iAmOpen = false;
  std::string chKey;
  std::vector<Ref<UI_TalentPoint>> allPoints;  ///< five
  Ref<UI_TalentPoint> selectTalent;            ///< pressed last
  Ref<Label> tx_count;                         ///< how many are filled
  Ref<Object> freeSlot;                        ///< shown while one isn't

  /// Shows the same hero as before, with what has changed.
  void BtnOpenSet();
  /// Shows the slots of a hero, who has 2 to 5.
  void ResetTalentPannle(const std::string& hero);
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
  Ref<Object> im_lock;

  void ResetLockStatus();

  /// Gives up a first choice of a new player; `mark` is what told that it was chosen.
  void CreatRoleTalentRemoveMe(const Ref<Object>& mark);
};

}  // namespace game
