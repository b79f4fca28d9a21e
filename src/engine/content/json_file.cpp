/*
 * Parses a JSON text that may hold comments, and finds the lines of its members and elements only
 * when a message needs one. The constructor builds the value tree and keeps the text. The first
 * lookup walks that text again: LineCounter feeds the letters and advances a line number, while
 * PositionFinder reads the same number by reference and stores it under paths such as
 * "/children/0/name". JsonFileReader keeps the path of the value being read, and report() turns
 * that path into a line.
 */
#include "engine/content/json_file.h"

#include <nlohmann/json.hpp>

#include "engine/base/text.h"

namespace eng {

namespace {

/// Counts the lines while a JSON text is read.
class LineCounter {
 public:
  using iterator_category = std::input_iterator_tag;
  using value_type = char;
  using difference_type = std::ptrdiff_t;
  using pointer = const char*;
  using reference = const char&;

  // Copies share the number behind `line` but each has its own `brokeLine_`, so only one copy may
  // be advanced over the text.
  LineCounter(const char* at, int* line) : at_(at), line_(line) {}
  reference operator*() const { return *at_; }
  /// The reader looks one letter ahead, so a line counts once its break is passed.
  LineCounter& operator++() {
    *line_ += brokeLine_;
    // In "1\n, 2" the parser must take the break to know that the 1 has ended. The line rises only
    // with the comma, so the 1 still gets its own line.
    brokeLine_ = *at_++ == '\n';
    return *this;
  }
  bool operator==(const LineCounter& other) const { return at_ == other.at_; }
  bool operator!=(const LineCounter& other) const { return at_ != other.at_; }

 private:
  const char* at_;
  int* line_;
  bool brokeLine_ = false;
};

/// "/children/3/Button/click" is told as "Button.click", and "/children/3/use" as "use".
std::string shortened(const std::string& path) {
  const std::vector<std::string> steps = split(path, '/');
  const std::string& before = steps.size() > 1 ? steps[steps.size() - 2] : "";
  // A step that starts with a digit is taken for an array index, which would tell a reader little.
  // The cast is needed because isdigit is undefined for negative chars.
  const bool isNamed = !before.empty() && !std::isdigit(static_cast<unsigned char>(before[0]));
  return isNamed ? before + '.' + steps.back() : steps.back();
}

}  // namespace

/// Notes the line of every member and element.
class PositionFinder final : public nlohmann::json_sax<Json> {
 public:
  PositionFinder(JsonFile::Positions& to, const int& line) : to_(to), line_(line) {}

  bool null() override { return value(); }
  bool boolean(bool) override { return value(); }
  bool number_integer(number_integer_t) override { return value(); }
  bool number_unsigned(number_unsigned_t) override { return value(); }
  bool number_float(number_float_t, const string_t&) override { return value(); }
  bool string(string_t&) override { return value(); }
  bool binary(binary_t&) override { return value(); }
  bool start_object(std::size_t) override { return begin(false); }
  bool start_array(std::size_t) override { return begin(true); }
  bool end_object() override { return end(); }
  bool end_array() override { return end(); }
  bool key(string_t& name) override {
    // Cuts off the previous member, and all that was below it, before this name is added.
    path_.resize(open_.back().pathLength);
    path_ += '/' + name;
    const bool isRepeated = !to_.lines.insert_or_assign(path_, line_).second;
    // When a whole object is written twice, its members repeat too. After "/a" is noted, "/a/b" is
    // passed over, so the outermost repetition alone is told.
    const bool isInsideRepeated = !to_.repeated.empty() && path_.starts_with(to_.repeated.back() + '/');
    if (isRepeated && !isInsideRepeated) to_.repeated.push_back(path_);
    return true;
  }
  bool parse_error(std::size_t, const std::string&, const nlohmann::detail::exception&) override {
    // Ends the pass; the lines found up to there stay usable.
    return false;
  }

 private:
  struct Open {
    std::size_t pathLength;
    bool isArray;
    int count = 0;
  };
  /// Elements of arrays get their number as a step; members have theirs from key().
  bool value() {
    // The root has no step, and the path and line of a member were already set by key().
    if (open_.empty() || !open_.back().isArray) return true;
    path_.resize(open_.back().pathLength);
    path_ += '/' + std::to_string(open_.back().count++);
    to_.lines.emplace(path_, line_);
    return true;
  }
  bool begin(bool isArray) {
    // Must come before the push: it adds the element's number to the path that the new level
    // starts from. In {"children":[{"name":"x"}]} the levels start at lengths 0, 9 and 11, the
    // last being "/children/0".
    value();
    open_.push_back({path_.size(), isArray});
    return true;
  }
  bool end() {
    path_.resize(open_.back().pathLength);
    open_.pop_back();
    return true;
  }

  JsonFile::Positions& to_;
  const int& line_;
  std::string path_;
  std::vector<Open> open_;
};

JsonFile::JsonFile(std::string name, std::string text, Report report)
    : name_(std::move(name)), text_(std::move(text)), report_(std::move(report)) {
  try {
    root_ = std::make_shared<const Json>(Json::parse(text_, nullptr, true, true));
  } catch (const Json::parse_error& error) {
    const auto end = text_.begin() + std::ptrdiff_t(std::min(error.byte, text_.size()));
    std::string why = error.what();
    why.erase(0, why.find(": ") + 2);  // the place, which the problem tells already
    report_({name_, 1 + int(std::count(text_.begin(), end, '\n')), "", why});
    root_ = std::make_shared<const Json>(Json::object());
  }
}

void JsonFile::report(const std::string& path, const std::string& message) const {
  const auto& lines = positions().lines;
  // Something that isn't in the file is told at the place where it should be.
  std::string known = path;
  while (!known.empty() && !lines.contains(known)) known.erase(known.rfind('/'));
  const int line = known.empty() ? 1 : lines.at(known);
  report_({name_, line, shortened(path), message});
}

void JsonFile::reportRepeated() const {
  for (const std::string& path : positions().repeated) report(path, "is written twice here");
}

const JsonFile::Positions& JsonFile::positions() const {
  if (!positions_) {
    // Filled once and kept, even from a const method. `line` is a local that the finder refers to,
    // so the finder can't outlive this call.
    positions_.emplace();
    int line = 1;
    PositionFinder finder(*positions_, line);
    const char* text = text_.data();
    Json::sax_parse(LineCounter(text, &line), LineCounter(text + text_.size(), &line), &finder,
                    Json::input_format_t::json, false, true);
  }
  return *positions_;
}

void JsonFileReader::inside(std::string_view place, const std::function<void()>& read) {
  // The old length is kept because `place` may hold several slashes, so cutting at the last one
  // would not do.
  const std::size_t length = path_.size();
  path_ += '/';
  path_ += place;
  read();
  path_.resize(length);
}

}  // namespace eng
