// Reviews of heroes, and news of what players have achieved.
#pragma once

#include <string>
#include <vector>

#include "backend/calls/clash.h"
#include "backend/calls/cloud_list.h"
#include "data/account/social.h"
#include "game.h"

namespace game::calls {

struct HeroReview {
  std::string userName;
  std::string term;     ///< of its text, when it came with the game
  std::string content;  ///< as a player typed it
  int up = 0, down = 0;
  int vote = -1;    ///< the player's own: 0 for it, 1 against it, 2 reported; -1: none
  PlayerTeam role;  ///< the author's version of the hero
};
struct HeroReviews {
  std::vector<HeroReview> reviews;
  bool isVoted = false;  ///< a moment ago: no more votes for this hero yet
};
struct GetScoreData {
  using Answer = HeroReviews;
  std::string rc_get;  ///< the hero's row
};
struct SaveScoreTalk {
  using Answer = void;
  std::string rc_input;  ///< "row|text"
  std::string rc_chkey;
};
struct SaveScoreFeedBack {
  using Answer = void;
  CloudList rc_Arr;  ///< "row|author|0", with 1 against the review and 2 to report it
};

/// Others hear of it.
struct ChatAddNew {
  using Answer = void;
  Announcement rc_chat;
};
/// What others have achieved lately.
struct ChatGet {
  using Answer = std::vector<Announcement>;
  std::string rc_get = "get";
};

}  // namespace game::calls
