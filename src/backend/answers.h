// Values of the game service's answers, in which numbers may come as texts.
#pragma once

#include <string>

#include "engine/base/json.h"

namespace game {

int wholeFrom(const eng::Json& value);
float numberFrom(const eng::Json& value);
std::string textFrom(const eng::Json& value);
/// 0 when the record has no such member.
int wholeIn(const eng::Json& record, const char* member);
/// Empty when the record has no such member.
std::string textIn(const eng::Json& record, const char* member);
/// The service says null or "0" where it has nothing.
bool isNothing(const eng::Json& value);
/// Whether the service has done what it was asked: anything but nothing, false and an empty text.
bool isYes(const eng::Json& value);

}  // namespace game
