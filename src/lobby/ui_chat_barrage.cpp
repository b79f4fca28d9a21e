/*
 * Shows one line of news at a time over the lobby. frame asks the service about once a minute, and
 * lines given to CallChatBarg_Queue appear ten seconds apart. The player's own news, from
 * SetNewChat or left behind by the last battle, ends that queue and appears at once. Both ways
 * meet in CallChatBarg, which writes the text and triggers the movement.
 */
#include "lobby/ui_chat_barrage.h"

#include "backend/play_fab_manager.h"
#include "data/state/levels_state.h"
#include "data/tables.h"
#include "engine/content/description.h"
#include "ui/lg.h"
#include "ui/ui_manager.h"

namespace game {

namespace {

constexpr float serchMaxTime = 60;  ///< seconds between two questions for news

/// What a line tells at its end.
std::string shownValue(const calls::ChatLine& line) {
  const Tables& tables = *Tables::me;
  switch (line.typeID) {
    case 1:
      return LG::St((*tables.dataWeaponM)[line._line].name);
    case 2:
      return LG::St((*tables.dataDeviceM)[line._line].name);
    case 3:
      return LG::St((*tables.dataTalent)[line._line].name);
    default:
      return std::to_string(line._line);
  }
}

/// Achievements have colours of their own, things that of their quality.
int colorQuality(const calls::ChatLine& line) {
  // A line of type 1 with quality 4 gives 4, type 0 gives 2 and type 6 gives 1.
  const bool isThing = line.typeID >= 1 && line.typeID <= 3;
  return isThing ? line._qualityID : line.typeID == 0 ? 2 : 1;
}

}  // namespace

BEHAVIOUR(UI_ChatBarrage) {
  FIELD(barrages);
  FIELD(moves);
}

void UI_ChatBarrage::started() {
  // Has to come before CheckChatDetail, which may take 15 seconds off. From 54 the first question
  // is 6 seconds away; with news of the player's own it starts from 39 and is 21 away.
  serchChatBragTime = 0.9f * serchMaxTime;  // the first question comes soon
  CheckChatDetail();
}

void UI_ChatBarrage::frame() {
  serchChatBragTime += gameClock().realDelta();
  // Without a PlayFabManager the time goes on adding up, so the question goes out in the first
  // frame that finds one.
  if (serchChatBragTime < serchMaxTime || !PlayFabManager::me) return;
  serchChatBragTime = 0;
  PlayFabManager::me->LoadServer_GetChat();
}

void UI_ChatBarrage::CheckChatDetail() {
  // Read and emptied in one step, so that the next visit to the lobby doesn't tell it again.
  const std::string detail = std::exchange(LevelsState::me->saveChatDetail, "");
  if (detail.empty()) return;
  const std::vector<int> numbers = KeyStrings::StringToIntList(detail);
  // The numbers are the type and the line. A third one, whatever its value, keeps the news from
  // being sent to the others.
  if (numbers.size() >= 2) SetNewChat(numbers[0], numbers[1], 0, numbers.size() > 2);
}

void UI_ChatBarrage::SetNewChat(int typeID, int line, int quality, bool notSave) {
  constexpr float kPause = 15;
  const calls::ChatLine own{typeID, PlayFabManager::userName, line, quality};
  // Lines of others that were still waiting are dropped, not resumed later.
  co_callchatBarg_Queue.stop();
  CallChatBarg(own);
  // Puts the next question off by 15 seconds, so that the answer doesn't soon cover the player's
  // own line; the sum may fall below zero.
  serchChatBragTime -= kPause;
  if (notSave) return;
  Json json;
  kindOf<calls::ChatLine>().write(&own, json);
  PlayFabManager::me->SaveToServer_ChatAddNew(json);
}

void UI_ChatBarrage::CallChatBarg(const calls::ChatLine& line) {
  const std::string color = UIManager::QualityColorString(colorQuality(line));
  barrages->text = line.userName + LG::St("L_newchat_" + std::to_string(line.typeID)) + "<color=#" + color +
                   ">" + shownValue(line) + "</color>";
  moves->setTrigger("Awake");
}

void UI_ChatBarrage::CallChatBarg_Queue(const std::vector<calls::ChatLine>& chatArr) {
  if (!co_callchatBarg_Queue.running()) co_callchatBarg_Queue = start(CallChatBarg_QueueIE(chatArr));
}

// Takes the lines by value, because the routine outlives the call that brought them.
Routine UI_ChatBarrage::CallChatBarg_QueueIE(std::vector<calls::ChatLine> lines) {
  constexpr float kReading = 10;
  for (const calls::ChatLine& line : lines) {
    CallChatBarg(line);
    co_await realSeconds(kReading);
  }
}

}  // namespace game
