// The mailbox: reading letters, and taking what is enclosed.
#include <algorithm>

#include "backend/calls/days.h"
#include "data/records/mails.h"
#include "service/attempts.h"
#include "service/functions.h"
#include "service/grants.h"
#include "service/letters.h"
#include "service/lists.h"
#include "service/shopping.h"
#include "service/tables.h"

namespace game {

namespace {

// Lists the player's letters, hands out what they enclose and keeps track of which were read or
// removed. A letter in account.mails points by row into the DataMail table, where its text and
// enclosure are looked up. GetTitleNews lets due letters arrive before it lists them; MailItemTake
// and MailStatusSet then lower the status from new to read or removed.
enum Status { kRemoved = -1, kRead = 0, kNew = 1 };

MailDataClass textOf(const Letter& letter) {
  return (*serviceTable<MailDataClass>("DataMail"))[letter.row];
}

}  // namespace

CLOUD_FUNCTION(GetTitleNews) {
  attemptsNow(account);  // it is also asked when a day begins
  shoppingNow(account);
  deliverDueLetters(account);
  std::vector<calls::TitleNews> news;
  for (const auto& [id, letter] : account.mails) {
    if (letter.status == kRemoved) continue;
    const MailDataClass text = textOf(letter);
    news.push_back({id, letter.date, text.content, text.type, text.get});
  }
  return news;
}

CLOUD_FUNCTION(MailItemTake) {
  Letter* const letter = account.mails.find(call.rc_newsID);
  if (!letter || letter->status != kNew) refuse(kNotPossible);
  const MailDataClass text = textOf(*letter);
  if (text.get.empty()) refuse(kNotPossible);
  // A second call finds the letter read and is refused, so the enclosure is granted once.
  letter->status = kRead;
  return grantAll(account, rewardsIn(text.get));
}

/// Letters with something in them stay until it was taken.
CLOUD_FUNCTION(MailStatusSet) {
  for (const std::string& change : call.rc_newsStatus) {
    const std::vector<std::string> idAndStatus = partsOf(change, 2, '|');
    const int status = numberIn(idAndStatus[1]);
    Letter* const letter = account.mails.find(idAndStatus[0]);
    if (!letter || (status != kRead && status != kRemoved)) refuse(kNotPossible);
    const bool isFull = letter->status == kNew && !textOf(*letter).get.empty();
    // Taking the smaller value means a status can fall but not rise: a removed letter (-1) stays
    // removed when the player marks it as read (0).
    if (!isFull) letter->status = std::min(letter->status, status);
  }
}

}  // namespace game
