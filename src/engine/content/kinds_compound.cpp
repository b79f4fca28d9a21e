// Lists, maps and records: kinds made of other kinds.
#include <nlohmann/json.hpp>

#include "engine/content/description.h"
#include "engine/content/plain_kind.h"

namespace eng {

namespace {

// Handles vectors and fixed arrays alike; what differs between them lies in `access_`. The
// element's kind does the work on each value, so lists of references or records need no code of
// their own.
class ListKind final : public Kind {
 public:
  ListKind(const Kind& element, ListAccess access) : element_(element), access_(access) {}

  std::string words() const override { return "a list, each " + element_.words(); }
  void read(const Json& from, void* value, Reader& reader) const override {
    if (!from.is_array()) return reportMismatch(*this, from, reader);
    // A list that is too long for a fixed array is refused as a whole, before any element is
    // touched. Elements that a vector already has are read over, not reset first.
    if (!access_.resize(value, from.size())) {
      return reader.wrong("has room for only " + std::to_string(access_.size(value)));
    }
    for (std::size_t i = 0; i < from.size(); ++i) {
      // A wrong element is reported under its index, and the ones after it are still read.
      reader.inside(std::to_string(i), [&] { element_.read(from[i], access_.at(value, i), reader); });
    }
  }
  void write(const void* value, Json& to) const override {
    to = Json::array();
    for (std::size_t i = 0; i < access_.size(value); ++i) element_.write(at(value, i), to.emplace_back());
  }
  void copy(const void* from, void* to, const CopyMap& map) const override {
    // Both sides have the same type, so a fixed array has room for sure. The elements go through
    // `map`, which leads references inside the tree to the copies.
    access_.resize(to, access_.size(from));
    for (std::size_t i = 0; i < access_.size(from); ++i) element_.copy(at(from, i), access_.at(to, i), map);
  }

  bool isReference() const override { return element_.isReference(); }
  bool isList() const override { return true; }
  // An empty list counts as unset, and so does one with only unset elements. One set element is
  // enough to make it set.
  bool isUnset(const void* value) const override {
    for (std::size_t i = 0; i < access_.size(value); ++i) {
      if (!element_.isUnset(at(value, i))) return false;
    }
    return true;
  }
  // Fills the first gap, or else grows by one: [A, unset, C] takes the object at 1, [A, B] at 2. A
  // full fixed array can't grow and returns false.
  bool bind(void* value, const Ref<Object>& to) const override {
    std::size_t next = 0;
    while (next < access_.size(value) && !element_.isUnset(access_.at(value, next))) ++next;
    const std::size_t oldSize = access_.size(value);
    if (next == oldSize && !access_.resize(value, next + 1)) return false;
    if (element_.bind(access_.at(value, next), to)) return true;
    // The element refused the object, so a slot added for it is taken away again; otherwise the
    // list would end in an unset reference.
    access_.resize(value, oldSize);
    return false;
  }
  const TypeInfo* target() const override { return element_.target(); }
  std::size_t count(const void* value) const override { return access_.size(value); }

 private:
  const void* at(const void* list, std::size_t index) const {
    // ListAccess has a single `at` for reading and writing. The const is dropped only for that
    // call and restored by the return type.
    return access_.at(const_cast<void*>(list), index);
  }
  const Kind& element_;
  ListAccess access_;
};

class MapKind final : public Kind {
 public:
  MapKind(const Kind& key, const Kind& value, MapAccess access) : key_(key), value_(value), access_(access) {}

  std::string words() const override { return "a map, each value " + value_.words(); }
  void read(const Json& from, void* value, Reader& reader) const override {
    if (!from.is_object()) return reportMismatch(*this, from, reader);
    // The file's members replace the old content and don't merge with it. This comes after the
    // type check, so a value that is no object leaves the map as it was.
    access_.clear(value);
    for (const auto& member : from.items()) {
      reader.inside(member.key(), [&] {
        const std::shared_ptr<void> key = access_.makeKey();
        // The key arrives as JSON text. Kinds of numbers read text as well, so "12" works as an
        // int key.
        key_.read(member.key(), key.get(), reader);
        value_.read(member.value(), access_.add(value, key.get()), reader);
      });
    }
  }
  void write(const void* value, Json& to) const override {
    to = Json::object();
    access_.walk(value, [&](const void* key, const void* member) {
      Json name;
      key_.write(key, name);
      // Keys that aren't text are named by their JSON form: an int key 12 is written as "12",
      // which read() takes back.
      value_.write(member, to[name.is_string() ? name.get<std::string>() : name.dump()]);
    });
  }
  void copy(const void* from, void* to, const CopyMap& map) const override {
    // `from` and `to` must be different maps, as this would empty the source before the walk.
    access_.clear(to);
    access_.walk(from, [&](const void* key, const void* member) {
      // A key inside a map can't be written to, so the copy is made in a loose key and then added.
      const std::shared_ptr<void> copied = access_.makeKey();
      key_.copy(key, copied.get(), map);
      value_.copy(member, access_.add(to, copied.get()), map);
    });
  }

 private:
  const Kind& key_;
  const Kind& value_;
  MapAccess access_;
};

// Holds only the type's index and passes the work to the functions that go through the fields of a
// description.
class RecordKind final : public Kind {
 public:
  explicit RecordKind(std::type_index record) : record_(record) {}

  std::string words() const override { return "the fields of a " + type().name; }
  void read(const Json& from, void* value, Reader& reader) const override {
    readFields(type(), value, from, reader);
  }
  void write(const void* value, Json& to) const override { writeFields(type(), value, to); }
  void copy(const void* from, void* to, const CopyMap& map) const override {
    copyFields(type(), from, to, map);
  }

 private:
  /// Looked up late: descriptions may refer to records that are described after them.
  const TypeInfo& type() const { return TypeInfo::get(record_); }
  std::type_index record_;
};

}  // namespace

std::unique_ptr<Kind> makeListKind(const Kind& element, ListAccess access) {
  return std::make_unique<ListKind>(element, access);
}

std::unique_ptr<Kind> makeMapKind(const Kind& key, const Kind& value, MapAccess access) {
  return std::make_unique<MapKind>(key, value, access);
}

const Kind& recordKind(std::type_index record) {
  // One kind per record type for the whole run. Nothing is removed and each kind has its own
  // allocation, so the returned references stay valid while the table grows.
  static std::unordered_map<std::type_index, std::unique_ptr<Kind>> kinds;
  // operator[] adds an empty pointer for a new type, which the next line fills. No description is
  // needed yet, so a record may hold a list of its own type.
  std::unique_ptr<Kind>& kind = kinds[record];
  if (!kind) kind = std::make_unique<RecordKind>(record);
  return *kind;
}

}  // namespace eng
