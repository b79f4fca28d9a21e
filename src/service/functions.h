// The functions that the client can call. Each has its own source file:
//
//   CLOUD_FUNCTION(GetSetTime) {
//     account.savedTime = ...;
//     return "1";
//   }
#pragma once

#include <map>
#include <string>

#include "engine/base/json.h"
#include "service/account.h"

namespace game {

/// Returns the answer. What it throws reaches the client as a failure.
using CloudFunction = Json (*)(Account& account, const Json& arguments);

std::map<std::string, CloudFunction>& cloudFunctions();

struct CloudFunctionEntry {
  CloudFunctionEntry(const char* name, CloudFunction function) { cloudFunctions()[name] = function; }
};

}  // namespace game

#define CLOUD_FUNCTION(name_)                                                           \
  static game::Json cloud_##name_(game::Account& account, const game::Json& arguments); \
  static const game::CloudFunctionEntry entry_##name_(#name_, cloud_##name_);           \
  static game::Json cloud_##name_([[maybe_unused]] game::Account& account,              \
                                  [[maybe_unused]] const game::Json& arguments)
