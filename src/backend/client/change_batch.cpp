/*
 * Sends one kind of change as a whole and, after a refusal, entry by entry. The callbacks hold
 * copies of the batch, so it lives until the answers come, and an entry goes out once the one
 * before it is answered. At the end the sending flag falls, and what changed meanwhile is saved as
 * the next batch.
 */
#include "backend/client/change_batch.h"

#include "backend/client/entered_parts.h"
#include "engine/base/log.h"

namespace game {

void send(ChangeBatch batch) {
  batch.changes_.sending = true;
  batch.changes_.changedSince = false;
  const auto stored = [batch] {
    log::info(batch.log_.saved);
    // Forgetting comes before end(), which may save again and would otherwise send the stored
    // entries a second time.
    batch.whole_.forget();
    batch.end();
  };
  batch.whole_.send(stored, [batch](const std::string& term) {
    log::warning(batch.log_.refused);
    // With entries to retry, sendAlone tells the player of those refused; without them the refusal
    // has to be told here.
    if (batch.alone_.empty()) showRefusal(term);
    batch.sendAlone(0);
  });
}

void ChangeBatch::sendAlone(std::size_t entry) const {
  if (entry == alone_.size()) {
    end();
    return enterKnownAccount();  // what the player saw is put right, now that it doesn't count as pending
  }
  const auto next = [batch = *this, entry] {
    batch.alone_[entry].forget();
    batch.sendAlone(entry + 1);
  };
  alone_[entry].send(next, [next](const std::string& term) {
    showRefusal(term);
    next();
  });
}

void ChangeBatch::end() const {
  changes_.sending = false;
  changes_.changed = changes_.changedSince;
  if (ended_) ended_();
  if (changes_.changedSince) save_();
}

}  // namespace game
