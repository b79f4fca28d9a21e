// Requests to web servers. Answers arrive on the main thread in a later frame.
#pragma once

#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "engine/scene/ref.h"

namespace eng {

struct WebRequest {
  std::string address;  ///< http, https or file
  enum class Method { Get, Head, Post } method = Method::Get;
  std::vector<std::string> headers{};  ///< "Range: bytes=100-200", which works for files too
  std::string body{};                  ///< of a Post
  float timeout = 30;                  ///< real seconds without any answer
};

/// A request under way or ended. Dropping it does not stop it; abandon() does.
class WebReply {
 public:
  virtual ~WebReply() = default;
  virtual bool done() const = 0;
  /// Why there is no whole answer: no connection, no such host, broken off, too late. Empty when there is
  /// one, whatever its status.
  virtual const std::string& networkError() const = 0;
  /// 0 until the server answered.
  virtual int status() const = 0;
  bool succeeded() const { return done() && networkError().empty() && status() >= 200 && status() < 300; }
  /// By its name in any case; empty when missing.
  virtual std::string header(const std::string& name) const = 0;
  /// What has come so far; grows while the request runs.
  virtual const std::string& body() const = 0;
  /// Stops it. It is done at once, with a network error.
  virtual void abandon() = 0;
};

class Web {
 public:
  using Answered = std::function<void(WebReply&)>;

  Web();
  /// Abandons what still runs.
  ~Web();
  /// `answered` is called once when it is done, unless its owner is gone by then or it was abandoned.
  std::shared_ptr<WebReply> send(WebRequest request, const Ref<Entity>& owner = {}, Answered answered = {});
  /// Shows an address in the player's browser; set by the window. Headless nothing is shown.
  std::function<void(const std::string& address)> showPage = [](const std::string&) {};

  /// Takes up what has arrived. Called by the world at the start of a frame. Headless frames take less than
  /// their time: with some patience, in real seconds, they wait that long for running requests to end.
  void frame(double patience = 0);

 private:
  struct Data;
  std::unique_ptr<Data> data_;
};

}  // namespace eng
