// Signing out for good, and a fresh start for a damaged game.
#include "backend/login_check.h"
#include "backend/play_fab_manager.h"
#include "content/bundle_manager.h"
#include "engine/base/log.h"
#include "engine/io/stores.h"
#include "ui/lg.h"
#include "ui/ui_manager.h"
#include "ui/ui_pop_com.h"

namespace game {

void LoginCheck::Btn_ClearAllData() {
  UI_PopCom::me->Ask(LG::St("L_lgn_czhuxiao"), LG::St("L_lgn_zhuxiao"), *this, [this] { ClearData(true); });
}

void LoginCheck::Btn_FixClient() {
  UI_PopCom::me->Ask(LG::St("L_lgn_fixclient"), LG::St("L_xiufukehuduan"), *this,
                     [this] { start(FixClientIE()); });
}

Routine LoginCheck::FixClientIE() {
  UIManager::openWait = true;
  // The wait sign has to be up for a frame before the deletion, which runs without a pause.
  co_await nextFrame();  // so that the player sees it
  BundleManager::me->ClearAllDwonLoadFiles();
  log::info("老的更新文件删除完毕！！");
  ClearData(true);
  UIManager::openWait = false;
}

// Empties the preferences, but takes only one key from the save file, and leaves the device's id,
// which ForgetAccount doesn't touch. ErrorToRetrun comes last, when the remembered account is
// already gone.
void LoginCheck::ClearData(bool b_errorToReturn) {
  Stores& stores = world().stores();
  stores.preferences.clear();
  SignInState::ForgetAccount();
  stores.saveFile.remove("useBeiJingURL");
  if (b_errorToReturn) PlayFabManager::me->ErrorToRetrun(true);
}

}  // namespace game
