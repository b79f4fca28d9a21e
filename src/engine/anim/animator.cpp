/*
 * Plays the states of a shared controller. advance() spends a frame's seconds in steps, each going
 * to the next event or the clip's end, and takes due transitions on the way. The position lives in
 * moment_, which moment() starts afresh when the controller was replaced, so reads go through
 * moment() or clip(). Triggers are kept apart from it and outlast jumps and new controllers.
 */
#include "engine/anim/animator.h"

#include <algorithm>

#include "engine/content/actions.h"
#include "engine/scene/object.h"

namespace eng {

namespace {

/// Clips without a length would go round for ever in one frame.
float lengthOf(const AnimatorState& clip) {
  return std::max(clip.length, 0.001f);
}

}  // namespace

Animator::Moment& Animator::moment() const {
  // moment_ shares ownership of the old controller, so a new one can't turn up at the same address
  // and pass for it.
  if (moment_.in != controller) moment_ = {controller};
  return moment_;
}

const AnimatorState* Animator::clip() const {
  return controller && !controller->states.empty() ? &controller->states[moment().state] : nullptr;
}

float Animator::normalizedTime() const {
  const AnimatorState* const now = clip();
  // Three full rounds and 0.5 s into a clip of 2 s give 3.25.
  return now ? float(moment().rounds) + moment().time / lengthOf(*now) : 0;
}

void Animator::setTrigger(std::string_view name) {
  const auto uses = [&](const auto& from) {
    return std::ranges::find(from.transitions, name, &Transition::trigger) != from.transitions.end();
  };
  // A name is stored once at most and never empty, since an empty trigger stands for the clip's
  // end in dueTransition().
  if (!controller || name.empty() || triggerIsSet(name)) return;
  if (uses(*controller) || std::ranges::any_of(controller->states, uses)) triggers_.emplace_back(name);
}

bool Animator::triggerIsSet(std::string_view name) const {
  return std::ranges::find(triggers_, name) != triggers_.end();
}

bool Animator::play(std::string_view state) {
  if (!controller) return false;
  const auto found = std::ranges::find(controller->states, state, &AnimatorState::name);
  if (found == controller->states.end()) return false;
  moment_ = {controller, std::size_t(found - controller->states.begin())};
  return true;
}

void Animator::workingChanged(bool working) {
  if (working) moment_ = {controller};
}

const Transition* Animator::dueTransition(bool atEnd) const {
  // Needs a clip. The state's own transitions come before those from any state, and within a list
  // the first that is due wins.
  for (const auto* transitions : {&clip()->transitions, &controller->transitions}) {
    for (const Transition& transition : *transitions) {
      if (transition.trigger.empty() ? atEnd : triggerIsSet(transition.trigger)) return &transition;
    }
  }
  return nullptr;
}

void Animator::advance(float seconds) {
  float left = seconds * speed;
  // One frame may pass several events, rounds and states, and an event may change all that is read here.
  while (left > 0 && speed > 0 && working() && clip()) {
    const AnimatorState& now = *clip();
    Moment& at = moment();
    const float length = lengthOf(now);
    const bool eventsAreOver = at.nextEvent == now.events.size();
    const bool atEnd = eventsAreOver && at.time >= length;
    if (const Transition* transition = dueTransition(atEnd)) {
      // The trigger is used up even if play() then finds no such state, which also drops the rest
      // of the frame.
      resetTrigger(transition->trigger);
      if (!play(transition->to)) return;
      continue;
    }
    if (atEnd) {
      if (!now.loop) return;
      // `left` stays as it is, so time beyond the end flows into the next round instead of being
      // lost.
      at = {controller, at.state, 0, at.rounds + 1};
      continue;
    }
    // An event placed after the end is raised at the end: one at 1.4 in a clip of length 1 comes
    // at 1.
    const float next = eventsAreOver ? length : std::min(now.events[at.nextEvent].time, length);
    if (next - at.time > left) {
      at.time += left;
      return;
    }
    // An event listed behind the current time neither gives time back nor turns the clip back; it
    // is raised at once.
    left -= std::max(next - at.time, 0.f);
    at.time = std::max(next, at.time);
    // The action may call play() or replace the controller, which can free the event. So it gets a
    // copy, and the count goes up before the call.
    if (!eventsAreOver) raise(ClipEvent(now.events[at.nextEvent++]));
  }
}

void Animator::raise(const ClipEvent& event) {
  guarded(*this, [&] {
    if (event.action == "on" || event.action == "off") {
      object().find(event.argument)->setActive(event.action == "on");
    } else {
      callAction(object(), event.action, event.argument);
    }
  });
}

}  // namespace eng
