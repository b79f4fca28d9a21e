// Whether an identity number belongs to a name.
#pragma once

#include <string>

namespace game {

/// Asks the gateway on the web that knows. The game service signs the question, and has none unless its owner
/// has set one up.
struct IDCardVerification {
  inline static int _statusCode = -1;  ///< of the last question: -1 while it isn't answered, 0 for yes

  static void GoCheck(const std::string& idCard, const std::string& name);
};

}  // namespace game
