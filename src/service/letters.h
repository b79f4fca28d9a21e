// The player's mailbox.
#pragma once

#include <string>

#include "data/account/account.h"

namespace game {

/// Puts a letter, by its term, into the mailbox. `id` tells it from others with the same text: nothing comes
/// twice.
void deliverLetter(Account& account, const std::string& content, const std::string& id);
/// Those that come by themselves: the welcome, what is written every year, and what a victory brings.
void deliverDueLetters(Account& account);
/// For progress that was lost with a damaged saved game.
void deliverApology(Account& account);

}  // namespace game
