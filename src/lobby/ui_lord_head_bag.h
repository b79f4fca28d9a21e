// The pictures from which the captain chooses his own.
#pragma once

#include "engine/scene/only_one.h"
#include "engine/ui/widgets.h"
#include "game.h"

namespace game {

/// One of them.
class UI_LordHead final : public Behaviour {
 public:
  int myID = 0;
  Ref<Image> im_icon;
  Ref<Object> im_selected, im_mask;  ///< in use; not reached yet
  Ref<Label> tx_need;                ///< the level that brings it
  Ref<Object> redPoint;              ///< came since the player last looked
  Ref<Button> btn_change;

  void ResetMe(int id);
  void ReCheckStatus();
  void ToTeam();
};

class UI_LordHeadBag final : public OnlyOne<UI_LordHeadBag> {
 public:
  Ref<Object> headCach, grid;
  Ref<Image> im_lobby, im_profile;               ///< show the one in use
  Ref<Object> redPoint_lobby, redPoint_profile;  ///< lead to one that is new

  void BtnCallMe();
  void BtnCloseMe();
  /// Uses a picture at once; the game service hears of it later.
  void SetUseHead(int id);
  static SpriteRef GetSprite(int id);

 protected:
  void started() override;

 private:
  void GetUseHead();
  void RedPointSet();
};

}  // namespace game
