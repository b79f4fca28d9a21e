#include "service/local_cloud.h"

#include <nlohmann/json.hpp>

#include "backend/client/sign_in_state.h"
#include "engine/base/log.h"
#include "engine/io/stores.h"
#include "service/functions.h"
#include "service/saved_game.h"

namespace game {

namespace {
constexpr int kPatience = 600;  ///< frames after which an answer counts as lost
}

GameService& LocalCloud::service() {
  if (!service_) {
    service_.emplace(savedGameFile(), world().settings().dataFolder.empty());
  }
  return *service_;
}

Account& LocalCloud::account() {
  if (!service().player()) {
    const std::string last = service().database().run("SELECT ifnull(max(id), 0) FROM player")[0][0];
    if (last == "0") {
      setAccount(Account::sample());
    } else {
      service().signIn(std::stoll(last));
    }
  }
  return service().account();
}

void LocalCloud::setAccount(const Account& account) {
  const std::int64_t player = service().addPlayer(account);
  const std::string device = SignInState::GetDeviceID();
  service().database().run("UPDATE player SET device = NULL WHERE device = ?", {device});
  service().database().run("UPDATE player SET device = ? WHERE id = ?", {device, player});
  service().signIn(player);
}

void LocalCloud::call(const CloudCall& call, const Ref<Entity>& owner, Answered answered, Failed failed) {
  const std::string& function = call.function();
  Trouble trouble;
  if (const auto found = troubles.find(function); found != troubles.end()) {
    trouble = found->second;
    if (found->second.calls > 0 && --found->second.calls == 0) troubles.erase(found);
  }
  const int frames = trouble.drops ? kPatience : std::max(trouble.frames, 1);
  Reply reply{.owner = owner,
              .answered = std::move(answered),
              .failed = std::move(failed),
              .dueFrame = gameClock().frame() + frames};
  try {
    if (trouble.refuses) throw std::runtime_error("the service doesn't answer");
    const auto before = unheard_.find(call.number());
    reply.result = before == unheard_.end() ? run(function, call.arguments()) : before->second;
    if (trouble.drops || trouble.answers) {
      unheard_[call.number()] = std::exchange(reply.result, trouble.answers.value_or(JsonValue()));
    }
    if (trouble.drops) throw std::runtime_error("the answer is lost");
  } catch (const std::logic_error& mistake) {  // the client's: no such function, or wrong arguments
    reply.failure = mistake.what();
    log::error(function + ": " + reply.failure);
  } catch (const std::exception& error) {
    reply.failure = error.what();
    log::warning(function + ": " + reply.failure);
  }
  replies_.push_back(std::move(reply));
}

Json LocalCloud::run(const std::string& function, const Json& arguments) {
  service().keep();  // what a test has changed
  return service().call(function, arguments);
}

void LocalCloud::frame() {
  while (!replies_.empty() && replies_.front().dueFrame <= gameClock().frame()) {
    const Reply reply = std::move(replies_.front());
    replies_.pop_front();
    if (const Entity* owner = reply.owner.get()) {
      guarded(*owner, [&] {
        if (reply.failure.empty()) {
          reply.answered(*reply.result);
        } else {
          reply.failed(reply.failure);
        }
      });
    }
  }
}

}  // namespace game
