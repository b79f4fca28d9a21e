#include "lobby/ui_lord_head_bag.h"

#include "backend/play_fab_manager.h"
#include "data/state/levels_state.h"
#include "data/state/roster_state.h"
#include "engine/content/description.h"
#include "rules/avatars.h"
#include "ui/lg.h"
#include "ui/ui_manager.h"

namespace game {

BEHAVIOUR(UI_LordHead) {
  FIELD(im_icon);
  FIELD(im_selected);
  FIELD(im_mask);
  FIELD(tx_need);
  FIELD(btn_change);
  ACTION(ToTeam);
}

BEHAVIOUR(UI_LordHeadBag) {
  FIELD(headCach);
  FIELD(grid);
  FIELD(im_lobby).optional();  // bound by the scene
  FIELD(im_profile).optional();
  ACTION(BtnCallMe);
  ACTION(BtnCloseMe);
}

void UI_LordHead::ResetMe(int id) {
  myID = id;
  im_icon->sprite = UI_LordHeadBag::GetSprite(id);
  tx_need->text = LG::St("L_level") + std::to_string(kAvatarLevels.at(std::size_t(id)));
  ReCheckStatus();
}

void UI_LordHead::ReCheckStatus() {
  const RosterState& save = *RosterState::me;
  const bool isMine = hasAvatar(myID, save.list_haveLordHeadIDs, LevelsState::me->_userLevel);
  const bool isUsed = myID == save._lordHeadID;
  im_mask->setActive(!isMine);
  im_selected->setActive(isUsed);
  btn_change->object().setActive(isMine && !isUsed);
}

void UI_LordHead::ToTeam() {
  UI_LordHeadBag::me->BtnCloseMe();
  UI_LordHeadBag::me->SetUseHead(myID);
}

void UI_LordHeadBag::started() {
  for (int id = 0; id < int(kAvatarLevels.size()); ++id) {
    world().copy(headCach, grid)->get<UI_LordHead>()->ResetMe(id);
  }
  GetUseHead();
}

SpriteRef UI_LordHeadBag::GetSprite(int id) {
  return Lookups::GetLordHeadSprite("lordHead_" + std::to_string(id));
}

void UI_LordHeadBag::BtnCallMe() {
  for (const Ref<UI_LordHead>& head : grid->allBelow<UI_LordHead>()) head->ReCheckStatus();
  UIManager::uiManager->SetOpenPannel_LastSibling(object());
}

void UI_LordHeadBag::BtnCloseMe() {
  UIManager::uiManager->SetClosePannel(object());
}

void UI_LordHeadBag::SetUseHead(int id) {
  PlayFabManager::me->lordHeadID = std::to_string(id);
  RosterState::me->_lordHeadID = id;
  GetUseHead();
}

void UI_LordHeadBag::GetUseHead() {
  im_lobby->sprite = im_profile->sprite = GetSprite(RosterState::me->_lordHeadID);
}

}  // namespace game
