// What heroes and the game say in a speech bubble.
#pragma once

#include <string>
#include <vector>

#include "data/records/dialogues.h"
#include "engine/anim/animator.h"
#include "engine/scene/only_one.h"
#include "engine/ui/widgets.h"
#include "game.h"

namespace game {

/// There is one bubble in a scene. While it is shown in a battle, whatever else is said there is lost.
class UI_RoleChat final : public OnlyOne<UI_RoleChat> {
 public:
  Ref<Object> bubble;
  Ref<Label> des;
  Ref<Object> tail;                 ///< points at who speaks
  std::vector<Ref<Object>> panels;  ///< along the upper edge; they would cover the bubble
  float _randomPerUP = 0;           ///< added to the chance of every line

  /// Perhaps one of a hero's lines for the moment, beside a point of the screen.
  void CallRoleChat(const RoleChatDataClassObject& roleChatData, RoleChatTrigger chatTrigger, Vec2 screen);
  /// Beside a point of the screen, for some seconds.
  void CallTipsChat(const std::string& text, Vec2 screen, float life);
  // In the lobby over a head, in place of what is shown there
  void CallLobbyTipsChat(const std::string& text, const Ref<Object>& head, float life);
  /// What a hero says who joins the team.
  void CallLobbyRoleChat(int _tankLine, const Ref<Object>& head, float life);

 private:
  /// For so many seconds, or as long as it takes to read; nothing while the last one is still being read.
  void OpenChat(const std::string& text, Vec2 screen, float life);
  /// Where a bubble of that size covers the fewest heroes, around the point.
  Vec2 placeFor(Vec2 size, Vec2 screen) const;
  /// The lines of the first battle are told by its tutorial.
  static bool ItsNewGameInBattle(RoleChatTrigger chatTrigger);

  bool startchat = false;  ///< somebody speaks, by the battle's time: reading doesn't change its luck
  RoutineHandle talking_, closing_;
};

}  // namespace game
