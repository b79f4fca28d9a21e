// Brings the game's content up to date from the content server, before anybody signs in.
#pragma once

#include <string>

#include "content/update/file_update_view.h"
#include "content/update/update_folder.h"
#include "content/update/version_file.h"
#include "engine/io/web.h"
#include "game.h"

namespace game {

/// Compares the server's list of files with this computer's, asks the player, has the changed files fetched
/// and puts them in their place. Every ending lets the bundle manager list the update folder, for which the
/// sign-in waits; the player can always go on without the update. How files are fetched is up to the class
/// below this one.
class FileUpdateMgr : public Behaviour {
 public:
  /// What version files have to be made for.
  static std::string applicationVersion;

  std::string svrUrl;  ///< the content server in use

  /// Fetches the server's list (step 0) or compares and downloads (step 1). A retry asks nothing.
  void StartDownLoad(bool retryDown);
  void NextStep();
  void retryBtnClick();
  void retryDwonloadFileBtnClick();
  /// Plays what is there.
  void goOnWithout();

 protected:
  void created() override;
  void started() override;

  /// Ends when every file of the list lies complete in the folder below.
  virtual Routine C_DownLoadFiles(bool continueDownload) = 0;
  const std::string& FileSaveDirectory() const { return folder_->incoming(); }
  /// Where the server has its files.
  std::string ServerPath() const { return svrUrl + "Android/"; }
  /// "12.50kb/s"
  static std::string bytes2KbStr(float bytes);

  VersionFileCfg _needUpdateCfg;  ///< what is to be fetched
  Ref<FileUpdateView> view;

 private:
  Routine LoadSvrVersion();
  Routine progress();
  Routine askAndFetch();
  /// Turns to the other server when this one is silent for too long, which counts as a failure of its own.
  Routine CheckWait(std::shared_ptr<WebReply> reply);
  void listDifferences();
  void DownLoadOk_WriteCfg();
  void LoadUpdateRecordCfg();
  void finish();
  std::string OverLog_Fix() const;
  std::string OverLog_Update() const;

  std::optional<UpdateFolder> folder_;
  VersionFileCfg svrFileCfg;
  VersionFileCfg local_;  ///< what this computer has
  int curStep = 0;
  int _retry = 0;               ///< failures in a row since the last message
  int downFix_changeCount = 0;  ///< how often the server was given up
  double markTime = 0;          ///< Clock::realTime
  bool retryDown = false;
  RoutineHandle tempCor;
};

}  // namespace game
