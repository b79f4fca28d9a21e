/*
 * Downloads the listed files in several lanes that share one stack of names, while
 * C_DownLoadFiles() shows the progress until each file is right. Each lane appends what arrives to
 * the file on disk frame by frame, so a broken download leaves a beginning that the next try
 * continues. A failed lane stops and shows a message; the waiting routine then stays until the
 * player retries, which stops all routines and starts the step again, or goes on without the
 * update.
 */
#include "content/update/file_update_mgr_mul_header.h"

#include <filesystem>

#include "backend/login_check.h"
#include "engine/base/log.h"
#include "engine/io/digests.h"
#include "engine/io/files.h"
#include "engine/io/stores.h"

namespace game {

BEHAVIOUR(FileUpdateMgrMulHeader) {
  FIELD(max_sameDownLoad);
}

namespace {

std::string megabytes(std::int64_t bytes) {
  char text[32];
  std::snprintf(text, sizeof text, "%.3fMB", double(bytes) / 1e6);
  return text;
}

std::int64_t lengthOf(const std::string& path) {
  // A missing file counts as length 0, which makes its download start at the beginning.
  std::error_code missing;
  const auto length = std::filesystem::file_size(path, missing);
  return missing ? 0 : std::int64_t(length);
}

}  // namespace

void FileUpdateMgrMulHeader::created() {
  // Has to run first, since it makes the view whose buttons are used below.
  FileUpdateMgr::created();
  view->retryDownloadFileBtn->onClick.add(*this, [this] { retryDownload(); });
  view->btn_later->onClick.add(*this, [this] { abandonAll(); });
}

Routine FileUpdateMgrMulHeader::C_DownLoadFiles(bool) {
  log::info("多携程 断点续传模式 下载");
  fetches_.clear();
  waitFiles.clear();
  for (const auto& [name, file] : _needUpdateCfg.files) waitFiles.push_back(name);
  nextSample_ = gameClock().realTime();
  nextMark_ = 0.02f;
  for (int i = 0; i < max_sameDownLoad; ++i) start(lane());
  // A lane takes a name from waitFiles and enters its Fetch without waiting in between, so a file
  // under way can't be overlooked here. A failed Fetch stays in the list and keeps this false.
  const auto isComplete = [this] {
    return waitFiles.empty() &&
           std::ranges::all_of(fetches_, [](const auto& fetch) { return fetch->isRight; });
  };
  while (!isComplete()) {
    showProgress();
    co_await frameEnd();
  }
  view->load_value->set(1);
  view->load_txPer->text = "100%";
}

Routine FileUpdateMgrMulHeader::lane() {
  while (!waitFiles.empty()) {
    const std::string name = waitFiles.back();
    waitFiles.pop_back();
    log::info("剩余需要更新数量：" + std::to_string(waitFiles.size()));
    const FileInFoForUpdate& file = _needUpdateCfg.files.at(name);
    const auto fetch =
        std::make_shared<Fetch>(Fetch{name, FileSaveDirectory() + "/" + file.pathOf(name), file});
    fetches_.push_back(fetch);
    co_await C_DownLoadFile(fetch);
    if (fetch->isRight) continue;
    // Looks at all fetches, so that a lane failing after another one found the disk full doesn't
    // replace that message with the one about the network.
    if (std::ranges::any_of(fetches_, [](const auto& each) { return each->foundNoRoom; })) {
      view->ShowDiskFull();
    } else {
      view->ShowReTryDownLoadFile(true);
    }
    co_return;
  }
}

/// The preference tells for which digest the file on this computer was begun.
Routine FileUpdateMgrMulHeader::C_DownLoadFile(std::shared_ptr<Fetch> fetch) {
  const std::string mark = "fileMd5:" + fetch->name;
  auto& preferences = world().stores().preferences;
  // A beginning that belongs to another digest can't be continued, so it is deleted before the new
  // digest is noted.
  if (preferences.get(mark, "") != fetch->file.md5) {
    std::filesystem::remove(fetch->path);
    preferences.set(mark, fetch->file.md5);
  }
  // The second round is for wrong content only. If all 1000 of 1000 bytes are here but the digest
  // differs, the file is deleted and fetched from 0; if only 400 came, the routine ends and the
  // next retry asks for the rest.
  for (int tries = 0; tries < 2 && !fetch->isRight; ++tries) {
    fetch->length = lengthOf(fetch->path);
    // A complete file is not requested again, only checked. An empty one is always requested, as
    // its length can't tell whether it came.
    if (fetch->length < fetch->file.size || fetch->file.size == 0) co_await receive(fetch);
    if (fetch->foundNoRoom) std::filesystem::remove(fetch->path);
    if (fetch->foundNoRoom || fetch->length < fetch->file.size) co_return;  // broken off: what came is kept
    fetch->isRight = fetch->length == fetch->file.size && md5OfFile(fetch->path) == fetch->file.md5;
    if (!fetch->isRight) {
      log::warning(fetch->name + " came with wrong content");
      std::filesystem::remove(fetch->path);
    }
  }
}

Routine FileUpdateMgrMulHeader::receive(std::shared_ptr<Fetch> fetch) {
  WebRequest request{.address = ServerPath() + fetch->file.pathOf(fetch->name)};
  const std::int64_t resumeAt = fetch->length;
  if (resumeAt > 0) {
    request.headers = {"Range: bytes=" + std::to_string(resumeAt) + "-" + std::to_string(fetch->file.size)};
  }
  const auto reply = world().web().send(request);
  replies_.push_back(reply);
  std::size_t written = 0;
  while (true) {
    // Read before the body: bytes that arrive after this line are then picked up in another round
    // instead of being lost at the break.
    const bool isLast = reply->done();
    const bool isPart = reply->status() == 206;
    // The body of any other status, such as an error page, must not get into the file.
    if (reply->status() == 200 || isPart) {
      if (!isPart && written == 0) fetch->length = 0;  // the server sends all of it again
      // The body keeps growing, and written tells how much of it is on disk already. When resuming
      // at 400, the first 100 bytes go to offset 400 and length becomes 500.
      const std::string_view news = std::string_view(reply->body()).substr(written);
      if (!writeAt(fetch->path, std::uint64_t(fetch->length), news)) {
        log::error(fetch->path + " can't be written");
        fetch->foundNoRoom = true;
        reply->abandon();
        break;
      }
      written += news.size();
      fetch->length += std::int64_t(news.size());
      download_Speed += std::int64_t(news.size());
    }
    if (isLast) break;
    co_await nextFrame();
  }
  if (!reply->succeeded()) log::warning(request.address + " " + reply->networkError());
  std::erase(replies_, reply);
}

void FileUpdateMgrMulHeader::showProgress() {
  if (gameClock().realTime() >= nextSample_) CalDownLoadSpeed();
  const std::int64_t allSize_bytes = std::int64_t(_needUpdateCfg.Cal_updateSize_Bytes());
  std::int64_t download_bytes = 0;
  // Limited to the listed size, so that an overlong file can't push the sum too high. Files still
  // waiting count as nothing, even if a part of them lies on disk.
  for (const auto& fetch : fetches_) download_bytes += std::min(fetch->length, fetch->file.size);
  const float share = allSize_bytes > 0 ? float(download_bytes) / float(allSize_bytes) : 1;
  view->load_value->set(share);
  char percent[16];
  std::snprintf(percent, sizeof percent, "%.1f%%", double(std::min(share * 100, 100.f)));
  view->load_txPer->text = percent;
  view->curFile->text =
      megabytes(download_bytes) + "/" + megabytes(allSize_bytes) + " (" + s_donwloadSpeed + ")";
  // Saved in steps of about 2%, not in every frame. The next question subtracts this share from
  // the size it names.
  if (share >= nextMark_) {
    nextMark_ += 0.02f;
    world().stores().preferences.set("progressFileDown", share);
  }
}

void FileUpdateMgrMulHeader::CalDownLoadSpeed() {
  // Samples are about a second apart, so the bytes counted since the last one serve as bytes per
  // second.
  nextSample_ = gameClock().realTime() + 1;
  if (LoginCheck::me) {
    ++LoginCheck::me->_downLoadCount;
    LoginCheck::me->_downLoadAllSpeed += int(download_Speed);
  }
  s_donwloadSpeed = bytes2KbStr(float(download_Speed));
  download_Speed = 0;
}

void FileUpdateMgrMulHeader::abandonAll() {
  // The list is emptied before the first reply is abandoned, so nothing that follows from it can
  // change the list during the loop.
  for (const auto& reply : std::exchange(replies_, {})) reply->abandon();
}

void FileUpdateMgrMulHeader::retryDownload() {
  abandonAll();
  // Has to come before StartDownLoad(), whose new routine it would stop as well.
  stopRoutines();
  StartDownLoad(true);
}

}  // namespace game
