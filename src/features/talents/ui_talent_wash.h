// Talent cores go into the slots of heroes and come out again.
#pragma once

#include <string>

#include "engine/scene/only_one.h"
#include "engine/ui/widgets.h"
#include "game.h"

namespace game {

class UI_TalentBookBag;

/// On the talent page of a hero: the player's cores, of which the chosen one goes into a free slot.
class UI_TalentWash final : public OnlyOne<UI_TalentWash> {
 public:
  bool b_Opening = false;
  bool b_guideDoing = false;    ///< the steward has led here, and has something to say after the first core
  std::string readyWashTalent;  ///< key of the chosen core; empty: none

  Ref<UI_TalentBookBag> bag;
  Ref<Label> tx_des, tx_nullTip;
  Ref<Button> btn_goWash;

  void OpenSetHead();
  void BtnReadyTalentBackBag();
  void BtnGoWash();
  /// Asks whether to take the selected core out of its slot.
  void BtnDown();
  /// Why it can't; empty when it can.
  static std::string whyNotDown();

 protected:
  void created() override;

 private:
  /// Explains it; an empty key for none.
  void SelectOneTalentBook(const std::string& talentKey);
  /// The hero carries a core of that talent already. A toast tells so.
  bool TalentIsMost(const std::string& washTalentKey) const;
  /// Shows the core that moves, and asks the service. "empty" for no core.
  void Ready_Wash(const std::string& comesOut, const std::string& goesIn);
  void Cloud_TalentWash(const std::string& comesOut, const std::string& goesIn);
  static void Cloud_TalentWash_OverSet(const std::string& hero);
};

}  // namespace game
