// The functions that the client can call. Each has its own handler in the file of its feature:
//
//   CLOUD_FUNCTION(BuyPosition) {
//     account.items[kGold] -= price(call.rc_chPoint);
//     return true;
//   }
//
// It changes the account of the player who is signed in. Those that work without one, or with the accounts of
// others, are SERVICE_FUNCTIONs, which get the `service` instead.
#pragma once

#include <map>
#include <string>

#include "engine/base/json.h"
#include "engine/content/description.h"
#include "service/game_service.h"
#include "service/strict_reader.h"

namespace game {

/// Returns the answer. What it throws reaches the client as a failure.
using CloudFunction = Json (*)(GameService& service, const Json& arguments);

std::map<std::string, CloudFunction>& cloudFunctions();

/// Ends a handler with an answer that says no, and undoes what it has changed so far.
[[noreturn]] void refuse(const Json& answer);

struct CloudFunctionEntry {
  CloudFunctionEntry(const char* name, CloudFunction function) { cloudFunctions()[name] = function; }
};

/// Arguments that don't fit the record are an error.
template <class Call, Json (*handler)(GameService&, const Call&)>
Json serve(GameService& service, const Json& arguments) {
  StrictReader reader;
  return handler(service, recordFrom<Call>(arguments, reader));
}
template <class Call, Json (*handler)(Account&, const Call&)>
Json serve(GameService& service, const Json& arguments) {
  StrictReader reader;
  return handler(service.account(), recordFrom<Call>(arguments, reader));
}

}  // namespace game

#define SERVE(Subject_, subject_, name_)                                                               \
  static game::Json serve_##name_(Subject_& subject_, const game::calls::name_& call);                 \
  static const game::CloudFunctionEntry entry_##name_(#name_,                                          \
                                                      game::serve<game::calls::name_, serve_##name_>); \
  static game::Json serve_##name_([[maybe_unused]] Subject_& subject_,                                 \
                                  [[maybe_unused]] const game::calls::name_& call)
#define CLOUD_FUNCTION(name_) SERVE(game::Account, account, name_)
#define SERVICE_FUNCTION(name_) SERVE(game::GameService, service, name_)
