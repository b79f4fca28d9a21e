// Upgrades of the commander's skills, one for each purchase of population.
#pragma once

#include <array>

#include "data/records/skills.h"
#include "engine/scene/only_one.h"
#include "engine/ui/widgets.h"
#include "game.h"

namespace game {

class SkillButton;

/// One offer.
struct UI_AlterChoicesButton {
  Ref<Button> button;
  Ref<Label> title, desc;
  Ref<Image> icon;
};

/// Offers one upgrade for each skill that can be used; the player takes one of them.
class UI_AlterChoices final : public OnlyOne<UI_AlterChoices> {
 public:
  std::array<UI_AlterChoicesButton, 2> offers;
  std::array<Ref<SkillButton>, 2> skills;  ///< enter themselves; absent when the player has none
  Ref<Object> pannel;
  Ref<Button> btn_callAlter;  ///< opens the choices that wait
  int _alterCount = 0;        ///< earned and not yet opened

  /// Opens one choice, unless one is open already.
  void AlterChoiceSet();
  bool isChoosing() const { return isChoosing_; }
  /// Some skill can get better.
  bool hasOffers() const;
  /// Both skills work all the time: there is nothing to choose, whatever the player buys.
  bool AllIsBeiDong() const;
  /// `typeID` says what gets better.
  void SelectDown(SkillButton& skill, int typeID, float value);

 protected:
  void created() override;

 private:
  void SetButton(UI_AlterChoicesButton& offer, const Ref<SkillButton>& skill);
  void CheckAlterCount();

  TableRef<AlterChoiceDataClass> dataAlterChoice;
  bool isChoosing_ = false;
};

}  // namespace game
