// JSON files with comments that know the line of everything in them.
#pragma once

#include <memory>
#include <optional>
#include <string>
#include <unordered_map>
#include <vector>

#include "engine/base/json.h"
#include "engine/content/kind.h"
#include "engine/content/problem.h"

namespace eng {

class JsonFile {
 public:
  /// A text that is no JSON is reported, and read as an empty object.
  JsonFile(std::string name, std::string text, Report report);

  const std::string& name() const { return name_; }
  const Json& root() const { return *root_; }
  /// `path` leads to the place in question: "/children/0/name".
  void report(const std::string& path, const std::string& message) const;
  /// Reports members that were written twice in one object, of which only the last counts.
  void reportRepeated() const;

 private:
  /// Found by a second pass over the text when the first problem turns up.
  struct Positions {
    std::unordered_map<std::string, int> lines;
    std::vector<std::string> repeated;
  };
  friend class PositionFinder;
  const Positions& positions() const;

  std::string name_;
  std::string text_;
  Report report_;
  std::shared_ptr<const Json> root_;
  mutable std::optional<Positions> positions_;
};

/// Reads values of a file and reports what is wrong with them.
class JsonFileReader : public Reader {
 public:
  explicit JsonFileReader(const JsonFile& file) : file_(file) {}

  void wrong(const std::string& message) override { file_.report(path_, message); }
  /// `place` can be several steps, "children/0".
  void inside(std::string_view place, const std::function<void()>& read) override;

  const JsonFile& file() const { return file_; }
  const std::string& path() const { return path_; }

 private:
  const JsonFile& file_;
  std::string path_;
};

}  // namespace eng
