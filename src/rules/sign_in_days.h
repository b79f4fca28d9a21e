// The gifts for signing in: one on each day that the player comes, seven in a line.
#pragma once

namespace game {

inline constexpr int kGiftsOfLine = 7;

enum class GiftDay { Taken, Waiting, Later };
/// `day` counts from 1; `claimed` days of the line are taken, and `canGet` tells whether today's waits.
constexpr GiftDay GetStaus(int day, int claimed, bool canGet) {
  if (day <= claimed) return GiftDay::Taken;
  return day == claimed + 1 && canGet ? GiftDay::Waiting : GiftDay::Later;
}

/// The first line is only for newcomers: after the last one the second begins again.
constexpr int nextGiftLine(int line, int lines) {
  return line + 1 < lines ? line + 1 : lines > 1 ? 1 : 0;
}

}  // namespace game
