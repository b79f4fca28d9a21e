/*
 * Sends the player's genius rows and the newly awakened handbook places to the service. The genius
 * save sends the whole list each time. The handbook sends only what waits, one request at a time,
 * and removes it once the answer is there.
 */
#include "backend/client/growth_data.h"

#include <algorithm>
#include <utility>

#include "backend/ask.h"
#include "backend/calls/talents.h"
#include "backend/client/change_batch.h"
#include "backend/client/entered_parts.h"
#include "backend/play_fab_manager.h"
#include "data/state/talents_state.h"
#include "engine/base/log.h"

namespace game {

void GrowthData::SaveToServer_Genius() {
  if (geniusIsChge.sending) return;
  calls::SaveGenius call;
  for (const int row : TalentsState::me->list_AddedGeniusLine)
    call.rc_geniusArr.push_back(std::to_string(row));
  log::info("准备保存的领主天赋数组是 :" + textOf(call.rc_geniusArr));
  send(ChangeBatch(
      {"保存最新[领主天赋]到服务器！", "领主天赋保存失败！返回为false"}, geniusIsChge,
      [this] { SaveToServer_Genius(); }, [&call] { return call; }));
}

void GrowthData::GetServer_HandBookAwakeStatus() {
  // The order matters: with nothing to send, isAwakening_ must stay false, since only an answer
  // resets it.
  if (readyDic_handBookType_LineOrqID.empty() || std::exchange(isAwakening_, true)) return;
  const auto sent = readyDic_handBookType_LineOrqID;
  calls::HandBookQualityAwake call;
  for (const auto& [kind, places] : sent) {
    for (const std::string& place : places) call.rc_awakeArr.push_back(kind + '|' + place);
  }
  // Removes only what was sent: if "3|2" was added after "3|1" went off, it stays for the next
  // call. Emptied kinds go too, so that empty() above holds again.
  const auto forget = [this, sent] {
    isAwakening_ = false;
    for (const auto& [kind, places] : sent) {
      std::vector<std::string>& waiting = readyDic_handBookType_LineOrqID[kind];
      std::erase_if(waiting, [&](const std::string& place) { return std::ranges::count(places, place) > 0; });
      if (waiting.empty()) readyDic_handBookType_LineOrqID.erase(kind);
    }
  };
  const auto stored = [forget] {
    log::info("图鉴激活状态上传完毕！");
    forget();
  };
  tell(call, *PlayFabManager::me, stored, {.refused = [forget](const std::string& term) {
         // Forgets first, because enterKnownAccount leaves alone what still counts as an unsaved
         // change of the player.
         forget();
         enterKnownAccount();
         showRefusal(term);
       }});
}

}  // namespace game
