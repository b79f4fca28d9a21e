// Explains the bonds between classes and between camps.
#pragma once

#include <string>
#include <vector>

#include "engine/ui/pointer.h"
#include "engine/ui/widgets.h"
#include "game.h"

namespace game {

class UI_Description;

/// One bond in the list.
class UI_JobMetDesIcon final : public Behaviour, public PointerHandler {
 public:
  bool iAmJob = true;  ///< of a class, else of a camp
  std::string inLine;  ///< its steps, as a list of rows of the table of groups

  std::vector<int> inLineList() const;
  /// The step that holds in the battle, or that the team has heroes for: 0 none.
  int awakeInt() const;

 private:
  void pointerDown(const Pointer& pointer) override;
};

/// In the lobby, and in battles, which wait for the reader.
class UI_JobMetDes final : public Behaviour {
 public:
  std::vector<Ref<UI_JobMetDesIcon>> icons;
  Ref<Object> selecLight;  ///< lies on the chosen one

  // About the chosen one
  Ref<Image> icon;
  Ref<Label> tx_name, tx_members, count;
  Ref<Label> tx_lv1, tx_lv2;  ///< how many heroes each step needs ...
  Ref<Label> lv1Des, lv2Des;  ///< ... and what it brings

  /// Opens the panel at the bond with this row, of classes or else of camps.
  void SetPannelIcons(bool iAmJob, int selectLine);
  /// Has an icon open the panel of its scene.
  static void ExplainBy(UI_Description& icon, bool iAmJob, int selectLine);
  void BtnSelectFirst() { SetPannelIcons(true, 0); }
  void BtnClose();
  void SetDesAndLight(const UI_JobMetDesIcon& chosen);
};

}  // namespace game
