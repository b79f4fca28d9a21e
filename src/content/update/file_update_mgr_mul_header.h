// Fetches the files of a content update, two at a time, and goes on where a broken download ended.
#pragma once

#include <memory>
#include <string>
#include <vector>

#include "content/update/file_update_mgr.h"

namespace game {

/// A file counts once its size and digest are right; a wrong one is deleted and fetched once more, then the
/// player is asked to try again. One that the disk has no room for is deleted, so that the game can still
/// save.
class FileUpdateMgrMulHeader final : public FileUpdateMgr {
 public:
  int max_sameDownLoad = 2;

  /// Begins the step again, keeping what lies in the folder.
  void retryDownload();

 protected:
  void created() override;
  Routine C_DownLoadFiles(bool continueDownload) override;

 private:
  struct Fetch {
    std::string name, path;
    FileInFoForUpdate file;
    std::int64_t length = 0;  ///< on this computer
    bool isRight = false;
    bool foundNoRoom = false;
  };
  /// Takes one name after the other.
  Routine lane();
  Routine C_DownLoadFile(std::shared_ptr<Fetch> fetch);
  Routine receive(std::shared_ptr<Fetch> fetch);
  void abandonAll();
  void showProgress();
  void CalDownLoadSpeed();

  std::vector<std::shared_ptr<Fetch>> fetches_;
  std::vector<std::string> waitFiles;
  std::vector<std::shared_ptr<WebReply>> replies_;
  std::int64_t download_Speed = 0;  ///< bytes since the last sample
  std::string s_donwloadSpeed;
  double nextSample_ = 0;
  float nextMark_ = 0;
};

}  // namespace game
