// Which rune page a hero uses.
#pragma once

#include <string>
#include <vector>

#include "engine/ui/widgets.h"
#include "game.h"

namespace game {

/// The player has up to five pages, 0 to 4, and not always all below the highest.
struct RunePageChoice {
  Ref<DropDown> rune_DropCom;
  Ref<Button> btn_addRune;
  int _dropRuneID = 0;  ///< the page that is shown

  void AwakeDropRune();
  /// Shows the page of the selected hero.
  void ResetDropRune();
  /// Gives the shown page to the selected hero.
  void SelectRuneID();
  /// Makes a page, for the selected hero. A toast tells when there can't be more.
  void AddNewRune();
  void ChangeDropChildName(int runeID, const std::string& newName);

 private:
  void showPage(int runeID);
  void givePage(int runeID);
  std::vector<int> pages_;  ///< in the order of the options
};

}  // namespace game
