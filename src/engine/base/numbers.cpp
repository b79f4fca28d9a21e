/*
 * Rounds floats and turns numbers into text and back. The conversions use to_chars and from_chars,
 * which ignore the locale, so the decimal sign is a point everywhere. Both roundings to int end in
 * clampedToInt(), and both parsers build on parseWhole().
 */
#include "engine/base/numbers.h"

#include <charconv>
#include <limits>

namespace eng {
namespace {

int clampedToInt(float whole) {
  using Limits = std::numeric_limits<int>;
  // NaN would fail both comparisons below and reach the cast, which is undefined for it.
  if (std::isnan(whole)) return 0;
  // As a float the largest int becomes 2147483648, one too many, so equality must be caught too.
  if (whole >= float(Limits::max())) return Limits::max();
  if (whole <= float(Limits::min())) return Limits::min();
  return int(whole);
}

template <class Number>
bool parseWhole(std::string_view text, Number& to) {
  Number number{};
  const char* end = text.data() + text.size();
  const auto [stop, error] = std::from_chars(text.data(), end, number);
  // Stopping early means that something follows the number, as in "12px". Empty text and leading
  // spaces fail as well.
  if (error != std::errc{} || stop != end) return false;
  to = number;
  return true;
}

}  // namespace

int roundHalfEven(float value) {
  // In the default rounding mode 2.5 becomes 2 and 3.5 becomes 4.
  return clampedToInt(std::nearbyint(value));
}

int truncated(float value) {
  return clampedToInt(std::trunc(value));
}

float roundTo(float value, int decimals) {
  constexpr std::array<float, 7> kFactors{1, 10, 100, 1000, 10'000, 100'000, 1'000'000};
  const float factor = kFactors[std::size_t(std::clamp(decimals, 0, 6))];
  // Dividing in double precision gives the float nearest to the decimal.
  return float(double(std::nearbyint(value * factor)) / double(factor));
}

std::string numberText(float value) {
  if (!std::isfinite(value)) return std::isnan(value) ? "NaN" : value > 0 ? "Infinity" : "-Infinity";
  // Rounded to 7 digits first; the result is then the shortest text of the nearest double.
  std::array<char, 400> text;
  // 0.1f is really 0.10000000149; seven digits make it 1.000000e-01, which reads back as the
  // double 0.1 and prints as "0.1".
  auto end =
      std::to_chars(text.data(), text.data() + text.size(), value, std::chars_format::scientific, 6).ptr;
  double rounded = 0;
  std::from_chars(text.data(), end, rounded);
  // Catches negative zero too, which would print as "-0".
  if (rounded == 0) return "0";
  end = std::to_chars(text.data(), text.data() + text.size(), rounded, std::chars_format::fixed).ptr;
  return {text.data(), end};
}

std::string fixedText(double value, int decimals) {
  std::array<char, 400> text;
  const auto [end, error] =
      std::to_chars(text.data(), text.data() + text.size(), value, std::chars_format::fixed, decimals);
  return {text.data(), end};
}

bool parseNumber(std::string_view text, int& to) {
  return parseWhole(text, to);
}

bool parseNumber(std::string_view text, float& to) {
  float number = 0;
  // from_chars also accepts "inf" and "nan", which are refused here.
  if (!parseWhole(text, number) || !std::isfinite(number)) return false;
  to = number;
  return true;
}

}  // namespace eng
