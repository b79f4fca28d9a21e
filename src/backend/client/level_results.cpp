/*
 * Follows a battle from its entry to the rewards. CheckTickets gets a battle id and leaves a note
 * in the save file, which shows at the next start that the battle was never finished. The end of a
 * battle is put in a list, written to the save file and only then told to the service; the answer,
 * or a refusal, takes it out again. What is still in the list after a sign-in is told once more by
 * UseDroppedData_Level, so closing the game doesn't lose a result.
 */
#include "backend/client/level_results.h"

#include <algorithm>
#include <nlohmann/json.hpp>

#include "backend/ask.h"
#include "backend/calls/levels.h"
#include "backend/play_fab_manager.h"
#include "data/save_manager.h"
#include "engine/base/log.h"
#include "engine/base/value_in.h"
#include "engine/content/record.h"
#include "engine/io/stores.h"
#include "rules/battle_result.h"
#include "rules/item_rows.h"
#include "rules/missing_items.h"
#include "rules/modes.h"
#include "ui/gained_items.h"
#include "ui/lg.h"
#include "ui/ui_manager.h"

namespace game {

// These fields are what the save file keeps of a result. One that is missing here would be back at
// its default when the result is told again after a restart.
RECORD(BattleEnd) {
  FIELD(player);
  FIELD(battle);
  FIELD(mode);
  FIELD(level);
  FIELD(isLost);
  FIELD(stars);
  FIELD(wavesOver);
  FIELD(waves);
  FIELD(loopWave);
  FIELD(seasonMap);
  FIELD(monsterLevel);
  FIELD(monsterPoint);
}

namespace {

// In the save file
constexpr char kWaiting[] = "waitingResults";
constexpr char kUnderWay[] = "battleUnderWay";  ///< who fights, and what to say if nobody hears of its end

/// What the player is told when a battle was left by closing the game; empty when it cost nothing.
std::string closedBattleTerm(LevelMode mode, int paid) {
  // These two modes get a message even if no item was paid. Stamina has a term of its own, and it
  // goes first: a ChongTu battle that cost stamina gives "L_battle_left", one that cost nothing
  // "L_battle_left_other".
  const bool takesAttempt = mode == LevelMode::ChongTu || mode == LevelMode::Season;
  if (paid > 0 && modeRow(mode).entryItem == kStamina) return "L_battle_left";
  return paid > 0 || takesAttempt ? "L_battle_left_other" : "";
}

/// Whoever didn't hear of a victory didn't hear of its place on the leaderboard, either.
void enterBoard(const BattleEnd& end) {
  PlayFabManager& backend = *PlayFabManager::me;
  if (end.mode == LevelMode::XunHuan) backend.SaveRank_XH(end.level, end.loopWave);
  if (end.mode == LevelMode::Season) backend.SaveRank_Season(end.level);
  if (end.mode == LevelMode::ChongTu) backend.SaveRank_ChongTu("true");
}

/// What the log tells of a victory.
struct VictoryLog {
  const char *saved, *refused;
};
VictoryLog logOf(LevelMode mode) {
  switch (mode) {
    case LevelMode::XunHuan:
      return {"已保存[循环圈[收益]到服务器！！", "服务器保存[通关XunHuan收益]失败！"};
    case LevelMode::PaTa:
      return {"已保存[通关爬塔收益]到服务器！！", "服务器保存[通关爬塔收益]失败！"};
    case LevelMode::JinJi:
      return {"已保存[通关进击魔物收益]到服务器！！", "服务器保存[通关进击魔物收益]失败！"};
    default:
      return {"已保存[通关收益]到服务器！！", "服务器保存[通关收益]失败！"};
  }
}

void SaveToServer_Failure_OverSet(const Rewards& won) {
  for (const auto& [item, count] : won.items) {
    log::info("成功获得失败奖励_itemLine:" + std::to_string(item) + "count:" + std::to_string(count));
  }
}

// Some victories are the talk of the lobby
void OverSet_SaveLevelOpen(const std::string& levelID) {
  const auto& levels = *Tables::me->dataLevelM;
  const int won = levelNumber(levelID);
  if (!levels[won].chaterEnd) return;
  // The chapter's number is the count of chapter ends up to and including this level: if levels 4
  // and 9 end chapters, winning 9 gives "6|2|0".
  int chapter = 0;
  for (int level = 0; level <= won; ++level) chapter += levels[level].chaterEnd;
  LevelsState::me->saveChatDetail = "6|" + std::to_string(chapter) + "|0";
}
void Server_SaveLevelPata_Over(const std::string& levelID) {
  // The layer after the one just won, counted from 1: winning kTower.first gives 2. After the last
  // layer there is no next one, so the number stops at the table's count.
  const int next = levelNumber(levelID) - kTower.first + 2;
  const int highest = Tables::me->dataLevelPataM->Count();
  LevelsState::me->saveChatDetail = "5|" + std::to_string(std::min(next, highest));
}

/// Seasons give a device, which the handbook notes.
void OverSet_SaveLevelSeason(const std::string& devKey) {
  log::info("已保存[通关收益],并获得装置" + devKey + "到服务器！！");
  SaveManager::me->SaveHandBookActive_OnlyData("device", KeyLists::StringToIntList(devKey).at(0));
}

}  // namespace

void LevelResults::CheckTickets(LevelMode levelMode, int _difficulty, int _dataLine, const Ref<Entity>& owner,
                                std::function<void()> entered, std::function<void()> refused) {
  const ModeRow& mode = modeRow(levelMode);
  const calls::CheckTickets call{
      std::to_string(mode.serviceID), std::to_string(_difficulty), std::to_string(_dataLine),
      levelMode == LevelMode::JinJi ? LevelsState::me->_jinjiMode_EnemyPointID : -1};
  // The count from before the request; the answer compares it with the count by then to find what
  // was really paid: 30 before and 24 after makes 6.
  const int item = mode.entryItem, had = valueIn(SaveManager::me->dic_HaveItems, item);
  const auto answered = [this, entered, levelMode, item, had](int battle) {
    battleID = battle;
    const int paid = had - valueIn(SaveManager::me->dic_HaveItems, item);
    // Written before entered() runs, so the note is there before the battle begins. The account's
    // id stands in front because players of this computer share the save file.
    world().stores().saveFile.set(kUnderWay,
                                  PlayFabManager::playfabID + ' ' + closedBattleTerm(levelMode, paid));
    entered();
  };
  ask(call, owner, answered, {.refused = [refused, item](const std::string& term) {
        if (term == missingItemTerm(item)) {  // the game believed that there was enough
          log::warning("失败：门票不足,踢回登入");
          return PlayFabManager::me->popBeforeSignIn("L_claim_refused");
        }
        showRefusal(term);
        if (refused) refused();
      }});
}

std::string LevelResults::takeClosedBattle() {
  Store& saveFile = world().stores().saveFile;
  // The space ends the id, so that P1 doesn't match a note of P12. A note of another player stays
  // for them; one of this player is removed even if its term is empty, which is why only the first
  // caller gets it.
  const std::string start = PlayFabManager::playfabID + ' ', left = saveFile.get(kUnderWay, "");
  if (!left.starts_with(start)) return "";
  saveFile.remove(kUnderWay);
  return left.substr(start.size());
}

void LevelResults::SaveLevelToData(const std::string& levelID, int _star, int _nowXHWave) {
  SaveManager& player = *SaveManager::me;
  // Clears the last battle's rewards, so that they aren't taken for this one's before the answer
  // comes.
  player.serverBackLevelItemArr = {};
  // In other modes a win is entered with 0 stars, which still makes the level count as won. JinJi
  // levels aren't entered at all.
  const bool hasStars = player.levelMode == LevelMode::Normal || player.levelMode == LevelMode::TuYang ||
                        player.levelMode == LevelMode::Challenge;
  if (player.levelMode != LevelMode::JinJi) SaveDicLevelOpen(levelID, hasStars ? _star : 0);
  // Copies all that the call needs, since it may be told again when the player's mode and map have
  // long changed. The battle id is used up here.
  SaveDroppedData_Level({.battle = std::exchange(battleID, 0),
                         .mode = player.levelMode,
                         .level = levelID,
                         .stars = _star,
                         .loopWave = _nowXHWave,
                         .seasonMap = player._seasonMapDataLine,
                         .monsterLevel = player._jinji_monsterLevel,
                         .monsterPoint = player._jinjiMode_EnemyPointID});
}

void LevelResults::SaveDicLevelOpen(const std::string& levelID, int _star) {
  OrderedMap<std::string, int>& won = SaveManager::me->dic_levelOpen;
  // A new level starts at 0, and a worse result doesn't lower a better one: 3 stars, then 1, stays
  // 3.
  won[levelID] = std::max(won[levelID], _star);
}

void LevelResults::SaveToServer_Failure(LevelMode mode, const std::string& levelID, int _waveNow,
                                        int _waveMax) {
  // A defeat that pays nothing leaves the battle id in place, so a later result of the same battle
  // can still be told under it.
  const bool staysOpen = !paysDefeat(_waveNow, _waveMax);
  SaveDroppedData_Level({.battle = staysOpen ? battleID : std::exchange(battleID, 0),
                         .mode = mode,
                         .level = levelID,
                         .isLost = true,
                         .wavesOver = _waveNow,
                         .waves = _waveMax,
                         .seasonMap = LevelsState::me->_seasonMapDataLine});
}

void LevelResults::Server_SaveLevelPata(const std::string& levelID, int _saoDangCount) {
  // No battle was fought, so this isn't put in the list and isn't told again after a restart.
  const calls::SaveLevelPata call{.rc_saveLevel = levelID, .rc_saoDang = std::to_string(_saoDangCount)};
  ask(call, *PlayFabManager::me, [](const Rewards& won) { towerSwept(won); });
}

bool LevelResults::saveLevelDataDoing() const {
  return std::ranges::count(list_DroppedSaveLevelID_Star, PlayFabManager::playfabID, &BattleEnd::player) > 0;
}

void LevelResults::UseDroppedData_Level() {
  try {
    const Json stored = Json::parse(world().stores().saveFile.get(kWaiting, "[]"));
    StrictReader reader;
    // Read into a separate list first: if the text can't be read, the current results stay as they
    // are.
    std::vector<BattleEnd> ends;
    kindOf<std::vector<BattleEnd>>().read(stored, &ends, reader);
    list_DroppedSaveLevelID_Star = std::move(ends);
  } catch (const std::exception& error) {  // of a newer version, say; the player gets in all the same
    log::warning(std::string(kWaiting) + ": " + error.what());
  }
  // Goes through a copy, because an answer erases its entry from the list itself.
  for (const BattleEnd& end : std::vector(list_DroppedSaveLevelID_Star)) {
    if (end.player != PlayFabManager::playfabID) continue;
    // With this time the result counts as late at once: even at a clock of 0, 0 - (-5) reaches
    // kPatience.
    tellEnd(end, -kPatience);
    if (!end.isLost) enterBoard(end);
  }
}

void LevelResults::SaveDroppedData_Level(const BattleEnd& end) {
  world().stores().saveFile.remove(kUnderWay);
  list_DroppedSaveLevelID_Star.push_back(end);
  list_DroppedSaveLevelID_Star.back().player = PlayFabManager::playfabID;
  // Stored before it is told, so that a game closed while waiting for the answer still knows the
  // result.
  store();
  tellEnd(list_DroppedSaveLevelID_Star.back(), gameClock().realTime());
}

void LevelResults::tellEnd(const BattleEnd& end, double told) {
  PlayFabManager& backend = *PlayFabManager::me;
  // Holds its own copy of the result, because answered erases the entry in the list.
  const auto won = [this, end, told](const Rewards& rewards) {
    answered(end, rewards);
    const bool isLate = gameClock().realTime() - told >= kPatience;
    if (isLate && !UIManager::uiManager->gainedToast)  // which says so, too
      UIManager::uiManager->CallPrompt(LG::L_tip_networkerbc, kDoneToast);
  };
  // A refused result is dropped as well, or it would be told and refused again after each sign-in.
  const Otherwise otherwise{.refused = [this, end](const std::string&) {
    if (!end.isLost) log::warning(logOf(end.mode).refused);
    forget(end);
  }};
  const int battle = end.battle;
  // Defeats of all modes share one call, so the switch below sees victories only.
  if (end.isLost) {
    const calls::LevelFailureReward call{battle,
                                         std::to_string(modeRow(end.mode).serviceID),
                                         end.level,
                                         std::to_string(end.wavesOver),
                                         std::to_string(end.waves),
                                         std::to_string(end.seasonMap)};
    return tell(call, backend, won, otherwise);
  }
  switch (end.mode) {
    case LevelMode::ChongTu:
      return tell(calls::SaveLevelChongTu{battle, end.level}, backend, won, otherwise);
    case LevelMode::PaTa:
      return tell(calls::SaveLevelPata{battle, end.level, end.stars}, backend, won, otherwise);
    case LevelMode::XunHuan:
      return tell(calls::SaveLevelXunHuan{battle, end.level, std::to_string(end.loopWave)}, backend, won,
                  otherwise);
    case LevelMode::Season:
      return tell(calls::SaveLevelSeason{battle, end.level, std::to_string(end.seasonMap)}, backend, won,
                  otherwise);
    case LevelMode::JinJi: {
      const std::string monster = std::to_string(end.monsterLevel);
      return tell(calls::SaveLevelJinJi{battle, end.level, end.stars, monster, end.monsterPoint}, backend,
                  won, otherwise);
    }
    default:
      return tell(calls::SaveLevelOpen{battle, end.level, end.stars}, backend, won, otherwise);
  }
}

void LevelResults::answered(const BattleEnd& end, const Rewards& won) {
  // Out of the list first, so that saveLevelDataDoing no longer counts this result when the
  // rewards are shown.
  forget(end);
  showGained(won);
  if (end.isLost) return SaveToServer_Failure_OverSet(won);
  log::info(logOf(end.mode).saved);
  SaveManager::me->serverBackLevelItemArr = won;
  if (end.mode == LevelMode::Normal) OverSet_SaveLevelOpen(end.level);
  if (end.mode == LevelMode::PaTa) Server_SaveLevelPata_Over(end.level);
  if (!won.devices.empty()) OverSet_SaveLevelSeason(won.devices.front());
}

void LevelResults::forget(const BattleEnd& end) {
  const auto place = std::ranges::find_if(list_DroppedSaveLevelID_Star, [&](const BattleEnd& other) {
    // The id alone isn't enough: after a defeat that left it in place, a victory can carry the
    // same one. Only the first match goes, so two equal defeats each wait for their own answer.
    return other.battle == end.battle && other.player == end.player && other.isLost == end.isLost;
  });
  if (place != list_DroppedSaveLevelID_Star.end()) list_DroppedSaveLevelID_Star.erase(place);
  store();
}

void LevelResults::store() const {
  Json stored;
  kindOf<std::vector<BattleEnd>>().write(&list_DroppedSaveLevelID_Star, stored);
  world().stores().saveFile.set(kWaiting, stored.dump());
}

}  // namespace game
