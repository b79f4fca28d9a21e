/*
 * Decides when an icon's explanation opens and prepares its text. Normally a click opens it. If
 * heldHere says that clicks have another use, entering or pressing starts a timer, and frame()
 * opens the explanation when the time is up. Releasing or leaving stops the timer, and leaving
 * also closes what the timer opened.
 */
#include "ui/ui_description.h"

#include "data/tables.h"
#include "engine/content/description.h"
#include "ui/lg.h"
#include "ui/ui_description_manager.h"
#include "ui/ui_manager.h"

namespace game {

namespace {

constexpr float kLongPress = 0.5f;  ///< seconds

}  // namespace

BEHAVIOUR(UI_Description) {
  FIELD(b_setThisItem);
  FIELD(_setItemline);
  FIELD(b_inputDes);
  FIELD(inputDes).term();
  FIELD(type);
  FIELD(_line);
  FIELD(b_lock);
}

BEHAVIOUR(UI_DescripClose) {}

void UI_Description::started() {
  const Ref<Button> button = object().get<Button>();
  if (button) {
    haveBtn = true;
    // Not forced, so the manager refuses while heldHere claims the click.
    button->onClick.add(*this, [this] { UI_DescriptionManager::me->OpenDescription(*this, false); });
  }
  if (b_setThisItem) {
    des = UI_DescriptionManager::GetItemDes(_setItemline);
  } else if (b_inputDes) {
    des = LG::St(inputDes);
  }
}

void UI_Description::SetTalentDes(int _talentLine, int _level, int _quality, const std::string& talentBookKey,
                                  const Ref<UI_TalentPoint>& uI_TalentPoint) {
  selectTalentBookKey = talentBookKey;
  isInactive = uI_TalentPoint && _level < 1;
  _line = _talentLine;
  des = UI_DescriptionManager::GetTalentDes((*Tables::me->dataTalent)[_talentLine], _talentLine, _level,
                                            _quality);
}

void UI_Description::SetTansferDes(const std::string& text, const std::function<void()>& activate) {
  des = text;
  // Keeps its own copy of `activate`. An empty one yields no offers, and so no button for a step
  // that can't be taken yet.
  offers = [activate] {
    return activate ? std::vector<Offer>{{LG::St("L_jihuo"), activate}} : std::vector<Offer>();
  };
}

void UI_Description::wait(bool begins) {
  // Both starting and stopping reset the time, so a press after resting has to last the full time
  // itself.
  _dointTime = 0;
  b_pointerEnter = begins && !b_lock && StausCheckOver();
}

void UI_Description::pointerLeft(const Pointer&) {
  wait(false);
  if (std::exchange(goesWithPointer_, false)) UIManager::uiManager->CloseDescription();
}

void UI_Description::frame() {
  if (!b_pointerEnter) return;
  _dointTime += gameClock().realDelta();
  if (_dointTime <= kLongPress) return;
  wait(false);
  // Must be set before opening: the manager reads it to tell a held press from a resting pointer.
  longPointer = isPressed_;
  goesWithPointer_ = true;
  UI_DescriptionManager::me->OpenDescription(*this, true);
}

void UI_Description::pointerDown(const Pointer& pointer) {
  pointer.passOn();
  isPressed_ = true;
  wait(true);
}

void UI_Description::pointerUp(const Pointer& pointer) {
  pointer.passOn();
  isPressed_ = false;
  wait(false);
  if (!std::exchange(longPointer, false)) return;
  // The held press has already opened the text, so its release must not count as a click too.
  pointer.endsWithoutClick();
  if (haveBtn) UIManager::uiManager->CloseDescription();
}

void UI_Description::pointerClicked(const Pointer& pointer) {
  // A button opens the text through its own onClick, so the click is left to it.
  if (b_lock || haveBtn) return pointer.passOn();
  const bool isRestedOn = StausCheckOver();  // and nothing else has a use for the click
  UI_DescriptionManager::me->OpenDescription(*this, isRestedOn);
}

void UI_DescripClose::pointerUp(const Pointer&) {
  UIManager::uiManager->CloseDescription();
}

}  // namespace game
