// What explains itself when it is pressed: icons of items, cores, gems, classes and others.
#pragma once

#include <string>

#include "engine/ui/pointer.h"
#include "game.h"

namespace game {

class UI_TalentPoint;
class UI_TansferPoint;

/// On the icon. Some kinds of icon have another use in some places: there they explain themselves only when
/// they are held for half a second.
class UI_Description final : public Behaviour, public PointerHandler {
 public:
  // Said by content, or by the panel that made the icon
  bool b_setThisItem = false;  ///< explains the item of row `_setItemline`
  int _setItemline = 0;
  bool b_inputDes = false;  ///< explains itself by the term `inputDes`
  std::string inputDes;

  /// "item", "box", "gem", "device", "job", "mettle", "talent" (in a slot), "talentBook" (a core), "tansfer",
  /// "talentCreat", "genius"; anything else only has its text.
  std::string type;
  int _line = 0;  ///< row of the item, talent or bond
  /// In the player's language. A title ends with "<br><#B5D1FF><size=85%>".
  std::string des;
  std::string btnName;  ///< on the button of what can be done with it; empty: no button
  std::string gemKey, selectTalentBookKey;

  bool b_lock = false;       ///< says nothing
  bool longPointer = false;  ///< opened by holding it, and still held

  /// A talent core: in a slot when there is a point, else one of the player's.
  void SetTalentDes(int _talentLine, int _level, int _quality, const std::string& talentBookKey,
                    const Ref<UI_TalentPoint>& uI_TalentPoint);
  void SetTansferDes(const std::string& text, const Ref<UI_TansferPoint>& uI_TansferPoint);
  /// Whether it has to be held here.
  bool StausCheckOver() const;

 protected:
  void started() override;
  void frame() override;
  void pointerEntered(const Pointer&) override { hold(true); }
  void pointerLeft(const Pointer&) override;
  void pointerUp(const Pointer& pointer) override;
  void pointerClicked(const Pointer& pointer) override;

 private:
  void hold(bool begins);

  bool haveBtn = false;         ///< the icon is a button, whose click opens the explanation
  bool b_pointerEnter = false;  ///< it is held
  float _dointTime = 0;         ///< seconds it has been held
};

/// Closes the explanation when something that has no use of its own is pressed here.
class UI_DescripClose final : public Behaviour, public PointerHandler {
 protected:
  void pointerUp(const Pointer&) override;
};

}  // namespace game
