/*
 * Describes the calls for hero reviews, votes on them, and announcements.
 */
#include "backend/calls/social.h"

#include "engine/content/record.h"

namespace game::calls {

// A text that came with the game is given by term, one that a player typed by content.
RECORD(HeroReview) {
  FIELD(userName);
  FIELD(term);
  FIELD(content);
  FIELD(up);
  FIELD(down);
  FIELD(vote);
  FIELD(role);
}
RECORD(HeroReviews) {
  FIELD(reviews);
  FIELD(isVoted);
}
RECORD(GetScoreData) {
  FIELD(rc_get);
}
RECORD(SaveScoreTalk) {
  FIELD(rc_input);
  FIELD(rc_chkey);
}
// Each entry joins row, author and vote, as in "5|author|2" to report a review.
RECORD(SaveScoreFeedBack) {
  FIELD(rc_Arr);
}
RECORD(ChatAddNew) {
  FIELD(rc_chat);
}
RECORD(ChatGet) {
  FIELD(rc_get);
}

}  // namespace game::calls
