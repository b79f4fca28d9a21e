/*
 * Gathers the mistakes in a folder of bundles, sorted by place. One Checker goes through the
 * bundles: checkFiles looks at the source files themselves, then the bundle is loaded, and the
 * values read on the way come back to `check`, which picks its tests by the field's description.
 * Names are looked up in a second library, `known_`, whose own reports are dropped, so a lookup
 * tells nothing by itself. All mistakes end up in the one set `problems_`.
 */
#include "engine/content/check.h"

#include <limits>
#include <nlohmann/json.hpp>
#include <set>
#include <tuple>

#include "engine/anim/controller.h"
#include "engine/base/numbers.h"
#include "engine/base/text.h"
#include "engine/content/actions.h"
#include "engine/content/csv.h"
#include "engine/content/description.h"
#include "engine/content/json_file.h"
#include "engine/content/library.h"
#include "engine/content/record.h"
#include "engine/content/table_file.h"
#include "engine/look/whole_model.h"

namespace eng {

namespace {

/// The placeholders, tags and dividers of a text, "[f1]", "<br>" and "|", in any order. Each language colours
/// the words that it wants to.
std::vector<std::string> marksOf(const std::string& text) {
  // A mark runs from its opening character up to, but without, its closing one: "[f1]<br>a|b"
  // gives "[f1", "<br" and an empty mark for the divider, as the search for an end starts at the
  // "|" itself.
  std::vector<std::string> marks;
  for (std::size_t from = 0; (from = text.find_first_of("[<|", from)) != text.npos; ++from) {
    const std::string mark = text.substr(from, text.find_first_of("]>|", from) - from);
    if (!mark.starts_with("<#") && !mark.starts_with("<color") && mark != "</color") marks.push_back(mark);
  }
  // Sorting makes the order not matter, but the number still does: two "[f1]" against one is a
  // difference.
  std::ranges::sort(marks);
  return marks;
}

/// What is missing in a language would be read in the first one.
void checkTexts(const std::string& file, const std::string& csv, const Report& report) {
  // The first row names the languages from its second cell on; the first cell of a later row is
  // its term. Column 1 is what the other languages are measured by, so it can only fail by being
  // empty.
  CsvReader rows(csv);
  std::vector<std::string> languages, texts;
  rows.next(languages);
  while (rows.next(texts)) {
    // Short rows get empty cells up to the last language, which are then told as missing texts.
    texts.resize(std::max(texts.size(), languages.size()));
    for (std::size_t i = 1; i < languages.size(); ++i) {
      const auto wrong = [&](const std::string& message) {
        report({file, rows.line(), texts[0], message + languages[i]});
      };
      if (texts[i].empty()) {
        wrong("there is no text in ");
      } else if (marksOf(texts[i]) != marksOf(texts[1])) {
        wrong("other placeholders, tags or \"|\" than in " + languages[1] + " are in ");
      }
    }
  }
}

class Checker {
 public:
  explicit Checker(const std::string& folder)
      : folder_(folder), known_({folder}, {.report = [](const Problem&) {}}) {}

  std::vector<Problem> run() {
    const Report report = [this](const Problem& problem) { problems_.insert(problem); };
    // Both lookups live outside this class but point to this checker, so they are set before
    // anything loads and emptied before the checker is gone.
    contentLookup = [this](const ContentPlace& place) { return lookUp(place); };
    rowLookup = [this](const std::string& table, int row) { return lookUp(table, row); };
    Library library({folder_}, {report, [this](auto&&... field) { check(field...); }});
    for (const std::string& name : bundlesIn(folder_)) {
      if (const auto bundle = library.openByName(name)) {
        checkFiles(static_cast<const BundleFile&>(*bundle), report);
        library.loadAll(*bundle);
      } else {
        report({folder_ + '/' + name, 0, "", "belongs to no bundle"});
      }
    }
    contentLookup = nullptr;
    rowLookup = nullptr;
    return {problems_.begin(), problems_.end()};
  }

 private:
  // The message is part of the order, so the set keeps different mistakes at one place, while the
  // same mistake found twice is kept once.
  struct ByPlace {
    bool operator()(const Problem& a, const Problem& b) const {
      return std::tie(a.file, a.line, a.field, a.message) < std::tie(b.file, b.line, b.field, b.message);
    }
  };

  void checkFiles(const BundleFile& bundle, const Report& report) {
    // Leads from folder and asset name, in lower case, to the first path that has them, so names
    // that differ only in case collide. Later files don't replace the first: of three alike, the
    // second and the third are both told to have its name.
    std::map<std::string, std::string> named;
    for (const std::string& folder : bundle.folders()) {
      const std::vector<std::string>& known = bundleFolders();
      if (folder != "texts.csv" && std::ranges::find(known, folder) == known.end()) {
        report({bundle.path() + '/' + folder, 0, "",
                "bundles have no folder of this name" + didYouMean(folder, known)});
      }
      for (const std::string& path : bundle.filesIn(folder)) {
        const std::string file = bundle.path() + '/' + path;
        const auto [other, isNew] = named.emplace(lowerCase(folder + '/' + assetName(path)), path);
        if (!isNew && folder != "files") report({file, 0, "", "has the name of " + other->second});
        if (path.ends_with(".json")) {
          const JsonFile json(file, bundle.bytes(path), report);
          json.reportRepeated();
          if (folder == "models") checkModels(bundle, json);
          if (folder == "animators") checkAnimators(bundle, json);
        }
        if (path == "texts.csv") checkTexts(file, bundle.bytes(path), report);
      }
    }
  }

  /// Calls `check(record, place)` for each: a file holds one record with its name, or a list of records that
  /// tell their names.
  template <class Record, class Check>
  void checkEach(AssetType type, const BundleFile& bundle, const JsonFile& json, const Check& check) {
    // `place` goes in front of places within the record: it is empty for a file's single record
    // and "/2" for the third of a list.
    const auto checkOne = [&](const std::string& name, const std::string& place) {
      const auto record = std::static_pointer_cast<const Record>(known_.assetFor(bundle, type, name));
      if (record) check(*record, place);
    };
    if (!json.root().is_array()) return checkOne(assetName(json.name()), "");
    for (std::size_t i = 0; i < json.root().size(); ++i) {
      const Json& record = json.root()[i];
      if (record.is_object() && record.contains("name") && record["name"].is_string())
        checkOne(record["name"].get<std::string>(), '/' + std::to_string(i));
    }
  }

  void checkModels(const BundleFile& bundle, const JsonFile& json) {
    const FindModel find = [&](std::string_view name) {
      return std::static_pointer_cast<const ModelShape>(known_.assetFor(bundle, AssetType::Model, name));
    };
    checkEach<ModelShape>(AssetType::Model, bundle, json, [&](auto& model, const std::string& at) {
      checkModel(model, find, [&](auto& place, auto& message) { json.report(at + place, message); });
    });
  }

  /// Transitions lead to states of their controller.
  void checkAnimators(const BundleFile& bundle, const JsonFile& json) {
    checkEach<AnimatorController>(AssetType::Animator, bundle, json, [&](auto& all, const std::string& at) {
      // Serves the transitions of the whole controller and those of each state.
      // "/2/states/1/transitions/0/to" is the first way out of the second state, in the third
      // controller of a list.
      const auto checkWays = [&](const std::vector<Transition>& ways, const std::string& place) {
        for (std::size_t i = 0; i < ways.size(); ++i) {
          const std::string& to = ways[i].to;
          if (std::ranges::find(all.states, to, &AnimatorState::name) != all.states.end()) continue;
          json.report(place + "/transitions/" + std::to_string(i) + "/to",
                      "there is no state \"" + to + "\" here" + didYouMean(to, all.states));
        }
      };
      checkWays(all.transitions, at);
      for (std::size_t i = 0; i < all.states.size(); ++i)
        checkWays(all.states[i].transitions, at + "/states/" + std::to_string(i));
    });
  }

  void check(const Field& field, const Json& value, Reader& reader) {
    // Lists and objects are opened by one level: a plain element is checked like a value of the
    // field itself, inside its own place so that messages point to it.
    if (value.is_array() || value.is_object()) {
      for (const auto& [place, element] : value.items()) {
        if (element.is_primitive())
          reader.inside(place, [&, &element = element] { check(field, element, reader); });
      }
      return;
    }
    // Numbers are looked at as text, 7 as "7", so the same checks serve both. An empty text names
    // nothing and passes.
    const std::string text = value.is_string() ? value.get<std::string>() : value.dump();
    if (text.empty()) return;
    if (field.isTerm) checkTerm(text, reader);
    if (field.isAction) checkAction(text, field, reader);
    if (field.assetOf) checkAsset(*field.assetOf, text, reader);
    if (!field.rowOf.empty()) checkRows(text, field, reader);
  }

  /// Cells of tables are always terms; widgets may also hold plain text.
  void checkTerm(const std::string& text, Reader& reader) {
    // In a widget, "Hello" passes as plain text and an unknown "L_Hello" is a mistake; in a
    // table's cell both are mistakes unless they are terms.
    const Texts& texts = known_.texts();
    if (texts.has(text) || !(text.starts_with("L_") || dynamic_cast<TableReader*>(&reader))) return;
    reader.wrong("there is no text for the term \"" + text + '"' + didYouMean(text, texts.terms()));
  }

  void checkAsset(AssetType type, const std::string& name, Reader& reader) {
    const auto& resources = static_cast<const BundleFile&>(known_.resources());
    if (!known_.assetFor(resources, type, name)) reader.wrong(known_.missing(type, name));
  }

  /// Tells which file to make or to add to; empty when the content is there.
  std::string lookUp(const ContentPlace& place) {
    // A bundle that can't be opened stays in the map as an empty pointer, so it is tried only
    // once. Pictures are asked for through the library, other content by its file.
    const auto [known, isNew] = opened_.try_emplace(place.bundle);
    if (isNew) known->second = std::static_pointer_cast<BundleFile>(known_.openByName(place.bundle));
    const std::shared_ptr<BundleFile>& bundle = known->second;
    const std::string folder = place.bundle + '/' + place.folder;
    if (place.folder == "sprites") {
      if (bundle && known_.sprite(*bundle, place.name)) return "";
      return "there is no picture \"" + place.name + "\" in " + folder + ": add it there, or name another";
    }
    if (bundle && !bundle->fileNamed(place.folder, place.name).empty()) return "";
    return "there is no \"" + place.name + "\" in " + folder + ": add its file, or name another";
  }

  std::string lookUp(const std::string& table, int row) {
    // The entry is made before the table loads, as loading may come back here through rowLookup;
    // the provisional count then lets rows pass instead of loading again. A std::map keeps its
    // entries in place, so `known` stays valid while other tables are added.
    const auto [known, isNew] =
        rowsOf_.try_emplace(table, kManyRows);  // until it is read: it may name itself
    if (isNew) {
      const auto& resources = static_cast<const BundleFile&>(known_.resources());
      const auto found = std::static_pointer_cast<const DataTableObject>(
          known_.assetFor(resources, AssetType::Table, table));
      known->second = found ? found->Count() : kNoTable;
    }
    const int rows = known->second;
    if (rows == kNoTable) return known_.missing(AssetType::Table, table);
    if (row < rows) return "";
    return "the table \"" + table + "\" has no row " + std::to_string(row) + ", only " +
           std::to_string(rows) + " rows";
  }

  void checkRows(const std::string& text, const Field& field, Reader& reader) {
    // A text lists rows between "|": in "3||-2", 3 is looked up, the empty part is skipped and -2
    // is told as no row. Fields of other kinds hold one number; the elements of arrays come here
    // one by one from `check`.
    const bool isList = field.kind == &kindOf<std::string>();
    for (const std::string& part : split(text, '|')) {
      int row = -1;
      const bool isNumber = parseNumber(oneLine(part), row);
      if (!isNumber && (!isList || part.empty())) continue;  // told already, or skipped by the game, too
      const std::string mistake =
          row >= 0 ? lookUp(field.rowOf, row)
                   : "expected a row of the table \"" + field.rowOf + "\", found \"" + part + '"';
      if (!mistake.empty()) reader.wrong(mistake);
    }
  }

  static void checkAction(const std::string& text, const Field& field, Reader& reader) {
    // Goes from the type to its action to the argument and stops at the first mistake, as each
    // step needs the one before. Records are described types too, but have no makeComponent and so
    // can't be named here.
    const ActionName name = ActionName::parse(text);
    if (name.type.empty()) return checkUntypedAction(std::string(name.action), reader);
    const TypeInfo* const type = TypeInfo::find(name.type);
    if (!type || !type->makeComponent)
      return reader.wrong("there is no behaviour \"" + std::string(name.type) + '"' +
                          didYouMean(name.type, TypeInfo::componentNames()));
    const Action* const action = type->action(name.action);
    if (!action) {
      return reader.wrong(type->name + " has no action \"" + std::string(name.action) + '"' +
                          didYouMean(name.action, type->actions));
    }
    // Actions without an argument have no tryArgument to call, so an argument given to one must be
    // turned away before the try below.
    if (name.argument && !action->argument) return reader.wrong(text + ": the action takes no argument");
    if (!name.argument && action->argument && field.name == "click") {
      return reader.wrong(text + " needs an argument: " + action->argument->words());
    }
    try {
      if (name.argument) action->tryArgument(std::string(*name.argument));
    } catch (const std::invalid_argument& wrong) {
      reader.wrong(text + ": " + wrong.what());
    }
  }

  static void checkUntypedAction(const std::string& name, Reader& reader) {
    if (name == "on" || name == "off") return;
    // Without a type the target is open, so it is enough that some described type has an action of
    // this name. The copies give didYouMean one list to choose from.
    std::vector<Action> known;
    for (const TypeInfo* type : TypeInfo::all())
      known.insert(known.end(), type->actions.begin(), type->actions.end());
    if (std::ranges::find(known, name, &Action::name) != known.end()) return;
    reader.wrong("no behaviour has an action \"" + name + '"' + didYouMean(name, known));
  }

  std::string folder_;
  Library known_;  ///< what names are looked up in while others are still being read
  std::map<std::string, std::shared_ptr<BundleFile>> opened_;  ///< by name; empty: there is none
  static constexpr int kNoTable = -1, kManyRows = std::numeric_limits<int>::max();
  std::map<std::string, int> rowsOf_;  ///< how many each table has
  std::set<Problem, ByPlace> problems_;
};

}  // namespace

std::vector<Problem> checkBundles(const std::string& folder) {
  return Checker(folder).run();
}

}  // namespace eng
