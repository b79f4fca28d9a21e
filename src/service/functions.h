// The functions that the client can call. Each has its own handler in the file of its feature:
//
//   CLOUD_FUNCTION(BuyPosition) {
//     if (...) refuse(kNotPossible);
//     pay(account, kGold, price(call.rc_chPoint));
//     account.positions[call.rc_chPoint].isOpen = true;
//   }
//
// It changes the account of the player who is signed in, and returns the `Answer` of its record. What changed
// in the account reaches the game by itself. Functions that work without a player, or with the accounts of
// others, are SERVICE_FUNCTIONs, which get the `service` instead.
#pragma once

#include <map>
#include <string>
#include <type_traits>

#include "data/strict_reader.h"
#include "engine/base/json_value.h"
#include "engine/content/description.h"
#include "service/game_service.h"

namespace game {

/// Returns the answer. What it throws reaches the client as a failure.
using CloudFunction = JsonValue (*)(GameService& service, const Json& arguments);

std::map<std::string, CloudFunction>& cloudFunctions();

/// Why the service refuses what only a wrong client asks for.
inline constexpr char kNotPossible[] = "L_tip_poserror";
/// Ends a handler and undoes what it has changed so far. The term tells the player why.
[[noreturn]] void refuse(const std::string& term);

struct CloudFunctionEntry {
  CloudFunctionEntry(const char* name, CloudFunction function) { cloudFunctions()[name] = function; }
};

inline void subjectOf(GameService& service, GameService*& subject) {
  subject = &service;
}
inline void subjectOf(GameService& service, Account*& subject) {
  subject = &service.account();
}

/// Arguments that don't fit the record are an error.
template <class Subject, class Call, typename Call::Answer (*handler)(Subject&, const Call&)>
JsonValue serve(GameService& service, const Json& arguments) {
  StrictReader reader;
  const Call call = recordFrom<Call>(arguments, reader);
  Subject* subject = nullptr;
  subjectOf(service, subject);
  JsonValue json;
  if constexpr (std::is_void_v<typename Call::Answer>) {
    handler(*subject, call);
  } else {
    const typename Call::Answer answer = handler(*subject, call);
    kindOf<typename Call::Answer>().write(&answer, *json);
  }
  return json;
}

}  // namespace game

#define SERVE(Subject_, subject_, name_)                                                               \
  static game::calls::name_::Answer serve_##name_(Subject_& subject_, const game::calls::name_& call); \
  static const game::CloudFunctionEntry entry_##name_(                                                 \
      #name_, game::serve<Subject_, game::calls::name_, serve_##name_>);                               \
  static game::calls::name_::Answer serve_##name_([[maybe_unused]] Subject_& subject_,                 \
                                                  [[maybe_unused]] const game::calls::name_& call)
#define CLOUD_FUNCTION(name_) SERVE(game::Account, account, name_)
#define SERVICE_FUNCTION(name_) SERVE(game::GameService, service, name_)
