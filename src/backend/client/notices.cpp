// What the game service tells all players.
#include <nlohmann/json.hpp>

#include "backend/answers.h"
#include "backend/calls/sign_in.h"
#include "backend/play_fab_manager.h"
#include "engine/base/log.h"
#include "lobby/ui_start_post.h"

namespace game {

void SignInState::GetServer_GetPost() {
  constexpr int kResends = 4;
  PlayFabManager& backend = *PlayFabManager::me;
  const auto answered = [this, &backend](const Json& answer) {
    try {
      enterNotices(answer);
    } catch (const std::exception& unreadable) {
      log::warning(std::string("获取公告失败 ") + unreadable.what());
      backend.ErrorToRetrun(true);
    }
  };
  backend.callUntilAnswered(calls::GetPost{}, backend, kResends, answered);
}

void SignInState::enterNotices(const Json& answer) {
  const Json notices = PlayFabManager::jsonStringToHashtable(answer);
  dic_postType_content["postContent"].clear();  // there is one in every case: the game goes on after it
  for (const char* key : {"postContent", "pub_talentBoxPer"}) {
    const Json texts = notices.value(key, Json::object());
    const std::string inForce = texts.contains(language) ? language : "English";
    if (texts.contains(inForce)) dic_postType_content[key] = texts[inForce].get<std::string>();
  }
  UI_StartPost::me->SetPost(wholeIn(notices, "severType"), dic_postType_content["postContent"]);
}

}  // namespace game
