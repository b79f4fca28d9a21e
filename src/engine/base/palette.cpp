/*
 * Turns colour text into a Color and a Color back into text. parseColor searches one constant
 * table of names first and reads hexadecimal digits only when no name fits. colorText writes
 * digits only, in a form that parseColor accepts.
 */
#include "engine/base/palette.h"

#include <charconv>

namespace eng {

namespace {

struct Named {
  std::string_view name;
  std::uint32_t rgb;
};
// Names are compared exactly, case included, from the top down, so the first of two equal names
// would win.
constexpr Named kPalette[] = {
    // Interface
    {"panel", palette::kPanel},
    {"panelLit", palette::kPanelLit},
    {"well", palette::kWell},
    {"text", palette::kText},
    {"white", 0xFFFFFF},
    {"accent", palette::kAccent},
    {"warning", palette::kWarning},
    {"gold", palette::kGold},
    {"confirm", palette::kConfirm},
    {"hard", palette::kHard},
    {"nightmare", palette::kNightmare},
    {"quality0", kQualityColors[0]},
    {"quality1", kQualityColors[1]},
    {"quality2", kQualityColors[2]},
    {"quality3", kQualityColors[3]},
    {"quality4", kQualityColors[4]},
    // Figures and map
    {"metal", 0xE2AB44},
    {"campA", 0x2FD0C0},
    {"campADark", 0x1B8F8E},
    {"campB", 0xFFB23E},
    {"campBDark", 0xC77A1E},
    {"grass", 0x8FAE7C},
    {"meadow", 0x95B381},
    {"route", 0xCDB586},
    {"curb", 0xB9A888},
    {"block", 0x75869F},
    {"cap", 0xCABFA8},
    {"earth", 0x9A7A5C},
    {"beach", 0xDFCF9F},
    {"sea", 0x3B6A8C},
    {"shallows", 0x79AEBF},
    {"foam", 0xCFE6EA},
    {"pine", 0x3F7668},
    {"leaf", 0x86B36E},
    {"autumn", 0xD99A54},
    {"enemy", 0x6A3F6B},
    {"enemyDark", 0x472A4D},
    {"enemyLight", 0x8D5787},
    {"horn", 0xE6D6BD},
    // Tiles behind icons
    {"team", 0x3ABFAE},
    {"gear", 0xE9A33F},
    {"growth", 0xBC90E9},
    {"danger", 0xFF966E},
    {"trade", 0xE0B139},
    {"travel", 0x66BDED},
    {"duty", 0x8CC551},
    {"neutral", 0x7C94AC},
};

}  // namespace

std::optional<Color> parseColor(std::string_view text) {
  for (const Named& named : kPalette) {
    if (named.name == text) return Color::hex(named.rgb);
  }
  // Drops one "#" at most; a second one fails later as a digit.
  if (text.starts_with('#')) text.remove_prefix(1);
  if (text.size() != 6 && text.size() != 8) return {};
  std::uint32_t bits = 0;
  // from_chars stops at the first character that is no digit, so `end` is checked too: "12345G"
  // would otherwise pass as 0x12345.
  const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), bits, 16);
  if (error != std::errc() || end != text.data() + text.size()) return {};
  // The last two of eight digits are alpha: "FF7D3C80" gives FF7D3C with 128 / 255, about 0.5.
  return text.size() == 6 ? Color::hex(bits) : Color::hex(bits >> 8, float(bits & 255) / 255.f);
}

std::string colorText(const Color& color) {
  std::string text = "#";
  const auto add = [&](float channel) {
    constexpr char kDigits[] = "0123456789ABCDEF";
    // Rounds to the nearest byte, 0.5 to 128 or "80", and holds channels outside 0 to 1 at the
    // ends.
    const int byte = std::clamp(int(std::lround(channel * 255)), 0, 255);
    text += {kDigits[byte / 16], kDigits[byte % 16]};
  };
  add(color.r);
  add(color.g);
  add(color.b);
  if (color.a < 1) add(color.a);
  return text;
}

}  // namespace eng
