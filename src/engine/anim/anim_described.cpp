// What content says about animation.
#include "engine/anim/animator.h"
#include "engine/anim/tween.h"
#include "engine/content/record.h"

namespace eng {

COMPONENT(Animator) {
  FIELD(controller);
  FIELD(speed);
}

COMPONENT(Tween) {
  FIELD(what);
  FIELD(from);
  FIELD(to);
  FIELD(duration);
  FIELD(ease);
  FIELD(loop);
}

RECORD(AnimatorController) {
  FIELD(name);
  FIELD(states);
  FIELD(transitions);
}

RECORD(AnimatorState) {
  FIELD(name);
  FIELD(length);
  FIELD(loop);
  FIELD(events);
  FIELD(tracks);
  FIELD(transitions);
}

RECORD(Transition) {
  FIELD(trigger);
  FIELD(to);
}

RECORD(ClipEvent) {
  FIELD(time);
  // Unlike the other fields, the action gets an extra mark, as it holds the name of something to
  // call rather than plain text.
  FIELD(action).action();
  FIELD(argument);
}

RECORD(Track) {
  FIELD(part);
  FIELD(keys);
}

RECORD(PoseKey) {
  FIELD(time);
  // Content writes the four pose values directly on the key, though in memory they sit one level
  // deeper, in `pose`.
  FIELD_AS("offset", pose.offset);
  FIELD_AS("angles", pose.angles);
  FIELD_AS("scale", pose.scale);
  FIELD_AS("alpha", pose.alpha);
}

}  // namespace eng
