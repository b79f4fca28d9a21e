// Explains the bonds between classes and between mettles.
#pragma once

#include "features/not_there_yet.h"
#include "game.h"

namespace game {

class UI_JobMetDes final : public Behaviour {
 public:
  /// Opens the panel and lights the icons of one bond, of classes or else of mettles.
  void SetPannelIcons(bool /*iAmJob*/, int /*selectLine*/) { notThereYet("UI_JobMetDes::SetPannelIcons"); }
};

}  // namespace game
