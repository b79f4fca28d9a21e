// Small services for the lobby's panels: boxes, tasks, chat lines.
#pragma once

#include <string>
#include <vector>

#include "data/account/rewards.h"
#include "data/account/social.h"
#include "engine/base/event.h"
#include "game.h"

namespace game {

struct LobbyServices {
  inline static Event<const Rewards&> boxesOpened;                 ///< what was in them
  inline static Event<const std::vector<Announcement>&> newsCame;  ///< of other players
  inline static Event<> taskDone;  ///< ItemsState::list_tipInUpBillboards names it

  bool talentBoxIsGetOver = false;  ///< the talent box that was bought has been entered
  bool b_canUpChatData = false;     ///< the next chat line may go up
  float _upChatTime = 0;            ///< seconds since the last one did

  /// Opens all boxes of an item row.
  void SaveToServer_OpenBox(int _myLine);

  bool savedTask = false;  ///< a task save is on its way; others wait
  /// Announces a task, "main|3", whose reward waits, or no longer does.
  void tellTask(const std::string& task, bool waits);
  /// Announces those of the tasks that are done.
  void ShowTaskBillTips(const std::vector<std::string>& saveType_saveLine);
  /// Counts events of tasks.
  void SaveToServer_Task(const std::vector<std::string>& saveType_saveLine);

  /// Tells the other players of something, unless they heard of this player a moment ago.
  void SaveToServer_ChatAddNew(const Announcement& news);
  /// Fetches what the others did.
  void LoadServer_GetChat();

  /// Asks the game service to store its present time for the account.
  void SaveDataNowTimeToCloud();
  void DownLoadExchangeRate();

 protected:
  Routine SaveTaskLodingIE(std::vector<std::string> steps);
  void allowChat();
};

}  // namespace game
