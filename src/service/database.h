// A SQLite file. What is wrong with the file itself is thrown as SavedGameError, anything else as
// std::runtime_error.
#pragma once

#include <cstdint>
#include <functional>
#include <initializer_list>
#include <map>
#include <string>
#include <string_view>
#include <variant>
#include <vector>

struct sqlite3;
struct sqlite3_stmt;

namespace game {

class Database {
 public:
  using Value = std::variant<std::int64_t, std::string_view>;
  using Row = std::vector<std::string>;

  /// Makes the file and its folder when there are none. Only the owner can read them, and one program at a
  /// time can open it. A temporary one needn't survive a power cut, which makes it faster.
  explicit Database(const std::string& file, bool isTemporary = false);
  ~Database();
  Database(const Database&) = delete;
  Database& operator=(const Database&) = delete;

  /// Throws SavedGameError when a part of the file is damaged, also one that nothing has read yet.
  void checkWhole();
  /// Whether another file has taken the place of this one, which then has no name any more.
  bool isReplaced() const;
  /// Puts this one back. The other gets the name `other`.
  void takeBack(const std::string& other);
  /// Runs one statement, in which each "?" stands for the next value. Returns what it selects.
  std::vector<Row> run(const char* statement, std::initializer_list<Value> values = {});
  std::int64_t lastRow() const;  ///< number of the row that was inserted last
  /// Keeps all that `work` does, or nothing when it throws. A kill afterwards loses nothing.
  void transaction(const std::function<void()>& work);
  /// Moves the latest changes into the file itself, which takes some 10 ms. Until then they stand beside it,
  /// where after a crash one wrong bit costs all that came later. Many changes are moved by themselves.
  void settle();

 private:
  void open();
  void close();
  sqlite3_stmt* prepare(const char* statement);
  void check(int result) const;
  [[noreturn]] void fail() const;

  std::string file_;
  bool isTemporary_;
  sqlite3* connection_ = nullptr;
  std::map<std::string, sqlite3_stmt*, std::less<>> statements_;  ///< prepared once
};

}  // namespace game
