// What is done to devices and slots for good, and only by the game service.
#include <nlohmann/json.hpp>

#include "backend/ask.h"
#include "backend/calls/workshop.h"
#include "data/state/items_state.h"
#include "data/state/weapons_state.h"
#include "engine/base/finally.h"
#include "engine/base/value_in.h"
#include "features/roster/ui_deportation_ani.h"
#include "features/roster/ui_team_edit.h"
#include "features/weapons/ui_device_bag.h"
#include "features/weapons/ui_device_edit.h"
#include "features/weapons/ui_weapon_edit.h"
#include "features/weapons/ui_weapon_head.h"
#include "lobby/lobby_manager.h"
#include "rules/dismantling.h"
#include "rules/item_rows.h"
#include "ui/gained_items.h"
#include "ui/item_cell.h"
#include "ui/lg.h"
#include "ui/ui_manager.h"
#include "ui/ui_pop_com.h"

namespace game {

namespace {
constexpr int kInARow = 6;  ///< works, of which the last waits a little
constexpr float kPause = 5;

/// Tells it if so.
bool isLocked(const std::string& device) {
  // Only the value 1 counts as locked.
  if (valueIn(WeaponsState::me->dic_devKey_LockStatus, device) != 1) return false;
  UIManager::uiManager->CallPrompt(LG::St("L_islockcanun"), kPlainToast);
  return true;
}

}  // namespace

// The lock is tested before the question, which names the oil for this quality and level. The work
// starts in the callback given to Ask.
void UI_DeviceEdit::CallBreakPop() {
  if (isLocked(selectDevKey)) return;
  const int oil = oilOf(selectDevCom->_qualityID, selectDevCom->_myLevel);
  UI_PopCom::me->Ask(KeyStrings::ReplaceF1(LG::St("L_dvbreakcheck"), groupedDigits(oil)), LG::St("L_fenjie"),
                     *this, [this] { start(breakOrReset(true)); });
}

// Goes the same way as CallBreakPop, but with the oil of a reset, and passes false so that the
// device is kept.
void UI_DeviceEdit::CallResetPop() {
  if (isLocked(selectDevKey)) return;
  const int oil = oilOfReset(selectDevCom->_qualityID, selectDevCom->_myLevel);
  UI_PopCom::me->Ask(KeyStrings::ReplaceF1(LG::St("L_devchongzcheck"), groupedDigits(oil)),
                     LG::St("L_chongzhi"), *this, [this] { start(breakOrReset(false)); });
}

// Waits for unsaved changes to go out, then asks the service to break up or reset the selected
// device. What is shown changes for good only with the answer.
Routine UI_DeviceEdit::breakOrReset(bool isBreak) {
  {
    // The counter stays raised through the pause and the wait. `over` lowers it where the braces
    // close, which is before the request is made.
    ++UIManager::waitsUnderWay;
    const Finally over(*this, [] { --UIManager::waitsUnderWay; });
    // Breaking and resetting share one count, so the 6th, 12th and 18th work of either kind wait 5
    // seconds.
    if (++_heapBuyCount % kInARow == 0) co_await seconds(kPause);
    // Levels that are still unsaved would be taken for newer than what comes of this
    UI_TeamEdit::SendChanges();
    co_await until([] { return !UIManager::toServing; });
  }
  // When breaking, the panel closes before the answer comes. The closing doesn't reset
  // selectDevKey, which the animation and the request still need.
  if (isBreak) {
    BtnCloseCheckGoldExpPannel();
    UI_DeportationAni::me->ShowMe(UI_DeportationAni::kDeviceBroken, im_devIcon->sprite, tx_title->text,
                                  KeyLists::qualityOf(selectDevKey));
  }
  ask(calls::DeviceBreakOrReset{selectDevKey, isBreak ? "true" : "false"}, *this,
      [this, isBreak](const Rewards& back) {
        UI_DeportationAni::me->HideMe();
        tellGained(back);
        // After a reset the device is still there, so its icon is drawn anew before the panel
        // closes. After breaking, the panel is closed already.
        if (!isBreak) {
          showOthersAnew();
          BtnCloseCheckGoldExpPannel();
        }
        if (UI_DeviceBag::me->iAmOpen) UI_DeviceBag::me->ResetShow();
      },
      {.refused = [](const std::string& reason) {
        // A refusal takes the animation away and gives the reason. The panel that was closed for
        // breaking is not opened again.
        UI_DeportationAni::me->HideMe();
        showRefusal(reason);
      }});
}

void UI_DeviceBag::CallWashPop() {
  const int* const files = ItemsState::me->dic_HaveItems.find(kSlotFile);
  // No entry and a count below 1 both mean that there is no file to spend, and the player is told
  // so instead of being asked.
  if (!files || *files < 1) return UIManager::uiManager->CallPrompt(LG::St("L_slotneedzkq"), kPlainToast);
  const std::string question = KeyStrings::ReplaceF1(LG::St("L_slotcango"), std::to_string(*files));
  UI_PopCom::me->Ask(question, LG::St("L_device_reshape"), *this, [this] { WeaponDevWash(); });
}

void UI_DeviceBag::WeaponDevWash() {
  UI_TeamEdit::SendChanges();  // the service has to know them first
  const std::string weapon = slot_->weapon().selectWeaKey;
  ask(calls::WeaponDevWash{weapon, std::to_string(_slotID), std::to_string(_shapeID)}, *this, [this](int) {
    // The slots are read from the state again here, so the new shape has to be in it by now.
    // CloseMe comes last, after the effect on the changed slot.
    showWeaponAnew();
    slot_->weapon().CallEF_Change(_slotID);
    CloseMe();
  });
}

}  // namespace game
