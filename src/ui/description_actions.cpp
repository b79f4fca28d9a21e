// What can be done with the thing that is being explained.
#include "backend/play_fab_manager.h"
#include "data/state/items_state.h"
#include "data/tables.h"
#include "features/bag/ui_bag.h"
#include "features/roster/ui_lock_manager.h"
#include "features/roster/ui_role_set.h"
#include "features/roster/ui_tansfer.h"
#include "features/roster/ui_team_edit.h"
#include "features/runes/ui_gem_head.h"
#include "features/runes/ui_rune.h"
#include "features/runes/ui_rune_gem_des.h"
#include "features/talents/ui_genius.h"
#include "features/talents/ui_talent.h"
#include "features/talents/ui_talent_home.h"
#include "features/talents/ui_talent_level_up.h"
#include "features/talents/ui_talent_wash.h"
#include "features/weapons/ui_device_edit.h"
#include "lobby/lobby_guide_point.h"
#include "lobby/lobby_manager.h"
#include "lobby/ui_new_game_creat_role.h"
#include "ui/box_parts.h"
#include "ui/item_cell.h"
#include "ui/lg.h"
#include "ui/ui_description.h"
#include "ui/ui_description_manager.h"
#include "ui/ui_get_way.h"
#include "ui/ui_manager.h"
#include "ui/ui_pop_com.h"

namespace game {

namespace {

void offer(const Ref<Button>& button, const std::string& caption, std::function<void()> action) {
  button->object().setActive(true);
  button->clickable = true;
  setCaption(button, caption);
  button->onClick.set(*button, std::move(action));
}

bool heroesAreChosen() {
  return UI_TeamEdit::me && UI_TeamEdit::me->b_ChChoiceIsOpen;
}
bool bagIsOpen() {
  return UI_Bag::me && UI_Bag::me->iAmOpen;
}

}  // namespace

void UI_DescriptionManager::OpenBoxes() {
  if (!LobbyManager::me) return;
  const int line = selectCom->_line;
  const std::string question = LG::St((*Tables::me->dataItemM)[line].des) + " " + LG::St("L_tip_lijiopen");
  UI_PopCom::me->Ask(question, LG::St("L_openall"), *this,
                     [line] { PlayFabManager::me->SaveToServer_OpenBox(line); });
}

void UI_DescriptionManager::OpenGemDes() {
  const Ref<UI_GemHead> gem = selectCom->object().get<UI_GemHead>();
  if (!gem || !UI_Rune::me) return;
  if (UI_GemChoice::me->status != "InBag") {
    selectCom->des = UI_Rune_GemDes::Describe(gem->key);
    return show();
  }
  const Ref<Object> panel = UI_Rune::me->gemDesBagPannel;
  UIManager::uiManager->SetOpenPannel_LastSibling(panel);
  panel->get<UI_Rune_GemDes>()->SetAndOpenGemDesPannel(gem);
}

void UI_DescriptionManager::OpenDeviceDes() {
  const Ref<UI_DeviceHead> device = selectCom->object().get<UI_DeviceHead>();
  if (device && selectCom->longPointer) UI_DeviceEdit::me->CallAndReset(device, false);
}

void UI_DescriptionManager::showButtons() {
  btn_go->object().setActive(false);
  btn_go2->object().setActive(false);
  btn_go3->object().setActive(false);
  const std::string& caption = selectCom->btnName;
  if (caption.empty()) return;

  if (type == "talent" || type == "talentBook") {
    showTalentButtons();
  } else if (type == "tansfer") {
    const Ref<UI_TansferPoint> point = selectCom->object().get<UI_TansferPoint>();
    if (!point || !point->b_showBtn || heroesAreChosen()) return;
    offer(btn_go, caption, [point, des = selectCom->des] { UI_Tansfer::me->CheckToUp(des, point); });
  } else if (type == "genius") {
    offer(btn_go, caption, [line = selectCom->_line] { UI_Genius::me->PointToUp(line); });
    btn_go->clickable = UI_Genius::me->canBeLearnt(selectCom->_line);
  } else if (type == "talentCreat") {
    offer(btn_go, LG::St("L_xuanze"), [line = selectCom->_line] {
      if (UI_NewGameCreatRole::me) UI_NewGameCreatRole::me->SelectTalent(line);
    });
  }
}

void UI_DescriptionManager::showTalentButtons() {
  if (!selectCom->object().get<UI_TalentPoint>() || heroesAreChosen()) return;
  if (!UI_RoleSet::me || bagIsOpen()) return;
  if (UI_RoleSet::me->iAmOpen) {
    offer(btn_go, LG::St("L_gotolevelup"),
          [line = selectCom->_line] { UI_TalentHome::me->OpenMeFrmRoleSet(line, true); });
    offer(btn_go2, LG::St("L_zaichu"), [] { UI_TalentWash::me->BtnDown(); });
    offer(btn_go3, LG::St("L_core_improve"), [] { UI_TalentLevelUp::me->OpenSetHead(); });
  } else {
    offer(btn_go, selectCom->btnName, [this] {
      UI_RoleSet::me->BtnOpenSet(false);
      UI_Talent::me->BtnOpenSet();
      CloseDescription();
    });
  }
}

void UI_DescriptionManager::ShowTalentBox() {
  if (!talentBox) return;
  const Ref<UI_TalentPoint> point = selectCom->object().get<UI_TalentPoint>();
  const bool isInactive = point && point->_nowPoint < 1;
  const Ref<UI_TalentBookItem> core = selectCom->object().parent()->get<UI_TalentBookItem>();
  const bool canBeLocked = type == "talentBook" && core && core->status == "inBag";

  talentBox->setActive(isInactive || canBeLocked);
  talentBox->find("tx_noActiveMark")->setActive(isInactive);
  const Ref<Object> lock = talentBox->find("breakBox");
  lock->setActive(canBeLocked);
  if (const Ref<UI_LockManager> toggle = lock->getBelow<UI_LockManager>(); toggle && canBeLocked)
    toggle->ResetLockStatus(selectCom->selectTalentBookKey);
}

void UI_DescriptionManager::ShowDetailGroup() {
  if (!detailGroup) return;
  const bool isItem = type == "item" || selectCom->b_setThisItem;
  Image& frame = *object().get<Image>();
  frame.shape = "tooltip";
  detailGroup->setActive(isItem);
  if (!isItem) return;
  const int line = selectCom->b_setThisItem ? selectCom->_setItemline : selectCom->_line;
  const ItemDataClass item = (*Tables::me->dataItemM)[line];
  frame.shape += " quality " + std::to_string(int(item.quality));
  detailGroup->find("tx_haveCount")->get<Label>()->text =
      groupedDigits(std::to_string(ItemsState::me->dic_HaveItems[line]));

  const Ref<Button> getWay = detailGroup->find("btn_getWay")->get<Button>();
  getWay->object().setActive(bool(UI_GetWay::me));
  getWay->onClick.set(*this, [line] { UI_GetWay::me->CallSetMe(line); });

  const int useWay = item._useWay;
  const Ref<Button> use = detailGroup->find("btn_useWay")->get<Button>();
  use->object().setActive(bagIsOpen() && useWay > 0);
  use->onClick.set(*this, [useWay] { LobbyGuidePoint::me->ShowGuide(useWay); });
}

}  // namespace game
