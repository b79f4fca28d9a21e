// A core in a hero's slot gets a better quality.
#pragma once

#include <string>

#include "engine/scene/only_one.h"
#include "engine/ui/widgets.h"
#include "game.h"
#include "rules/talents.h"

namespace game {

class CorePicker;

/// It uses up other cores and essence; how many depends on the talent's level in the library.
class UI_TalentLevelUp final : public OnlyOne<UI_TalentLevelUp> {
 public:
  Ref<Image> im_targtTalent, im_quality, im_nextQuality, im_nextTalent;
  Ref<Label> tx_targtMaxP;  ///< the talent's level, which decides what is needed
  Ref<Label> tx_coreName, tx_now, tx_next;
  Ref<Label> tx_needDes1;  ///< what is needed, or why nothing will help
  Ref<Label> tx_needEXP;
  Ref<Button> btn_goLevelUp;
  Ref<CorePicker> picker;

  /// For the slot that was pressed last.
  void OpenSetHead();
  void BtnReadyTalentBackBag();
  void BtnGoLevelUp();

 protected:
  void started() override;

 private:
  void ShowTips();
  void showButton();
  /// The term that tells why it can't begin; empty when it can.
  std::string whyNot() const;
  void Cloud_TalentLevelUp();
  /// The core glows for a moment, in which nothing can be pressed.
  Routine SysntheticingEffectIE();
  Routine ResultSet_LevelUp();

  std::string hero_, talent_;  ///< keys
  int quality_ = 0;
  CoreNeed need_;
};

}  // namespace game
