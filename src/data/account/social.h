// What the player has told others, and thinks of them.
#pragma once

#include <string>
#include <vector>

#include "game.h"

namespace game {

/// News for the banner of the lobby.
struct Announcement {
  int typeID = 0;  ///< 0 stars, 1 weapon, 2 device, 3 talent core, 4 clash, 5 tower, 6 chapter
  std::string userName;
  int _line = 0;  ///< a row of the table, or a number
  int _qualityID = 0;
  bool operator==(const Announcement&) const = default;
};

struct OwnReview {
  int hero = 0;  ///< row
  std::string text;
  std::string written;  ///< UTC
  bool operator==(const OwnReview&) const = default;
};

struct Social {
  std::vector<OwnReview> reviews;
  OrderedMap<std::string, int> votes;    ///< "hero|author" to 0 for it, 1 against it, 2 reported
  OrderedMap<int, std::string> votedAt;  ///< by hero: UTC
  std::vector<Announcement> news;        ///< not heard by others yet
  bool operator==(const Social&) const = default;
};

}  // namespace game
