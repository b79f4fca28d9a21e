// The file that holds all progress: what can be wrong with it, and the copies that are kept of it.
#pragma once

#include <optional>
#include <stdexcept>
#include <string>
#include <string_view>
#include <vector>

namespace game {

class Database;

/// what() is the term that tells players the reason; developers find the details in the log.
class SavedGameError : public std::runtime_error {
 public:
  using std::runtime_error::runtime_error;

  static constexpr const char *kInUse = "L_save_inuse",  ///< by another program
      *kNewer = "L_save_newer",                          ///< written by a later version of the game
          *kDamaged = "L_save_damaged", *kReadOnly = "L_save_readonly", *kDiskFull = "L_save_full";
  /// Whether a call failed for one of these reasons. They don't pass by themselves.
  static bool isReason(std::string_view text) { return text.starts_with("L_save_"); }
};

/// Of the tables and of the records in them. New fields need no new version.
constexpr int kSavedGameVersion = 3;
bool isOfNewerVersion(Database& database);

/// Where the service keeps the players of this computer.
std::string savedGameFile();

struct SavedCopy {
  std::string name;  ///< of its file
  int number = 0;    ///< copies are counted as they are made: the clock may be wrong
  std::string day;   ///< "yyyy-MM-dd", by the clock of then
  bool isOfEarlierGame = false;
};

/// One for each of the last days played, in the folder "copies" beside the file.
class SavedCopies {
 public:
  explicit SavedCopies(const std::string& file);

  /// Copies an open file, in the place of an earlier copy of that day. `day` is "yyyy-MM-dd". What is damaged
  /// replaces nothing; when the file can't be copied playing goes on without.
  void keep(Database& database, const std::string& day) const;
  /// The last one that is whole.
  std::optional<SavedCopy> newest() const;
  /// Whether a part of the open file can't be read, and the last copy has them all.
  bool knowMoreThan(Database& database) const;
  /// The copy takes the place of the file, which is kept beside it as "<file>.damaged". Without one a new
  /// game begins, and the copies of the earlier game stay for good. Throws SavedGameError when the disk
  /// refuses.
  void restore(const std::optional<SavedCopy>& copy) const;

 private:
  /// In the order in which they were made; those of an earlier game come first.
  std::vector<SavedCopy> all() const;
  std::string file_, folder_;
};

}  // namespace game
