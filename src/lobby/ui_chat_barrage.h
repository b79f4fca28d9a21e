// One line over the lobby that tells what players have achieved.
#pragma once

#include <string>
#include <vector>

#include "backend/calls/chat.h"
#include "engine/anim/animator.h"
#include "engine/scene/only_one.h"
#include "engine/ui/widgets.h"
#include "game.h"

namespace game {

/// Kinds of news, and what their `_line` is:
///   0 stars          1 row of a weapon     2 row of a device       3 row of a talent
///   4 clash rank     5 floor of the tower  6 chapter of the story
class UI_ChatBarrage final : public OnlyOne<UI_ChatBarrage> {
 public:
  Ref<Label> barrages;
  Ref<Animator> moves;  ///< brings a line and takes it away

  /// What others did, one after the other. Ignored while such lines are being shown.
  void CallChatBarg_Queue(const std::vector<calls::ChatLine>& chatArr);
  /// Tells something of the player's own at once, and to the others unless `notSave`.
  void SetNewChat(int typeID, int line, int quality, bool notSave);

 protected:
  void started() override;
  void frame() override;

 private:
  /// What the last battle has to tell.
  void CheckChatDetail();
  void CallChatBarg(const calls::ChatLine& line);
  Routine CallChatBarg_QueueIE(std::vector<calls::ChatLine> lines);

  RoutineHandle co_callchatBarg_Queue;
  float serchChatBragTime = 0;  ///< seconds since others were asked for
};

}  // namespace game
