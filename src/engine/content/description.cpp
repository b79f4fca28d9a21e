/*
 * Keeps the registry of described types and moves values between their objects, JSON and other
 * objects. Descriptions are added under their name and C++ type and must be there before they are
 * looked up. Reading, writing and copying then go over a type's fields, where `at` gives the
 * address of the member and `kind` does the work on it.
 */
#include "engine/content/description.h"

#include <cstdio>
#include <cstdlib>
#include <nlohmann/json.hpp>

#include "engine/base/type_name.h"
#include "engine/content/no_such_field.h"
#include "engine/content/problem.h"

namespace eng {

namespace {

// `byType` points at the entries of `byName`. That holds because a std::map never moves its
// entries when others are added.
struct Types {
  std::map<std::string, TypeInfo, std::less<>> byName;
  std::unordered_map<std::type_index, const TypeInfo*> byType;
};
/// Made at its first use, as descriptions are added while the program starts.
Types& types() {
  static Types all;
  return all;
}

template <class Entry>
const Entry* named(const std::vector<Entry>& entries, std::string_view name) {
  const auto found =
      std::find_if(entries.begin(), entries.end(), [&](const Entry& e) { return e.name == name; });
  return found == entries.end() ? nullptr : &*found;
}

}  // namespace

const Field* TypeInfo::field(std::string_view wanted) const {
  return named(fields, wanted);
}
const Action* TypeInfo::action(std::string_view wanted) const {
  return named(actions, wanted);
}

const TypeInfo* TypeInfo::find(std::string_view name) {
  const auto found = types().byName.find(name);
  return found == types().byName.end() ? nullptr : &found->second;
}

const TypeInfo* TypeInfo::find(std::type_index type) {
  const auto found = types().byType.find(type);
  return found == types().byType.end() ? nullptr : found->second;
}

const TypeInfo& TypeInfo::get(std::type_index type) {
  if (const TypeInfo* found = find(type)) return *found;
  throw std::logic_error(typeName(type) + " has no RECORD or BEHAVIOUR block that describes it");
}

std::vector<const TypeInfo*> TypeInfo::all() {
  std::vector<const TypeInfo*> all;
  for (const auto& [name, type] : types().byName) all.push_back(&type);
  return all;
}

std::vector<std::string> TypeInfo::componentNames() {
  std::vector<std::string> names;
  for (const auto& [name, type] : types().byName) {
    if (type.makeComponent) names.push_back(name);
  }
  return names;
}

const TypeInfo* TypeInfo::add(TypeInfo info) {
  const std::string name = info.name;
  const auto [place, added] = types().byName.try_emplace(name, std::move(info));
  if (!added) {
    std::fprintf(stderr, "Two types are described under the name %s\n", name.c_str());
    std::abort();
  }
  types().byType[place->second.type] = &place->second;
  return &place->second;
}

// The kind reads first, then `mistakeIn` judges the JSON as text, 5 as "5", and last the reader
// hears of the value. If the reader's `wrong` throws, the later steps don't happen; if it returns,
// they do, even for a wrong value.
void readField(const Field& field, void* object, const Json& from, Reader& reader) {
  field.kind->read(from, field.at(object), reader);
  if (field.mistakeIn) {
    const std::string mistake = field.mistakeIn(from.is_string() ? from.get<std::string>() : from.dump());
    if (!mistake.empty()) reader.wrong(mistake);
  }
  reader.wasRead(field, from);
}

/// A reader that ends here tells why by its type.
static void reportUnknown(const std::string& member, const TypeInfo& type, Reader& reader) {
  // If `wrong` returns, reading goes on with the next member. Only a std::invalid_argument is
  // turned into NoSuchField, with the same words.
  try {
    reader.wrong(type.name + " has no such field" + didYouMean(member, type.fields));
  } catch (const std::invalid_argument& mistake) {
    throw NoSuchField(mistake.what());
  }
}

void readFields(const TypeInfo& type, void* object, const Json& from, Reader& reader) {
  if (!from.is_object()) return reader.wrong("expected the fields of a " + type.name);
  for (const auto& member : from.items()) {
    reader.inside(member.key(), [&] {
      // An unknown name is reported even if its value is null; for a known field null means that
      // it keeps its value.
      const Field* const field = type.field(member.key());
      if (!field) {
        reportUnknown(member.key(), type, reader);
      } else if (!member.value().is_null()) {
        readField(*field, object, member.value(), reader);
      }
    });
  }
}

void writeFields(const TypeInfo& type, const void* object, Json& to) {
  to = Json::object();
  for (const Field& field : type.fields)
    field.kind->write(field.at(const_cast<void*>(object)), to[field.name]);
}

void copyFields(const TypeInfo& type, const void* from, void* to, const CopyMap& map) {
  for (const Field& field : type.fields)
    field.kind->copy(field.at(const_cast<void*>(from)), field.at(to), map);
}

// The text is handed over as a JSON string, so the 3 of "UI_Level.CallMe(3)" reaches the kind as
// "3", not as a number. The reader throws at the first mistake, as there is no place to report it
// to.
void readArgument(const Kind& kind, const std::string& text, void* value) {
  struct Strict final : Reader {
    void wrong(const std::string& message) override { throw std::invalid_argument(message); }
    void inside(std::string_view, const std::function<void()>& read) override { read(); }
  } reader;
  kind.read(text, value, reader);
}

}  // namespace eng
