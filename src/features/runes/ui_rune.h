// Rune gems: their bag, their forge and their details.
#pragma once

#include <string>

#include "engine/scene/only_one.h"
#include "features/not_there_yet.h"
#include "game.h"

namespace game {

class UI_GemHead final : public Behaviour {
 public:
  Ref<Object> redPoint;  ///< marks a new gem
};

class UI_GemChoice final : public Behaviour {
 public:
  inline static Ref<UI_GemChoice> me;
  std::string status;  ///< "InBag" while it shows the bag
};

class UI_Rune_GemDes final : public Behaviour {
 public:
  void SetAndOpenGemDesPannel(const Ref<UI_GemHead>& /*gem*/) {
    notThereYet("UI_Rune_GemDes::SetAndOpenGemDesPannel");
  }
};

class UI_Rune final : public Behaviour {
 public:
  Ref<Object> gemDesBagPannel;  ///< carries the UI_Rune_GemDes
};

class UI_Rune_LevelUp final : public Behaviour {
 public:
  inline static Ref<UI_Rune_LevelUp> me;
  bool b_iAmOpen = false;
};

/// The forge.
class UI_DiamondBuild final : public OnlyOne<UI_DiamondBuild> {
 public:
  bool startSlider = false;  ///< its progress bar runs

 protected:
  void created() override;
};

}  // namespace game
