// Breaking up many weapons, devices or talent cores at once, by their qualities.
#pragma once

#include <string>
#include <vector>

#include "backend/calls/cloud_list.h"
#include "engine/scene/only_one.h"
#include "engine/ui/widgets.h"
#include "game.h"

namespace game {

namespace calls {
struct BrokenUp;
}

class UI_OnceBreak final : public OnlyOne<UI_OnceBreak> {
 public:
  static constexpr int kWeapons = 0, kDevices = 1, kCores = 2;  ///< types of what can go
  int _canBreakCount = 0;  ///< of any quality, when they were counted last

  // By quality, 0 to 4
  std::vector<Ref<Toggle>> toggles;
  std::vector<Ref<Label>> tx_counts;
  Ref<Label> tx_des;
  Ref<Label> tx_gives;  ///< what comes of the chosen ones
  Ref<Image> im_gives;
  Ref<Button> btn_goBreak;

  /// Who has none that may go is told so instead.
  void CallMe(int typeID);
  /// A way to this panel is grey meanwhile.
  void ShowWay(const Ref<Button>& way, int typeID);
  void BtnClseMe();
  /// Counts what may go.
  void CallSetCount(int typeID);
  /// The player has chosen other qualities.
  void BtnChoose();
  /// Asks first when fine ones are among them.
  void BtnToBreak();

 private:
  struct Pile {
    int count = 0, gives = 0;
  };
  /// What may go, by quality: nothing that is locked or in use, no weapon above level 1.
  std::vector<Pile> pilesOf(int typeID) const;
  /// That of the talent library while it is open: only its cores go. -1: those of all.
  static int chosenTalent();
  void CallSetDes(int typeID);
  /// The chosen qualities.
  CloudList GetIsOnList() const;
  Routine CallBreak();
  void broken(const calls::BrokenUp& broken);

  int _typeID = 0, _selectTalent = -1;
  std::vector<Pile> piles_;  ///< by quality
};

}  // namespace game
