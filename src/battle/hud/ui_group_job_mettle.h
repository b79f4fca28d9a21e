// The bonds between the units on the field: an icon for each class and camp that has some of its members
// there.
#pragma once

#include <string>
#include <vector>

#include "engine/scene/only_one.h"
#include "engine/ui/widgets.h"
#include "game.h"

namespace game {

/// One bond.
class UI_ActivationAwakeCheck final : public Behaviour {
 public:
  bool iAmAwake = false;  ///< it holds
  Ref<Image> icon;
  Ref<Label> tx_count1, tx_count2;  ///< members on the field, and needed for the next step
  Ref<Object> AwakeBall;
  std::vector<Ref<Image>> lights;  ///< one for each step, below the AwakeBall

  void AwakeToShow();
  void FreezeToUnShow();
  /// Steps that are reached: 0 to 2.
  void SetIconLight(int _iconLight);
  void setCounts(int present, int needed);
};

/// Folded it shows only the bonds that hold. Bonds are known by their kind, "job" or "mettle", and group.
class UI_GroupJobMettle final : public OnlyOne<UI_GroupJobMettle> {
 public:
  Ref<Object> iconPrefab;
  Ref<Object> redPoint;      ///< something has changed while the bar was folded, and some bond holds
  Ref<Object> UnshowPannel;  ///< holds the icons that the folded bar hides
  Ref<Object> openSprite, closeSprite;  ///< on its button: it is unfolded, or folded

  struct Bond {
    int row = 0;  ///< of the table of groups; explains the icon
    int group = 0;
    int needed = 0, present = 0;  ///< members
    int lights = 0;
    bool holds = false;
  };
  /// A new member has come.
  void SetIcon(const std::string& type, const Bond& bond, const SpriteRef& sprite);
  /// A member has left. Without any the icon goes.
  void ResetIcon(const std::string& type, const Bond& bond);

  void OpenPannel();
  bool isOpen() const { return isOpen_; }

 protected:
  void frame() override;

 private:
  using Icons = OrderedMap<int, Ref<UI_ActivationAwakeCheck>>;
  Icons& iconsOf(const std::string& type) { return type == "job" ? dicJobIcon : dicMettleIcon; }
  void showMarks() const;
  bool anyHolds() const;
  /// Where an icon belongs now.
  void arrange(UI_ActivationAwakeCheck& icon);

  Icons dicJobIcon, dicMettleIcon;
  bool isOpen_ = false;
};

}  // namespace game
