// What the game service tells all players.
#include <nlohmann/json.hpp>

#include "backend/calls/sign_in.h"
#include "backend/play_fab_manager.h"
#include "engine/base/log.h"

namespace game {

namespace {
// Counts requests in a row, the first included: failures 1 to 4 ask again, the fifth leads back to
// the sign-in.
constexpr int kTries = 5;
}

void PlayFabManager::GetServer_GetPost() {
  cloud().call(
      calls::GetPost{}, *this,
      [this](const Json& answer) {
        _networkReconnectCount = 0;
        for (const char* key : {"postContent", "pub_talentBoxPer"}) {
          const Json texts = answer.value(key, Json::object());
          // Chosen for each key on its own, so one text can be in English while the other is
          // translated. With neither, the dictionary keeps what it had.
          const std::string inForce = texts.contains(language) ? language : "English";
          if (texts.contains(inForce)) dic_postType_content[key] = texts[inForce].get<std::string>();
        }
      },
      [this](const std::string&) {
        if (++_networkReconnectCount < kTries) return GetServer_GetPost();
        log::error("GetPost返回ERROR，连续失败5次，退回登陆");
        ErrorToRetrun(true);
      });
}

}  // namespace game
