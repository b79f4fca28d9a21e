/*
 * Answers the client's calls inside the program, with a GameService that is opened at its first
 * use. call() does the work at once but only queues the reply or the failure; frame() hands them
 * out in the order of the calls, once the frame for which they are due has come. What a test puts
 * into `troubles` bends this path on the way. frame() also does the slow upkeep of the database,
 * at moments when few notice it.
 */
#include "service/local_cloud.h"

#include <nlohmann/json.hpp>

#include "backend/client/sign_in_state.h"
#include "backend/play_fab_manager.h"
#include "engine/base/log.h"
#include "engine/io/stores.h"
#include "service/functions.h"
#include "service/new_players.h"
#include "service/saved_game.h"

namespace game {

namespace {
constexpr int kPatience = 600;  ///< frames after which an answer counts as lost
constexpr float kRest = 1;      ///< seconds without a call, in which nobody minds a frame that takes longer
}  // namespace

GameService& LocalCloud::service() {
  if (!service_) {
    service_.emplace(savedGameFile(), world().settings().dataFolder.empty());
  }
  return *service_;
}

Account& LocalCloud::account() {
  if (!service().player()) {
    // The maximum over no rows is NULL, so "0" stands for a database without players.
    const std::string last = service().database().run("SELECT ifnull(max(id), 0) FROM player")[0][0];
    if (last == "0") {
      setAccount(sampleAccount());
    } else {
      service().signIn(std::stoll(last));
    }
  }
  return service().account();
}

void LocalCloud::setAccount(const Account& account) {
  const std::int64_t player = service().addPlayer(account);
  const std::string device = SignInState::GetDeviceID();
  // The device is first taken from whoever had it, so that it leads to one player when the new one
  // gets it.
  service().database().run("UPDATE player SET device = NULL WHERE device = ?", {device});
  service().database().run("UPDATE player SET device = ? WHERE id = ?", {device, player});
  service().signIn(player);
}

void LocalCloud::call(const CloudCall& call, const Ref<Entity>& owner, Answered answered, Failed failed) {
  // Every call starts the wait again, so frame() settles the database only after a full second
  // without calls.
  untilSettled_ = kRest;
  const std::string& function = call.function();
  Trouble trouble;
  // The entry is copied before it may be erased. With calls = 2 it meets two calls and is gone;
  // with 0 it isn't counted down and stays.
  if (const auto found = troubles.find(function); found != troubles.end()) {
    trouble = found->second;
    if (found->second.calls > 0 && --found->second.calls == 0) troubles.erase(found);
  }
  const int frames = trouble.drops ? kPatience : std::max(trouble.frames, 1);
  Delivery delivery{.owner = owner,
                    .answered = std::move(answered),
                    .failed = std::move(failed),
                    .dueFrame = gameClock().frame() + frames};
  try {
    if (trouble.refuses) throw std::runtime_error(trouble.reason);
    // A call that is repeated under the number of a lost one gets the reply from then, so its work
    // isn't done twice.
    const auto before = unheard_.find(call.number());
    delivery.reply = before == unheard_.end() ? run(call) : before->second;
    if (trouble.drops) {
      unheard_[call.number()] = delivery.reply;
      throw std::runtime_error("the answer is lost");
    }
    if (trouble.answers) delivery.reply.answer = *trouble.answers;
  } catch (const std::exception& error) {
    delivery.failure = error.what();
  }
  deliveries_.push_back(std::move(delivery));
}

CloudReply LocalCloud::run(const CloudCall& call) {
  service().keep();  // what a test has changed
  const auto refused = [&call](const std::exception& mistake) -> CloudReply {
    log::error(call.function() + ": " + mistake.what());
    return {.refusal = kNotPossible};
  };
  // Json::exception isn't a std::logic_error and needs a handler of its own. Other exceptions pass
  // on to call(), which turns them into failures.
  try {
    return service().call(call.function(), call.arguments());
  } catch (const std::logic_error& mistake) {  // the client's: no such function, or wrong arguments
    return refused(mistake);
  } catch (const Json::exception& mistake) {  // in an argument that is JSON
    return refused(mistake);
  }
}

void LocalCloud::letGo() {
  service_.reset();
}

void LocalCloud::frame() {
  constexpr float kBetweenCopies = 30 * 60;
  untilCopy_ -= gameClock().realDelta();
  const bool isInGame = PlayFabManager::me && PlayFabManager::me->loadingServerOver;
  // Asks service_ itself and not service(), which would open the saved game just to copy it.
  if (service_ && isInGame && untilCopy_ <= 0) {
    untilCopy_ = kBetweenCopies;
    service_->keepCopy();
  }
  if (untilSettled_ > 0 && (untilSettled_ -= gameClock().realDelta()) <= 0 && service_)
    service_->database().settle();
  while (!deliveries_.empty() && deliveries_.front().dueFrame <= gameClock().frame()) {
    // Taken out of the queue before the callbacks run, because these may make new calls that
    // lengthen it.
    Delivery delivery = std::move(deliveries_.front());
    deliveries_.pop_front();
    const Entity* const owner = delivery.owner.get();
    if (!owner) continue;
    guarded(*owner, [&] {
      if (!delivery.failure.empty()) return delivery.failed(delivery.failure);
      *delivery.reply.changes = service().takeChanges();
      delivery.answered(delivery.reply);
    });
  }
}

}  // namespace game
