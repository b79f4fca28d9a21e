// Reading what the game service resets each day: the answer of "GetDay".
#include <nlohmann/json.hpp>

#include "backend/answers.h"
#include "backend/play_fab_manager.h"
#include "data/save_manager.h"
#include "engine/base/log.h"
#include "ui/lg.h"

namespace game {

namespace {

// Both the number of day members in a pack and the limit of its "count": counts 0 to 6 are read, 7
// and above are skipped.
constexpr int kPackDays = 7;

/// Packs that give something on each of some days.
void readPacks(const Json& packs, SaveManager& player) {
  for (const auto& [line, pack] : packs.items()) {
    const int day = wholeIn(pack, "count");
    // Must come before the look-up of "data" below, because operator[] on a const Json must not be
    // given a missing key.
    if (!pack.contains("data") || day >= kPackDays) continue;
    const Json& content = pack["data"];
    TextMap& status = player.dic_dailyLine_Status[std::stoi(line)];
    for (int i = 1; i <= kPackDays; ++i) {
      // The members run from day1_itemLine to day7_itemLine, one more than the counts, which begin
      // at 0. All that exist are copied, whatever the count is.
      const std::string member = "day" + std::to_string(i) + "_itemLine";
      if (content.contains(member)) status[member] = textFrom(content[member]);
    }
    if (content.contains("name")) status["name"] = LG::St(textFrom(content["name"]));
    status["count"] = std::to_string(day);
    status["canGet"] = textIn(pack, "canGet");
  }
}

/// Timers and counters of the reward boxes.
void readBoxes(const Json& saved, TextMap& boxes) {
  // Each row maps a member of a box in the answer to the flat name under which the player's state
  // keeps it, so AdBox.lastTime becomes ADBox_1_lastTime.
  constexpr struct {
    const char *box, *member, *name;
  } kEntries[] = {
      {"Q1TimeTalentBox", "lastTime", "normalTalentBox_LastTime"},
      {"Q1TimeTalentBox", "freeCount", "freeCount"},
      {"Q3TimeTalentBox", "lastTime", "goodTalentBox_LastTime"},
      {"AdBox", "lastTime", "ADBox_1_lastTime"},
      {"AdBox", "_noCDCountRemain", "ADBox_1_noCDCountRemain"},
      {"TXTalentBox", "baodiCount", "TXTalentBox_BaoDiCount"},
      {"TXTalentBox", "baodiGet", "TXTalentBox_BaoDiGet"},
  };
  for (const auto& entry : kEntries) {
    // A missing box leaves its entries untouched, but a box that is there must have the member,
    // since at() throws otherwise.
    if (saved.contains(entry.box)) boxes[entry.name] = textFrom(saved[entry.box].at(entry.member));
  }
}

void readInvasion(const Json& invasion, SaveManager& player) {
  player._buyJinJiTicketCount = wholeIn(invasion, "buyCount");
  if (invasion.contains("rewardStatus")) player._jinjiEndRewardStatus = wholeFrom(invasion["rewardStatus"]);
  if (!invasion.contains("deadBoxRewardOverPoints")) return;
  // The points are the keys of the object, as text; the values beside them are not looked at.
  for (const auto& [point, taken] : invasion["deadBoxRewardOverPoints"].items()) {
    player.list_jinjiPointDeadBoxGetOver.push_back(std::stoi(point));
  }
}

}  // namespace

void PlayerLoad::LoadServerGetDay_Overset(const Json& answer) {
  if (isNothing(answer)) return;
  const Json parts = PlayFabManager::jsonStringToHashtable(answer);
  if (!parts.contains("dailyPackage")) return;
  SaveManager& player = *SaveManager::me;
  const Json& day = parts["dailyPackage"];
  // Packs are read before the check for saveTime, so an answer without saveTime still brings them
  // in.
  readPacks(day.at("package"), player);
  if (!day.contains("saveTime")) return;
  const Json& saved = day["saveTime"];
  readBoxes(saved, player.dic_saveTime_data);
  if (saved.contains("jinjiMoWu")) readInvasion(saved["jinjiMoWu"], player);
  // These three are kept as raw Json. A member that the answer lacks becomes null here, so nothing
  // of an earlier day remains.
  player.hasChongTuData = saved.value("chongTu", Json());
  player.hasChallData = saved.value("chall", Json());
  player.hasSeasonData = saved.value("season", Json());
  log::info("saveTime数据: 获取完毕");
}

}  // namespace game
