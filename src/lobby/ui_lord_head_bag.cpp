/*
 * Offers the captain's pictures and puts red points on those that came since the player last
 * looked. One cell is made for each entry of kAvatarLevels, so a picture's id is its index there.
 * What has been seen is kept as a map in the save file, written when the bag closes and read
 * whenever the points are set. The cells check again what is owned and in use each time the bag
 * opens.
 */
#include "lobby/ui_lord_head_bag.h"

#include "backend/client/account_changed.h"
#include "backend/play_fab_manager.h"
#include "data/state/levels_state.h"
#include "data/state/roster_state.h"
#include "engine/content/description.h"
#include "engine/io/stores.h"
#include "rules/avatars.h"
#include "ui/lg.h"
#include "ui/ui_manager.h"

namespace game {

namespace {

bool isMine(int id) {
  return hasAvatar(id, RosterState::me->list_haveLordHeadIDs, LevelsState::me->_userLevel);
}

std::string seenKey() {
  return SignInState::ownKey("seenLordHeads");
}

/// The player has seen all that he has.
void noteSeen() {
  // Built from nothing each time, so a picture that is no longer owned drops out and would count
  // as new if it came back.
  OrderedMap<int, bool> seen;
  for (int id = 0; id < int(kAvatarLevels.size()); ++id) {
    if (isMine(id)) seen[id] = true;
  }
  world().stores().saveFile.set(seenKey(), seen);
}

}  // namespace

BEHAVIOUR(UI_LordHead) {
  FIELD(im_icon);
  FIELD(im_selected);
  FIELD(im_mask);
  FIELD(tx_need);
  FIELD(redPoint);
  FIELD(btn_change);
  ACTION(ToTeam);
}

BEHAVIOUR(UI_LordHeadBag) {
  FIELD(headCach);
  FIELD(grid);
  FIELD(im_lobby).optional();  // bound by the scene
  FIELD(im_profile).optional();
  FIELD(redPoint_lobby).optional();
  FIELD(redPoint_profile).optional();
  ACTION(BtnCallMe);
  ACTION(BtnCloseMe);
}

void UI_LordHead::ResetMe(int id) {
  myID = id;
  im_icon->sprite = UI_LordHeadBag::GetSprite(id);
  tx_need->text = LG::St("L_level") + std::to_string(kAvatarLevels.at(std::size_t(id)));
  ReCheckStatus();
}

// Leaves a cell in one of three states: masked while not owned, marked while in use, and with a
// button to change only when owned and not in use.
void UI_LordHead::ReCheckStatus() {
  const bool isUsed = myID == RosterState::me->_lordHeadID;
  im_mask->setActive(!isMine(myID));
  im_selected->setActive(isUsed);
  btn_change->object().setActive(isMine(myID) && !isUsed);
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
  accountChanged.add(*this, [this](const AccountParts& parts) {
    if (parts.contains("profile")) RedPointSet();
  });
  later(0, [this] { RedPointSet(); });  // once the lobby has found out the player's level
}

void UI_LordHeadBag::RedPointSet() {
  const Store& saved = world().stores().saveFile;
  // Without an entry yet, all that is owned now counts as seen; otherwise every such picture would
  // get a red point. This has to come before the map is read.
  if (!saved.has(seenKey())) noteSeen();
  const auto seen = saved.get<OrderedMap<int, bool>>(seenKey());
  bool hasNew = false;
  for (const Ref<UI_LordHead>& head : grid->allBelow<UI_LordHead>()) {
    const bool isNew = isMine(head->myID) && !seen.contains(head->myID);
    head->redPoint->setActive(isNew);
    // A single new picture is enough to light both ways that lead here.
    hasNew |= isNew;
  }
  redPoint_lobby->setActive(hasNew);
  redPoint_profile->setActive(hasNew);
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
  noteSeen();
  RedPointSet();
}

void UI_LordHeadBag::SetUseHead(int id) {
  PlayFabManager::me->lordHeadID = std::to_string(id);
  // GetUseHead and the cells read the picture from here, so it has to be set before the images are
  // renewed.
  RosterState::me->_lordHeadID = id;
  GetUseHead();
}

void UI_LordHeadBag::GetUseHead() {
  im_lobby->sprite = im_profile->sprite = GetSprite(RosterState::me->_lordHeadID);
}

}  // namespace game
