// What the game service tells all players.
#include "backend/ask.h"
#include "backend/calls/sign_in.h"
#include "backend/play_fab_manager.h"
#include "engine/base/log.h"
#include "engine/base/value_in.h"
#include "ui/lg.h"

namespace game {

// The answer arrives later through PostSet, which needs this object; a refusal takes its own way
// below.
void SignInState::GetServer_GetPost() {
  tell(calls::GetPost{}, *PlayFabManager::me, [this](const calls::Notices& notices) { PostSet(notices); },
       {.refused = [](const std::string&) {
         log::error("获取公告失败");
         noticeCame(1, "");  // nobody is kept out by that
       }});
}

void SignInState::PostSet(const calls::Notices& notices) {
  const auto textIn = [](const OrderedMap<std::string, std::string>& texts) {
    // The player's language is used where the map has it, else "English", checked for each map on
    // its own.
    return valueIn(texts, texts.contains(language) ? language : "English");
  };
  const std::string notice = LG::St(textIn(notices.postContent));
  // An empty notice leaves the stored postContent as it was, while pub_talentBoxPer is overwritten
  // either way.
  if (!notice.empty()) dic_postType_content["postContent"] = notice;
  dic_postType_content["pub_talentBoxPer"] = textIn(notices.pub_talentBoxPer);
  noticeCame(notices.severType, notice);
}

}  // namespace game
