// What the game service tells all players.
#include <nlohmann/json.hpp>

#include "backend/calls/sign_in.h"
#include "backend/play_fab_manager.h"
#include "engine/base/log.h"

namespace game {

namespace {
constexpr int kTries = 5;
}

void SignInState::GetServer_GetPost() {
  PlayFabManager& backend = *PlayFabManager::me;
  backend.cloud().call(
      calls::GetPost{}, backend,
      [this, &backend](const Json& answer) {
        backend._networkReconnectCount = 0;
        for (const char* key : {"postContent", "pub_talentBoxPer"}) {
          const Json texts = answer.value(key, Json::object());
          const std::string inForce = texts.contains(language) ? language : "English";
          if (texts.contains(inForce)) dic_postType_content[key] = texts[inForce].get<std::string>();
        }
      },
      [this, &backend](const std::string&) {
        if (++backend._networkReconnectCount < kTries) return GetServer_GetPost();
        log::error("GetPost返回ERROR，连续失败5次，退回登陆");
        backend.ErrorToRetrun(true);
      });
}

}  // namespace game
