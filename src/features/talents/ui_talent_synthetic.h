// Three cores of one quality become another.
#pragma once

#include <string>

#include "engine/scene/only_one.h"
#include "engine/ui/widgets.h"
#include "game.h"

namespace game {

class CorePicker;

class UI_TalentSynthetic final : public OnlyOne<UI_TalentSynthetic> {
 public:
  Ref<CorePicker> picker;
  Ref<Label> _normlPerTx;  ///< what will come of it, with the chances
  Ref<Button> btn_synthetic;

  void BtnOpenSet();
  void BtnReadyTalentBackBag();
  void BtnTalentSysnthetic();

 protected:
  void started() override;

 private:
  void PageToMeSet();
  void ShowTalentTipsRefresh();
  bool B_SameQuality() const;
  /// The cores glow for a moment, in which nothing can be pressed.
  Routine SysntheticingEffectIE();
  Routine ResultSet_Synthetic(std::string made);

  RoutineHandle result_;
};

}  // namespace game
