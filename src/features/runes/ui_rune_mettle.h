// The camps of those who wear a rune page, and how far the team is with their bonds.
#pragma once

#include <string>
#include <vector>

#include "engine/ui/widgets.h"
#include "game.h"

namespace game {

/// A camp, beside the board.
class UI_Rune_MettleHead final : public Behaviour {
 public:
  Ref<Image> icon;
  Ref<Label> tx_name;
  Ref<Label> tx_status;         ///< that the bond can be woken
  Ref<Object> lightImage;       ///< while it is awake
  int _mettleID = 0;            ///< the camp
  std::string chkey;            ///< who of the camp wears the page
  std::string status = "lock";  ///< "awake" in the team, "canAwake" with the heroes there are

  /// Hidden when nobody of them is of this camp.
  void Show(const std::vector<std::string>& wearers);
  void SetStatus(const std::string& newStatus);
  void DownPointer();

 protected:
  void started() override;
};

/// The selected one in detail.
class UI_Rune_MettleDes final : public Behaviour {
 public:
  Ref<Image> mettleIcon;
  Ref<Label> tx_mettleName, tx_members;
  Ref<Object> stepGrid;    ///< what the bond brings: a tx_mettleDes for each of its steps
  Ref<Label> tx_shapeDes;  ///< who the hero is
  Ref<Label> tx_status;    ///< why the bond can't be woken
  Ref<Button> btn_Awake;

  std::string status, chkey;  ///< of the head

  void Show(const UI_Rune_MettleHead& head);
  /// To where the bond is woken.
  void GoToTeam();

 private:
  void SetTextAndIcon(int _mettleID);
  void SetBtnStatus();
};

}  // namespace game
