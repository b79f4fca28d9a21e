/*
 * Edits one line of text, kept as UTF-8 in `text_` but changed as UTF-32, so that `caret_` counts
 * code points. Each change of the text ends in setSilently(), which cuts it and keeps the caret
 * within it; set() tells the listeners only if something is different afterwards. The caret, the
 * scrolling and the place of a press are all measured by widthBefore() on the text as shown. The
 * scrolling isn't stored: it follows from the caret.
 */
#include "engine/base/palette.h"
#include "engine/base/text.h"
#include "engine/content/texts.h"
#include "engine/scene/object.h"
#include "engine/ui/change.h"
#include "engine/ui/ui.h"

namespace eng {
namespace {

constexpr float kPadding = 18;  // canvas units at the left and right

std::string utf8(std::u32string_view letters) {
  std::string text;
  for (const char32_t letter : letters) text += toUtf8(letter);
  return text;
}

/// The text input that follows beside this one; the first one follows the last.
Ref<TextInput> nextInForm(const TextInput& input) {
  const Ref<Object> form = input.object().parent();
  // With four children and this one at place 2, it tries 3, 0 and 1, never this one itself.
  for (int step = 1; form && step < form->childCount(); ++step) {
    const int place = (input.object().siblingIndex() + step) % form->childCount();
    const Ref<TextInput> next = form->child(place)->get<TextInput>();
    if (next && next->working() && next->clickable) return next;
  }
  return {};
}

}  // namespace

void TextInput::set(const std::string& text) {
  const std::string before = text_;
  setSilently(text);
  if (text_ != before) tellChange<const std::string&>(*this, change, text_, onChange, text_);
}

void TextInput::setSilently(const std::string& text) {
  text_ = maxLength > 0 ? utf16Prefix(text, maxLength) : text;
  caret_ = std::min(caret_, toUtf32(text_).size());
}

bool TextInput::hasFocus() const {
  return world().ui().focus == Ref<const TextInput>(this);
}

void TextInput::type(std::string_view typed) {
  std::string fitting(typed);
  // Counted in UTF-16 units: 8 of 10 leave room for 2. What doesn't fit is dropped from the typed
  // text, not from the end of the old one.
  if (maxLength > 0) fitting = utf16Prefix(typed, std::max(0, maxLength - utf16Length(text_)));
  const std::u32string added = toUtf32(fitting);
  std::u32string letters = toUtf32(text_);
  letters.insert(caret_, added);
  // Moved before set(), whose listeners may shorten the text and so pull the caret back.
  caret_ += added.size();
  set(utf8(letters));
}

void TextInput::key(std::string_view name) {
  std::u32string letters = toUtf32(text_);
  if (name == "Left" && caret_ > 0) --caret_;
  if (name == "Right" && caret_ < letters.size()) ++caret_;
  if (name == "Home") caret_ = 0;
  if (name == "End") caret_ = letters.size();
  if (name == "Backspace" && caret_ > 0) set(utf8(letters.erase(--caret_, 1)));
  if (name == "Delete" && caret_ < letters.size()) set(utf8(letters.erase(caret_, 1)));
  // Given up before the listeners of Enter run, so that they can put the focus elsewhere.
  if (name == "Escape" || name == "Return" || name == "Keypad Enter") world().ui().focus = {};
  if (name == "Return" || name == "Keypad Enter")
    tellChange<const std::string&>(*this, enter, "", onEnter, text_);
  if (name != "Tab") return;
  if (const Ref<TextInput> next = nextInForm(*this)) {
    world().ui().focus = next;
    next->key("End");
  }
}

void TextInput::pointerDown(const Pointer& pointer) {
  PressWidget::pointerDown(pointer);
  if (!clickable) return;
  // Worked out before the loop below changes `caret_`, on which scrolled() depends. In a rectangle
  // 200 wide with its pivot in the middle, unscrolled text starts at -100 + 18 = -82.
  const float left = -object().rect().pivot.x * object().rectSize().x + kPadding - scrolled();
  const float x = world().ui().screenToLocal(pointer.screen, object()).x - left;
  world().ui().focus = this;
  // Before the letter whose middle is right of the pointer
  const std::size_t count = toUtf32(text_).size();
  for (caret_ = 0; caret_ < count && (widthBefore(caret_) + widthBefore(caret_ + 1)) / 2 < x;) ++caret_;
}

std::string TextInput::shown() const {
  std::string dots;
  // One dot for each letter, so that caret positions hold for the dots too.
  for (std::size_t i = 0; secret && i < toUtf32(text_).size(); ++i) dots += "•";
  return secret ? dots : text_;
}

float TextInput::widthBefore(std::size_t letter) const {
  const std::u32string letters = toUtf32(shown()).substr(0, letter);
  return layOutText(utf8(letters), {.size = size, .tagged = false}).size.x;
}

float TextInput::scrolled() const {
  // A rectangle 200 wide leaves 164 for the text. With 190 before the caret it scrolls by 26, and
  // caretX() gives 18 + 190 - 26 = 182, the right end of that room.
  return std::max(0.f, widthBefore(caret_) - (object().rectSize().x - 2 * kPadding));
}

float TextInput::caretX() const {
  return kPadding + widthBefore(caret_) - scrolled();
}

TextLayout TextInput::layout() const {
  const Color color = text_.empty() ? Color::hex(palette::kText, 0.6f) : Color{};
  TextLayout layout = layOutText(text_.empty() ? world().assets().texts().shown(placeholder) : shown(),
                                 {.size = size, .color = color, .tagged = false});
  const Vec2 shift{kPadding - scrolled(), -(object().rectSize().y - layout.size.y) / 2};
  for (TextLayout::Letter& letter : layout.letters) letter.at += shift;
  for (TextLayout::Line& line : layout.lines) line.baseline += shift.y;
  return layout;
}

}  // namespace eng
