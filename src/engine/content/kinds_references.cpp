// References to objects of the scene and to assets.
#include <nlohmann/json.hpp>

#include "engine/anim/controller.h"
#include "engine/content/assets.h"
#include "engine/content/description.h"
#include "engine/content/plain_kind.h"
#include "engine/look/effect_shape.h"
#include "engine/look/model_shape.h"
#include "engine/scene/object.h"
#include "engine/sound/sound_shape.h"

namespace eng {

// For readers that know no scene: the path is reported as a mistake, and the empty reference that
// comes back leaves an ObjectKind field unset.
Ref<Object> Reader::object(std::string_view path) {
  wrong("there is no scene here to find \"" + std::string(path) + "\" in");
  return {};
}

// The type plays no part in the answer. AssetKind and TableKind both take the null pointer as no
// asset.
std::shared_ptr<const void> Reader::asset(AssetType, std::string_view name) {
  wrong("there is no bundle here to find \"" + std::string(name) + "\" in");
  return nullptr;
}

namespace {

class ObjectKind final : public Kind {
 public:
  std::string words() const override { return "the name or path of an object"; }
  void read(const Json& from, void* value, Reader& reader) const override {
    // A mismatch returns before the assignment, so the field keeps what it held.
    if (!from.is_string()) return reportMismatch(*this, from, reader);
    *static_cast<Ref<Object>*>(value) = reader.object(from.get_ref<const std::string&>());
  }
  void write(const void* value, Json& to) const override {
    const auto& object = *static_cast<const Ref<Object>*>(value);
    to = object ? Json(object->path()) : Json();
  }
  // The map decides which entity the copied field refers to. The cast down is unchecked, so what
  // the map gives for an Object must be an Object too.
  void copy(const void* from, void* to, const CopyMap& map) const override {
    const Ref<Entity> copied = map.copyOf(*static_cast<const Ref<Object>*>(from));
    *static_cast<Ref<Object>*>(to) = Ref<Object>(static_cast<Object*>(copied.get()));
  }
  // Binding an empty reference clears the field and returns false, since the result is the state
  // after the assignment.
  bool bind(void* value, const Ref<Object>& to) const override {
    return bool(*static_cast<Ref<Object>*>(value) = to);
  }
  bool isReference() const override { return true; }
  bool isUnset(const void* value) const override { return !*static_cast<const Ref<Object>*>(value); }
};

/// A std::shared_ptr to a named asset. The empty name stands for none.
template <class Asset, AssetType type>
class AssetKind final : public PlainKind<std::shared_ptr<const Asset>> {
 public:
  explicit AssetKind(std::string words) : words_(std::move(words)) {}
  std::string words() const override { return words_; }
  void read(const Json& from, void* value, Reader& reader) const override {
    if (!from.is_string()) return reportMismatch(*this, from, reader);
    // An empty name becomes null without asking the reader, so it is no mistake. The cast from
    // void is unchecked: what the reader hands out for this AssetType must really be an Asset, as
    // the pairs in the functions below promise.
    const auto& name = from.get_ref<const std::string&>();
    *static_cast<std::shared_ptr<const Asset>*>(value) =
        name.empty() ? nullptr : std::static_pointer_cast<const Asset>(reader.asset(type, name));
  }
  void write(const void* value, Json& to) const override {
    const auto& asset = *static_cast<const std::shared_ptr<const Asset>*>(value);
    // Null is written as the empty name, which read() turns back into null.
    to = asset ? asset->name : "";
  }

 private:
  std::string words_;
};

// The row type is known only at run time, so the field is reached through access_ instead of a
// cast.
class TableKind final : public Kind {
 public:
  TableKind(std::type_index row, TableAccess access) : row_(row), access_(access) {}
  std::string words() const override { return "the name of a table"; }
  void read(const Json& from, void* value, Reader& reader) const override {
    if (!from.is_string()) return reportMismatch(*this, from, reader);
    const auto& name = from.get_ref<const std::string&>();
    // Cleared first, so that an empty name or one that isn't found leaves no earlier table behind.
    access_.set(value, nullptr);
    if (name.empty()) return;
    const auto found = std::static_pointer_cast<const DataTableObject>(reader.asset(AssetType::Table, name));
    if (found && !access_.set(value, std::const_pointer_cast<DataTableObject>(found))) {
      reader.wrong("the table \"" + name + "\" has rows of another type");
    }
  }
  void write(const void* value, Json& to) const override {
    const auto table = access_.get(value);
    to = table ? table->name : "";
  }
  void copy(const void* from, void* to, const CopyMap&) const override { access_.set(to, access_.get(from)); }
  // Looked up at each call, so the row's type need not be described yet when the kind is made.
  const TypeInfo* target() const override { return TypeInfo::find(row_); }

 private:
  std::type_index row_;
  TableAccess access_;
};

}  // namespace

const Kind& objectKind() {
  static const ObjectKind kind;
  return kind;
}
const Kind& spriteKind() {
  static const AssetKind<Sprite, AssetType::Sprite> kind("the name of a sprite");
  return kind;
}
const Kind& controllerKind() {
  static const AssetKind<AnimatorController, AssetType::Animator> kind("the name of an animator controller");
  return kind;
}
const Kind& modelKind() {
  static const AssetKind<ModelShape, AssetType::Model> kind("the name of a model");
  return kind;
}
const Kind& effectKind() {
  static const AssetKind<EffectShape, AssetType::Effect> kind("the name of an effect");
  return kind;
}
const Kind& soundKind() {
  static const AssetKind<SoundShape, AssetType::Sound> kind("the name of a sound");
  return kind;
}
// Each call gives a new kind that the caller owns, since row and access differ from one table
// field to another.
std::unique_ptr<Kind> makeTableKind(std::type_index row, TableAccess access) {
  return std::make_unique<TableKind>(row, access);
}

}  // namespace eng
