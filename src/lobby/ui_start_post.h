// The notice between the sign-in and the lobby.
#pragma once

#include <string>

#include "engine/scene/only_one.h"
#include "engine/ui/widgets.h"
#include "game.h"

namespace game {

/// The player's state is loaded while the player reads.
class UI_StartPost final : public OnlyOne<UI_StartPost> {
 public:
  Ref<Object> postPannel;
  Ref<Label> tx_postContent;
  Ref<Button> btn_postOK;  ///< leads to the lobby

  /// Shows it once the program needs no patch; nothing when the service has no news. `type`: above 0 when the
  /// game is open to this player, who can't go on otherwise.
  void SetPost(int type, const std::string& content);

 protected:
  void created() override;

 private:
  Routine show(int type, std::string content);
  void StartGame();
};

/// The terms, which a new player accepts by closing them.
class UI_TiaoKuan final : public Behaviour {
 public:
  Ref<Button> btn_tiaoKuan, btn_yinSi;  ///< open the pages below; hidden while there is none
  std::string url_tiaoKuan, url_yinSi;  ///< the agreement, and what becomes of the player's data

  void GoTiaoKuan();
  void GoYinSi();
  void BtnAgree() { object().setActive(false); }

 protected:
  void started() override;
};

}  // namespace game
