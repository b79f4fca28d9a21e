/*
 * Finds the action that content names and calls it. callAction splits the text with
 * ActionName::parse, then tries targetOn on the object and its parents. Only when a type is named
 * does it go on to search the scene's roots with targetBelow.
 */
#include "engine/content/actions.h"

#include "engine/content/description.h"

namespace eng {

ActionName ActionName::parse(std::string_view text) {
  ActionName name;
  // The argument is cut off first, so that a dot inside it is not taken for the one after the
  // type. "CallMe()" yields an empty argument, which still counts as given.
  if (const std::size_t open = text.find('('); open != std::string_view::npos && text.ends_with(')')) {
    name.argument = text.substr(open + 1, text.size() - open - 2);
    text = text.substr(0, open);
  }
  if (const std::size_t dot = text.rfind('.'); dot != std::string_view::npos) {
    name.type = text.substr(0, dot);
    text.remove_prefix(dot + 1);
  }
  name.action = text;
  return name;
}

namespace {

// Both pointers are set together or not at all, so testing `action` is enough.
struct Target {
  Component* component = nullptr;
  const Action* action = nullptr;
};

Target targetOn(const Object& object, const ActionName& name) {
  for (const auto& component : object.components()) {
    const TypeInfo* const type = component->type();
    if (!type || (!name.type.empty() && type->name != name.type)) continue;
    const Action* const action = type->action(name.action);
    if (action && Ref<Component>(*component)) return {component.get(), action};
  }
  return {};
}

Target targetBelow(const Object& object, const ActionName& name) {
  Target target = targetOn(object, name);
  // Depth first: the object itself, then each child with everything below it, until something is
  // found.
  for (int i = 0; !target.action && i < object.childCount(); ++i)
    target = targetBelow(*object.child(i), name);
  return target;
}

}  // namespace

bool callAction(Object& from, const std::string& action, const std::string& argument) {
  const ActionName name = ActionName::parse(action);
  Target target;
  for (Ref<Object> at = from; !target.action && at; at = at->parent()) target = targetOn(*at, name);
  if (!name.type.empty()) {
    const auto& roots = world().roots();
    for (std::size_t i = 0; !target.action && i < roots.size(); ++i) target = targetBelow(*roots[i], name);
  }
  if (!target.action) return false;
  guarded(*target.component, [&] {
    target.action->call(*target.component, name.argument ? std::string(*name.argument) : argument);
  });
  return true;
}

}  // namespace eng
