// What players hear of each other: what others have told, and what the invented ones did.
#include "backend/calls/chat.h"

#include <nlohmann/json.hpp>

#include "engine/base/random.h"
#include "service/functions.h"
#include "service/other_players.h"

namespace game {

namespace {

using Lines = std::vector<calls::ChatLine>;

// The shared list keeps the newest 20 lines, and an answer is filled up to 5.
constexpr std::size_t kKept = 20, kTold = 5;
constexpr int kKinds = 7;

Lines told(GameService& service) {
  const auto rows = service.database().run("SELECT value FROM shared WHERE key = 'chat'");
  Lines lines;
  // Without a row nobody has said anything yet, which is an empty list and no error.
  if (rows.empty()) return lines;
  StrictReader reader;
  kindOf<Lines>().read(Json::parse(rows[0][0]), &lines, reader);
  return lines;
}

/// Somebody's level, tower or chapter.
calls::ChatLine inventedLine(const OtherPlayers& others) {
  constexpr int kStars = 0, kTower = 5, kChapter = 6;
  const int number = chance().whole(0, kOtherPlayers);
  const int level = others.strength(number).level;
  const int kinds[] = {kStars, kTower, kChapter};
  const int kind = kinds[chance().whole(0, 3)];
  // These are whole-number divisions: level 30 gives 110 for kStars, 8 for kTower and 2 for
  // kChapter.
  const int value = kind == kStars ? 10 * (1 + level / 3) : kind == kTower ? 2 + level / 5 : 1 + level / 20;
  return {.typeID = kind, .userName = others.name(number), ._line = value};
}

}  // namespace

SERVICE_FUNCTION(ChatAddNew) {
  calls::ChatLine line = call.rc_chat;
  const std::string& name = service.account().profile.name;
  if (line.typeID < 0 || line.typeID >= kKinds || name.empty()) refuse(kNotPossible);
  // The name is the account's, whatever the call says, because ChatGet recognises a player's own
  // lines by it.
  line.userName = name;
  Lines lines = told(service);
  lines.push_back(line);
  // Each call adds a single line, so dropping the oldest one is enough to stay within kKept.
  if (lines.size() > kKept) lines.erase(lines.begin());
  Json json;
  kindOf<Lines>().write(&lines, json);
  service.database().run("INSERT OR REPLACE INTO shared(key, value) VALUES('chat', ?)", {json.dump()});
}

/// The player knows what he did himself.
SERVICE_FUNCTION(ChatGet) {
  const std::string& own = service.account().profile.name;
  Lines lines = told(service);
  std::erase_if(lines, [&own](const calls::ChatLine& line) { return line.userName == own; });
  // The two newest lines of others stay at most, so at least three of the five told are invented.
  if (lines.size() > 2) lines.erase(lines.begin(), lines.end() - 2);
  const OtherPlayers others(service.player());
  while (lines.size() < kTold) lines.push_back(inventedLine(others));
  return lines;
}

}  // namespace game
