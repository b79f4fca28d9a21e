// Where the player chooses a name.
#pragma once

#include "engine/scene/only_one.h"
#include "engine/ui/widgets.h"
#include "game.h"

namespace game {

/// Opens by itself after the second level when the player has none, and then can't be left without one. The
/// first name is free.
class UI_SetName final : public OnlyOne<UI_SetName> {
 public:
  Ref<TextInput> inputUserName;
  Ref<Label> des;
  Ref<Button> btn_close;
  bool isAsked = false;  ///< a dialogue waits until this has been open

  void BtnOpenSet();
  void BtnCloseSet();
  /// Asks the service for the name, which closes this when the player gets it.
  void BtnSetUserName();

 protected:
  void started() override;
};

}  // namespace game
