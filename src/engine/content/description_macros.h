// BEHAVIOUR, COMPONENT, FIELD and ACTION. Included by description.h.
#pragma once

#include <type_traits>

#include "engine/base/type_name.h"
#include "engine/scene/behaviour.h"
#include "engine/scene/object.h"

namespace eng {

/// Throws std::invalid_argument when the text is no value of that kind.
void readArgument(const Kind& kind, const std::string& text, void* value);

/// What `it` is inside a RECORD or BEHAVIOUR block.
template <class T>
class Description {
 public:
  using Type = T;
  explicit Description(std::string name) : info_(std::move(name), typeid(T)) {}

  // The type that `access` returns a reference to selects the kind. The returned Field lies in a
  // vector that may move when the next one is added, so settings such as .term() belong in the
  // same statement.
  template <class Access>
  Field& field(std::string name, Access access) {
    using Value = std::remove_cvref_t<decltype(access(std::declval<T&>()))>;
    Field& field = info_.fields.emplace_back();
    field.name = std::move(name);
    field.kind = &kindOf<Value>();
    // The cast from void* is right only if `object` points to the T itself, not to a base of it at
    // another address.
    field.at = [access](void* object) -> void* { return &access(*static_cast<T*>(object)); };
    return field;
  }
  /// Operations without an argument, or with one of a described kind.
  template <class Result>
  void action(std::string name, Result (T::*operation)()) {
    // The third member, tryArgument, stays empty here, so callers must look at `argument` before
    // they use it. `call` ignores its text.
    info_.actions.push_back(
        {std::move(name), nullptr, {}, [operation](Component& target, const std::string&) {
           (static_cast<T&>(target).*operation)();
         }});
  }
  template <class Result, class Argument>
  void action(std::string name, Result (T::*operation)(Argument)) {
    // One function serves twice: as tryArgument, where only its throwing matters, and in the call,
    // where its value is used. A `const std::string&` is read into a plain std::string.
    const auto read = [](const std::string& text) {
      std::remove_cvref_t<Argument> value{};
      readArgument(kindOf<decltype(value)>(), text, &value);
      return value;
    };
    info_.actions.push_back({std::move(name), &kindOf<std::remove_cvref_t<Argument>>(), read,
                             [operation, read](Component& target, const std::string& text) {
                               (static_cast<T&>(target).*operation)(read(text));
                             }});
  }

  TypeInfo finish() {
    // Components and records fill different makers, and an empty makeComponent is how others tell
    // a record.
    if constexpr (std::is_base_of_v<Component, T>) {
      info_.makeComponent = []() -> std::unique_ptr<Component> { return std::make_unique<T>(); };
      info_.isBehaviour = std::is_base_of_v<Behaviour, T>;
    } else {
      info_.makeRecord = []() -> std::shared_ptr<void> { return std::make_shared<T>(); };
      info_.makeTable = []() -> std::shared_ptr<DataTableObject> {
        return std::make_shared<TableObject<T>>();
      };
      info_.tableType = typeid(TableObject<T>);
    }
    // This empties `info_`, so a description can be finished only once.
    return std::move(info_);
  }

 private:
  TypeInfo info_;
};

template <class T>
std::string ComponentRefKind<T>::words() const {
  return "the name or path of a " + typeName(typeid(T));
}
template <class T>
void ComponentRefKind<T>::read(const Json& from, void* value, Reader& reader) const {
  // The object is read first and the component then looked for on it. If no object comes out,
  // nothing more is said here and the value stays as it was.
  Ref<Object> object;
  objectKind().read(from, &object, reader);
  if (object && !bind(value, object)) reader.wrong("\"" + object->path() + "\" is no " + typeName(typeid(T)));
}
template <class T>
void ComponentRefKind<T>::write(const void* value, Json& to) const {
  const Ref<T>& component = *static_cast<const Ref<T>*>(value);
  const Ref<Object> object = component ? Ref<Object>(component->object()) : Ref<Object>();
  objectKind().write(&object, to);
}
template <class T>
bool ComponentRefKind<T>::bind(void* value, const Ref<Object>& to) const {
  // On failure the old value stays, so a search can go on and try another object.
  const Ref<T> found = to->get<T>();
  if (found) *static_cast<Ref<T>*>(value) = found;
  return bool(found);
}
template <class T>
const TypeInfo* ComponentRefKind<T>::target() const {
  return TypeInfo::find(typeid(T));
}

}  // namespace eng

// The block after the macro becomes the body of describe_Type_, which runs while the program's
// statics are set up. The name is pasted into identifiers, so it must be a single word without
// "::".
#define ENG_DESCRIBE(Type_)                                                   \
  static void describe_##Type_(eng::Description<Type_>& it);                  \
  [[maybe_unused]] static const eng::TypeInfo* const described_##Type_ = [] { \
    eng::Description<Type_> it(#Type_);                                       \
    describe_##Type_(it);                                                     \
    return eng::TypeInfo::add(it.finish());                                   \
  }();                                                                        \
  static void describe_##Type_([[maybe_unused]] eng::Description<Type_>& it)

/// Followed by a block of FIELD and ACTION lines.
#define BEHAVIOUR(Type_) ENG_DESCRIBE(Type_)
#define COMPONENT(Type_) ENG_DESCRIBE(Type_)
// The accessor copies what it captures, so an index used in FIELD_AS keeps its value after the
// block has ended.
#define FIELD(member_) FIELD_AS(#member_, member_)
/// Under another name, as for the elements of an array: FIELD_AS("item" + std::to_string(n + 1), items[n])
#define FIELD_AS(name_, member_) \
  it.field(                      \
      name_, [=](auto& object_) -> auto& { return object_.member_; })
// Fits operations that aren't const and take at most one argument.
#define ACTION(operation_) it.action(#operation_, &std::remove_cvref_t<decltype(it)>::Type::operation_)
