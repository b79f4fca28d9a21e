/*
 * Tells news about players on a banner, one piece at a time. The frame counter asks the service
 * for news at intervals, and what comes back arrives through newsCame and is played by a routine.
 * The player's own news, from a forge, a merge or the saved detail, stops that routine and goes
 * first. All of them share one routine handle, so two never write to the banner at once.
 */
#include "features/social/ui_chat_barrage.h"

#include <algorithm>

#include "backend/play_fab_manager.h"
#include "data/records/qualities.h"
#include "data/save_manager.h"
#include "engine/content/description.h"
#include "features/rankings/ui_rank_user_content.h"
#include "rules/key_lists.h"
#include "ui/lg.h"
#include "ui/lookups.h"
#include "ui/ui_manager.h"

namespace game {

namespace {

constexpr float kShown = 8, kPause = 2;  ///< seconds, for each

// By kind
constexpr int kColors[] = {2, -1, -1, -1, 1, 1, 1};  ///< qualities; -1: that of the thing
// Both lists are indexed by typeID and must stay equally long; the queue checks the kind against
// kColors alone.
constexpr const char* kEndings[] = {"", "", "!", "", "!", "!", "!"};

}  // namespace

BEHAVIOUR(UI_ChatBarrage) {
  FIELD(banner);
  FIELD(barrages);
}

void UI_ChatBarrage::created() {
  OnlyOne::created();
  banner->setActive(false);
  PlayFabManager::newsCame.add(*this,
                               [this](const std::vector<Announcement>& news) { CallChatBarg_Queue(news); });
}

void UI_ChatBarrage::started() {
  CheckChatDetail();
}

void UI_ChatBarrage::CheckChatDetail() {
  // Taken out and emptied in one step, so that it is told once and not again at the next start.
  const std::string told = std::exchange(SaveManager::me->saveChatDetail, "");
  if (told.empty()) return;
  constexpr int kChapter = 6;
  const std::vector<int> detail = KeyLists::StringToIntList(told);
  // The saved text holds the kind and the line. A chapter, kind 6, is only shown to the player;
  // other kinds are also sent to the service.
  SetNewChat(detail.at(0), detail.at(1), 0, detail[0] == kChapter);
}

void UI_ChatBarrage::frame() {
  serchChatBragTime += gameClock().delta();
  if (serchChatBragTime <= serchMaxTime) return;
  serchChatBragTime = 0;
  PlayFabManager::me->LoadServer_GetChat();
}

std::string UI_ChatBarrage::textOf(const Announcement& news) {
  const Tables& tables = *Tables::me;
  // Kinds 1 to 3 replace the number by a name from their table; for the others the line itself is
  // what is told.
  std::string what = std::to_string(news._line);
  if (news.typeID == 1) what = LG::St((*tables.dataWeaponM)[news._line].name);
  if (news.typeID == 2) what = LG::St((*tables.dataDeviceM)[news._line].name);
  if (news.typeID == 3) what = LG::St((*tables.dataTalent)[news._line].name);
  const int color = kColors[news.typeID];
  std::string text = "[" + LG::St("L_wanjia") + ":" + UI_RankUserContent::ShownName(news.userName) + "]" +
                     LG::St("L_newchat_" + std::to_string(news.typeID)) + "<color=#" +
                     Lookups::QualityColorString(color < 0 ? news._qualityID : color) + ">" + what +
                     "</color>" + kEndings[news.typeID];
  std::ranges::replace(text, '"', ' ');
  return text;
}

void UI_ChatBarrage::CallChatBarg_Queue(const std::vector<Announcement>& chatArr) {
  // News that comes while a routine is running is not put in line behind it.
  if (!co_callchatBarg_Queue.running()) co_callchatBarg_Queue = start(CallChatBarg_QueueIE(chatArr));
}

void UI_ChatBarrage::CallChatBarg_Force(const Announcement& news) {
  co_callchatBarg_Queue.stop();
  co_callchatBarg_Queue = start(tellAtHome(news));
}

/// What is forged or merged is made on a page that covers the banner.
Routine UI_ChatBarrage::tellAtHome(Announcement news) {
  constexpr float kLook = 0.25f;
  while (!UIManager::uiManager->isHome()) co_await realSeconds(kLook);
  const std::vector<Announcement> own{news};
  co_await CallChatBarg_QueueIE(own);
}

// Takes the list by value, because the routine goes on over many frames, long after the caller's
// list may be gone.
Routine UI_ChatBarrage::CallChatBarg_QueueIE(std::vector<Announcement> news) {
  for (std::size_t i = 0; i < news.size(); ++i) {
    // A kind beyond the lists, such as a newer one from the service, is passed over without a
    // pause, as textOf would read past their ends.
    if (news[i].typeID < 0 || news[i].typeID >= int(std::size(kColors))) continue;
    CallChatBarg(news[i]);
    co_await seconds(kShown);
    banner->setActive(false);
    co_await seconds(kPause);
  }
}

void UI_ChatBarrage::CallChatBarg(const Announcement& news) {
  barrages->text = textOf(news);
  banner->setActive(false);  // plays its entrance anew
  banner->setActive(true);
}

// The key holds the row first and the quality second. Anything below epic is not told.
void UI_ChatBarrage::TellMade(int typeID, const std::string& key) {
  const std::vector<std::string> rowAndQuality = KeyLists::StringToStringList(key);
  const int quality = std::stoi(rowAndQuality.at(1));
  if (quality >= kEpic) SetNewChat(typeID, std::stoi(rowAndQuality[0]), quality);
}

void UI_ChatBarrage::SetNewChat(int typeID, int _line, int _qualityID, bool notSave) {
  const Announcement news{typeID, PlayFabManager::userName, _line, _qualityID};
  CallChatBarg_Force(news);
  constexpr float kOwn = 15;  // seconds more, so that others don't take its place
  // The counter may fall below zero: from 5 it goes to -10, so the next request comes 15 seconds
  // later than it would have.
  serchChatBragTime -= kOwn;
  if (!notSave) PlayFabManager::me->SaveToServer_ChatAddNew(news);
}

}  // namespace game
