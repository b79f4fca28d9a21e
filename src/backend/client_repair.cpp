// Signing out for good, and a fresh start for a damaged game.
#include <filesystem>

#include "backend/login_check.h"
#include "backend/play_fab_manager.h"
#include "engine/base/log.h"
#include "engine/io/stores.h"
#include "ui/lg.h"
#include "ui/ui_manager.h"
#include "ui/ui_pop_com.h"

namespace game {

namespace {

void ask(const Ref<Entity>& owner, const char* question, const char* answer, std::function<void()> agreed) {
  UI_PopCom& box = *UI_PopCom::me;
  box.CallPopCom(LG::St(question), LG::St(answer));
  box.buttonOK->onClick.set(owner, [agreed] {
    UI_PopCom::me->BtnCloseSet();
    agreed();
  });
}

}  // namespace

void LoginCheck::Btn_ClearAllData() {
  ask(*this, "L_lgn_czhuxiao", "L_lgn_zhuxiao", [this] { ClearData(true); });
}

void LoginCheck::Btn_FixClient() {
  ask(*this, "L_lgn_fixclient", "L_xiufukehuduan", [this] { start(FixClientIE(true)); });
}

void LoginCheck::ClearAllDwonLoadFiles() {
  start(FixClientIE(false));
}

Routine LoginCheck::FixClientIE(bool b_errorToReturn) {
  UIManager::openWait = true;
  co_await nextFrame();  // so that the player sees it
  std::error_code failed;
  std::filesystem::remove_all(world().stores().folder() + "AssetBundles", failed);
  if (failed) log::error("Old updates can't be deleted: " + failed.message());
  log::info("老的更新文件删除完毕！！");
  ClearData(b_errorToReturn);
  UIManager::openWait = false;
}

void LoginCheck::ClearData(bool b_errorToReturn) {
  Stores& stores = world().stores();
  stores.preferences.clear();
  PlayFabManager::ForgetAccount();
  for (const char* key : {"saveByte", "selectTeamID", "useBeiJingURL"}) stores.saveFile.remove(key);
  if (b_errorToReturn) PlayFabManager::me->ErrorToRetrun(true);
}

}  // namespace game
