// Heroes in the lobby: the player's own on the podium, and two who pass by on the islands.
#pragma once

#include <array>
#include <string>
#include <vector>

#include "engine/anim/animator.h"
#include "engine/base/random.h"
#include "engine/scene/only_one.h"
#include "game.h"

namespace game {

class LobbyRoleSet final : public OnlyOne<LobbyRoleSet> {
 public:
  Ref<Object> rolePoint;                  ///< where the player's hero stands
  std::vector<Ref<Object>> npcRunPoints;  ///< ways to walk, there and back: their children are the points
  std::vector<Ref<Object>> idlePoints;    ///< places to stand at
  std::shared_ptr<const AnimatorController> runAnimator;
  std::shared_ptr<const AnimatorController> idelAnimator, idelAnimator2, idelAnimator3;  ///< of who stands
  float npcScale = 0.5f;

  /// Shows the hero whom the player has chosen, else somebody of the team.
  void RoleToLobby();
  /// Brings the podium from a little farther away.
  void ComeNearer();
  /// On a slow computer nobody passes by.
  void NPCToMe();

 protected:
  void started() override;

 private:
  struct Passer {
    Ref<Object> place;  ///< where he is, with his figure below
    Ref<Object> from;   ///< the way or the place that he has
    int row = -1;       ///< of the hero table
    RoutineHandle walk;
  };
  std::string ownHero();
  Routine drawEveryMinute();
  /// Of a way or a place: whether the lobby's camera looks there.
  static bool isInSight(const Ref<Object>& place);
  void draw(Passer& passer, const Passer& other);
  Routine walk(Ref<Object> passer, Ref<Object> way);

  std::string shownHero_;  ///< with his weapon
  int _inLobbyCh = -1;     ///< his row
  std::array<Passer, 2> passers_;
  Random luck_;  ///< of its own: what only decorates changes no battle
};

}  // namespace game
