/*
 * Puts letters into an account's mails by their content. All go through deliverLetter(), whose id
 * decides whether a letter has come already, so the due ones can be checked as often as one likes.
 */
#include "service/letters.h"

#include "data/records/mails.h"
#include "service/tables.h"

namespace game {

void deliverLetter(Account& account, const std::string& content, const std::string& id) {
  if (account.mails.contains(id)) return;
  const auto letters = serviceTable<MailDataClass>("DataMail");
  for (int row = 0; row < letters->Count(); ++row) {
    if ((*letters)[row].content != content) continue;
    account.mails[id] = {.row = row, .date = gameClock().utcNow().text()};
    return;
  }
  throw std::logic_error("no letter: " + content);
}

void deliverDueLetters(Account& account) {
  const std::string today = gameClock().utcNow().text().substr(0, 10), year = today.substr(0, 4);
  for (const MailDataClass& letter : serviceTable<MailDataClass>("DataMail")->Table.Rows) {
    // The id is the content itself, so these come once.
    const bool isEarned = account.levelStars.contains(letter.afterLevel);
    if (letter.isWelcome || isEarned) deliverLetter(account, letter.content, letter.content);
    // Whoever was away on its day gets it afterwards, and whoever begins later in the year the next time
    const std::string day = year + '-' + letter.yearly;
    // Dates written year first compare correctly as texts. For a letter of 03-01, who began on
    // 03-10 waits until next year.
    const bool isDue = !letter.yearly.empty() && account.shopping.began.substr(0, 10) <= day && day <= today;
    if (isDue) deliverLetter(account, letter.content, letter.content + ' ' + year);
  }
}

void deliverApology(Account& account) {
  int before = 0;
  const auto id = [&] { return "sorry " + std::to_string(before); };
  while (account.mails.contains(id())) ++before;
  // The first free number makes the id: "sorry 0", then "sorry 1". Later apologies share one text.
  deliverLetter(account, before == 0 ? "mail_sorry_0" : "mail_sorry_1", id());
}

}  // namespace game
