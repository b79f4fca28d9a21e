#include "ui/ui_description.h"

#include "data/tables.h"
#include "engine/content/description.h"
#include "features/runes/ui_gem_head.h"
#include "features/talents/ui_talent.h"
#include "features/talents/ui_talent_wash.h"
#include "features/weapons/ui_device_edit.h"
#include "ui/lg.h"
#include "ui/ui_description_manager.h"
#include "ui/ui_manager.h"

namespace game {

namespace {

constexpr float kLongPress = 0.5f;   ///< seconds
constexpr float kAfterPress = 0.1f;  ///< until a held icon can be pressed again

}  // namespace

BEHAVIOUR(UI_Description) {
  FIELD(b_setThisItem);
  FIELD(_setItemline);
  FIELD(b_inputDes);
  FIELD(inputDes).term();
  FIELD(type);
  FIELD(_line);
  FIELD(btnName);
  FIELD(b_lock);
}

BEHAVIOUR(UI_DescripClose) {}

void UI_Description::started() {
  const Ref<Button> button = object().get<Button>();
  if (button && !object().get<UI_TalentPoint>()) {
    haveBtn = true;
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
  type = uI_TalentPoint ? "talent" : "talentBook";
  _line = _talentLine;
  btnName = LG::St("L_genghuan");
  des = UI_DescriptionManager::GetTalentDes((*Tables::me->dataTalent)[_talentLine], _talentLine, _level,
                                            _quality);
}

void UI_Description::SetTansferDes(const std::string& text, const Ref<UI_TansferPoint>&) {
  type = "tansfer";
  btnName = LG::St("L_jihuo");
  des = text;
}

bool UI_Description::StausCheckOver() const {
  if (type == "talentBook") {
    const Ref<UI_TalentBookItem> core = object().parent()->get<UI_TalentBookItem>();
    return core && core->status != "inBag";
  }
  if (type == "gem") return UI_GemChoice::me && UI_GemChoice::me->status != "InBag";
  if (type == "device") {
    const Ref<UI_DeviceHead> device = object().get<UI_DeviceHead>();
    return device && (device->status == DevicePlace::MergeList || device->status == DevicePlace::MergePlace ||
                      device->status == DevicePlace::Choice);
  }
  return false;
}

void UI_Description::hold(bool begins) {
  if (b_lock || !StausCheckOver()) return;
  _dointTime = 0;
  b_pointerEnter = begins;
}

/// What opened because the pointer rested here goes with it.
void UI_Description::pointerLeft(const Pointer&) {
  hold(false);
  if (b_lock || !longPointer || !StausCheckOver()) return;
  longPointer = false;
  UI_DescriptionManager::me->CloseDescription();
}

void UI_Description::frame() {
  if (b_lock || !b_pointerEnter) return;
  _dointTime += gameClock().realDelta();
  if (_dointTime <= kLongPress) return;
  hold(false);
  longPointer = true;
  const bool isBusy = UI_TalentWash::me && UI_TalentWash::me->b_Opening;
  if (!isBusy) UI_DescriptionManager::me->OpenDescription(*this, true);
}

void UI_Description::pointerUp(const Pointer& pointer) {
  pointer.passOn();
  hold(false);
  if (b_lock || !haveBtn || !longPointer || !StausCheckOver()) return;
  later(kAfterPress, [this] { longPointer = false; });
  UI_DescriptionManager::me->CloseDescription();
}

void UI_Description::pointerClicked(const Pointer& pointer) {
  if (b_lock || haveBtn) return pointer.passOn();
  UI_DescriptionManager::me->OpenDescription(*this, false);
}

void UI_DescripClose::pointerUp(const Pointer&) {
  UIManager::uiManager->CloseDescription();
}

}  // namespace game
