// What explains itself when it is pressed: icons of items, cores, gems, classes and others.
#pragma once

#include <functional>
#include <string>
#include <vector>

#include "engine/ui/pointer.h"
#include "game.h"

namespace game {

class UI_TalentPoint;

/// Between the title of an explanation and the rest.
inline constexpr char kTitleEnds[] = "<br><#B5D1FF><size=85%>";
inline std::string titled(const std::string& title, const std::string& text) {
  return title + kTitleEnds + text;
}

/// What can be done with the explained thing: a button below the text.
struct Offer {
  std::string caption;
  std::function<void()> act;
  bool isPossible = true;  ///< grey otherwise; `act` then tells why
};

/// On the icon. Whoever makes the icon says here what else can be done with it.
class UI_Description final : public Behaviour, public PointerHandler {
 public:
  // Said by content
  bool b_setThisItem = false;  ///< explains the item of row `_setItemline`
  int _setItemline = 0;
  bool b_inputDes = false;  ///< explains itself by the term `inputDes`
  std::string inputDes;

  std::string type;  ///< "item" also tells how many there are, and where to get more
  int _line = 0;     ///< row of the item or talent
  /// In the player's language, with or without a title.
  std::string des;
  std::string selectTalentBookKey;  ///< of a talent core that the player has
  bool isInactive = false;          ///< a talent core that does nothing yet

  std::function<std::vector<Offer>()> offers;  ///< three at most; asked when the text opens
  std::function<void()> use;                   ///< leads to where the item is used
  bool useIsLocked = false;                    ///< grey; `use` then tells why
  /// Makes the lock in the box that of the core with this key; absent where it can't be locked.
  std::function<void(const Object& lock, const std::string& core)> showLock;
  std::function<void()> opensInstead;  ///< a panel that says more than the text
  /// Whether a click has another use here. Then the icon's text shows once the pointer has rested on it for
  /// half a second, and a press that is held so long opens what a click does elsewhere.
  std::function<bool()> heldHere;

  bool b_lock = false;       ///< says nothing
  bool longPointer = false;  ///< a press has opened it, and is still held

  /// A talent core: in a slot when there is a point, else one of the player's.
  void SetTalentDes(int _talentLine, int _level, int _quality, const std::string& talentBookKey,
                    const Ref<UI_TalentPoint>& uI_TalentPoint);
  /// A step of a class change, which the player can take now if `activate` is there.
  void SetTansferDes(const std::string& text, const std::function<void()>& activate);
  bool StausCheckOver() const { return heldHere && heldHere(); }

 protected:
  void started() override;
  void frame() override;
  void pointerEntered(const Pointer&) override { wait(true); }
  void pointerLeft(const Pointer&) override;
  void pointerDown(const Pointer& pointer) override;
  void pointerUp(const Pointer& pointer) override;
  void pointerClicked(const Pointer& pointer) override;

 private:
  /// For the pointer to rest here, or a press to be held, long enough.
  void wait(bool begins);

  bool haveBtn = false;         ///< the icon is a button, whose click opens the explanation
  bool b_pointerEnter = false;  ///< it waits
  bool isPressed_ = false;
  bool goesWithPointer_ = false;  ///< what is open goes when the pointer leaves
  float _dointTime = 0;           ///< seconds it has waited
};

/// Closes the explanation when something that has no use of its own is pressed here.
class UI_DescripClose final : public Behaviour, public PointerHandler {
 protected:
  void pointerUp(const Pointer&) override;
};

}  // namespace game
