// Time reels make a job of the forge shorter. The box opens inside the job's bench.
#pragma once

#include "engine/scene/only_one.h"
#include "engine/ui/widgets.h"
#include "game.h"

namespace game {

class UI_BuildLine;

class UI_BuildSpeedUp final : public OnlyOne<UI_BuildSpeedUp> {
 public:
  bool Opening = false;
  Ref<UI_BuildLine> selcBuildLine;

  Ref<Slider> the_slider;   ///< how many reels
  Ref<Object> handleLight;  ///< around its knob
  Ref<Label> tx_reels, tx_needCount, tx_makingTime;
  Ref<Button> btn_use;

  void CallMe(const Ref<UI_BuildLine>& line);
  void CloseMe();
  void Slider_Change();
  void BtnToMax();
  /// As many reels as the job needs end it.
  void BtnUse();

 protected:
  void created() override;

 private:
  void frame() override;
  void RefeshShow();
};

}  // namespace game
