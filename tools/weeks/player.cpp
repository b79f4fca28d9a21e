/*
 * Keeps one account in a game service of its own and puts every request to it through reply(),
 * which turns both a refusal and an exception into an empty result and counts it by function and
 * reason. So callers may ask on the off chance and go by the answer. The other functions read the
 * account as it stands at that moment.
 */
#include "player.h"

#include "backend/calls/sign_in.h"
#include "engine/base/value_in.h"
#include "service/new_players.h"

namespace game::weeks {

Player::Player(const std::string& file) : service_(std::make_unique<GameService>(file, true)) {
  service_->signIn(service_->addPlayer(beginnerAccount()));
  ask(calls::SetUserName{.rc_name = "Wren", .rc_free = "true", .rc_language = "English"});
}

int Player::has(int item) const {
  return valueIn(account().items, item);
}

bool Player::hasWon(int storyLevel) const {
  return account().levelStars.contains("1|" + std::to_string(storyLevel));
}

int Player::levelsWon(int difficulty) const {
  return highestLayer(account().levelStars, kCampaign, difficulty) + 1;
}

int Player::floorsWon(LevelRange climb) const {
  return highestLayer(account().levelStars, climb) + 1;
}

std::vector<std::string> Player::team() const {
  std::vector<std::string> heroes;
  for (const auto& [id, position] : account().positions) {
    if (!position.heroes[0].empty()) heroes.push_back(position.heroes[0]);
  }
  return heroes;
}

std::optional<CloudReply> Player::reply(const CloudCall& call) {
  try {
    CloudReply reply = service_->call(call.function(), call.arguments());
    if (reply.refusal.empty()) return reply;
    ++refusals_[call.function() + " " + reply.refusal];
  } catch (const std::exception& error) {
    ++refusals_[call.function() + " " + error.what()];
  }
  return {};
}

int rowOf(const std::string& key) {
  return std::stoi(key);
}

// For "16|3|1" the text after the first bar is "3|1", and stoi stops at the next bar: 3.
int qualityOf(const std::string& key) {
  return std::stoi(key.substr(key.find('|') + 1));
}

}  // namespace game::weeks
