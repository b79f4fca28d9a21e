// What the player sees of a content update.
#pragma once

#include <functional>
#include <string>
#include <vector>

#include "engine/ui/widgets.h"
#include "game.h"

namespace game {

/// Made and driven by the downloader. Its parts are hidden by parking them beside the screen.
class FileUpdateView final : public Behaviour {
 public:
  Ref<Object> panel;
  Ref<Label> title;
  Ref<Object> barTip;  ///< bar, percent text and status line
  Ref<Slider> load_value;
  Ref<Label> load_txPer, curFile;
  Ref<Object> popTip;  ///< the question whether to download
  Ref<Label> tx_des;
  Ref<Button> btn_okStartDownLoad;
  Ref<Object> msgPanel;  ///< a message with one of the three buttons
  Ref<Label> msgText;
  Ref<Button> retryBtn, retryDownloadFileBtn, gotoAppStoreBtn;
  Ref<Button> btn_later;  ///< beside each question and message: plays without the update

  bool b_goDownLoad = false;    ///< the player has agreed
  bool b_downLoadOver = false;  ///< the update is complete

  void intit();
  /// Asks whether to download so many megabytes.
  void ShowPannel(const std::string& size);
  void HidePannel();
  void ShowRetry(bool shown);
  void ShowReTryDownLoadFile(bool shown);
  /// The download or its installation failed for want of room.
  void ShowDiskFull();
  /// Before a download: so many megabytes are lacking.
  void ShowNoRoom(const std::string& size);
  void ShowGotoAppStore();
  void UpdateComplete();

 protected:
  void created() override;

 private:
  void BtnOKGoDownLoad();
  void BtnGOStoreDown();
  void showMessage(const Ref<Button>& button, const std::string& text, bool shown);
  /// In the place of questions and progress.
  void showAlone(const Ref<Button>& button, const std::string& text);
  Routine ShowPannelIE(std::string size);
  Routine ShowGotoAppStoreIE();
  Routine ShowNoRoomIE(std::string size);
};

}  // namespace game
