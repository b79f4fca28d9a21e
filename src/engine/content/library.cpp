/*
 * Finds, loads and caches what bundles hold: records, tables, object templates and scenes. A
 * lookup by name goes through the open bundles in a fixed order, then through all bundles of the
 * folders. The first lookup of a type in a bundle loads that whole folder onto a shelf, except for
 * tables, which load one at a time. Loading may come back here, since the readers are handed the
 * library to resolve names, so shelves and templates enter their maps before their contents are
 * read. Delayed openings wait in a queue that frame() counts down.
 */
#include "engine/content/library.h"

#include <filesystem>
#include <nlohmann/json.hpp>

#include "engine/anim/controller.h"
#include "engine/base/text.h"
#include "engine/content/bundle_reader.h"
#include "engine/content/description.h"
#include "engine/content/json_file.h"
#include "engine/content/object_file.h"
#include "engine/content/table_file.h"
#include "engine/look/effect_shape.h"
#include "engine/look/model_shape.h"
#include "engine/scene/world.h"
#include "engine/sound/recording.h"
#include "engine/sound/sound_shape.h"

namespace eng {

namespace {

/// Opening a bundle always takes this long, so that runs can be repeated.
constexpr int kOpeningFrames = 2;

/// By AssetType: the folder of a bundle, what messages call it, and the record that its files describe.
struct TypeOfAsset {
  std::string folder;
  std::string word;
  std::type_index record;
};
// The type is the index, so the rows must stand in the order of AssetType's values. Tables have
// void as their record because loadTable takes it from the folder above the file.
const TypeOfAsset& infoOf(AssetType type) {
  static const TypeOfAsset all[] = {{"sprites", "sprite", typeid(Sprite)},
                                    {"animators", "animator controller", typeid(AnimatorController)},
                                    {"models", "model", typeid(ModelShape)},
                                    {"sounds", "sound", typeid(SoundShape)},
                                    {"effects", "effect", typeid(EffectShape)},
                                    {"tables", "table", typeid(void)}};
  return all[int(type)];
}

std::string keyOf(std::string_view name) {
  return lowerCase(assetName(name));
}

}  // namespace

std::unique_ptr<Assets> Assets::make(const WorldSettings& settings) {
  return std::make_unique<Library>(settings.bundleFolders);
}

Library::Library(const std::vector<std::string>& bundleFolders, Judge judge) : judge_(std::move(judge)) {
  setFolders(bundleFolders);
}

void Library::setFolders(std::vector<std::string> bundleFolders) {
  bundleFolders_ = std::move(bundleFolders);
  all_.clear();
  resources_.reset();  // an update may have put another file in its place
  // Letting go of the old bundle first matters: open_ keeps weak pointers, and openByName hands
  // back a bundle of the same path that is still alive.
  resources_ = std::static_pointer_cast<BundleFile>(openByName("resources"));
  // An empty bundle stands in, because resources() and templateFor dereference resources_ without
  // a check.
  if (!resources_) resources_ = BundleFile::empty();
  Texts texts;
  texts.add(resources_->path() + "/texts.csv", resources_->bytes("texts.csv"), judge_.report);
  if (!texts_.languages().empty()) texts.choose(texts_.language());
  texts_ = std::move(texts);
}

std::shared_ptr<Bundle> Library::open(const std::string& file, std::uint64_t offset) {
  const std::shared_ptr<BundleFile> bundle = BundleFile::open(file, offset);
  if (bundle) open_.push_back(bundle);
  return bundle;
}

// Folders count in their order. With folders "a" and "b", the name "x" is tried as "a/x", first
// among the open bundles and then by opening the file, before "b/x" gets a turn.
std::shared_ptr<Bundle> Library::openByName(const std::string& name) {
  for (const std::string& folder : bundleFolders_) {
    const std::string file = folder + '/' + name;
    for (const auto& opened : open_) {
      const auto bundle = opened.lock();
      if (bundle && bundle->path() == file) return bundle;
    }
    if (auto bundle = open(file, 0)) return bundle;
  }
  return nullptr;
}

void Library::openLater(const std::string& file, std::uint64_t offset, const Ref<Entity>& owner,
                        std::function<void(std::shared_ptr<Bundle>)> opened) {
  openings_.push_back({file, offset, owner, std::move(opened), kOpeningFrames});
}

// Each opening starts with the same count, so the front of the queue is due first. One asked for
// before a frame goes from 2 to 1 in that frame and opens in the next, at 0.
void Library::frame() {
  for (Opening& opening : openings_) --opening.framesLeft;
  while (!openings_.empty() && openings_.front().framesLeft <= 0) {
    // Taken out of the queue before the call, because the callback may ask for another opening and
    // so change the vector. That one starts at 2 and is not due in this loop.
    const Opening due = std::move(openings_.front());
    openings_.erase(openings_.begin());
    const auto bundle = open(due.file, due.offset);
    if (const Entity* owner = due.owner.get()) guarded(*owner, [&] { due.opened(bundle); });
  }
}

std::vector<std::shared_ptr<BundleFile>> Library::searchedFor(const BundleFile& user) {
  std::erase_if(open_, [](const auto& bundle) { return bundle.expired(); });
  std::vector<std::shared_ptr<BundleFile>> bundles;
  for (const auto& bundle : open_) bundles.push_back(bundle.lock());
  // The user comes first, "resources" second, and the rest follow in the order of opening, which
  // the stable sort keeps.
  std::ranges::stable_sort(bundles, {}, [&](const auto& bundle) {
    return bundle.get() == &user ? 0 : bundle == resources_ ? 1 : 2;
  });
  return bundles;
}

std::shared_ptr<const void> Library::assetFor(const BundleFile& user, AssetType type, std::string_view name) {
  for (const auto& bundle : searchedFor(user)) {
    if (auto found = assetIn(*bundle, type, name)) return found;
  }
  for (const auto& bundle : allBundles()) {
    if (auto found = assetIn(*bundle, type, name)) return found;
  }
  return nullptr;
}

const std::vector<std::shared_ptr<BundleFile>>& Library::allBundles() {
  if (!all_.empty()) return all_;
  for (const std::string& folder : bundleFolders_) {
    for (const std::string& name : bundlesIn(folder)) {
      // Goes round Library::open, so these bundles don't enter open_ and get no place in
      // searchedFor's order.
      if (auto bundle = BundleFile::open(folder + '/' + name)) all_.push_back(std::move(bundle));
    }
  }
  return all_;
}

std::string Library::missing(AssetType type, std::string_view name) {
  std::vector<std::string> names;
  for (const auto& bundle : allBundles()) {
    // Table names come from the list of files, so that a mere suggestion loads no tables. For the
    // other types shelfOf loads the records, and the names are its keys in lower case.
    if (type == AssetType::Table) {
      for (const std::string& file : bundle->filesIn("tables")) names.push_back(assetName(file));
    } else {
      for (const auto& [known, asset] : shelfOf(*bundle, type)) names.push_back(known);
    }
  }
  return "there is no " + infoOf(type).word + " \"" + std::string(name) + '"' + didYouMean(name, names);
}

Library::Shelf& Library::shelfOf(const BundleFile& bundle, AssetType type) {
  // The shelf is in the map before its records are read, so a record that looks up its own type
  // meanwhile finds a part-filled shelf instead of starting the load again. Keys end in the
  // folder, as in "/models", which asset() looks for.
  const auto [place, isNew] = shelves_.try_emplace(bundle.id() + '/' + infoOf(type).folder);
  if (isNew && type != AssetType::Table) loadRecords(bundle, type, place->second);
  return place->second;
}

std::shared_ptr<const void> Library::asset(Bundle& bundle, AssetType type, std::string_view name) {
  const auto& file = static_cast<const BundleFile&>(bundle);
  auto found = assetIn(file, type, name);
  if (found || type != AssetType::Model || &file != resources_.get()) return found;
  // Shelves that are already loaded are tried before assetFor, which may open more bundles. The
  // loop only searches, since loading a shelf would change the map it walks.
  for (const auto& [place, shelf] : shelves_) {  // of bundles that may be closed by now
    const auto model = place.ends_with("/models") ? shelf.find(keyOf(name)) : shelf.end();
    if (model != shelf.end()) return model->second;
  }
  return assetFor(file, type, name);
}

std::shared_ptr<const void> Library::assetIn(const BundleFile& file, AssetType type, std::string_view name) {
  Shelf& shelf = shelfOf(file, type);
  const auto found = shelf.find(keyOf(name));
  // For a table this may be null: one that failed to load stays on the shelf as null, so its file
  // is read and reported only once.
  if (found != shelf.end()) return found->second;
  if (type != AssetType::Table) return nullptr;
  const std::string table = file.fileNamed("tables", name);
  if (table.empty()) return nullptr;
  shelf[keyOf(name)] = nullptr;  // what a table that names itself finds
  return shelf[keyOf(name)] = loadTable(file, table);
}

/// A file holds one record with the file's name, or a list of records that tell their names.
void Library::loadRecords(const BundleFile& bundle, AssetType type, Shelf& to) {
  const TypeInfo& record = TypeInfo::get(infoOf(type).record);
  for (const std::string& path : bundle.filesIn(infoOf(type).folder)) {
    if (path.ends_with(".ogg")) {
      const auto sound = std::make_shared<SoundShape>();
      sound->name = assetName(path);
      sound->ogg = bundle.bytes(path);
      sound->length = secondsOf(sound->ogg);
      if (sound->length <= 0) {
        judge_.report({.file = bundle.path() + '/' + path, .message = "this is no Ogg Vorbis file"});
      }
      to[keyOf(path)] = sound;
      continue;
    }
    if (path.ends_with(".png")) {
      const auto picture = std::make_shared<Sprite>();
      picture->name = assetName(path);
      picture->png = bundle.bytes(path);
      to[keyOf(path)] = picture;
      continue;
    }
    const JsonFile file(bundle.path() + '/' + path, bundle.bytes(path), judge_.report);
    BundleReader<JsonFileReader> reader(*this, bundle, file);
    const auto load = [&](const Json& value, const std::string& givenName) {
      const std::shared_ptr<void> made = record.makeRecord();
      auto& name = *static_cast<std::string*>(record.field("name")->at(made.get()));
      // Set before the fields are read, so the file's name is a default that a "name" field
      // replaces. Each record type loaded here must describe "name" as a std::string, because the
      // cast is unchecked.
      name = givenName;
      readFields(record, made.get(), value, reader);
      if (name.empty()) reader.wrong("this " + infoOf(type).word + " has no name");
      // The first record of a name keeps its place; a later one is reported and dropped.
      if (!to.emplace(lowerCase(name), made).second) {
        reader.wrong("there is another " + infoOf(type).word + " called \"" + name + '"');
      }
    };
    if (!file.root().is_array())
      load(file.root(), assetName(path));
    else {
      for (std::size_t i = 0; i < file.root().size(); ++i) {
        reader.inside(std::to_string(i), [&] { load(file.root()[i], ""); });
      }
    }
  }
}

/// The folder above the file is named after the record: "tables/ItemDataClass/DataItem(Cloud).csv".
std::shared_ptr<const void> Library::loadTable(const BundleFile& bundle, const std::string& file) {
  // For the path above, the part before the last slash is "tables/ItemDataClass", and so the
  // record is "ItemDataClass".
  const std::string recordName = assetName(file.substr(0, file.rfind('/')));
  BundleReader<TableReader> reader(*this, bundle, bundle.path() + '/' + file, judge_.report);
  const TypeInfo* record = TypeInfo::find(recordName);
  if (!record || !record->makeTable) {
    std::vector<std::string> records;
    for (const TypeInfo* type : TypeInfo::all()) {
      if (type->makeTable) records.push_back(type->name);
    }
    reader.wrong("there is no record \"" + recordName + '"' + didYouMean(recordName, records));
    return nullptr;
  }
  const auto table = readTable(*record, bundle.bytes(file), reader);
  table->name = assetName(file);
  return std::static_pointer_cast<const DataTableObject>(table);
}

Ref<Object> Library::templateFor(const BundleFile& user, std::string_view name) {
  if (const Ref<Object> own = objectTemplate(const_cast<BundleFile&>(user), name)) return own;
  return &user == resources_.get() ? Ref<Object>() : objectTemplate(*resources_, name);
}

std::vector<std::string> Library::templateNames(const BundleFile& user) const {
  std::vector<std::string> names;
  for (const BundleFile* bundle : {&user, static_cast<const BundleFile*>(resources_.get())}) {
    for (const std::string& file : bundle->filesIn("templates")) names.push_back(assetName(file));
  }
  return names;
}

Ref<Object> Library::objectTemplate(Bundle& bundle, std::string_view name) {
  const auto& file = static_cast<const BundleFile&>(bundle);
  const std::string path = file.fileNamed("templates", name);
  if (path.empty()) return {};
  // The entry starts empty and marks a template that is being made. If its file uses itself,
  // directly or through others, the inner call finds the empty entry and returns it, which ends
  // the recursion, and ObjectFile::patternFor reports it.
  const auto [place, isNew] = templates_.try_emplace(file.id() + '/' + path);
  if (!isNew) return place->second;
  const JsonFile json(file.path() + '/' + path, file.bytes(path), judge_.report);
  ObjectFile objects(*this, file, json);
  Object& root = objects.makeTemplate(assetName(path));
  // Found by key again, since makeTemplate may have loaded other templates, and an unordered_map
  // that grows invalidates its iterators.
  templates_[file.id() + '/' + path] = root;  // from now on others may refer to it
  objects.finish();
  return root;
}

bool Library::makeScene(std::string_view name, std::vector<Ref<Object>>& roots) {
  for (const auto& bundle : searchedFor(*resources_)) {
    if (makeScene(*bundle, name, roots)) return true;
  }
  return false;
}

bool Library::makeScene(const BundleFile& bundle, std::string_view name, std::vector<Ref<Object>>& roots) {
  const std::string path = bundle.fileNamed("scenes", name);
  if (path.empty()) return false;
  const JsonFile json(bundle.path() + '/' + path, bundle.bytes(path), judge_.report);
  ObjectFile objects(*this, bundle, json);
  objects.makeScene(roots);
  objects.finish();
  // True means that the scene's file was found, not that it was without mistakes.
  return true;
}

// The results are not used: loading itself sends the mistakes to judge_. Scenes aren't cached, so
// each call builds them anew.
void Library::loadAll(Bundle& bundle) {
  const auto& file = static_cast<const BundleFile&>(bundle);
  for (const AssetType type :
       {AssetType::Sprite, AssetType::Animator, AssetType::Model, AssetType::Sound, AssetType::Effect}) {
    shelfOf(file, type);
  }
  for (const std::string& path : file.filesIn("tables")) asset(bundle, AssetType::Table, path);
  for (const std::string& path : file.filesIn("templates")) objectTemplate(bundle, path);
  std::vector<Ref<Object>> objects;
  for (const std::string& path : file.filesIn("scenes")) makeScene(file, path, objects);
}

}  // namespace eng
