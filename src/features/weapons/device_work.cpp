// What is done to devices and slots for good, and only by the game service.
#include <nlohmann/json.hpp>

#include "backend/ask.h"
#include "backend/calls/workshop.h"
#include "data/state/items_state.h"
#include "data/state/weapons_state.h"
#include "data/tables.h"
#include "engine/base/text.h"
#include "features/roster/ui_team_edit.h"
#include "features/weapons/ui_device_bag.h"
#include "features/weapons/ui_device_edit.h"
#include "features/weapons/ui_weapon_edit.h"
#include "features/weapons/ui_weapon_head.h"
#include "lobby/lobby_manager.h"
#include "rules/item_rows.h"
#include "ui/lg.h"
#include "ui/ui_manager.h"
#include "ui/ui_pop_com.h"

namespace game {

namespace {

/// The action follows only when the player agrees.
void agree(const Ref<Entity>& owner, const std::string& question, const char* button,
           std::function<void()> action) {
  UI_PopCom& box = *UI_PopCom::me;
  box.CallPopCom(question, LG::St(button));
  box.buttonOK->onClick.clear();
  box.buttonOK->onClick.add(owner, [action = std::move(action)] {
    UI_PopCom::me->BtnCloseSet();
    action();
  });
}

}  // namespace

void UI_DeviceEdit::CallBreakPop() {
  agree(*this, LG::St("L_dvbreakcheck"), "L_fenjie", [this] { breakOrReset(true); });
}

void UI_DeviceEdit::CallResetPop() {
  if (WeaponsState::me->dic_DevKey_Att.at(selectDevKey).at("level") < 2) return;
  agree(*this, LG::St("L_devchongzcheck"), "L_chongzhi", [this] { breakOrReset(false); });
}

void UI_DeviceEdit::breakOrReset(bool isBreak) {
  UI_TeamEdit::SendChanges();  // the service has to know them first
  ask(calls::DeviceBreakOrReset{selectDevKey, isBreak ? "true" : "false"}, *this,
      [this, isBreak](const Rewards& back) {
        for (const auto& [item, count] : back.items) {
          const std::string name = LG::St((*Tables::me->dataItemM)[item].name);
          UIManager::uiManager->CallPrompt("+" + std::to_string(count) + " " + name, 1);
        }
        if (isBreak) {
          CloseMe();
        } else {
          showOthersAnew();
          CallAndReset(selectDevCom, true);
        }
        if (UI_DeviceBag::me->iAmOpen) UI_DeviceBag::me->ResetShow();
      });
}

void UI_DeviceBag::CallWashPop() {
  const int* const files = ItemsState::me->dic_HaveItems.find(kSlotFile);
  if (!files || *files < 1) return UIManager::uiManager->CallPrompt(LG::St("L_slotneedzkq"), 0);
  const std::string question = LG::St("L_slotcango") + " (" + LG::St("L_slotxyzkq") + " " +
                               LG::St("L_slotmuqiansy") + std::to_string(*files) + "</color>)";
  agree(*this, question, "L_chongzhi", [this] {
    const std::string weapon = LobbyManager::me->ui_WeaponEdit->selectWeaKey;
    UI_TeamEdit::SendChanges();  // the service has to know them first
    ask(calls::WeaponDevWash{weapon, std::to_string(_slotID), std::to_string(_shapeID)}, *this, [this](int) {
      showWeaponAnew();
      LobbyManager::me->ui_WeaponEdit->CallEF_Change(_slotID);
      CloseMe();
    });
  });
}

}  // namespace game
