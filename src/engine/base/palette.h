// The colours of the game's look by name, so that content and code agree on them.
#pragma once

#include <optional>
#include <string>
#include <string_view>

#include "engine/base/math.h"

namespace eng {

/// Of the interface.
namespace palette {
inline constexpr std::uint32_t kPanel = 0x24324B, kPanelLit = 0x355064, kWell = 0x172135, kText = 0xC9B99D,
                               kAccent = 0x7EBFEA, kWarning = 0xFF7D3C, kGold = 0xFFE664, kConfirm = 0xB1EA64,
                               kHard = 0x82D2FA, kNightmare = 0xF0A0FF;
}

/// Of things by their quality, 0 to 4. The last one stands for whatever is beyond.
inline constexpr std::uint32_t kQualityColors[] = {0xD4E0E9, 0x78ED8C, 0x5AB4FF,
                                                   0xAA73CF, 0xF0AE38, 0xFFFDF0};

/// "RRGGBB" or "RRGGBBAA", with or without "#", or a name such as "gold". Nothing when it is neither.
std::optional<Color> parseColor(std::string_view text);
/// "#RRGGBB", or "#RRGGBBAA" when it is not opaque.
std::string colorText(const Color& color);

}  // namespace eng
