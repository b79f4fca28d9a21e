#include "service/local_cloud.h"

#include <nlohmann/json.hpp>

#include "engine/base/log.h"
#include "service/functions.h"

namespace game {

std::map<std::string, CloudFunction>& cloudFunctions() {
  static std::map<std::string, CloudFunction> functions;
  return functions;
}

Account& LocalCloud::account() {
  if (!account_) account_ = Account::sample();
  return *account_;
}

void LocalCloud::call(const std::string& function, const Json& arguments, const Ref<Entity>& owner,
                      Answered answered, Failed failed) {
  const auto found = troubles.find(function);
  const Trouble trouble = found == troubles.end() ? Trouble{} : found->second;
  Reply reply{.owner = owner,
              .answered = std::move(answered),
              .failed = std::move(failed),
              .dueFrame = gameClock().frame() + std::max(trouble.frames, 1)};
  try {
    if (trouble.refuses) throw std::runtime_error("the service doesn't answer");
    const auto entry = cloudFunctions().find(function);
    if (entry == cloudFunctions().end()) throw std::runtime_error("the service has no function " + function);
    const Json result = entry->second(account(), arguments);
    if (!trouble.answersNothing) reply.result = result;
  } catch (const std::exception& error) {
    reply.failure = error.what();
    log::warning(function + ": " + reply.failure);
  }
  replies_.push_back(std::move(reply));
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
