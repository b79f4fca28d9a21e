// The controller of the lobby.
#pragma once

#include <string>

#include "engine/ui/widgets.h"
#include "game.h"

namespace game {

class UI_GoldExpPannel;

class LobbyManager final : public Behaviour {
 public:
  static Ref<LobbyManager> me;  ///< absent in the other scenes

  Ref<Object> runePannel;            ///< carries the UI_Rune
  Ref<UI_GoldExpPannel> goldExpCom;  ///< the bar of resources
  Ref<Object> callWeaponPannel;      ///< "a weapon arrives"
  Ref<Object> m_tipsImage;           ///< template of the ring around what to press next
  Ref<Object> camera_home;
  Ref<Label> tx_userName, tx_level;

  /// Shows the player's resources as they are held in memory.
  void LocalResetGoldExpShow();
  /// Shows a changed count in the bag and the forge.
  void LocalResetItemsShow(int itemLine, bool redPoint);
  /// Fetches all counts from the game service and shows them.
  void Cloud_ResetItemsAndGoldExp();

  void ShowHomeCamera();
  void HideHomeCamera();

  /// Tells the player that a part of the game, named by its term, can't be entered yet.
  void ShowNotOpen(std::string term);
  /// Fights the next level of the story.
  void GoBattle();

 protected:
  void created() override;
  void started() override;
};

}  // namespace game
