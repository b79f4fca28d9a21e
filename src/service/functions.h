// The functions that the client can call. Each has its own handler in the file of its feature:
//
//   CLOUD_FUNCTION(BuyPosition) {
//     account.items[kGold] -= price(call.rc_chPoint);
//     return true;
//   }
#pragma once

#include <map>
#include <string>
#include <typeindex>

#include "engine/base/json.h"
#include "service/account.h"

namespace game {

/// Returns the answer. What it throws reaches the client as a failure.
using CloudFunction = Json (*)(Account& account, const Json& arguments);

std::map<std::string, CloudFunction>& cloudFunctions();

struct CloudFunctionEntry {
  CloudFunctionEntry(const char* name, CloudFunction function) { cloudFunctions()[name] = function; }
};

/// Throws std::invalid_argument when the arguments don't fit the record.
void readCall(std::type_index type, const Json& arguments, void* call);

template <class Call, Json (*handler)(Account&, const Call&)>
Json serve(Account& account, const Json& arguments) {
  Call call;
  readCall(typeid(Call), arguments, &call);
  return handler(account, call);
}

}  // namespace game

#define CLOUD_FUNCTION(name_)                                                                          \
  static game::Json serve_##name_(game::Account& account, const game::calls::name_& call);             \
  static const game::CloudFunctionEntry entry_##name_(#name_,                                          \
                                                      game::serve<game::calls::name_, serve_##name_>); \
  static game::Json serve_##name_([[maybe_unused]] game::Account& account,                             \
                                  [[maybe_unused]] const game::calls::name_& call)
