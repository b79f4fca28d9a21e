/*
 * Turns a queue of told events into the state of one frame, which the game then polls. Events are
 * taken in order until a button changes or a text follows a named key; the rest wait for the next
 * frame. Fingers live on between frames, and while there are none the left button stands in as a
 * touch.
 */
#include "engine/ui/input.h"

namespace eng {

bool Input::keyDown(std::string_view key) const {
  return std::ranges::find(keys_, key) != keys_.end();
}

void Input::moveFinger(const Told& told) {
  auto finger = std::ranges::find(fingers_, told.button, &Touch::id);
  if (finger == fingers_.end()) finger = fingers_.insert(finger, {told.button, told.phase, told.amount});
  finger->moved += told.amount - finger->position;
  finger->position = told.amount;
  // A finger that begins and moves in one frame still shows as Began; only Ended overrides that.
  if (finger->phase != Phase::Began || told.phase == Phase::Ended) finger->phase = told.phase;
}

void Input::beginFrame() {
  const Vec2 before = pointer_;
  changed_ = 0;
  wheel_ = 0;
  typed_.clear();
  keys_.clear();
  // An ended finger has been shown for one frame and goes; the others are still until told
  // otherwise.
  std::erase_if(fingers_, [](const Touch& finger) { return finger.phase == Phase::Ended; });
  for (Touch& finger : fingers_) finger = {finger.id, Phase::Still, finger.position};

  const auto isNamed = [](const std::string& key) { return key.size() > 1; };  // "Backspace", unlike "D"
  std::size_t taken = 0;
  while (taken < told_.size() && !changed_) {
    const Told& told = told_[taken];
    const bool isText = told.what == Told::What::Text;
    if (isText && std::ranges::any_of(keys_, isNamed)) break;  // a frame's text is taken up before its keys
    ++taken;
    switch (told.what) {
      case Told::What::Move:
        pointer_ = told.amount;
        break;
      case Told::What::Press:
      case Told::What::Release: {
        const unsigned now =
            told.what == Told::What::Press ? held_ | bit(told.button) : held_ & ~bit(told.button);
        // Pressing a button that is already held changes nothing, so it doesn't end the frame.
        changed_ = held_ ^ now;
        held_ = now;
        break;
      }
      case Told::What::Touch:
        moveFinger(told);
        break;
      case Told::What::Wheel:
        wheel_ += told.amount.y;
        break;
      case Told::What::Text:
        typed_ += told.text;
        break;
      case Told::What::Key:
        keys_.push_back(told.text);
        break;
    }
  }
  told_.erase(told_.begin(), told_.begin() + std::ptrdiff_t(taken));

  touches_ = fingers_;
  if (!fingers_.empty()) return;
  if (!buttonHeld(0) && !buttonUp(0)) return;
  // The pointer's way to where the press lands isn't part of the touch.
  const Vec2 moved = buttonDown(0) ? Vec2(0) : pointer_ - before;
  const Phase phase = buttonDown(0)      ? Phase::Began
                      : buttonUp(0)      ? Phase::Ended
                      : moved != Vec2(0) ? Phase::Moved
                                         : Phase::Still;
  touches_.push_back({0, phase, pointer_, moved});
}

}  // namespace eng
