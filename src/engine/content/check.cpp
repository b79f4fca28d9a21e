#include "engine/content/check.h"

#include <filesystem>
#include <nlohmann/json.hpp>
#include <set>
#include <tuple>

#include "engine/base/numbers.h"
#include "engine/base/text.h"
#include "engine/content/actions.h"
#include "engine/content/description.h"
#include "engine/content/json_file.h"
#include "engine/content/library.h"
#include "engine/content/table_file.h"

namespace eng {

namespace {

const std::set<std::string> kFolders = {"animators", "effects", "files",  "models",   "scenes",
                                        "sounds",    "sprites", "tables", "templates"};
constexpr char kTexts[] = "texts.csv";

/// All bundles of a folder, opened together.
struct OpenBundles {
  OpenBundles(const std::string& folder, Judge judge) : library({folder}, std::move(judge)) {
    for (const std::string& name : findBundles(folder)) all.push_back(library.openByName(name));
  }
  Library library;
  std::vector<std::shared_ptr<Bundle>> all;
};

class Checker {
 public:
  explicit Checker(const std::string& folder)
      : folder_(folder), known_(folder, {.report = [](const Problem&) {}}) {}

  std::vector<Problem> run() {
    const Judge judge{.report = [this](const Problem& problem) { problems_.insert(problem); },
                      .inspect = [this](auto&&... field) { check(field...); }};
    OpenBundles checked(folder_, judge);
    for (const auto& bundle : checked.all) {
      checkFiles(static_cast<const BundleFile&>(*bundle), judge.report);
      checked.library.loadAll(*bundle);
    }
    return {problems_.begin(), problems_.end()};
  }

 private:
  struct ByPlace {
    bool operator()(const Problem& a, const Problem& b) const {
      return std::tie(a.file, a.line, a.field, a.message) < std::tie(b.file, b.line, b.field, b.message);
    }
  };

  void checkFiles(const BundleFile& bundle, const Report& report) {
    std::map<std::string, std::string> known;
    for (const std::string& folder : bundle.folders()) {
      const std::string first = bundle.filesIn(folder).front();
      if (folder != kTexts && !kFolders.contains(folder)) {
        report(
            {bundle.path() + '/' + first, 0, "",
             "bundles have no folder of this name" + didYouMean(folder, {kFolders.begin(), kFolders.end()})});
      }
      for (const std::string& path : bundle.filesIn(folder)) {
        const std::string file = bundle.path() + '/' + path;
        const auto [other, isNew] = known.emplace(lowerCase(folder + '/' + assetName(path)), path);
        if (!isNew && folder != "files") report({file, 0, "", "has the name of " + other->second});
        if (path.ends_with(".json")) JsonFile(file, bundle.bytes(path), report).reportRepeated();
      }
    }
  }

  void check(const Field& field, const Json& value, Reader& reader) {
    if (value.is_array() || value.is_object()) {
      for (const auto& [place, element] : value.items()) {
        if (element.is_primitive())
          reader.inside(place, [&, &element = element] { check(field, element, reader); });
      }
      return;
    }
    const std::string text = value.is_string() ? value.get<std::string>() : value.dump();
    if (text.empty()) return;
    if (field.isTerm) checkTerm(text, reader);
    if (field.isAction) checkAction(text, field, reader);
    if (field.assetOf) checkAsset(*field.assetOf, text, reader);
    if (!field.rowOf.empty()) checkRows(text, field.rowOf, reader);
  }

  /// Cells of tables are always terms; widgets may also hold plain text.
  void checkTerm(const std::string& text, Reader& reader) {
    const Texts& texts = known_.library.texts();
    const bool looksLikeTerm = text.find('_') != std::string::npos && text.find(' ') == std::string::npos;
    if (texts.has(text) || !(looksLikeTerm || dynamic_cast<TableReader*>(&reader))) return;
    reader.wrong("there is no text for the term \"" + text + '"' + didYouMean(text, texts.terms()));
  }

  std::shared_ptr<const void> checkAsset(AssetType type, const std::string& name, Reader& reader) {
    const auto& resources = static_cast<const BundleFile&>(known_.library.resources());
    auto found = known_.library.assetFor(resources, type, name);
    if (!found) reader.wrong(known_.library.missing(resources, type, name));
    return found;
  }

  void checkRows(const std::string& text, const std::string& name, Reader& reader) {
    const auto table =
        std::static_pointer_cast<const DataTableObject>(checkAsset(AssetType::Table, name, reader));
    if (!table) return;
    for (const std::string& list : split(text, '|')) {
      for (const std::string& part : split(list, '=')) {
        int row = 0;
        if (parseNumber(part, row) && row >= table->Count()) {
          reader.wrong("the table \"" + name + "\" has no row " + part + ", only " +
                       std::to_string(table->Count()) + " rows");
        }
      }
    }
  }

  static void checkAction(const std::string& text, const Field& field, Reader& reader) {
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
    std::vector<Action> known;
    for (const TypeInfo* type : TypeInfo::all())
      known.insert(known.end(), type->actions.begin(), type->actions.end());
    if (std::ranges::find(known, name, &Action::name) != known.end()) return;
    reader.wrong("no behaviour has an action \"" + name + '"' + didYouMean(name, known));
  }

  std::string folder_;
  OpenBundles known_;  ///< what names are looked up in while others are still being read
  std::set<Problem, ByPlace> problems_;
};

void findBundles(const std::filesystem::path& folder, const std::string& name, std::vector<std::string>& to) {
  std::vector<std::string> inner;
  for (const auto& entry : std::filesystem::directory_iterator(folder)) {
    const std::string entryName = entry.path().filename().string();
    if (kFolders.contains(entryName) || entryName == kTexts) return to.push_back(name);
    if (entry.is_directory()) inner.push_back(entryName);
  }
  std::ranges::sort(inner);
  for (const std::string& next : inner)
    findBundles(folder / next, name.empty() ? next : name + '/' + next, to);
}

}  // namespace

std::vector<std::string> findBundles(const std::string& folder) {
  std::vector<std::string> bundles;
  findBundles(folder, "", bundles);
  return bundles;
}

std::vector<Problem> checkBundles(const std::string& folder) {
  return Checker(folder).run();
}

}  // namespace eng
