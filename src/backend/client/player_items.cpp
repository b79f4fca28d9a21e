// Reading what the player has: the answer of "GetUserItems".
#include <nlohmann/json.hpp>

#include "backend/answers.h"
#include "backend/play_fab_manager.h"
#include "data/save_manager.h"
#include "engine/base/log.h"
#include "engine/base/text.h"
#include "rules/handbook.h"

namespace game {

namespace {

/// Weapons, devices and heroes that the player has locked say so with "1".
bool isLocked(const Json& record) {
  return textIn(record, "lock") == "1";
}

// Counts are assigned, not added: if a row occurs twice, the later entry wins. Compare
// readTalentBooks, which adds.
void readItems(const Json& items, SaveManager& player) {
  for (const Json& item : items) {
    const int row = wholeIn(item, "item");
    if (item["count"] == "NaN") log::error("服务器中道具" + std::to_string(row) + "的count是NaN");
    // A count of "NaN" is stored as 0 and must not reach wholeFrom, as it is no number.
    player.dic_HaveItems[row] = item["count"] == "NaN" ? 0 : wholeFrom(item["count"]);
  }
}

void readTalentBooks(const Json& books, SaveManager& player) {
  for (const Json& book : books) {
    const std::string key = textFrom(book.at("talentKey"));
    // Several books may share a talentKey, and their counts add up: entries of 2 and 3 give 5. One
    // locked entry is enough to mark the whole key as locked.
    player.dic_HaveTalentBook[key] += wholeIn(book, "count");
    if (isLocked(book)) player.dic_talentID_LockStatus[key] = 1;
  }
}

void readGems(const Json& gems, SaveManager& player) {
  for (const auto& [key, gem] : gems.items()) {
    player.dic_GemKey_Exp[key] = wholeIn(gem, "exp");
    // Every gem gets an entry here, true where its position is "team" and false for any other
    // position.
    player.dic_GemKey_InTeam[key] = textFrom(gem.at("position")) == "team";
  }
}

void readRunePages(const Json& pages, SaveManager& player) {
  for (const auto& [key, page] : pages.items()) {
    // std::stoi throws on an empty text, so an entry without a key has to be passed over before
    // its number is read.
    if (key.empty()) continue;
    const int id = std::stoi(key);
    player.dic_RuneID_Name[id] = textFrom(page.at("name"));
    auto& positions = player.dic_RuneID_Pos[id];
    for (const auto& [position, gem] : page.at("pos").items()) positions[position] = textFrom(gem);
    // Awake sets are appended in the order of the answer, while the gems above are assigned by
    // position, so a repeated position would replace its gem.
    for (const Json& set : page.at("awakeSet")) player.dic_RuneID_AwakeSets[id].push_back(wholeFrom(set));
  }
}

// Spreads each weapon over several tables that share its key: attributes, refinement level under
// "jinglian", device slots and lock. Only weapons whose location is "bag" also enter the bag list.
void readWeapons(const Json& weapons, SaveManager& player) {
  for (const auto& [key, weapon] : weapons.items()) {
    if (key.empty()) continue;
    player.dic_WeaKey_Att[key] = PlayFabManager::GetDataToSetWeaAtt(weapon);
    if (textFrom(weapon.at("location")) == "bag") player.list_BagHaveWeapons.push_back(key);
    player.dic_weaKey_JingLianLevel[key] = wholeIn(weapon, "jinglian");
    auto& slots = player.dic_WeaKey_SlotID_DevKey[key];
    for (int slot = 0; slot < 3; ++slot) {
      const std::string member = "devSlot" + std::to_string(slot);
      const std::string device = textIn(weapon, member.c_str());
      // Slots 0 to 2 come from devSlot0 to devSlot2. A missing member, or a value that contains
      // "freez", leaves the slot without an entry, whereas an empty value is stored as an empty
      // device key.
      if (weapon.contains(member) && device.find("freez") == device.npos) slots[slot] = device;
    }
    if (isLocked(weapon)) player.dic_weaKey_LockStatus[key] = 1;
  }
}

// Lines with a number go into the given table of boxes. The object also holds entries under names,
// which have to be sorted out before std::stoi, because it throws on a text without leading
// digits.
void readForgeLines(const Json& lines, const std::string& type, OrderedMap<int, TextMap>& boxes,
                    SaveManager& player) {
  for (const auto& [line, box] : lines.items()) {
    if (line == "baodi") {
      // This entry is a bare number instead of a box, and is kept by the type, "weapon" or
      // "device".
      player.dic_baodiType_count[type] = wholeFrom(box);
    } else if (line != "newGameBuild" && line != "weiSuiJiQ3" && line != "weiSuiJiQ4") {
      TextMap& record = boxes[std::stoi(line)];
      for (const auto& [member, value] : box.items()) record[member] = textFrom(value);
    }
  }
}

void readForges(const Json& forges, SaveManager& player) {
  readForgeLines(forges.at("weapon"), "weapon", player.dicWea_biuLine_buildBox, player);
  readForgeLines(forges.at("device"), "device", player.dicDevice_biuLine_buildBox, player);
}

// Works like readWeapons for the attributes, the bag and the lock. The devices worn by a weapon
// are known from that weapon's slots.
void readDevices(const Json& devices, SaveManager& player) {
  for (const auto& [key, device] : devices.items()) {
    if (key.empty()) continue;
    player.dic_DevKey_Att[key] = PlayFabManager::GetDataToSetDevAtt(device);
    if (textFrom(device.at("location")) == "bag") player.list_HaveDevice.push_back(key);
    if (isLocked(device)) player.dic_devKey_LockStatus[key] = 1;
  }
}

/// Places the heroes in the teams. A hero has the level of its position in the selected team.
void readPositions(const Json& positions, SaveManager& player) {
  // Runs in two passes: first the positions with their six teams, then the heroes that the
  // selected team left over. For example, a position with chLevel 30 whose selected team names
  // hero A gives A level 30.
  for (const auto& [key, record] : positions.items()) {
    const int position = std::stoi(key);
    const int level = wholeIn(record, "chLevel");
    player.dic_ChPoint_Level[position] = level;
    player.dic_ChPoint_Price[position] = wholeIn(record, "price");
    for (int team = 1; team <= 6; ++team) {
      const std::string hero = textFrom(record.at("team" + std::to_string(team)).at("chKey"));
      // Recorded for all six teams, also when no hero stands there, so that an empty place is
      // known as empty.
      player.dic_ChPoint_teamIDOrChKey[position][team] = hero;
      // Levels and the team list depend on _selectTeamID, which therefore has to be set before the
      // account is read.
      if (hero.empty() || team != player._selectTeamID) continue;
      // A level that is already known stays, so a hero found at two positions of the team keeps
      // the level of the first one read.
      if (!player.dic_ChKey_Level.contains(hero)) player.dic_ChKey_Level[hero] = level;
      if (std::ranges::find(player.inTeamList, hero) == player.inTeamList.end()) {
        player.inTeamList.push_back(hero);
      }
    }
  }
  // dic_ChKey_TankLine lists the heroes that LoadServer_HaveRole_Server has read. It must be
  // filled by now, or nobody lands in the bag. Heroes outside the selected team get level 1,
  // whatever level they had in the table.
  for (const auto& [hero, line] : player.dic_ChKey_TankLine) {
    if (std::ranges::find(player.inTeamList, hero) != player.inTeamList.end()) continue;
    player.inBagChList.push_back(hero);
    player.dic_ChKey_Level[hero] = 1;
  }
}

void readAccount(const Json& account, SaveManager& player) {
  if (account.contains("chPoint")) readPositions(account["chPoint"], player);
  // Two numbers joined by a bar: "3|7" gives 3 and 7. With a single number, at(1) throws.
  if (const std::string skills = textIn(account, "userSkill"); !skills.empty()) {
    const std::vector<std::string> ids = split(skills, '|');
    player._userSkill_ID1 = std::stoi(ids.at(0));
    player._userSkill_ID2 = std::stoi(ids.at(1));
  }
  if (const std::string head = textIn(account, "lordHead"); !head.empty())
    player._lordHeadID = std::stoi(head);
  // Pairs each array of the answer with the player's list for it, so that one loop reads them all.
  // Another list of this kind needs only a row here.
  const std::pair<const char*, std::vector<int>*> lists[] = {
      {"lordHeadHaveIDArr", &player.list_haveLordHeadIDs},
      {"overLevelStage", &player.overStageRewardList},
      {"overStarStage", &player.overStarRewardList},
      {"overChongTuCountReward", &player.overChongTuCountRewardList},
      {"overJiJinStage", &player.overJiJinRewardList},
      {"overBuildCountReward", &player.overBuildCountRewardList},
      {"overOpenBoxReward", &player.overOpenBoxRewardList},
      {"overUseMoneyReward", &player.overUseMoneyRewardList},
      {"overTalentUpReward", &player.overTalentUpRewardList},
      {"overTalentWashReward", &player.overTalentWashRewardList},
      {"overRuneUpReward", &player.overRuneUpRewardList},
      {"overUseDiamondReward", &player.overUseDiamondRewardList},
  };
  for (const auto& [member, list] : lists) {
    if (!account.contains(member)) continue;
    // Rows are appended to what the list holds, and a member that the account lacks leaves its
    // list alone.
    for (const Json& row : account[member]) list->push_back(wholeFrom(row));
  }
  // These belong to the classes and not to the player object. Each keeps its former value if the
  // account doesn't tell it.
  if (account.contains("userName")) PlayFabManager::userName = textFrom(account["userName"]);
  if (account.contains("userGroup")) PlayFabManager::userGroup = textFrom(account["userGroup"]);
  if (account.contains("lobbyRoleKey")) SaveManager::lobbyRoleKey = textFrom(account["lobbyRoleKey"]);
}

void readHandbook(const Json& handbook, SaveManager& player) {
  for (const auto& [type, lines] : handbook.items()) {
    auto& known = player.dicHandBook_Type_Line_QIDOrStatus[type];
    for (const auto& [line, record] : lines.items()) {
      if (line.find('=') != line.npos) continue;
      auto& steps = known[std::stoi(line)];
      // The three steps are members named "0", "1" and "2" of the record.
      for (int step = 0; step < 3; ++step) steps[step] = wholeIn(record, std::to_string(step).c_str());
    }
  }
}

void readUses(const Json& uses, SaveManager& player) {
  for (const auto& [kind, count] : uses.items()) player.dic_SaveUse_Count[kind] = wholeFrom(count);
}

void readSeason(const Json& season, SaveManager& player) {
  // Both members are required: at() throws if the season comes without one of them.
  player.seasonOverTime = textFrom(season.at("SeasonOverTime"));
  player.ArrDataSeasonTitleAtt = PlayFabManager::jsonToArrayList(season.at("SeasonTittleAtt"));
}

void readTalents(const Json& talents, SaveManager& player) {
  // An empty object stands in for a missing member, so the loop below simply has nothing to do.
  const Json fragments = talents.value("exp", Json::object());
  for (const auto& [line, count] : fragments.items()) {
    // Keys with '=' are left out as in readHandbook, since std::stoi would take their leading
    // digits for a line.
    if (line.find('=') == line.npos) player.dic_TalentLine_HaveExp[std::stoi(line)] = wholeFrom(count);
  }
  const Json levels = talents.value("level", Json::object());
  for (const auto& [line, level] : levels.items()) {
    player.dic_TalentLine_Level[std::stoi(line)] = wholeFrom(level);
  }
}

void readNews(const Json& news, SaveManager& player) {
  for (const auto& [key, status] : news.items()) player.dic_newsKey_status[key] = wholeFrom(status);
}

}  // namespace

void PlayerLoad::LoadServer_HaveItems_OverSet(const Json& answer) {
  // The order is that of the answer: the reader at index i gets part i. A reader that is moved,
  // added or removed shifts all that follow, and also the country, which is expected right behind
  // the last one, at index 13.
  constexpr std::array kParts{readItems,   readTalentBooks, readGems,    readAccount,  readRunePages,
                              readWeapons, readForges,      readDevices, readHandbook, readUses,
                              readSeason,  readTalents,     readNews};
  SaveManager& player = *SaveManager::me;
  const Json parts = PlayFabManager::jsonToArrayList(answer);
  for (std::size_t i = 0; i < kParts.size(); ++i) {
    const Json& part = parts.at(i);
    // A part may come as Json or as a text that holds Json, which is parsed first. An empty part
    // is passed over, and its tables stay as they are.
    if (!isNothing(part)) kParts[i](part.is_string() ? Json::parse(textFrom(part)) : part, player);
  }
  // The entry itself has to exist even if it holds nothing, because at() throws when the answer is
  // shorter.
  const Json& country = parts.at(kParts.size());
  if (!isNothing(country)) PlayFabManager::countryCode = textFrom(country);
  player.FixItemZero();
  player.AwakeGetGemAttAndAllAtt();
  // Computed from the table that readHandbook has filled, so it has to follow the loop.
  player.dic_handBookAtt_Float = handbookBonuses(player.dicHandBook_Type_Line_QIDOrStatus);
}

}  // namespace game
