// Numbers, text, colours and vectors.
#include <charconv>
#include <limits>
#include <nlohmann/json.hpp>

#include "engine/base/numbers.h"
#include "engine/base/palette.h"
#include "engine/base/text.h"
#include "engine/content/kind.h"
#include "engine/content/plain_kind.h"

namespace eng {

void reportMismatch(const Kind& expected, const Json& found, Reader& reader) {
  // Text that is not valid UTF-8 would make dump() throw; with `replace` it is shown with
  // substitute characters instead.
  std::string shown = found.dump(-1, ' ', false, Json::error_handler_t::replace);
  if (shown.size() > 40) shown = utf16Prefix(shown, 40) + "...";
  reader.wrong("expected " + expected.words() + ", found " + shown);
}

namespace {

// Succeeds only if the number fills the whole text: "12" passes, while "", "12a", " 12" and "+12"
// fail. FloatKind uses it too, so "1.5" passes there but not for a whole number.
template <class T>
bool parseWhole(std::string_view text, T& to) {
  const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), to);
  return error == std::errc() && end == text.data() + text.size();
}

/// From a number without a fraction, or its text.
bool wholeNumber(const Json& from, std::int64_t& to) {
  // Covers signed and unsigned JSON integers. Text goes through parseWhole, so the number 12.0 is
  // taken further down but the text "12.0" is not.
  if (from.is_number_integer()) return to = from.get<std::int64_t>(), true;
  if (from.is_string()) return parseWhole(from.get_ref<const std::string&>(), to);
  if (!from.is_number_float()) return false;
  const double number = from.get<double>();
  // 3.0 passes and 2.5 doesn't. Up to 1e15 a double still holds every whole number exactly, and
  // the cast below can't overflow.
  if (number != std::floor(number) || std::abs(number) > 1e15) return false;
  return to = std::int64_t(number), true;
}

// Takes true and false, the numbers 1 and 0, and either as text in upper or lower case.
class BoolKind final : public PlainKind<bool> {
 public:
  std::string words() const override { return "true or false"; }
  void read(const Json& from, void* value, Reader& reader) const override {
    bool& to = *static_cast<bool*>(value);
    if (from.is_boolean()) {
      to = from.get<bool>();
      return;
    }
    // A value that isn't text is compared by its JSON form: 1 becomes "1" and passes, 1.0 becomes
    // "1.0" and is reported.
    const std::string text = from.is_string() ? lowerCase(from.get_ref<const std::string&>()) : from.dump();
    if (text == "true" || text == "1")
      to = true;
    else if (text == "false" || text == "0")
      to = false;
    else
      reportMismatch(*this, from, reader);
  }
  void write(const void* value, Json& to) const override { to = *static_cast<const bool*>(value); }
};

template <class T>
class WholeKind final : public PlainKind<T> {
 public:
  std::string words() const override {
    constexpr auto kLow = std::numeric_limits<T>::min(), kHigh = std::numeric_limits<T>::max();
    const std::string number = "a whole number";
    // The range is told only for types narrower than int, such as "from -32768 to 32767" for 16
    // bits.
    return sizeof(T) >= sizeof(int)
               ? number
               : number + " from " + std::to_string(kLow) + " to " + std::to_string(kHigh);
  }
  void read(const Json& from, void* value, Reader& reader) const override {
    std::int64_t number = 0;
    // A number that doesn't fit changes in the cast and is refused: 70000 as 16 bits becomes 4464.
    // The field then keeps its old value.
    if (wholeNumber(from, number) && number == T(number))
      *static_cast<T*>(value) = T(number);
    else
      reportMismatch(*this, from, reader);
  }
  void write(const void* value, Json& to) const override { to = *static_cast<const T*>(value); }
};

class FloatKind final : public PlainKind<float> {
 public:
  std::string words() const override { return "a number"; }
  void read(const Json& from, void* value, Reader& reader) const override {
    float& to = *static_cast<float*>(value);
    // Whole JSON numbers count as floats too, so 2 and 2.0 read the same.
    if (from.is_number())
      to = from.get<float>();
    else if (!from.is_string() || !parseWhole(from.get_ref<const std::string&>(), to)) {
      reportMismatch(*this, from, reader);
    }
  }
  void write(const void* value, Json& to) const override {
    // The shortest text of a float: 0.1, not 0.10000000149011612.
    to = std::strtod(numberText(*static_cast<const float*>(value)).c_str(), nullptr);
  }
};

// A number is accepted where a text is wanted and stored as JSON prints it: 12 becomes "12".
// Booleans, null, lists and objects are reported.
class TextKind final : public PlainKind<std::string> {
 public:
  std::string words() const override { return "a text"; }
  void read(const Json& from, void* value, Reader& reader) const override {
    std::string& to = *static_cast<std::string*>(value);
    if (from.is_string())
      to = from.get_ref<const std::string&>();
    else if (from.is_number())
      to = from.dump();
    else
      reportMismatch(*this, from, reader);
  }
  void write(const void* value, Json& to) const override { to = *static_cast<const std::string*>(value); }
};

// The place of a name in `names_` is its number, and an empty name marks a number that is not in
// use. Given "None", "", "Big", "", the last is dropped; "Big" is then 2, and 1 is refused.
class EnumKind final : public Kind {
 public:
  // Copies the names, so the views need to last only for this call.
  EnumKind(std::size_t bytes, std::vector<std::string_view> names) : bytes_(bytes) {
    for (const std::string_view name : names) names_.emplace_back(name);
    while (!names_.empty() && names_.back().empty()) names_.pop_back();
  }
  std::string words() const override {
    std::string words = "one of";
    for (const std::string& name : names_) {
      if (!name.empty()) words += ' ' + name;
    }
    return words;
  }
  void read(const Json& from, void* value, Reader& reader) const override {
    std::int64_t number = 0;
    // Numbers come first, also those written as text: "2" means the third name and is not looked
    // up as a name.
    if (!wholeNumber(from, number)) {
      if (!from.is_string()) return reportMismatch(*this, from, reader);
      const auto& name = from.get_ref<const std::string&>();
      // Without the check for an empty text, "" would match a gap in the numbering.
      const auto found = name.empty() ? names_.end() : std::find(names_.begin(), names_.end(), name);
      if (found == names_.end()) return reportMismatch(*this, from, reader);
      number = found - names_.begin();
    } else if (number < 0 || number >= std::int64_t(names_.size()) || names_[std::size_t(number)].empty()) {
      // Refuses negative numbers, those past the last name, and the gaps.
      return reportMismatch(*this, from, reader);
    }
    // Writes just as many bytes as the enumeration has, so that the fields next to it stay
    // untouched. Sizes other than 1 and 2 are treated as int.
    if (bytes_ == 1)
      *static_cast<std::int8_t*>(value) = std::int8_t(number);
    else if (bytes_ == 2)
      *static_cast<std::int16_t*>(value) = std::int16_t(number);
    else
      *static_cast<int*>(value) = int(number);
  }
  // Stores the number and not the name; read() takes it back as long as it has a name.
  void write(const void* value, Json& to) const override {
    if (bytes_ == 1)
      to = int(*static_cast<const std::int8_t*>(value));
    else if (bytes_ == 2)
      to = int(*static_cast<const std::int16_t*>(value));
    else
      to = *static_cast<const int*>(value);
  }
  // An enumeration refers to nothing in the copied tree, so its bytes are enough and the map is
  // not needed.
  void copy(const void* from, void* to, const CopyMap&) const override { std::memcpy(to, from, bytes_); }

 private:
  std::size_t bytes_;
  std::vector<std::string> names_;
};

class ColorKind final : public PlainKind<Color> {
 public:
  std::string words() const override { return "a colour such as \"#FFE664\" or \"gold\""; }
  void read(const Json& from, void* value, Reader& reader) const override {
    Color& to = *static_cast<Color*>(value);
    if (from.is_string()) {
      if (const auto color = parseColor(from.get_ref<const std::string&>())) {
        to = *color;
        return;
      }
    } else if (from.is_array() && (from.size() == 3 || from.size() == 4)) {
      // Starting from a fresh Color gives a list of three numbers the default alpha, not the one
      // that the field had before.
      to = Color();
      float* const channels[] = {&to.r, &to.g, &to.b, &to.a};
      // Each channel is checked by itself, so one list can lead to several reports.
      for (std::size_t i = 0; i < from.size(); ++i) floatKind().read(from[i], channels[i], reader);
      return;
    }
    // Reached by a text that parseColor doesn't know, by a list of another length, and by any
    // other type. `to` is unchanged then.
    reportMismatch(*this, from, reader);
  }
  void write(const void* value, Json& to) const override {
    to = colorText(*static_cast<const Color*>(value));
  }
};

/// A list of numbers, or one number for all.
template <class Vector, int size>
class VectorKind final : public PlainKind<Vector> {
 public:
  std::string words() const override { return "a list of " + std::to_string(size) + " numbers"; }
  void read(const Json& from, void* value, Reader& reader) const override {
    Vector& to = *static_cast<Vector*>(value);
    if (from.is_number())
      to = Vector(from.get<float>());
    else if (!from.is_array() || from.size() != size)
      reportMismatch(*this, from, reader);
    else {
      // Needs a Vector whose operator[] returns a reference to a float, since the float kind
      // writes through its address.
      for (int i = 0; i < size; ++i) floatKind().read(from[std::size_t(i)], &to[i], reader);
    }
  }
  void write(const void* value, Json& to) const override {
    to = Json::array();
    for (int i = 0; i < size; ++i)
      floatKind().write(&(*static_cast<const Vector*>(value))[i], to.emplace_back());
  }
};

// Makes one object per type at the first call and keeps it until the program ends. References to
// it can therefore be stored, and static initialisers in other files may ask for a kind in any
// order.
template <class Type>
const Kind& only() {
  static const Type kind;
  return kind;
}

}  // namespace

const Kind& boolKind() {
  return only<BoolKind>();
}
const Kind& int16Kind() {
  return only<WholeKind<std::int16_t>>();
}
const Kind& intKind() {
  return only<WholeKind<int>>();
}
const Kind& floatKind() {
  return only<FloatKind>();
}
const Kind& textKind() {
  return only<TextKind>();
}
const Kind& colorKind() {
  return only<ColorKind>();
}
const Kind& vec2Kind() {
  return only<VectorKind<Vec2, 2>>();
}
const Kind& vec3Kind() {
  return only<VectorKind<Vec3, 3>>();
}

// The caller owns the result and must keep it as long as references to it are in use; KindOf holds
// it in a static.
std::unique_ptr<Kind> makeEnumKind(std::size_t bytes, std::vector<std::string_view> names) {
  return std::make_unique<EnumKind>(bytes, std::move(names));
}

}  // namespace eng
