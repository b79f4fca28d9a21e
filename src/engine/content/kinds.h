// The kinds of values by their C++ types. Included by kind.h.
#pragma once

#include <array>
#include <concepts>
#include <map>
#include <memory>
#include <type_traits>
#include <typeindex>
#include <vector>

#include "engine/base/math.h"
#include "engine/base/ordered_map.h"
#include "engine/content/enum_names.h"
#include "engine/content/table.h"

namespace eng {

// Names are enough here, as these types appear only as template arguments, in pointers or by
// reference.
class Component;
struct AnimatorController;
struct EffectShape;
struct ModelShape;
struct SoundShape;
struct Sprite;
struct TypeInfo;

const Kind& boolKind();
const Kind& int16Kind();
const Kind& intKind();
const Kind& floatKind();
const Kind& textKind();
const Kind& colorKind();  ///< "#RRGGBB", "#RRGGBBAA", a name of the palette, or a list of numbers
const Kind& vec2Kind();
const Kind& vec3Kind();
const Kind& objectKind();  ///< Ref<Object>
const Kind& spriteKind();  ///< SpriteRef, by name
// This and the next three serve shared pointers to const AnimatorController, ModelShape,
// EffectShape and SoundShape, as matched by KindOf below.
const Kind& controllerKind();
const Kind& modelKind();
const Kind& effectKind();
const Kind& soundKind();
/// An enumeration stored in so many bytes: a number, or one of the names.
std::unique_ptr<Kind> makeEnumKind(std::size_t bytes, std::vector<std::string_view> names);
/// A described record inside another one.
const Kind& recordKind(std::type_index record);

/// A std::shared_ptr to a table asset, by the table's name.
struct TableAccess {
  /// Returns false when the table has rows of another type.
  bool (*set)(void* value, const std::shared_ptr<DataTableObject>& table);
  // Hands the table out as its base type, so that callers need not know the row type.
  std::shared_ptr<DataTableObject> (*get)(const void* value);
};
// `row` is the C++ type of the rows; `access` holds the two casts that need that type at compile
// time.
std::unique_ptr<Kind> makeTableKind(std::type_index row, TableAccess access);

/// Walks an element of a list, array or map, whatever its type.
struct ListAccess {
  // Plain function pointers: the lambdas given for them capture nothing, and the list itself is
  // passed with every call.
  std::size_t (*size)(const void* list);
  // The index must be below size(). In a vector the address holds only until the next resize.
  void* (*at)(void* list, std::size_t index);
  /// Returns false when the list has a fixed size that is smaller.
  bool (*resize)(void* list, std::size_t size);
};
// The result keeps a reference to `element`, which must outlive it. Those from kindOf() do.
std::unique_ptr<Kind> makeListKind(const Kind& element, ListAccess access);
/// Keys travel as text, whatever their kind.
struct MapAccess {
  void (*clear)(void* map);
  // Returns the address of the value under `key`, adding a default value if there is none. `key`
  // must point to the map's own key type.
  void* (*add)(void* map, const void* key);
  // The two addresses given to `visit` point into the map, which must not be changed during the
  // walk.
  void (*walk)(const void* map, const std::function<void(const void* key, const void* value)>& visit);
  // A default key to read into. The shared_ptr<void> remembers the real type and destroys the key
  // correctly.
  std::shared_ptr<void> (*makeKey)();
};
// As with lists, `key` and `value` are kept by reference and must outlive the result.
std::unique_ptr<Kind> makeMapKind(const Kind& key, const Kind& value, MapAccess access);

/// Reference to a component of type T.
template <class T>
class ComponentRefKind final : public Kind {
 public:
  std::string words() const override;
  void read(const Json& from, void* value, Reader& reader) const override;
  void write(const void* value, Json& to) const override;
  void copy(const void* from, void* to, const CopyMap& map) const override {
    const auto& original = *static_cast<const Ref<T>*>(from);
    // The map knows only entities, so the type is lost on the way and restored by an unchecked
    // static_cast. This relies on a copy having the same type as its original. References out of
    // the tree come back as they were.
    const Ref<Entity> copied = map.copyOf(original);
    *static_cast<Ref<T>*>(to) = copied ? Ref<T>(static_cast<T*>(copied.get())) : Ref<T>();
  }
  bool bind(void* value, const Ref<Object>& to) const override;
  bool isReference() const override { return true; }
  bool isUnset(const void* value) const override { return !*static_cast<const Ref<T>*>(value); }
  const TypeInfo* target() const override;
};

namespace detail {
// The fallback for types without a specialization below. Such a type compiles here even if it was
// never described, because the description is looked up by its type_index at run time.
template <class T>
struct KindOf {
  static const Kind& get() { return recordKind(typeid(T)); }
};
// Being constrained, this one is preferred to the fallback for enumerations. Each enumeration gets
// one kind, sized by sizeof and made on first use.
template <class T>
requires std::is_enum_v<T>
struct KindOf<T> {
  static const Kind& get() {
    static const std::unique_ptr<Kind> kind = makeEnumKind(sizeof(T), enumNames<T>());
    return *kind;
  }
};
// Turns one of the functions above into a KindOf base, so that fixed types need one line each.
template <const Kind& (*kind)()>
struct Fixed {
  static const Kind& get() { return kind(); }
};
template <>
struct KindOf<bool> : Fixed<boolKind> {};
template <>
struct KindOf<std::int16_t> : Fixed<int16Kind> {};
// Only int, 16-bit integers and bool are matched. Another integer type, such as long, would fall
// through to the records.
template <>
struct KindOf<int> : Fixed<intKind> {};
template <>
struct KindOf<float> : Fixed<floatKind> {};
template <>
struct KindOf<std::string> : Fixed<textKind> {};
template <>
struct KindOf<Color> : Fixed<colorKind> {};
template <>
struct KindOf<Vec2> : Fixed<vec2Kind> {};
template <>
struct KindOf<Vec3> : Fixed<vec3Kind> {};
// A full specialization, so it wins over the one for Ref<T> further down, which is for components.
template <>
struct KindOf<Ref<Object>> : Fixed<objectKind> {};
template <>
struct KindOf<std::shared_ptr<const Sprite>> : Fixed<spriteKind> {};
template <>
struct KindOf<std::shared_ptr<const AnimatorController>> : Fixed<controllerKind> {};
template <>
struct KindOf<std::shared_ptr<const ModelShape>> : Fixed<modelKind> {};
template <>
struct KindOf<std::shared_ptr<const EffectShape>> : Fixed<effectKind> {};
template <>
struct KindOf<std::shared_ptr<const SoundShape>> : Fixed<soundKind> {};
template <class Row>
struct KindOf<std::shared_ptr<TableObject<Row>>> {
  using Table = std::shared_ptr<TableObject<Row>>;
  static const Kind& get() {
    static const std::unique_ptr<Kind> kind =
        makeTableKind(typeid(Row), {[](void* value, const std::shared_ptr<DataTableObject>& table) {
                                      // A table with other rows makes the cast give null. The
                                      // field is then cleared and false returned; a null table
                                      // ends the same way.
                                      return bool(*static_cast<Table*>(value) =
                                                      std::dynamic_pointer_cast<TableObject<Row>>(table));
                                    },
                                    [](const void* value) -> std::shared_ptr<DataTableObject> {
                                      return *static_cast<const Table*>(value);
                                    }});
    return *kind;
  }
};
template <class T>
struct KindOf<Ref<T>> {
  static const Kind& get() {
    static const ComponentRefKind<T> kind;
    return kind;
  }
};
// The element's kind comes from kindOf() again, so nested types such as a vector of vectors need
// nothing more. Elements must be addressable, which rules out std::vector<bool>.
template <class List>
struct GrowingList {
  static const Kind& get() {
    static const std::unique_ptr<Kind> kind = makeListKind(
        kindOf<typename List::value_type>(),
        {[](const void* list) { return static_cast<const List*>(list)->size(); },
         [](void* list, std::size_t index) -> void* { return &(*static_cast<List*>(list))[index]; },
         [](void* list, std::size_t size) { return static_cast<List*>(list)->resize(size), true; }});
    return *kind;
  }
};
template <class T>
struct KindOf<std::vector<T>> : GrowingList<std::vector<T>> {};
// The size is N at all times, and `resize` changes nothing but tells whether so many elements fit.
// With N = 4, a list of 3 is accepted and the fourth element keeps its value.
template <class T, std::size_t N>
struct KindOf<std::array<T, N>> {
  static const Kind& get() {
    static const std::unique_ptr<Kind> kind =
        makeListKind(kindOf<T>(), {[](const void*) { return N; },
                                   [](void* list, std::size_t index) -> void* {
                                     return &(*static_cast<std::array<T, N>*>(list))[index];
                                   },
                                   [](void*, std::size_t size) { return size <= N; }});
    return *kind;
  }
};
// Fits any map with clear(), operator[] and iteration over pairs. `walk` follows the map's own
// order, so a std::map is written sorted by key.
template <class Map, class Key, class Value>
struct AnyMap {
  static const Kind& get() {
    static const std::unique_ptr<Kind> kind =
        makeMapKind(kindOf<Key>(), kindOf<Value>(),
                    {[](void* map) { static_cast<Map*>(map)->clear(); },
                     [](void* map, const void* key) -> void* {
                       // operator[] adds a default value for a new key and finds the existing one
                       // otherwise, so a key added twice has one value.
                       return &(*static_cast<Map*>(map))[*static_cast<const Key*>(key)];
                     },
                     [](const void* map, const std::function<void(const void*, const void*)>& visit) {
                       for (const auto& [key, value] : *static_cast<const Map*>(map)) visit(&key, &value);
                     },
                     []() -> std::shared_ptr<void> { return std::make_shared<Key>(); }});
    return *kind;
  }
};
template <class Key, class Value>
struct KindOf<std::map<Key, Value>> : AnyMap<std::map<Key, Value>, Key, Value> {};
template <class Key, class Value>
struct KindOf<OrderedMap<Key, Value>> : AnyMap<OrderedMap<Key, Value>, Key, Value> {};
}  // namespace detail

// T must be the plain type of the field: a const int doesn't match the specialization for int and
// would be looked up as a record.
template <class T>
const Kind& kindOf() {
  return detail::KindOf<T>::get();
}

}  // namespace eng
