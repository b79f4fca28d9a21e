#include "backend/client/level_results.h"

#include <algorithm>
#include <nlohmann/json.hpp>

#include "backend/answers.h"
#include "backend/calls/levels.h"
#include "backend/play_fab_manager.h"
#include "battle/enemies/enemy_open.h"
#include "data/save_manager.h"
#include "engine/base/log.h"
#include "lobby/lobby_manager.h"
#include "rules/item_rows.h"
#include "rules/modes.h"
#include "ui/lg.h"
#include "ui/ui_manager.h"
#include "ui/ui_pop_show_item.h"

namespace game {

namespace {

constexpr int kResends = 4;

/// Changes a number of the day's data, if the service sent any.
void count(JsonValue& day, const char* member, int difference) {
  if (day->is_object()) (*day)[member] = wholeIn(*day, member) + difference;
}

void enterRewards(const Json& rewards) {
  SaveManager& player = *SaveManager::me;
  *player.serverBackLevelItemArr = rewards;
  for (const Json& reward : rewards) {
    player.SetItemToLocal(wholeIn(reward, "item"), wholeIn(reward, "count"), true, false);
  }
}

/// Some levels are the talk of the lobby.
void chatAboutStory(int level) {
  const OrderedMap<int, const char*> kChats{{4, "6|1|0"}, {9, "6|2|0"}, {16, "6|3|0"}, {26, "6|4|0"}};
  if (const char* const* chat = kChats.find(level)) SaveManager::me->saveChatDetail = *chat;
}

void enterStory(const LevelResult& result, const Json& answer) {
  SaveManager& player = *SaveManager::me;
  const Json parts = PlayFabManager::jsonStringToHashtable(answer);
  if (result.mode == LevelMode::Challenge) {
    count(player.hasChallData, "remainCount", -1);
    count(player.hasChallData, "weekCount", 1);
    player.SaveUseLocalCount("victoryChallCount", 1);
  } else if (const std::string gem = textIn(parts, "newguideGem"); !gem.empty()) {
    player.CheckNewGameGuideGetGem(gem);
  }
  enterRewards(PlayFabManager::jsonToArrayList(parts.at("items")));
  chatAboutStory(levelNumber(result.levelID));
}

void enterClash(const Json& answer) {
  SaveManager& player = *SaveManager::me;
  count(player.hasChongTuData, "weekCount", 1);
  SaveManager::b_canRefeshChongTu = true;
  const Json rewards = PlayFabManager::jsonToArrayList(answer);
  enterRewards(rewards);
  for (const Json& reward : rewards) {
    const int held = player.dic_HaveItems.at(wholeIn(reward, "item"));
    if (held % 10 == 0 && held >= 10 && held <= 50) {
      player.saveChatDetail = "4|" + std::to_string(held / 10 + 1);
    }
  }
}

void enterSeason(const Json& answer) {
  SaveManager& player = *SaveManager::me;
  const Json parts = PlayFabManager::jsonStringToHashtable(answer);
  enterRewards(PlayFabManager::jsonToArrayList(parts.at("item")));
  player.SaveUseLocalCount("victorySeasonCount", 1);
  const Json& device = parts.at("device");
  const std::string key = textFrom(device.at("key"));
  player.nowVictoryGetDevKey = key;
  player.SaveDeviceDataToLocal(key, PlayFabManager::GetDataToSetDevAtt(device.at("data")));
  player.SaveHandBookActive_OnlyData("device", KeyStrings::StringToIntList(key).at(0));
}

void paySweeps(const LevelResult& result) {
  SaveManager& player = *SaveManager::me;
  const int price = (*player.dataLevelPataM)[levelNumber(result.levelID) - kTower.first]._ticketNeed;
  player.SetItemToLocal(kTowerTickets, price * result.sweeps, false, false);
  if (LobbyManager::me) LobbyManager::me->MathPataTicket();
}

void enterTower(const LevelResult& result, const Json& answer) {
  constexpr int kChats = 15;
  constexpr std::size_t kPlaces = 5;
  SaveManager& player = *SaveManager::me;
  std::vector<std::string> codes;
  const Json rewards = PlayFabManager::jsonToArrayList(answer);
  for (const Json& reward : rewards) {
    const int item = wholeIn(reward, "item"), number = wholeIn(reward, "count");
    player.SetItemToLocalNoTip(item, number, true, false);
    codes.push_back(std::to_string(item) + '|' + std::to_string(number));
  }
  const int layer = levelNumber(result.levelID) - kTower.first;
  player.saveChatDetail = "5|" + std::to_string(std::min(layer + 2, kChats));
  if (result.sweeps == 0) return;
  paySweeps(result);
  codes.resize(std::max(codes.size(), kPlaces), "0");
  UI_PopShowItem::me->CallItemShowCom(codes, "", LG::St("L_queding"), LG::L_tip_saodangover);
  player.AddTaskMainAndSave(TaskType::typeLevelOver, std::to_string(modeRow(LevelMode::PaTa).taskGroup));
}

void enter(const LevelResult& result, const Json& answer) {
  switch (result.mode) {
    case LevelMode::ChongTu:
      return enterClash(answer);
    case LevelMode::PaTa:
      return enterTower(result, answer);
    case LevelMode::Season:
      return enterSeason(answer);
    case LevelMode::XunHuan:
    case LevelMode::JinJi:
      return enterRewards(PlayFabManager::jsonToArrayList(answer));
    default:
      return enterStory(result, answer);
  }
}

/// Whether "SaveLevelOpen" takes the results of a mode.
bool isStory(LevelMode mode) {
  return mode == LevelMode::Normal || mode == LevelMode::TuYang || mode == LevelMode::Challenge;
}

void tellThatItIsSaved(LevelMode mode) {
  if (mode == LevelMode::ChongTu || mode == LevelMode::Season) {
    UIManager::CallOverPop(LG::L_tip_networkerbc, LG::St("L_queding"));
  } else {
    UIManager::uiManager->CallPrompt(LG::L_tip_networkerbc, kStrongToast);
  }
}

/// The endless loop asks for its missing rewards itself.
void remindLoop(const LevelResult& result, bool isMissing) {
  if (result.mode == LevelMode::XunHuan && EnemyOpen::me) EnemyOpen::me->XH_needCheckGetitem = isMissing;
}

}  // namespace

void LevelResults::SaveLevelToData(const std::string& levelID, int stars, int nowXHWave) {
  SaveManager& player = *SaveManager::me;
  const LevelMode mode = player.levelMode;
  *player.serverBackLevelItemArr = Json::array();
  if (mode != LevelMode::JinJi) player.SaveDicLevelOpen(levelID, 0);
  switch (mode) {
    case LevelMode::ChongTu:
      return send({calls::SaveLevelChongTu{levelID}, mode, levelID}, false);
    case LevelMode::PaTa:
      return Server_SaveLevelPata(levelID, stars, 0);
    case LevelMode::XunHuan:
      return send({calls::SaveLevelXunHuan{levelID, std::to_string(nowXHWave)}, mode, levelID}, false);
    case LevelMode::Season: {
      const std::string map = std::to_string(player._seasonMapDataLine);
      return send({calls::SaveLevelSeason{levelID, map}, mode, levelID}, false);
    }
    case LevelMode::JinJi: {
      const std::string monsterLevel = std::to_string(player._jinji_monsterLevel);
      const int point = player._jinjiMode_EnemyPointID;
      return send({calls::SaveLevelJinJi{levelID, stars, monsterLevel, point}, mode, levelID}, false);
    }
    default: {
      int& best = player.dic_levelOpen[levelID];
      best = std::max(best, stars);
      return send({calls::SaveLevelOpen{levelID, stars}, mode, levelID}, false);
    }
  }
}

void LevelResults::Server_SaveLevelPata(const std::string& levelID, int stars, int sweeps) {
  const calls::SaveLevelPata call{levelID, stars, std::to_string(sweeps)};
  send({call, LevelMode::PaTa, levelID, sweeps}, false);
}

void LevelResults::sendAgain(const LevelResult& result) {
  send(result, true);
}

void LevelResults::send(const LevelResult& result, bool isAgain) {
  ++resultsOnTheirWay_;
  saveLevelDataDoing = true;
  const auto arrived = [this, result] {
    saveLevelDataDoing = --resultsOnTheirWay_ > 0;
    if (result.sweeps > 0) UIManager::openWait = false;
  };
  const auto failed = [result, isAgain, arrived](const std::string& reason) {
    arrived();
    log::warning("The result of " + result.levelID + " isn't saved: " + reason);
    if (isAgain) return;
    PlayFabManager::me->SaveDroppedData_Level(result);
    remindLoop(result, true);
    if (!isStory(result.mode)) UIManager::uiManager->CallPrompt(LG::L_tip_networkerbcready, kLongToast);
  };
  const auto answered = [result, isAgain, arrived](const Json& answer) {
    arrived();
    if (isAgain) PlayFabManager::me->forgetDroppedData_Level(result);
    if (answer.is_null()) return log::error("服务器保存[通关收益]失败！");
    if (isAgain) {
      remindLoop(result, false);
      tellThatItIsSaved(result.mode);
    }
    enter(result, answer);
  };
  PlayFabManager::me->cloud().call(result.call, SaveManager::me, answered, failed);
}

void LevelResults::CheckTickets(LevelMode mode, int difficulty, int dataLine) {
  const calls::CheckTickets call{std::to_string(modeRow(mode).serviceID), std::to_string(difficulty),
                                 std::to_string(dataLine)};
  PlayFabManager::me->callUntilAnswered(call, SaveManager::me, kResends, [](const Json& answer) {
    if (answer == "1") {
      ++stepFailAndRestart;
    } else {
      log::warning("失败：门票不足,踢回登入");
      PlayFabManager::me->ErrorToRetrun(true);
    }
  });
}

void LevelResults::SaveToServer_Failure(LevelMode mode, const std::string& levelID, int waveNow,
                                        int waveMax) {
  const calls::LevelFailureReward call{std::to_string(modeRow(mode).serviceID), levelID,
                                       std::to_string(waveNow), std::to_string(waveMax)};
  PlayFabManager::me->callUntilAnswered(call, SaveManager::me, kResends, [mode](const Json&) {
    ++stepFailAndRestart;
    const SaveManager& player = *SaveManager::me;
    if (mode == LevelMode::XunHuan) {
      PlayFabManager::me->SaveRank_XH(player._lastGetLevelID, player._waveXunHuan);
    }
  });
}

}  // namespace game
