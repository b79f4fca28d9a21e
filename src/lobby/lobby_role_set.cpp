/*
 * Peoples the home isle: RoleToLobby puts one of the player's heroes on the podium, and
 * drawEveryMinute keeps two passers standing or walking around it. Both sides share _inLobbyCh,
 * the table row of the hero on the podium: draw avoids it, and RoleToLobby draws a passer again
 * when the new hero is the same one. started therefore fills the podium before it starts the
 * drawing; in a new game it does neither.
 */
#include "lobby/lobby_role_set.h"

#include <algorithm>

#include "data/state/levels_state.h"
#include "data/state/roster_state.h"
#include "data/state/run_state.h"
#include "data/tables.h"
#include "engine/anim/tween.h"
#include "engine/content/description.h"
#include "engine/look/look.h"
#include "features/roster/hero_figure.h"
#include "lobby/lobby_manager.h"
#include "ui/key_strings.h"

namespace game {

namespace {
constexpr int kPassers = 31;  ///< the first rows of the hero table, who are all heroes
}

BEHAVIOUR(LobbyRoleSet) {
  FIELD(rolePoint).optional();
  FIELD(npcRunPoints);
  FIELD(idlePoints);
  FIELD(runAnimator);
  FIELD(idelAnimator);
  FIELD(idelAnimator2);
  FIELD(idelAnimator3);
  FIELD(npcScale);
}

void LobbyRoleSet::started() {
  const bool isNewGame = !LevelsState::me || LevelsState::me->dic_levelOpen.empty();
  if (isNewGame) return;  // the first hero is still to be met
  luck_.setSeed(std::uint64_t(gameClock().utcNow().ticks));
  for (Passer& passer : passers_) {
    passer.place = world().create("passer", object());
    passer.place->setLocalScale(Vec3(npcScale));
  }
  RoleToLobby();
  start(drawEveryMinute());
}

// Takes the hero chosen for the lobby if the player has him, else the one already shown while he
// is still in the team, else a random member; empty without a team. Keeping the shown one stops
// the podium from changing at each call.
std::string LobbyRoleSet::ownHero() {
  const RosterState& player = *RosterState::me;
  const std::vector<std::string>& team = player.inTeamList;
  if (player.dic_ChKey_TankLine.contains(RunState::lobbyRoleKey)) return RunState::lobbyRoleKey;
  const std::string before = shownHero_.substr(0, shownHero_.find('='));
  if (team.empty() || std::ranges::count(team, before) > 0) return team.empty() ? "" : before;
  return team[std::size_t(luck_.whole(0, int(team.size())))];
}

void LobbyRoleSet::RoleToLobby() {
  const std::string hero = ownHero();
  const std::string* const weapon = RosterState::me->dic_chKey_WeaKey.find(hero);
  // The weapon is part of the key, so going from "a=b" to "a=c" rebuilds the figure though the
  // hero stays.
  const std::string shown = hero + '=' + (weapon ? *weapon : "");
  if (shown == shownHero_) return;
  shownHero_ = shown;
  _inLobbyCh = hero.empty() ? -1 : KeyStrings::GetTankLine(hero);
  // Has to return before the loop: _inLobbyCh is -1 here, which is also the row of passers emptied
  // by NPCToMe.
  if (hero.empty()) return clearPlace(*rolePoint);
  poseFigure(hero, rolePoint);
  for (std::size_t i = 0; i < passers_.size(); ++i) {
    if (passers_[i].row == _inLobbyCh) draw(passers_[i], passers_[1 - i]);  // nobody is there twice
  }
}

void LobbyRoleSet::ComeNearer() {
  constexpr float kComes = 1.2f;  // seconds
  Object& podium = *rolePoint->parent();
  const Vec3 near = podium.localPosition(), far = near + Vec3(0.8f, -0.5f, 3);
  podium.setLocalPosition(far);
  tweenLocalPosition(podium, near, kComes, Ease::Out);
}

Routine LobbyRoleSet::drawEveryMinute() {
  constexpr int kMinute = 60;
  // Starts full, so the first round with the home camera on draws at once. Rounds count while
  // another camera is on, too.
  for (int age = kMinute; !RunState::b_fpsIsLow; ++age) {
    const bool isSeen = Camera::main() && Camera::main()->object().isBelow(*LobbyManager::me->camera_home);
    if (isSeen && (age >= kMinute || !passers_[0].from || !isInSight(passers_[0].from))) {
      draw(passers_[0], passers_[1]);
      co_await seconds(0.5f);
      draw(passers_[1], passers_[0]);
      age = 0;
    }
    co_await seconds(1);
  }
}

// A way is judged by its first point only, a place without children by itself. With the camera at
// x 100 the point must lie between 72 and 111.
bool LobbyRoleSet::isInSight(const Ref<Object>& place) {
  constexpr float kLeft = -28, kRight = 11;  // the podium hides the rest
  const Ref<Object> point = place->childCount() > 0 ? place->child(0) : place;
  const float x = point->position().x - LobbyManager::me->camera_home->position().x;
  return x > kLeft && x < kRight;
}

void LobbyRoleSet::draw(Passer& passer, const Passer& other) {
  const bool walks = luck_.unit() > 0.7f;
  std::vector<Ref<Object>> places;
  std::ranges::copy_if(walks ? npcRunPoints : idlePoints, std::back_inserter(places),
                       [&](const Ref<Object>& place) { return place != other.from && isInSight(place); });
  if (places.empty()) return;  // while the camera goes from one isle to the next
  passer.from = places[std::size_t(luck_.whole(0, int(places.size())))];
  do {
    passer.row = luck_.whole(0, kPassers);
  } while (passer.row == _inLobbyCh || passer.row == other.row);

  // Both have to stop before the place is moved, or the old walk would pull the new figure back
  // onto its way.
  passer.walk.stop();
  stopTweens(*passer.place);
  const Ref<Object> begin = walks ? passer.from->child(0) : passer.from;
  passer.place->setPosition(begin->position());
  passer.place->setRotation(begin->rotation());
  const Ref<Object> figure =
      showFigure(passer.row, (*Tables::me->dataTankM)[passer.row].weaponLine, passer.place);
  for (const Ref<Model>& model : figure->allBelow<Model>()) model->castsShadow = true;
  const int pose = luck_.whole(0, 10);
  figure->get<Animator>()->controller = walks      ? runAnimator
                                        : pose < 4 ? idelAnimator
                                        : pose < 7 ? idelAnimator2
                                                   : idelAnimator3;
  if (!walks) return;
  passer.walk = start(walk(passer.place, passer.from));
}

Routine LobbyRoleSet::walk(Ref<Object> passer, Ref<Object> way) {
  constexpr float kSpeed = 1.5f;
  for (int at = 0, step = 1;; at += step) {
    // Turns round at both ends: three points are walked as 0, 1, 2, 1, 0, 1. A way needs at least
    // two points, as a single one has no neighbour to turn to.
    if (at + step < 0 || at + step >= way->childCount()) step = -step;
    const Vec3 to = way->child(at + step)->position();
    const float time = glm::distance(passer->position(), to) / kSpeed;
    passer->lookAt(to);
    tweenPosition(*passer, to, time);
    // Two points in the same spot give a time of 0; the minimum still makes this endless loop
    // wait.
    co_await seconds(std::max(time, 0.1f));
  }
}

void LobbyRoleSet::NPCToMe() {
  for (Passer& passer : passers_) {
    passer.walk.stop();
    // No hero has row -1, so RoleToLobby won't redraw an emptied passer. drawEveryMinute isn't
    // stopped and fills the places again at its next draw.
    passer.row = -1;
    if (passer.place) clearPlace(*passer.place);
  }
}

}  // namespace game
