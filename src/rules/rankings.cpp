#include "rules/rankings.h"

#include <algorithm>

#include "engine/base/numbers.h"
#include "engine/base/text.h"

namespace game {

const RankBoard* rankBoard(int type) {
  const auto* const board = std::ranges::find(kRankBoards, type, &RankBoard::type);
  return board == std::end(kRankBoards) ? nullptr : board;
}

const RankBoard* rankBoard(const std::string& name) {
  const auto* const board = std::ranges::find(kRankBoards, name, &RankBoard::name);
  return board == std::end(kRankBoards) ? nullptr : board;
}

std::string rewardOfPlace(const MyDataClassObject& bands, int place) {
  for (const MyDataClass& band : bands.Table.Rows) {
    const std::vector<std::string> ends = eng::split(band.type, '-');  // "3", "4-10"
    if (place + 1 >= std::stoi(ends.front()) && place + 1 <= std::stoi(ends.back())) return band.rankItem1;
  }
  return "";
}

int othersResult(const RankBoard& board, float standing, int own) {
  constexpr float kGrowth = 0.25f;
  // The first places are far apart
  const float left = 1 - standing, share = 0.9f * left * left + 0.1f / (1 + 150 * standing);
  const float fixed = (1 - kGrowth) * board.top * share;
  return std::max(1, eng::truncated(fixed + kGrowth * float(std::max(own, 0))));
}

}  // namespace game
