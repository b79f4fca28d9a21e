// What player scripts and tests see of the player.
#include <nlohmann/json.hpp>

#include "backend/client/sign_in_state.h"
#include "data/save_manager.h"
#include "engine/base/state_part.h"
#include "engine/base/value_in.h"

namespace game {

namespace {

// JSON objects have text for keys, so row 7 is entered as "7".
template <class Value>
Json byKey(const OrderedMap<int, Value>& values) {
  Json json = Json::object();
  for (const auto& [key, value] : values) json[std::to_string(key)] = value;
  return json;
}

template <class Value>
Json byKey(const OrderedMap<std::string, Value>& values) {
  Json json = Json::object();
  for (const auto& [key, value] : values) json[key] = value;
  return json;
}

// Reads the account through SaveManager::me, so it needs a signed-in player. The simple maps are
// copied at once; heroes, teams and positions are put together below.
const StatePart player("player", [](Json& part) {
  const SaveManager& save = *SaveManager::me;
  part = {{"account", {{"id", SignInState::playfabID}, {"name", SignInState::userName}}},
          {"items", byKey(save.dic_HaveItems)},
          {"heroes", Json::object()},
          {"team", save._selectTeamID},
          {"teams", Json::object()},
          {"positions", Json::object()},
          {"levels", byKey(save.dic_levelOpen)}};
  for (const auto& [hero, row] : save.dic_ChKey_TankLine) {
    part["heroes"][hero] = {{"row", row},
                            {"level", valueIn(save.dic_ChKey_Level, hero)},
                            {"weapon", valueIn(save.dic_chKey_WeaKey, hero)},
                            {"name", valueIn(save.dic_ChKey_NickName, hero)}};
  }
  // The account goes from position to team to hero, but the output goes from team to position:
  // hero "a" of team 1 at position 2 becomes teams["1"]["2"] = "a".
  for (const auto& [position, teams] : save.dic_ChPoint_teamIDOrChKey) {
    const std::string place = std::to_string(position);
    for (const auto& [team, hero] : teams) {
      // An empty key means nobody stands there; a team without heroes gets no entry.
      if (!hero.empty()) part["teams"][std::to_string(team)][place] = hero;
    }
    // A price may be absent and is then told as 0, whereas the level is taken with at, which
    // expects every position to have one.
    const int* price = save.dic_ChPoint_Price.find(position);
    part["positions"][place] = {{"level", save.dic_ChPoint_Level.at(position)},
                                {"price", price ? *price : 0}};
  }
});

}  // namespace

}  // namespace game
