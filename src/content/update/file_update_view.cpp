/*
 * Switches the update panel between a question, a progress bar and messages with a button. The
 * downloader calls the Show methods and waits for b_goDownLoad, which the player's consent sets;
 * it also handles the retry and later buttons, while consent and the store page are handled here.
 * Panels that may come up early wait until the language is set, since their texts are looked up by
 * key. Showing one covers the sign-in, and UpdateComplete() brings it back.
 */
#include "content/update/file_update_view.h"

#include "backend/login_check.h"
#include "backend/my_gmae_server_path.h"
#include "engine/io/web.h"
#include "engine/ui/canvas.h"
#include "ui/key_strings.h"
#include "ui/lg.h"

namespace game {

BEHAVIOUR(FileUpdateView) {
  FIELD(panel);
  FIELD(title);
  FIELD(barTip);
  FIELD(load_value);
  FIELD(load_txPer);
  FIELD(curFile);
  FIELD(popTip);
  FIELD(tx_des);
  FIELD(btn_okStartDownLoad);
  FIELD(msgPanel);
  FIELD(msgText);
  FIELD(retryBtn);
  FIELD(retryDownloadFileBtn);
  FIELD(gotoAppStoreBtn);
  FIELD(btn_later);
}

namespace {

void VectorShow(const Ref<Object>& part) {
  part->setAnchoredPosition({0, 0});
}
void VectorHide(const Ref<Object>& part) {
  part->setAnchoredPosition({Canvas::kParked, 0});
}

/// The sign-in makes room for the panel, or comes back.
void coverLogin(bool covered) {
  if (!LoginCheck::me) return;
  if (covered) LoginCheck::me->StopIdleCheck();
  LoginCheck::me->ClearLoginPannel(covered);
}

}  // namespace

void FileUpdateView::created() {
  btn_okStartDownLoad->onClick.add(*this, [this] { BtnOKGoDownLoad(); });
  gotoAppStoreBtn->onClick.add(*this, [this] { BtnGOStoreDown(); });
}

void FileUpdateView::intit() {
  // The downloader calls this right after making the panel, so that nothing shows before there is
  // something to say.
  b_downLoadOver = false;
  msgPanel->setActive(false);
  btn_later->object().setActive(false);
  HidePannel();
}

void FileUpdateView::HidePannel() {
  if (LoginCheck::me) LoginCheck::me->StopIdleCheck();
  VectorHide(panel);
}

void FileUpdateView::ShowPannel(const std::string& size) {
  start(ShowPannelIE(size));
}

// Takes the text by value, because the wait for the language can outlast the caller's string.
Routine FileUpdateView::ShowPannelIE(std::string size) {
  co_await until([] { return LG::b_setLanguageOver; });
  coverLogin(true);
  VectorShow(panel);
  VectorHide(barTip);
  VectorShow(popTip);
  title->text = "";
  tx_des->text = KeyStrings::ReplaceF1(LG::St("L_xuyaoupdatef1"), "<color=#69FF5D>" + size + "MB</color>");
  btn_okStartDownLoad->object().setActive(true);
  btn_later->object().setActive(true);
}

void FileUpdateView::BtnOKGoDownLoad() {
  coverLogin(true);
  VectorHide(popTip);
  VectorShow(barTip);
  // Ends the wait in the downloader. It stays true, so a later retry doesn't ask again.
  b_goDownLoad = true;
  tx_des->text = "";
  btn_okStartDownLoad->object().setActive(false);
  btn_later->object().setActive(false);
}

void FileUpdateView::showMessage(const Ref<Button>& button, const std::string& text, bool shown) {
  // Leaves at most one of the four active. The download button is never the one passed in, so each
  // message also takes the question's button away.
  for (const Ref<Button>& each : {retryBtn, retryDownloadFileBtn, gotoAppStoreBtn, btn_okStartDownLoad}) {
    each->object().setActive(shown && each == button);
  }
  btn_later->object().setActive(shown);
  title->text = "";
  // Hiding a message leaves the sign-in covered, because the download goes on behind it.
  if (shown) coverLogin(true);
  msgText->text = text;
  msgPanel->setActive(shown);
}

void FileUpdateView::ShowRetry(bool shown) {
  if (shown) {
    VectorShow(panel);
  } else {
    // Parks the whole panel, as no bar is shown yet while the list is fetched. The message about
    // files below leaves the panel in place, since the bar in it runs on.
    HidePannel();
  }
  showMessage(retryBtn, LG::St("L_up_wangluocw"), shown);
}

void FileUpdateView::ShowReTryDownLoadFile(bool shown) {
  showMessage(retryDownloadFileBtn, LG::St("L_up_wangluocwretry"), shown);
}

void FileUpdateView::ShowDiskFull() {
  VectorShow(panel);  // nothing was asked when all files were here already
  showMessage(retryDownloadFileBtn, LG::St("L_save_full"), true);
}

void FileUpdateView::ShowNoRoom(const std::string& size) {
  start(ShowNoRoomIE(size));
}

Routine FileUpdateView::ShowNoRoomIE(std::string size) {
  co_await until([] { return LG::b_setLanguageOver; });
  // The retry button runs the compare step again, which measures the free room anew.
  showAlone(retryBtn, KeyStrings::ReplaceF1(LG::St("L_up_noroom"), size));
}

void FileUpdateView::showAlone(const Ref<Button>& button, const std::string& text) {
  // The panel may still be parked, as these messages can come before any question. The bar and the
  // question are parked instead, so that only the message is seen.
  VectorShow(panel);
  VectorHide(barTip);
  VectorHide(popTip);
  showMessage(button, text, true);
}

void FileUpdateView::ShowGotoAppStore() {
  start(ShowGotoAppStoreIE());
}

Routine FileUpdateView::ShowGotoAppStoreIE() {
  co_await until([] { return LG::b_setLanguageOver; });
  showAlone(gotoAppStoreBtn, LG::St("L_up_dangqiandabbgx"));
  // Without a store address the button would lead nowhere, so it is hidden again after showAlone()
  // has shown it, and the later button moves to the middle at its own height.
  if (!MyGmaeServerPath::storeUrl.empty()) co_return;
  gotoAppStoreBtn->object().setActive(false);
  btn_later->object().setAnchoredPosition({0, btn_later->object().anchoredPosition().y});
}

void FileUpdateView::BtnGOStoreDown() {
  world().web().showPage(MyGmaeServerPath::storeUrl);
}

void FileUpdateView::UpdateComplete() {
  // Only uncovers the sign-in; the downloader hides the panel right afterwards.
  coverLogin(false);
  curFile->text = LG::St("L_up_wancheng");
}

}  // namespace game
