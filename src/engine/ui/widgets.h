// What the interface is made of.
#pragma once

#include <string>
#include <vector>

#include "engine/base/event.h"
#include "engine/base/palette.h"
#include "engine/content/assets.h"
#include "engine/text/text_layout.h"
#include "engine/ui/widget.h"

namespace eng {

/// Text with the tags of text_layout.h. A term, which begins with "L_", is shown in the player's language.
class Label final : public Widget {
 public:
  std::string text;
  float size = 24;  ///< canvas units
  Color color;
  bool bold = false;
  Align align = Align::Left;
  enum class Vertical { Top, Middle, Bottom } vertical = Vertical::Middle;
  bool wraps = true;    ///< at the rectangle's width
  bool shrinks = true;  ///< smaller letters (down to 60 %) rather than text that sticks out
  float outline = 0;    ///< width of a line around the letters, for text over the scene
  Color outlineColor = Color::hex(0x141D2E, 0.9f);
  bool takesPointer = false;

  /// What the player reads: translated, without tags.
  std::string shownText() const;
  /// Width and height that the text needs in full size.
  Vec2 measured() const;
  /// The letters as they are drawn, seen from the upper left corner of the rectangle. Kept until something
  /// changes.
  const TextLayout& layout() const;

  bool catchesPointer() const override { return takesPointer; }

 private:
  struct Request {  ///< what a layout was made for, besides the text
    TextStyle style;
    Vec2 room{0, 0};
    Vertical vertical = Vertical::Middle;
    bool shrinks = false;
    bool operator==(const Request&) const = default;
  };
  mutable std::string laidOutText_;
  mutable Request laidOutFor_;
  mutable TextLayout layout_;
  mutable Vec2 measured_{0, 0};
};

/// How a picture is drawn besides its colours.
enum class Material { Normal, Gray, GrayBlue };

/// A sprite, or a drawn shape of the theme such as "panel" or "cell".
class Image final : public Widget {
 public:
  SpriteRef sprite;
  /// A style of the theme that fills the rectangle below the sprite; empty: none.
  std::string shape;
  Color tint;
  Material material = Material::Normal;
  float fill = 1;  ///< the share that is drawn
  enum class Fill { Right, Up, Clockwise } fillTowards = Fill::Right;
  bool takesPointer = true;

  bool catchesPointer() const override { return takesPointer; }
};

/// Pressed by the pointer, or by code even when it is hidden or not clickable.
class Button final : public PressWidget {
 public:
  /// What content binds, "UI_PopCom.BtnCloseSet". Runs before the listeners; clearing those leaves it alone.
  std::string click;
  Event<> onClick;

  /// Listeners that are added or removed meanwhile count from the next press on.
  void press();

 private:
  void pointerClicked(const Pointer&) override;
};

// The following tell what content binds as `change`, and then their listeners, when their value really
// changes, whoever changes it. An action with an argument gets the value as text.

class Toggle final : public PressWidget {
 public:
  bool isOn() const { return on_; }
  void set(bool on);
  void setSilently(bool on);

  std::string change;
  Event<bool> onChange;
  Ref<Object> mark;  ///< shown while on
  /// Of the toggles with one group under one parent, one is on: a press on it doesn't switch it off.
  std::string group;

 private:
  friend struct WidgetFields;
  void pointerClicked(const Pointer&) override;
  void workingChanged(bool working) override;
  void switchTo(bool on, bool tells);
  bool on_ = false;
};

class Slider final : public PressWidget {
 public:
  float value() const { return value_; }
  /// Clamped to the range.
  void set(float value);
  void setSilently(float value);
  /// The value as a share of the range.
  float share() const;

  float low = 0, high = 1;
  bool whole = false;    ///< whole numbers only
  bool movable = false;  ///< by the pointer; otherwise it is a bar
  Color fillColor = Color::hex(palette::kAccent);
  std::string change;
  Event<float> onChange;

  bool catchesPointer() const override { return movable && PressWidget::catchesPointer(); }

 private:
  friend struct WidgetFields;
  void pointerDown(const Pointer& pointer) override;
  bool wantsDrag(const Pointer&) const override { return movable && clickable; }
  void dragged(const Pointer& pointer) override;
  float value_ = 0;
};

/// One line that the player edits while it has the focus.
class TextInput final : public PressWidget {
 public:
  const std::string& text() const { return text_; }
  /// Cut to the longest length.
  void set(const std::string& text);
  void setSilently(const std::string& text);

  float size = 24;  ///< canvas units
  std::string placeholder;
  int maxLength = 0;  ///< in UTF-16 units; 0: no limit
  bool secret = false;
  std::string change;
  std::string enter;  ///< action of the Enter key, as that of the button beside
  Event<const std::string&> onChange;
  Event<const std::string&> onEnter;

  bool hasFocus() const;
  /// The letters as they are drawn, seen from the upper left corner of the rectangle.
  TextLayout layout() const;
  /// Left of which letter the player writes, as a distance from the left side of the rectangle.
  float caretX() const;

  // Called by the interface while it has the focus
  void type(std::string_view text);
  void key(std::string_view name);

 private:
  friend struct WidgetFields;
  void pointerDown(const Pointer& pointer) override;
  std::string shown() const;
  float widthBefore(std::size_t letter) const;
  float scrolled() const;

  std::string text_;
  std::size_t caret_ = 0;  ///< in letters from the start
};

/// Shows the chosen option. A press opens the list of all, which lies over everything else: buttons named
/// "option0", "option1" and so on.
class DropDown final : public PressWidget {
 public:
  std::vector<std::string> options;
  int value() const { return value_; }
  void set(int value);
  void setSilently(int value) { value_ = value; }

  float size = 24;  ///< of the letters
  std::string change;
  Event<int> onChange;

  bool isOpen() const { return bool(list_); }
  void open();
  void close();

 private:
  friend struct WidgetFields;
  void pointerClicked(const Pointer&) override;
  void workingChanged(bool working) override;
  Ref<Object> list_;  ///< with a curtain that closes it
  int value_ = 0;
};

}  // namespace eng
