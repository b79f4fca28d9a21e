// How the fields of a type are described, once, for everything that reads, writes, checks, binds or copies
// them: table rows, records of cloud calls, and the scene fields of behaviours. In the type's source file:
//
//   RECORD(ItemDataClass) {  // needs engine/content/record.h
//     FIELD(name).term();
//     FIELD(price);
//   }
//   BEHAVIOUR(UI_PopCom) {  // and COMPONENT for parts of the engine
//     FIELD(tx_des);
//     ACTION(BtnCloseSet);
//   }
#pragma once

#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <typeindex>
#include <vector>

#include "engine/base/json.h"
#include "engine/content/kind.h"
#include "engine/content/table.h"

namespace eng {

class Component;

/// One described field. `at` finds it inside an object of the described type.
struct Field {
  std::string name;
  const Kind* kind = nullptr;
  std::function<void*(void* object)> at;
  bool isTerm = false;               ///< the text is a term that the texts must have
  std::string rowOf;                 ///< the number or list names rows of this table
  bool isAction = false;             ///< the text names an action, "UI_Level.CallMe(3)"
  std::optional<AssetType> assetOf;  ///< the text or list names assets of this type
  /// Tells what is wrong with a text, in the words of a message; empty when it is fine.
  std::string (*mistakeIn)(const std::string& text) = nullptr;
  bool isOptional = false;  ///< a reference that may stay unbound
  bool isBound = true;      ///< a reference that content binds; else code sets it

  Field& term() { return isTerm = true, *this; }
  Field& row(std::string table) { return rowOf = std::move(table), *this; }
  Field& asset(AssetType type) { return assetOf = type, *this; }
  Field& action() { return isAction = true, *this; }
  Field& checked(std::string (*mistake)(const std::string&)) { return mistakeIn = mistake, *this; }
  Field& optional() { return isOptional = true, *this; }
  Field& plain() { return isBound = false, *this; }
};

/// An operation that content can name: a button's click or an event of an animation. The argument is the text
/// in the parentheses of "UI_Level.CallMe(3)".
struct Action {
  std::string name;
  const Kind* argument;  ///< nullptr: takes none
  /// Throws std::invalid_argument when the text is no argument for it.
  std::function<void(const std::string& argument)> tryArgument;
  std::function<void(Component& target, const std::string& argument)> call;
};

struct TypeInfo {
  TypeInfo(std::string name_, std::type_index type_) : name(std::move(name_)), type(type_) {}

  std::string name;
  std::type_index type;
  std::vector<Field> fields;
  std::vector<Action> actions;
  bool isBehaviour = false;
  std::unique_ptr<Component> (*makeComponent)() = nullptr;  ///< for records: nullptr
  std::shared_ptr<void> (*makeRecord)() = nullptr;
  /// Every record can be the row of a table.
  std::shared_ptr<DataTableObject> (*makeTable)() = nullptr;
  std::type_index tableType = typeid(void);

  const Field* field(std::string_view name) const;
  const Action* action(std::string_view name) const;

  /// All described types by name, and the one of a C++ type. nullptr when nobody described it.
  static const TypeInfo* find(std::string_view name);
  static const TypeInfo* find(std::type_index type);
  /// Throws std::logic_error when nobody described it.
  static const TypeInfo& get(std::type_index type);
  static std::vector<const TypeInfo*> all();
  static std::vector<std::string> componentNames();
  /// Two types of one name end the program at its start.
  static const TypeInfo* add(TypeInfo info);
};

/// Reads members by their field names. Unknown members and wrong values are reported to the reader; fields
/// that are not mentioned keep their values.
void readFields(const TypeInfo& type, void* object, const Json& from, Reader& reader);
void readField(const Field& field, void* object, const Json& from, Reader& reader);
void writeFields(const TypeInfo& type, const void* object, Json& to);
void copyFields(const TypeInfo& type, const void* from, void* to, const CopyMap& map);

/// Records straight from and to JSON, for cloud calls and save files.
template <class T>
T recordFrom(const Json& json, Reader& reader) {
  T record{};
  readFields(TypeInfo::get(typeid(T)), &record, json, reader);
  return record;
}

}  // namespace eng

#include "engine/content/description_macros.h"
