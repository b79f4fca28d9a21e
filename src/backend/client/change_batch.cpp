#include "backend/client/change_batch.h"

#include <nlohmann/json.hpp>

#include "backend/answers.h"
#include "backend/play_fab_manager.h"
#include "engine/base/log.h"

namespace game {

namespace {

void begin(const ChangeBatch& batch) {
  batch.changes.sending = true;
  batch.changes.changedSince = false;
}

void end(const ChangeBatch& batch) {
  batch.changes.sending = false;
  batch.ended();
}

void answered(const ChangeBatch& batch, const Json& answer) {
  end(batch);
  if (!isYes(answer)) return log::warning(std::string("失败：最新") + batch.name + "到服务返回为false");
  log::info(std::string("保存最新") + batch.name + "到服务器！");
  Unsaved& changes = batch.changes;
  changes.changed = changes.changedSince;
  batch.stored(answer);
  if (changes.changedSince) batch.save();
}

}  // namespace

void send(const ChangeBatch& batch) {
  begin(batch);
  PlayFabManager& backend = *PlayFabManager::me;
  backend.callUntilAnswered(
      batch.call, backend, batch.resends, [batch](const Json& answer) { answered(batch, answer); },
      [batch] { end(batch); });
}

void sendOnce(const ChangeBatch& batch) {
  begin(batch);
  PlayFabManager& backend = *PlayFabManager::me;
  backend.cloud().call(
      batch.call, backend, [batch](const Json& answer) { answered(batch, answer); },
      [batch](const std::string& reason) {
        log::warning("链接失败！" + reason);
        end(batch);
      });
}

}  // namespace game
