/*
 * Tests web requests against a small local server, and against local files through the same
 * interface. Requests move on only while frame() is called, so ask() sends one and runs frames
 * until the reply is done, counting the callbacks. Tests that need to look at a request midway
 * call send() and frame() themselves. The last test runs in a whole world, where an answer also
 * depends on the object that owns the request.
 */
#include "engine/io/web.h"

#include <gtest/gtest.h>

#include "engine/io/files.h"
#include "engine/io/stores.h"
#include "engine/scene/object.h"
#include "support/file_server.h"
#include "support/world_test.h"

namespace eng {
namespace {

using Method = WebRequest::Method;

class WebTest : public testing::Test {
 protected:
  // An address without "://" is taken as a path on the test server. A reply that never became done
  // would keep this loop running, so each request has to end by itself.
  std::shared_ptr<WebReply> ask(WebRequest request) {
    if (request.address.find("://") == std::string::npos)
      request.address = server_.address() + request.address;
    const auto reply = web_.send(std::move(request), nullptr, [&](WebReply&) { ++answers_; });
    EXPECT_FALSE(reply->done()) << "answers never come inside the call";
    while (!reply->done()) web_.frame(0.1);
    return reply;
  }

  FileServer server_;
  Web web_;
  int answers_ = 0;
};

TEST_F(WebTest, GetsWithHeadersAndRanges) {
  server_.serve("a/file", {.bytes = "0123456789"});
  struct Case {
    WebRequest request;
    int status;
    std::string body, length;
  };
  // Bytes 7 to 10 reach past the last byte, 9, so three come back. A HEAD request tells the length
  // of 10 with an empty body, and the 404 has a body of its own, 12 characters long.
  const std::vector<Case> cases{
      {{"a/file?x=1"}, 200, "0123456789", "10"},
      {{"a/file", Method::Head}, 200, "", "10"},
      {{"a/file", Method::Get, {"Range: bytes=7-10"}}, 206, "789", "3"},
      {{"a/file", Method::Post, {}, "hello"}, 200, "0123456789", "10"},
      {{"missing"}, 404, "no such file", "12"},
  };
  for (const Case& c : cases) {
    const auto reply = ask(c.request);
    EXPECT_EQ(reply->status(), c.status);
    EXPECT_EQ(reply->body(), c.body);
    // Header names are found whatever their case.
    EXPECT_EQ(reply->header("content-LENGTH"), c.length);
    EXPECT_EQ(reply->succeeded(), c.status < 300);
    // A 404 is an answer: it doesn't succeed, but it is no network error either.
    EXPECT_EQ(reply->networkError(), "");
  }
  EXPECT_EQ(answers_, 5);
  EXPECT_EQ(server_.requests(),
            (std::vector<std::string>{"GET a/file?x=1", "HEAD a/file", "GET a/file bytes=7-10",
                                      "POST a/file: hello", "GET missing"}));
}

TEST_F(WebTest, ReadsLocalFiles) {
  Stores stores;
  ASSERT_TRUE(writeFile(stores.folder() + "file", "0123456789"));
  const std::string address = "file://" + stores.folder() + "file";
  const auto whole = ask({address});
  EXPECT_TRUE(whole->succeeded());
  EXPECT_EQ(whole->body(), "0123456789");
  // Ranges and HEAD work on files as they do on the server.
  EXPECT_EQ(ask({address, Method::Get, {"Range: bytes=7-10"}})->body(), "789");
  EXPECT_EQ(ask({address, Method::Head})->header("Content-Length"), "10");
  EXPECT_FALSE(ask({address + "x"})->succeeded());
}

TEST_F(WebTest, BodyGrowsAndCanBeAbandoned) {
  // At this speed the whole body takes half a second, so it arrives in many pieces.
  server_.serve("slow", {.bytes = std::string(100'000, 'x'), .bytesPerSecond = 200'000});
  const auto reply = web_.send({server_.address() + "slow"}, nullptr, [&](WebReply&) { ++answers_; });
  std::size_t growths = 0;
  // Stops at a fifth of the body, which leaves the request unfinished for abandon() below.
  for (std::size_t seen = 0; seen < 20'000; seen = reply->body().size()) {
    web_.frame(0.01);
    growths += reply->body().size() > seen;
  }
  EXPECT_GT(growths, 2u);
  EXPECT_EQ(reply->header("Content-Length"), "100000");
  reply->abandon();
  // Abandoning ends the reply at once, without success, and the callback isn't called even after
  // another frame.
  EXPECT_TRUE(reply->done());
  EXPECT_FALSE(reply->succeeded());
  web_.frame(0.1);
  EXPECT_EQ(answers_, 0);
}

TEST_F(WebTest, FailuresHaveReasons) {
  server_.serve("broken", {.bytes = "0123456789", .breaksAfter = 4});
  // The connection stays open and nothing more comes, so the timeout given below has to end it.
  server_.serve("silent", {.bytes = "0123456789", .breaksAfter = 4, .staysSilent = true});
  const auto broken = ask({"broken"});
  // What arrived before the break can still be read.
  EXPECT_EQ(broken->body(), "0123");
  const auto silent = ask({.address = "silent", .timeout = 0.2f});
  for (const auto& reply : {broken, silent, ask({"http://127.0.0.1:1/"}), ask({"nonsense://x"})}) {
    EXPECT_FALSE(reply->succeeded());
    EXPECT_NE(reply->networkError(), "");
  }
  // Failed requests call back as well, once each.
  EXPECT_EQ(answers_, 4);
}

class WebInWorld : public WorldTest {};

TEST_F(WebInWorld, OnlyLivingOwnersHearTheAnswer) {
  FileServer server;
  server.serve("file", {.bytes = "bytes", .bytesPerSecond = 100});  // takes some frames
  std::string heard;
  // The names end in a space because the callback joins name and body.
  const Ref<Object> owners[] = {world.create("ended "), world.create("living ")};
  for (const Ref<Object>& owner : owners) {
    const auto reply =
        world.web().send({server.address() + "file"}, owner, [&heard, owner](WebReply& answer) {
          heard += owner->name() + answer.body();
          // Thrown after the text was noted, to show that an exception in an answer is logged and
          // doesn't stop the world.
          throw std::runtime_error("from the answer");
        });
  }
  // Five bytes at 100 a second take about 50 ms, so this owner is gone before its answer comes.
  owners[0]->destroy();
  expectError("from the answer");
  world.run(1);
  EXPECT_EQ(heard, "living bytes");
}

}  // namespace
}  // namespace eng
