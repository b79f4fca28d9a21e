/*
 * Connects a component's unset references to objects below its own, found by the names of the
 * fields. bindFields sends single fields to bindBelow and lists to bindList; a required field that
 * finds nothing is reported with similar names from the same objects.
 */
#include "engine/content/field_binder.h"

#include "engine/content/description.h"

namespace eng {

namespace {

bool bindBelow(const Object& object, const std::string& name, const Kind& kind, void* value) {
  // Searches depth first. A child of the right name that the kind refuses doesn't end the search.
  for (int i = 0; i < object.childCount(); ++i) {
    const Ref<Object> child = object.child(i);
    if ((child->name() == name && kind.bind(value, child)) || bindBelow(*child, name, kind, value))
      return true;
  }
  return false;
}

bool bindList(const Object& object, const Field& field, void* value) {
  // Takes "item_0", "item_1" and so on until a number is missing. Only if there is none are the
  // children of "item" tried.
  int count = 0;
  while (bindBelow(object, field.name + '_' + std::to_string(count), *field.kind, value)) ++count;
  const Ref<Object> parent = count ? Ref<Object>() : object.find(field.name);
  for (int i = 0; parent && i < parent->childCount(); ++i) count += field.kind->bind(value, parent->child(i));
  return count > 0;
}

void addNamesBelow(const Object& object, std::vector<std::string>& names) {
  for (int i = 0; i < object.childCount(); ++i) {
    names.push_back(object.child(i)->name());
    addNamesBelow(*object.child(i), names);
  }
}

}  // namespace

void bindFields(Component& component, ObjectReader& reader) {
  const Object& object = component.object();
  for (const Field& field : component.type()->fields) {
    // The cast to void* gives the address of the whole object, which `at` expects.
    void* const value = field.at(dynamic_cast<void*>(&component));
    const Kind& kind = *field.kind;
    if (!kind.isReference() || !field.isBound || !kind.isUnset(value)) continue;
    if (kind.isList() ? bindList(object, field, value) : bindBelow(object, field.name, kind, value)) continue;
    if (field.isOptional) continue;
    std::vector<std::string> names;
    addNamesBelow(object, names);
    const std::string wanted = kind.isList() ? field.name + "_0\" or \"" + field.name : field.name;
    reader.wrong("no " + (kind.target() ? kind.target()->name : "object") + " below is called \"" + wanted +
                 '"' + didYouMean(field.name, names) +
                 ": add it to the layout, name another one here, or make the field .optional()");
  }
}

}  // namespace eng
