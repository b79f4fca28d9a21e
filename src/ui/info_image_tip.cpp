/*
 * Shows tips page by page in one shared panel. The pages come from a template that is loaded by
 * name; its captions and pictures are handed to the panel, which then starts at the first page.
 * Each press of the next button shows another page until one of the lists runs out, and closing
 * notes whether the tip was read. Lobby and battle differ in how the panel is opened and closed.
 */
#include "ui/info_image_tip.h"

#include <algorithm>

#include "battle/field/standstill.h"
#include "battle/hud/unasked_panel.h"
#include "content/bundle_manager.h"
#include "data/state/items_state.h"
#include "engine/anim/animator.h"
#include "engine/base/log.h"
#include "engine/content/description.h"
#include "engine/io/stores.h"
#include "lobby/lobby_guide_point.h"
#include "lobby/lobby_manager.h"
#include "ui/audio_control.h"
#include "ui/lg.h"
#include "ui/ui_manager.h"

namespace game {

BEHAVIOUR(UI_InfoImageSet) {
  FIELD(deses);
  FIELD(sprites);
}

BEHAVIOUR(InfoImageTip) {
  FIELD(myDes);
  FIELD(myImage);
  FIELD(btn_Next);
  FIELD(battleClickAction).optional();
  ACTION(BtnClose);
  ACTION(BtnCallImageInfo);
  ACTION(BtnCallImageInfo_Battle);
}

void UIManager::CallInfoImageTip(const std::string& name, int id, const std::string& clickActionName) {
  if (!infoImageTip) return log::info("infoImageTip == null");
  // Only the part after the last slash names the asset: "UI/InfoImageLobby_id3" gives
  // "InfoImageLobby_id3", which holds "Lobby" and so comes from the lobby's bundle. A name without
  // a slash is taken whole.
  const std::string asset = name.substr(name.rfind('/') + 1);
  const bool isOfLobby = asset.find("Lobby") != std::string::npos;
  const Ref<Object> found =
      BundleManager::me->LoadPrefabAB(isOfLobby ? "icon/info_lobby" : "icon/info_battle", asset, 0.5f);
  const Ref<UI_InfoImageSet> pages = found ? found->get<UI_InfoImageSet>() : Ref<UI_InfoImageSet>();
  if (!pages) return;
  // The pages must be in place before CallMe, which shows the first one at once.
  infoImageTip->deses = pages->deses;
  infoImageTip->sprites = pages->sprites;
  infoImageTip->object().setActive(true);
  infoImageTip->CallMe(id, clickActionName);
}

void InfoImageTip::started() {
  btn_Next->onClick.add(*this, [this] { BtnNext(); });
}

// Starts over at the first page. It also clears `seen_`, so whoever wants a key kept sets it after
// this call.
void InfoImageTip::CallMe(int _id, const std::string& clickActionName) {
  _getID = _id;
  seen_.clear();
  _next = 0;
  Standstill::battle.hold(object());
  showNextPage();
  object().find("btn_close")->setActive(bool(LobbyManager::me));
  if (LobbyManager::me)
    UIManager::uiManager->SetOpenPannel_LastSibling(object());
  else
    openUnasked(object());
  ShowAction(clickActionName);
  AudioControl::me->GoGUIAudio("click");
}

void InfoImageTip::ShowAction(const std::string& clickActionName) {
  if (!battleClickAction) return;
  battleClickAction->setActive(!clickActionName.empty());
  if (!clickActionName.empty()) battleClickAction->get<Animator>()->setTrigger(clickActionName);
}

void InfoImageTip::BtnNext() {
  AudioControl::me->GoGUIAudio("click");
  if (_next < deses.size() && _next < sprites.size()) {
    showNextPage();
    // The pointer belongs to the first page alone.
    if (battleClickAction) battleClickAction->setActive(false);
    return;
  }
  // The shorter list ends the tip, but it counts as read only if the captions are through. With
  // three captions and two pictures the second press closes it unread.
  close(_next >= deses.size());
}

void InfoImageTip::BtnClose() {
  close(true);
}

void InfoImageTip::BtnFirstGameInfo(int id) {
  // Tips already noted in the player's state aren't shown again by this way; BtnCallImageInfo
  // shows them regardless.
  const bool isLed = LobbyGuidePoint::guideDoing || LobbyGuidePoint::me->isForcing();
  if (!isLed && !std::ranges::count(ItemsState::me->newGameInfoOver, id)) BtnCallImageInfo(id);
}

void InfoImageTip::BtnCallImageInfo(int id) {
  UIManager::uiManager->CallInfoImageTip("UI/InfoImageLobby_id" + std::to_string(id), id, "");
}

void InfoImageTip::showInBattleOnce(const std::string& name, const std::string& seen) {
  constexpr int kOfBattles = 99;
  if (world().stores().saveFile.has(seen)) return;
  UIManager::uiManager->CallInfoImageTip(name, kOfBattles, "");
  // Has to follow the call, which empties the key. It reaches the save file only when the tip is
  // closed as read, so one left earlier comes again.
  UIManager::uiManager->infoImageTip->seen_ = seen;
}

void InfoImageTip::BtnCallImageInfo_Battle(const std::string& name) {
  // With -1 and no key, nothing is noted on closing.
  UIManager::uiManager->CallInfoImageTip(name, -1, "");
}

void InfoImageTip::close(bool isRead) {
  if (isRead && _getID != -1) ItemsState::me->SaveNewGameInfoOver(_getID);
  if (isRead && !seen_.empty()) world().stores().saveFile.set(seen_, 1);
  // The counterpart of the opening in CallMe; both choose by whether there is a lobby.
  if (LobbyManager::me)
    UIManager::uiManager->SetClosePannel(object());
  else
    UIManager::uiManager->SetChildClosePannel(object());
  object().setActive(false);
}

void InfoImageTip::showNextPage() {
  if (_next < deses.size() && !deses[_next].empty()) myDes->text = LG::St(deses[_next]);
  if (_next < sprites.size() && sprites[_next]) myImage->sprite = sprites[_next];
  // Moves on even where the entry was empty and the old caption or picture stayed.
  ++_next;
}

}  // namespace game
