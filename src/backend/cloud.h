// The way to the game service, which has the last word on what the player owns.
#pragma once

#include <functional>
#include <string>
#include <typeindex>

#include "engine/base/json.h"
#include "game.h"

namespace game {

/// Functions of the service are called by records that have their names; they are listed in backend/calls:
///
///   cloud().call(calls::BuyPosition{.rc_chPoint = 3}, *this, [this](const Json& answer) {...}, failed);
class Cloud {
 public:
  /// `result` is null when the function had nothing to answer.
  using Answered = std::function<void(const Json& result)>;
  using Failed = std::function<void(const std::string& reason)>;

  virtual ~Cloud() = default;
  /// One of the callbacks runs in a later frame, in the order of the calls, unless `owner` is gone by then.
  template <class Call>
  void call(const Call& call, const Ref<Entity>& owner, Answered answered, Failed failed) {
    sendRecord(typeid(Call), &call, owner, std::move(answered), std::move(failed));
  }
  /// Delivers the answers that are there. Once each frame.
  virtual void frame() = 0;

 protected:
  virtual void send(const std::string& function, const Json& arguments, const Ref<Entity>& owner,
                    Answered answered, Failed failed) = 0;

 private:
  void sendRecord(std::type_index type, const void* call, const Ref<Entity>& owner, Answered answered,
                  Failed failed);
};

}  // namespace game
