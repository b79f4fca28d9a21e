/*
 * Shows the service's notice after the sign-in and leads on to the lobby, and opens the pages with
 * the terms. An arriving notice starts the routine `show`, which waits for the address check,
 * begins loading the player's data and then either starts the game or opens the panel.
 */
#include "lobby/ui_start_post.h"

#include "backend/ask.h"
#include "backend/calls/sign_in.h"
#include "backend/login_check.h"
#include "backend/play_fab_manager.h"
#include "engine/content/description.h"
#include "engine/io/web.h"
#include "lobby/ui_loading.h"
#include "ui/audio_control.h"
#include "ui/sounds.h"
#include "ui/ui_manager.h"

namespace game {

BEHAVIOUR(UI_StartPost) {
  FIELD(postPannel);
  FIELD(tx_postContent);
  FIELD(btn_postOK);
}

BEHAVIOUR(UI_TiaoKuan) {
  FIELD(btn_tiaoKuan);
  FIELD(btn_yinSi);
  FIELD(url_tiaoKuan);
  FIELD(url_yinSi);
  ACTION(GoTiaoKuan);
  ACTION(GoYinSi);
  ACTION(BtnAgree);
}

void UI_StartPost::created() {
  OnlyOne::created();
  PlayFabManager::noticeCame.add(*this,
                                 [this](int type, const std::string& content) { SetPost(type, content); });
}

void UI_StartPost::SetPost(int type, const std::string& content) {
  start(show(type, content));
}

// Takes the text by value, since the routine goes on after the caller's reference may be gone.
Routine UI_StartPost::show(int type, std::string content) {
  co_await until([] { return LoginCheck::me->AddressOver; });
  // Comes before the panel opens, so the data loads while the player reads.
  PlayFabManager::me->StartGetData();
  LoginCheck::me->CloseLoadNetPannel(true);
  LoginCheck::me->b_postGetOver = true;
  tx_postContent->text = content;
  const bool isOpen = type > 0;
  // Without a text an open game starts at once. A closed one still opens the panel, but without
  // the button, so there is no way on from here.
  if (isOpen && content.empty()) {
    StartGame();
    co_return;
  }
  btn_postOK->object().setActive(isOpen);
  btn_postOK->onClick.set(*this, [this] {
    tell(calls::NoticeRead{}, *PlayFabManager::me);
    StartGame();
  });
  UIManager::uiManager->SetOpenPannel(postPannel);
}

void UI_StartPost::StartGame() {
  AudioControl::me->GoGUIAudioFormChild(sounds::kStart);
  UIManager& ui = *UIManager::uiManager;
  ui.SetClosePannel(postPannel);
  // Raised above its siblings before the load begins, so that it covers them.
  ui.SetOpenPannel_LastSibling(UI_Loading::me->object());
  UI_Loading::me->LoadLevel(1, 0.1f);
}

void UI_TiaoKuan::started() {
  btn_tiaoKuan->object().setActive(!url_tiaoKuan.empty());
  btn_yinSi->object().setActive(!url_yinSi.empty());
}

void UI_TiaoKuan::GoTiaoKuan() {
  world().web().showPage(url_tiaoKuan);
}

void UI_TiaoKuan::GoYinSi() {
  world().web().showPage(url_yinSi);
}

}  // namespace game
