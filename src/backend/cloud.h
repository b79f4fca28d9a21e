// The way to the game service, which has the last word on what the player owns.
#pragma once

#include <functional>
#include <string>

#include "engine/base/json.h"
#include "game.h"

namespace game {

class Cloud {
 public:
  /// `result` is null when the function had nothing to answer.
  using Answered = std::function<void(const Json& result)>;
  using Failed = std::function<void(const std::string& reason)>;

  virtual ~Cloud() = default;
  /// Calls a function of the service. One of the callbacks runs in a later frame, in the order of the calls,
  /// unless `owner` is gone by then.
  virtual void call(const std::string& function, const Json& arguments, const Ref<Entity>& owner,
                    Answered answered, Failed failed) = 0;
  /// Delivers the answers that are there. Once each frame.
  virtual void frame() = 0;
};

}  // namespace game
