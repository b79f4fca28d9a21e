/*
 * Has the game service sign an identity question, sends it to the gateway and leaves the outcome
 * in one shared status field.
 */
#include "backend/id_card_verification.h"

#include "backend/ask.h"
#include "backend/calls/sign_in.h"
#include "backend/play_fab_manager.h"
#include "engine/io/web.h"

namespace game {

namespace {
constexpr int kNoGateway = 501, kNoAnswer = 503;
}  // namespace

void IDCardVerification::GoCheck(const std::string& idCard, const std::string& name) {
  _statusCode = -1;
  const auto asked = [](const calls::IdentityQuestion& question) {
    WebRequest request{.address = question.address, .headers = question.headers};
    world().web().send(std::move(request), *PlayFabManager::me, [](WebReply& reply) {
      const bool isConfirmed = reply.succeeded() && reply.body().find(R"("res":"1")") != std::string::npos;
      // A "no" keeps the reply's HTTP status: a reply with 200 but without the confirming text
      // gives 200, and one without a status gives 503.
      _statusCode = isConfirmed ? 0 : reply.status() > 0 ? reply.status() : kNoAnswer;
    });
  };
  ask(calls::SignIdentityCheck{idCard, name}, *PlayFabManager::me, asked,
      {.refused = [](const std::string&) { _statusCode = kNoGateway; }});
}

}  // namespace game
