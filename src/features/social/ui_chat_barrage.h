// The banner of the lobby: what players have achieved.
#pragma once

#include <string>
#include <vector>

#include "data/account/social.h"
#include "engine/scene/only_one.h"
#include "engine/ui/widgets.h"
#include "game.h"

namespace game {

class UI_ChatBarrage final : public OnlyOne<UI_ChatBarrage> {
 public:
  using OnlyOne::me;  ///< absent outside the lobby

  Ref<Object> banner;
  Ref<Label> barrages;

  /// One after the other. Ignored while others are being shown.
  void CallChatBarg_Queue(const std::vector<Announcement>& chatArr);
  /// At once, or as soon as the player comes back from a page. What else there was to show is dropped.
  void CallChatBarg_Force(const Announcement& news);
  /// The player has achieved something, see Announcement. `notSave`: the others don't hear of it.
  void SetNewChat(int typeID, int _line, int _qualityID, bool notSave = false);
  /// The same for a weapon, device or core that was made, "row|quality|...". Only fine ones are worth
  /// telling.
  void TellMade(int typeID, const std::string& key);

 protected:
  void created() override;
  void started() override;
  void frame() override;

 private:
  Routine CallChatBarg_QueueIE(std::vector<Announcement> news);
  Routine tellAtHome(Announcement news);
  void CallChatBarg(const Announcement& news);
  /// Tells what the last battle has left to tell.
  void CheckChatDetail();
  static std::string textOf(const Announcement& news);

  RoutineHandle co_callchatBarg_Queue;
  static constexpr float serchMaxTime = 60;       ///< seconds from one look for others' news to the next
  float serchChatBragTime = 0.9f * serchMaxTime;  ///< since the last one
};

}  // namespace game
