// The game service without a client: its functions, called one after the other.
#pragma once

#include <nlohmann/json.hpp>
#include <optional>

#include "engine/content/description.h"
#include "engine/io/stores.h"
#include "service/game_service.h"
#include "support/world_test.h"

namespace game {

///   EXPECT_EQ(call(calls::BuyPosition{6}), nullptr);  // nothing to answer: it is done
///   EXPECT_EQ(account().items[kGold], 0);
class ServiceTest : public WorldTest {
 protected:
  ServiceTest() : WorldTest({.bundleFolders = {"assets/bundles"}}) {}

  /// The answer, the term of a refusal, or what was wrong.
  template <class Call>
  Json call(const Call& record) {
    const TypeInfo& info = TypeInfo::get(typeid(Call));
    Json arguments = Json::object();
    writeFields(info, &record, arguments);
    service->keep();  // what the test has changed
    try {
      const CloudReply reply = service->call(info.name, arguments);
      return reply.refusal.empty() ? *reply.answer : Json(reply.refusal);
    } catch (const std::exception& error) {
      return error.what();
    }
  }
  Account& account() { return service->account(); }
  /// Goes on as a player who has this.
  void signIn(const Account& account) { service->signIn(service->addPlayer(account)); }
  void startAgain() {
    service.reset();
    service.emplace(file, true);
  }

  const std::string file = world.stores().folder() + "first/service.db";
  std::optional<GameService> service{std::in_place, file, true};
};

}  // namespace game
