// The way to the game service, which has the last word on what the player owns. Whoever wants something of it
// uses backend/ask.h.
#pragma once

#include <functional>
#include <string>
#include <typeindex>

#include "backend/calls/reply.h"
#include "game.h"

namespace game {

/// One call of a function of the service, made from the record that has its name and holds its arguments;
/// they are listed in backend/calls. It may be sent again after a failure: the service knows it by its
/// number, does nothing twice, and answers as before.
class CloudCall {
 public:
  template <class Record>
  CloudCall(const Record& record) : CloudCall(typeid(Record), &record) {}

  const std::string& function() const { return function_; }
  const Json& arguments() const { return *arguments_; }
  int number() const { return number_; }

 private:
  CloudCall(std::type_index type, const void* record);

  std::string function_;
  JsonValue arguments_;
  int number_;
};

class Cloud {
 public:
  using Answered = std::function<void(const CloudReply& reply)>;
  using Failed = std::function<void(const std::string& reason)>;

  virtual ~Cloud() = default;
  /// One of the callbacks runs in a later frame, in the order of the calls, unless `owner` is gone by then.
  /// An answer that doesn't come is a failure after some seconds.
  virtual void call(const CloudCall& call, const Ref<Entity>& owner, Answered answered, Failed failed) = 0;
  /// Delivers the answers that are there. Once each frame.
  virtual void frame() = 0;
  /// Closes the file that holds all progress, before another one takes its place or another client opens it.
  virtual void letGo() = 0;
};

}  // namespace game
