// What a described field can hold, and how each kind of value is read, written and copied.
#pragma once

#include <functional>
#include <memory>
#include <string>
#include <string_view>

#include "engine/base/json.h"
#include "engine/scene/ref.h"

namespace eng {

class Object;
enum class AssetType : int;
struct Field;
struct TypeInfo;

/// Where a value comes from, and what was wrong with it. All problems of a run are collected, so that they
/// can be mended together.
class Reader {
 public:
  virtual ~Reader() = default;

  /// Reports a wrong value at the present place.
  virtual void wrong(const std::string& message) = 0;
  /// Enters a member, row or element for the time of `read`; named in messages.
  virtual void inside(std::string_view place, const std::function<void()>& read) = 0;

  /// The object that a path or name stands for, seen from the object being read. Absent with a report when
  /// there is none.
  virtual Ref<Object> object(std::string_view path);
  /// The asset of a type and name; any table is a DataTableObject. nullptr with a report when there is none.
  virtual std::shared_ptr<const void> asset(AssetType type, std::string_view name);
  /// Told of each field after it was read, for checks of what the value stands for.
  virtual void wasRead(const Field&, const Json& /*value*/) {}
};

/// Where the copies of a copied tree's objects and components are.
class CopyMap {
 public:
  virtual ~CopyMap() = default;
  /// The copy of something inside the original tree; anything else as it is.
  virtual Ref<Entity> copyOf(const Ref<Entity>& original) const = 0;
};

/// How one type of value is treated. Numbers may be written as text, as table cells and cloud calls do.
class Kind {
 public:
  virtual ~Kind() = default;
  /// In the words of messages: "a whole number".
  virtual std::string words() const = 0;
  virtual void read(const Json& from, void* value, Reader& reader) const = 0;
  virtual void write(const void* value, Json& to) const = 0;
  virtual void copy(const void* from, void* to, const CopyMap& map) const = 0;

  // References to objects and components, and lists of them
  virtual bool isReference() const { return false; }
  virtual bool isUnset(const void* /*value*/) const { return false; }
  /// Binds to this object if it is of the right kind. A list takes it as the next one.
  virtual bool bind(void* /*value*/, const Ref<Object>& /*to*/) const { return false; }
  virtual bool isList() const { return false; }
  virtual std::size_t count(const void* /*value*/) const { return 1; }

  /// The described type of what is referred to: a component, or the rows of a table. nullptr for all else.
  virtual const TypeInfo* target() const { return nullptr; }
};

/// The kind of a C++ type: bool, whole numbers, floats, text, enumerations (numbers or names), colours,
/// vectors, references to objects, components and assets, described records, and arrays, lists and maps of
/// them.
template <class T>
const Kind& kindOf();

}  // namespace eng

#include "engine/content/kinds.h"
