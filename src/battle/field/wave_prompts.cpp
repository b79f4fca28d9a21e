/*
 * Runs the prompts around a wave: the button that calls it early, marks along its route, a warning
 * line and a ring around the next control. NextWaveButtonTimr keeps the share of time that is over
 * in _nowNextfillAmount, and ToNextWave turns that share into gold. Routines and timers are
 * started on GameManager, since this struct is no behaviour itself.
 */
#include "battle/field/wave_prompts.h"

#include "battle/enemies/enemy_open.h"
#include "battle/enemies/routes.h"
#include "battle/field/game_manager.h"
#include "battle/field/smear_move.h"
#include "engine/anim/animator.h"
#include "engine/ui/ui.h"
#include "rules/battle_economy.h"

namespace game {

namespace {

constexpr int kMarks = 2;
constexpr float kMarksApart = 2.5f;  ///< seconds
constexpr float kButtonStep = 0.1f;  ///< seconds

}  // namespace

Routine WavePrompts::NextWaveButtonTimr(float time) {
  const Ref<Image> passed = advanceButton->child("over")->get<Image>();
  // Whole seconds in tenths: 20.7 gives 200 steps. Below one second there are none, so nothing is
  // divided by zero.
  const int steps = int(time) * 10;
  passed->fill = 0;
  // Ends early once ToNextWave hides the button, so it must be active before this starts. The
  // share stays below 1; with 200 steps the last is 0.995.
  for (int i = 0; i < steps && advanceButton->active(); ++i) {
    passed->fill = _nowNextfillAmount = float(i) / float(steps);
    co_await battleSeconds(kButtonStep);
  }
}

void WavePrompts::ToNextWave() {
  EnemyOpen::me->b_canNextOpen = true;
  Vec2 place{0, 0};
  // Needs the button while it is still shown, so hiding it comes last.
  world().ui().screenPointOf(*advanceButton, place);
  GameManager::gameManager->GetGold(nextWaveGold(_nowNextfillAmount), place);
  advanceButton->setActive(false);
}

void WavePrompts::MarkSmear(int routeID) {
  GameManager::gameManager->start(MarkSmearIE(routeID, kMarks));
}

Routine WavePrompts::MarkSmearIE(int routeID, int count) {
  for (; count > 0; --count) {
    MarkSmearCreat(routeID);
    co_await seconds(kMarksApart);
  }
}

void WavePrompts::MarkSmearCreat(int routeID) const {
  const Route& route = GetWaypointManager::me->GetOne(routeID);
  const Ref<Object> mark = world().copy(smear, route.at(0));
  mark->setActive(true);
  mark->get<SmearMove>()->waypoints = route;
}

Ref<Object> WavePrompts::ShowGuideLight(const Ref<Object>& target) const {
  const Ref<Object> ring = world().copy(nowLight, target);
  const auto end = [ring] {
    // The caller holds the ring too and may have destroyed it already. On a target that is neither
    // button nor toggle, it stays until the caller does so.
    if (ring) ring->destroy();
  };
  if (const Ref<Button> button = target->get<Button>()) button->onClick.add(*ring, end);
  if (const Ref<Toggle> toggle = target->get<Toggle>()) toggle->onChange.add(*ring, [end](bool) { end(); });
  return ring;
}

void WavePrompts::CallWarning(const std::string& des, const Color& color, float life, int aniType) {
  const Ref<Label> text = t_warning->getBelow<Label>();
  text->text = des;
  text->color = color;
  // Otherwise the timer of the last line would hide this one too early: after a line of 6 seconds,
  // one that comes at second 5 would vanish after one.
  co_warning.stop();
  t_warning->setActive(false);  // its movement begins anew
  t_warning->setActive(true);
  t_warning->get<Animator>()->setTrigger(aniType == 0 ? "Awake" : aniType == 1 ? "Up" : "3");
  co_warning = GameManager::gameManager->later(life, [this] { t_warning->setActive(false); });
}

}  // namespace game
