/*
 * Locks a button for some seconds, writes the time left on it, and gives back caption and clicks
 * through a Finally tied to `owner`.
 */
#include "ui/resting_button.h"

#include "engine/base/finally.h"

namespace game {

Routine restButton(const Behaviour& owner, Ref<Button> button, int seconds, std::string caption) {
  const Ref<Label> text = button->object().getBelow<Label>();
  button->clickable = false;
  const Finally ready(owner, [button, text, caption] {
    if (!button || !text) return;
    text->text = caption;
    button->clickable = true;
  });
  // 3 shows "3", "2", "1"; zero or less restores at once.
  for (int left = seconds; left > 0 && text; --left) {
    text->text = std::to_string(left);
    co_await eng::seconds(1);
  }
}

}  // namespace game
