// What days bring: gifts for signing in, letters, and rewards for what was reached.
#pragma once

#include <string>
#include <vector>

#include "backend/calls/cloud_list.h"
#include "data/account/rewards.h"
#include "game.h"

namespace game::calls {

/// Hands over the next gift for signing in.
struct GetDailyPackage {
  using Answer = Rewards;
  std::string rc_dataDailyLine = "0";  ///< only one line of gifts runs at a time
};

/// A row of a reward track, 0 to 9.
struct GetLevelStarReward {
  using Answer = Rewards;
  std::string rc_dataLine, rc_type;
};
/// The box at the end of a chapter, by its row.
struct GetLevelStageReward {
  using Answer = Rewards;
  std::string rc_dataLine;
};

/// A letter in the mailbox. How far the player is with it stands in the account.
struct TitleNews {
  std::string newsID;
  std::string time;     ///< UTC
  std::string content;  ///< term; the heading ends at the first "|"
  std::string type;     ///< "0": of the game; "1": a parcel
  std::string get;      ///< what is enclosed: "20=100|36=2"
};
/// The mailbox, the oldest first. Letters that are due are delivered by this.
struct GetTitleNews {
  using Answer = std::vector<TitleNews>;
};
struct MailItemTake {
  using Answer = Rewards;
  std::string rc_newsID;
};
struct MailStatusSet {
  using Answer = void;
  CloudList rc_newsStatus;  ///< "letter|0" for read, "letter|-1" for removed
};

/// Breaks talent cores up into experience for their talents.
struct Break {
  using Answer = OrderedMap<int, int>;  ///< row of the talent to experience
  std::string rc_type = "1";
  CloudList rc_keyArr;  ///< "row|quality:count"
};

}  // namespace game::calls
