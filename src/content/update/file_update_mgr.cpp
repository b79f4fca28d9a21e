/*
 * Leads a content update through two steps: curStep 0 fetches the server's list, and the next step
 * compares it with the local one, asks the player, has the differences downloaded and installs
 * them. StartDownLoad() stops the routine of the step before it starts another, so one step runs
 * at a time. A retry repeats the current step and doesn't go back to the first. The outcome
 * reaches the rest of the game through finish(), which hands over the update folder.
 */
#include "content/update/file_update_mgr.h"

#include "backend/login_check.h"
#include "backend/my_gmae_server_path.h"
#include "content/bundle_manager.h"
#include "content/manifest/j_asset_bundle_mgr.h"
#include "engine/base/log.h"
#include "engine/io/files.h"
#include "engine/io/stores.h"
#include "game_version.h"
#include "ui/lg.h"
#include "ui/ui_manager.h"

namespace game {

std::string FileUpdateMgr::applicationVersion = kContentVersion;

namespace {

constexpr float kPatience = 8;    // seconds for the server's list, before the other server is asked
constexpr int kMostFailures = 4;  // before the player hears of it; a silent server counts twice

std::string decimals(float value, int count) {
  char text[32];
  std::snprintf(text, sizeof text, "%.*f", count, double(value));
  return text;
}

/// The first letters of a server's name, for reports.
std::string tagOf(const std::string& address) {
  // substr() throws when it starts beyond the end, so a short or empty address gives an empty tag.
  return address.size() > 8 ? address.substr(8, 6) : "";
}

}  // namespace

std::string FileUpdateMgr::bytes2KbStr(float bytes) {
  return decimals(bytes / 1024, 2) + "kb/s";
}

void FileUpdateMgr::created() {
  svrUrl = MyGmaeServerPath::svrUrl;
  folder_.emplace(world().stores().folder(), world().settings().bundleFolders);
  const Ref<Object> panel = world().copy(world().assets().objectTemplate("CanvasUpdateLoad"), object());
  view = panel->getBelow<FileUpdateView>();
  view->intit();
  view->retryBtn->onClick.add(*this, [this] { retryBtnClick(); });
  view->retryDownloadFileBtn->onClick.add(*this, [this] { retryDwonloadFileBtnClick(); });
  view->btn_later->onClick.add(*this, [this] { goOnWithout(); });
}

void FileUpdateMgr::started() {
  // Without a server, or with updates switched off, the flag is set by hand, as finish() is not
  // called on this way.
  if (svrUrl.empty() || (LoginCheck::me && LoginCheck::me->b_closeUpDate)) {
    BundleManager::b_getInUpdateDirectoryFilesOver = true;
    return;
  }
  local_ = folder_->current(applicationVersion);
  finish();  // what an earlier update brought is shown at once
  // Cleared after that first finish(), so that it reads false when step 0 starts.
  BundleManager::b_getInUpdateDirectoryFilesOver = false;
  StartDownLoad(false);
}

void FileUpdateMgr::NextStep() {
  ++curStep;
  StartDownLoad(false);
}

void FileUpdateMgr::StartDownLoad(bool isRetry) {
  retryDown = isRetry;
  // Set anew for each try, so the useTime in the report covers only the latest one.
  markTime = gameClock().realTime();
  view->title->text = LG::St(curStep == 0 ? "L_up_zhengzaicf" : "L_up_zhengzaicl");
  tempCor.stop();
  // The routine stopped above may be the very one that called this, so callers inside a step do
  // nothing more afterwards than return.
  tempCor = start(curStep == 0 ? LoadSvrVersion() : progress());
}

void FileUpdateMgr::retryBtnClick() {
  view->ShowRetry(false);
  if (LoginCheck::me) LoginCheck::me->showBusy();
  StartDownLoad(true);
}

void FileUpdateMgr::retryDwonloadFileBtnClick() {
  // Only hides the message; the class below adds its own handler to the same button, which starts
  // the download again.
  view->ShowReTryDownLoadFile(false);
}

void FileUpdateMgr::goOnWithout() {
  // Comes first, so that no routine goes on downloading or installing while the folder is cleared
  // and listed.
  stopRoutines();
  view->HidePannel();
  // Half an update is kept for next time unless the disk is too full to finish it. In that case
  // its files go, and the remembered share goes with them, or the next question would name too
  // small a size.
  if (folder_->lackingRoom(_needUpdateCfg)) {
    folder_->giveRoomBack();
    world().stores().preferences.set("progressFileDown", 0.f);
  }
  LoadUpdateRecordCfg();
  finish();
}

Routine FileUpdateMgr::LoadSvrVersion() {
  // The changing number makes each address a new one, so that a cache doesn't answer with an
  // earlier list.
  const std::string address = ServerPath() + kFileCfg + "?=" + std::to_string(gameClock().localNow().ticks);
  log::info(address);
  const auto reply = world().web().send({.address = address});
  co_await CheckWait(reply);
  if (LoginCheck::me) LoginCheck::me->downCheckVersionLog = OverLog_Fix();
  // A reply that can't be read as a list is treated like no reply at all.
  const auto published = reply->succeeded() ? VersionFileCfg::json2Cfg(reply->body()) : std::nullopt;
  if (published) {
    svrFileCfg = *published;
    NextStep();
    co_return;
  }
  log::warning("version file: " + reply->networkError() + " " + std::to_string(reply->status()));
  // Two silent tries in a row bring the message after about 16 seconds: CheckWait() and this line
  // each add one, so the count goes 1, 2, then 3, 4.
  if (++_retry < kMostFailures) {
    StartDownLoad(true);
  } else {
    _retry = 0;
    view->ShowRetry(true);
  }
}

Routine FileUpdateMgr::CheckWait(std::shared_ptr<WebReply> reply) {
  const double giveUp = gameClock().realTime() + kPatience;
  const auto isOver = [reply, giveUp] { return reply->done() || gameClock().realTime() >= giveUp; };
  co_await until(isOver);
  // A reply that arrives just at the deadline is still used. Otherwise the switch below takes
  // effect with the next try, which builds its address from svrUrl again.
  if (reply->done()) co_return;
  reply->abandon();
  log::info("更换为备份URL重新读取");
  ++_retry;
  ++downFix_changeCount;
  svrUrl = svrUrl == MyGmaeServerPath::svrUrl ? MyGmaeServerPath::svrUrlBeifen : MyGmaeServerPath::svrUrl;
}

Routine FileUpdateMgr::progress() {
  if (LoginCheck::me) LoginCheck::me->SetServerVison(local_.files_version);
  const bool isNews = svrFileCfg.files_version > local_.files_version;
  // Asked only when there is news: a list made for another game version doesn't matter as long as
  // its files aren't newer.
  if (isNews && svrFileCfg.app_version != applicationVersion) {
    log::warning(applicationVersion + "!=服务器的" + svrFileCfg.app_version);
    log::warning("大版本不一致请到商店更新");
    view->ShowGotoAppStore();
    co_return;
  }
  if (!isNews) {
    log::info("无需更新");
    view->title->text = "";
    view->load_value->set(1);
    view->load_txPer->text = "100%";
    view->HidePannel();
    LoadUpdateRecordCfg();
    finish();
    co_return;
  }

  listDifferences();
  // A newer list may name no changed file. Nothing is asked or fetched then, but the list is still
  // installed, so that its version counts as present.
  if (!_needUpdateCfg.files.empty()) {
    if (const std::uint64_t lacking = folder_->lackingRoom(_needUpdateCfg)) {
      // Rounded up to whole megabytes, so that the player never frees too little: 5.5 lacking are
      // shown as 6.
      view->ShowNoRoom(std::to_string((lacking >> 20) + 1));
      co_return;
    }
    co_await askAndFetch();
  }
  DownLoadOk_WriteCfg();
}

Routine FileUpdateMgr::askAndFetch() {
  // Only a retry after the player has agreed goes on without a question.
  if (!retryDown || !view->b_goDownLoad) {
    const float before = std::min(world().stores().preferences.get("progressFileDown", 0.f), 1.f);
    view->b_goDownLoad = false;
    // Counts only what is left: of 40 MB with a share of 0.25 done, "30.000" is shown.
    view->ShowPannel(decimals(_needUpdateCfg.Cal_updateSize_Mb() * (1 - before), 3));
    co_await until([panel = view] { return panel->b_goDownLoad; });
    view->title->text = "";
  }
  co_await C_DownLoadFiles(false);
  co_await seconds(1);
}

void FileUpdateMgr::listDifferences() {
  // Begins empty, because a retry runs this again. Files that only the local list knows are not
  // entered; install() leaves them out of the new folder.
  _needUpdateCfg = {};
  for (const auto& [name, file] : svrFileCfg.files) {
    const FileInFoForUpdate* const known = local_.files.find(name);
    if (known && known->md5 == file.md5) continue;
    if (known) log::info("需要更新的文件：" + name);
    _needUpdateCfg.files[name] = file;
  }
}

void FileUpdateMgr::DownLoadOk_WriteCfg() {
  // After a failure nothing is recorded, and what was downloaded stays in the folder for the
  // retry.
  if (!folder_->install(svrFileCfg, _needUpdateCfg)) return view->ShowDiskFull();
  JAssetBundleMgr::Instance().updateRecordCfg = _needUpdateCfg;
  world().stores().preferences.set("progressFileDown", 0.f);
  log::info("更新完成写入配置");
  view->b_downLoadOver = true;
  view->UpdateComplete();
  view->HidePannel();
  if (LoginCheck::me) {
    LoginCheck::me->SetServerVison(svrFileCfg.files_version);
    LoginCheck::me->downUpdateLog = OverLog_Update();
  }
  finish();
}

void FileUpdateMgr::LoadUpdateRecordCfg() {
  const auto record = readFile(folder_->path() + "/" + kUpdateRecordCfg);
  if (record) JAssetBundleMgr::Instance().updateRecordCfg = VersionFileCfg::json2Cfg(*record);
}

void FileUpdateMgr::finish() {
  BundleManager::me->GetPersistentDataPath_HaveFiles(folder_->path());
}

std::string FileUpdateMgr::OverLog_Fix() const {
  return tagOf(svrUrl) + "|useTime=" + std::to_string(int(gameClock().realTime() - markTime)) +
         "|changeCount=" + std::to_string(downFix_changeCount);
}

std::string FileUpdateMgr::OverLog_Update() const {
  // At least 1, since a short download may end without a sample and the sum is divided by this.
  // Three samples with 307200 bytes in all give "100.00kb/s". The caller has checked that
  // LoginCheck::me is there.
  const int samples = std::max(LoginCheck::me->_downLoadCount, 1);
  const int average = int(float(LoginCheck::me->_downLoadAllSpeed) / float(samples));
  return tagOf(svrUrl) + "|downSpeed=" + bytes2KbStr(float(average)) +
         "|changeCount=" + std::to_string(downFix_changeCount);
}

}  // namespace game
