// What the interface is made of. A widget draws inside its object's rectangle.
#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/base/event.h"
#include "engine/base/math.h"
#include "engine/content/assets.h"
#include "engine/scene/component.h"

namespace eng {

enum class Align { Left, Center, Right };

/// Text with the tags <color=#RRGGBB>, <#RRGGBB>, <size=85%>, <size=25>, <b>, <br>. Runs of blanks are kept.
class Label final : public Component {
 public:
  std::string text;
  float size = 24;  ///< canvas units
  Color color;
  bool bold = false;
  Align align = Align::Left;
  enum class Vertical { Top, Middle, Bottom } vertical = Vertical::Middle;
  bool wraps = true;       ///< at the rectangle's width
  bool shrinks = true;     ///< smaller letters (down to 60 %) rather than text that is cut off
  float outline = 0;       ///< width of a dark line around the letters, for text over the scene
  bool takesPointer = false;

  /// Width and height of the laid out text.
  Vec2 measured() const;
};

/// How a picture is drawn besides its colours.
enum class Material { Normal, Gray, GrayBlue };

/// A sprite, or a drawn shape of the theme such as "panel" or "cell".
class Image final : public Component {
 public:
  SpriteRef sprite;
  /// A style of the theme that fills the rectangle below the sprite; empty: none.
  std::string shape;
  Color tint;
  Material material = Material::Normal;
  float fill = 1;  ///< the share that is drawn
  enum class Fill { Right, Up, Clockwise } fillTowards = Fill::Right;
  bool takesPointer = true;
};

/// Pressed by the pointer, or by code even when it is hidden or not clickable.
class Button final : public Component {
 public:
  /// What content binds, "UI_PopCom.BtnCloseSet". Runs before the listeners; clearing those leaves it alone.
  std::string click;
  Event<> onClick;
  bool clickable = true;

  void press();
};

class Toggle final : public Component {
 public:
  bool isOn() const { return on_; }
  /// Tells the listeners when the value really changes.
  void set(bool on);
  void setSilently(bool on) { on_ = on; }

  std::string change;  ///< bound by content, like Button::click; called with "1" or "0" if it takes an argument
  Event<bool> onChange;
  Ref<Object> mark;     ///< shown while on
  std::string group;    ///< of the toggles of one group under one parent, one is on
  bool clickable = true;

 private:
  friend struct WidgetFields;
  bool on_ = false;
};

class Slider final : public Component {
 public:
  float value() const { return value_; }
  /// Clamped to the range; tells the listeners when the value really changes.
  void set(float value);
  void setSilently(float value);

  float low = 0, high = 1;
  bool whole = false;       ///< whole numbers only
  bool movable = false;     ///< by the pointer; otherwise it is a bar
  Color fillColor = Color::hex(0x7EBFEA);
  std::string change;
  Event<float> onChange;

 private:
  friend struct WidgetFields;
  float value_ = 0;
};

class TextInput final : public Component {
 public:
  const std::string& text() const { return text_; }
  /// Tells the listeners when the text really changes, whoever changes it.
  void set(std::string text);
  void setSilently(std::string text) { text_ = std::move(text); }

  std::string placeholder;
  int maxLength = 0;  ///< in UTF-16 units; 0: no limit
  bool secret = false;
  std::string change;
  Event<const std::string&> onChange;
  Event<const std::string&> onEnter;

 private:
  friend struct WidgetFields;
  std::string text_;
};

class DropDown final : public Component {
 public:
  std::vector<std::string> options;
  int value() const { return value_; }
  void set(int value);
  void setSilently(int value) { value_ = value; }

  std::string change;
  Event<int> onChange;

 private:
  friend struct WidgetFields;
  int value_ = 0;
};

/// Shows a part of its content and eases it back into bounds. Its first child is the content.
class ScrollArea final : public Component {
 public:
  bool horizontal = false;
  bool vertical = true;
  Vec2 velocity{0, 0};
};

/// Puts the active children in order, in a row, a column or a grid. Spacing may be negative.
class Flow final : public Component {
 public:
  enum class Direction { Row, Column, Grid } direction = Direction::Column;
  Vec2 spacing{0, 0};
  Vec2 cell{0, 0};  ///< the size given to each child; 0: the child keeps its own
  float padding = 0;
  int columns = 0;  ///< of a grid; 0: as many as fit
  bool fits = false;  ///< the rectangle takes the size of its content
  enum class Place { Start, Middle, End } place = Place::Start;
};

}  // namespace eng
