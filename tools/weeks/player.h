// Somebody who plays for weeks, by the functions of the game service.
#pragma once

#include <map>
#include <memory>
#include <optional>
#include <string>

#include "backend/cloud.h"
#include "data/strict_reader.h"
#include "engine/content/description.h"
#include "rules/levels.h"
#include "service/game_service.h"

namespace game::weeks {

class Player {
 public:
  /// Begins in a file of the service that is there for this player only.
  explicit Player(const std::string& file);

  const Account& account() const { return service_->account(); }
  int has(int item) const;
  bool hasWon(int storyLevel) const;
  /// Levels of the story, in a row.
  int levelsWon(int difficulty) const;
  int floorsWon(LevelRange climb) const;
  /// Keys of the heroes on the first team.
  std::vector<std::string> team() const;

  /// Whether the service did it.
  template <class Call>
  bool ask(const Call& call) {
    return reply(call).has_value();
  }
  /// Nothing when it was refused.
  template <class Call>
  std::optional<typename Call::Answer> answer(const Call& call) {
    const std::optional<CloudReply> said = reply(call);
    if (!said) return {};
    typename Call::Answer answer{};
    StrictReader reader;
    kindOf<typename Call::Answer>().read(*said->answer, &answer, reader);
    return answer;
  }
  /// What was refused, and how often. Many of one sort are a mistake of this tool or of the game.
  const std::map<std::string, int>& refusals() const { return refusals_; }

 private:
  std::optional<CloudReply> reply(const CloudCall& call);

  std::unique_ptr<GameService> service_;
  std::map<std::string, int> refusals_;
};

// Parts of keys like "16|3|1"
int rowOf(const std::string& key);
int qualityOf(const std::string& key);

}  // namespace game::weeks
