/*
 * Tests that a Store keeps typed values across closing, a kill and a second program on the same
 * folder. Most tests write through one Store and read through a fresh one on the same file, since
 * a value still in memory proves nothing about the disk. While a store is open its changes go to a
 * ".changes" file beside the main one. The last test kills a child process again and again in the
 * middle of writing.
 */
#include "engine/io/stores.h"

#include <gtest/gtest.h>
#include <sys/stat.h>
#include <sys/wait.h>
#include <unistd.h>

#include <csignal>
#include <optional>

#include "engine/base/log.h"
#include "engine/io/files.h"

namespace eng {
namespace {

class StoreTest : public testing::Test {
 protected:
  Stores temporary_;
  // Built from temporary_, so it must be declared after it.
  const std::string file_ = temporary_.folder() + "store.json";
};

TEST_F(StoreTest, KeepsEveryType) {
  const OrderedMap<int, bool> flags{{7, true}, {-2, false}};
  const OrderedMap<std::string, std::vector<int>> lists{{"b", {3, 1}}, {"a", {}}};
  const std::string bytes("\xFF\0\x01", 3);
  // Used on the store that wrote the values and on stores opened later, so both views must agree.
  const auto expectAll = [&](const Store& store) {
    EXPECT_EQ(store.get("int", 0), -5);
    EXPECT_EQ(store.get("float", 0.f), 0.1f);
    EXPECT_EQ(store.get("bool", false), true);
    EXPECT_EQ(store.get("text", ""), "王 \"x\"\n");
    EXPECT_EQ(store.get<std::string>("bytes"), bytes);
    EXPECT_EQ((store.get<OrderedMap<int, bool>>("flags")), flags);
    EXPECT_EQ((store.get<OrderedMap<std::string, std::vector<int>>>("lists")), lists);
    EXPECT_FALSE(store.has("removed"));
    EXPECT_EQ(store.get("removed", 9), 9);
  };
  {
    Store store(file_);
    store.set("removed", 1);
    store.set("int", -5);
    store.set("float", 0.1f);
    store.set("bool", true);
    store.set("text", "王 \"x\"\n");
    store.set("bytes", bytes);
    store.set("flags", flags);
    store.set("lists", lists);
    store.remove("removed");
    expectAll(store);
    // The first store is still open here, so each value must already be on disk without help from
    // its destructor.
    expectAll(Store(file_));  // as after a kill
  }
  // This time the first store has been closed, so the file left by its destructor is read.
  expectAll(Store(file_));
  { Store(file_).clear(); }
  EXPECT_FALSE(Store(file_).has("int"));
}

TEST_F(StoreTest, AnotherTypeIsLoggedAndReadsAsTheFallback) {
  // No file is given, so the values live in memory only.
  Store store;
  store.set("name", "x");
  int errors = 0;
  const log::Listener listener(
      [&](log::Level level, const std::string&) { errors += level == log::Level::Error; });
  EXPECT_EQ(store.get("name", 3), 3);
  EXPECT_EQ(errors, 1);
}

TEST_F(StoreTest, OnlyTheOwnerCanRead) {
  const auto permissions = [](const std::string& file) {
    struct stat about {};
    EXPECT_EQ(stat(file.c_str(), &about), 0) << file;
    // The mask drops the file type and keeps the permission bits.
    return about.st_mode & 0777;
  };
  {
    Store store(file_);
    store.set("secret", "x");
    // Looked at while the store is open; the main file is checked once the store is closed.
    EXPECT_EQ(permissions(file_ + ".changes"), 0600u);
  }
  EXPECT_EQ(permissions(file_), 0600u);
}

TEST_F(StoreTest, ADamagedFileIsKept) {
  ASSERT_TRUE(writeFile(file_, "{\"a\": 1"));
  // The text lacks its closing brace, so the store starts empty, and the old bytes are moved aside
  // rather than lost.
  EXPECT_FALSE(Store(file_).has("a"));
  EXPECT_EQ(readFile(file_ + ".damaged"), "{\"a\": 1");
}

TEST_F(StoreTest, ASecondProgramOverwritesNothing) {
  const std::string folder = temporary_.folder() + "player";
  // Optionals let the test close and reopen each side at a chosen moment.
  std::optional<Stores> first(folder);
  first->saveFile.set("team", "Gulls");
  std::optional<Stores> second(folder);
  first->saveFile.set("team", "Terns");
  // The first one still owns the folder, so this value never reaches the file: it is missing once
  // second is reopened.
  second->saveFile.set("sound", 3);
  second->takeOver();
  // Taking over reads again what the owner has stored since second was opened.
  EXPECT_EQ(second->saveFile.get("team", ""), "Terns");
  second.reset();
  first->saveFile.set("hero", "Mara");
  second.emplace(folder);
  first.reset();

  EXPECT_FALSE(second->saveFile.has("sound"));
  // The first one is closed now, so from here on what second sets is kept.
  second->takeOver();
  second->saveFile.set("team", "Auks");
  second.reset();
  const Stores last(folder);
  EXPECT_EQ(last.saveFile.get("team", ""), "Auks");
  EXPECT_EQ(last.saveFile.get("hero", ""), "Mara");
}

// A child process counts up and tells each number once it was stored, until it is killed in the middle of it.
TEST_F(StoreTest, AKillLosesNothing) {
  const std::string padding(5000, 'x');  // so that kills also hit half a write, and whole rewrites happen
  // The rounds share one file, so each child goes on counting from where the last was killed.
  for (int round = 0; round < 20; ++round) {
    int pipe[2];
    ASSERT_EQ(::pipe(pipe), 0);
    const pid_t child = fork();
    if (child == 0) {
      Store store(file_);
      // The loop has no end of its own. The child leaves by the kill or by _exit and so never runs
      // the rest of the tests.
      for (int count = store.get("count", 0);;) {
        store.set("padding", padding);
        // Stored first and told second: a number the parent hears must already be on disk.
        store.set("count", ++count);
        if (write(pipe[1], &count, sizeof count) < 0) _exit(1);
      }
    }
    // The parent has to close its own writing end, or the reads after the kill would wait forever
    // instead of meeting the end.
    close(pipe[1]);
    int told = 0;
    // From 50 reads in round 0 to 639 in round 19, so that the kills fall at different points.
    for (int reads = 0; reads < 50 + round * 31; ++reads)
      ASSERT_EQ(read(pipe[0], &told, sizeof told), sizeof told);
    kill(child, SIGKILL);
    // Numbers told just before the kill may still wait in the pipe; the last of them is the one to
    // compare with.
    while (read(pipe[0], &told, sizeof told) == sizeof told) {
    }
    close(pipe[0]);
    waitpid(child, nullptr, 0);

    const Store store(file_);
    EXPECT_GE(store.get("count", 0), told);
    // The child may die after storing a number and before telling it. If 80 was told, 80 or 81 may
    // be stored.
    EXPECT_LE(store.get("count", 0), told + 1);
    EXPECT_EQ(store.get("padding", ""), padding);
  }
}

}  // namespace
}  // namespace eng
