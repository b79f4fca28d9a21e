/*
 * Builds the objects that a template or scene file describes, in two steps. First the JSON tree is
 * walked: objects are created or copied from templates, placed and given components, while the
 * components' own fields are only noted in pending_. Then finish() reads those fields, when the
 * objects of the file exist and reader_.roots is filled, so a reference may name an object that
 * comes later in the file. Therefore makeTemplate or makeScene must run before finish(), and the
 * parsed file must live until finish() is done.
 */
#include "engine/content/object_file.h"

#include <nlohmann/json.hpp>

#include "engine/base/text.h"
#include "engine/content/description.h"
#include "engine/content/field_binder.h"
#include "engine/scene/object_maker.h"
#include "engine/ui/widgets.h"

namespace eng {

namespace {

// A member that shape() or place() handles must stand here too, or shape() reports it as unknown.
// Components are told apart by isComponent.
const std::vector<std::string> kMembers = {"name",     "use",    "active", "tag",     "layer",
                                           "position", "angles", "scale",  "anchors", "pivot",
                                           "at",       "size",   "text",   "click",   "children"};

// A capital letter is enough, known type or not, so that a misspelt component reaches addComponent
// and gets component names as suggestions.
bool isComponent(std::string_view member) {
  return !member.empty() && ((member[0] >= 'A' && member[0] <= 'Z') || TypeInfo::find(member));
}

/// What an object is called when its file doesn't say.
std::string nameOf(const Json& node) {
  for (const char* member : {"name", "use"}) {
    if (node.is_object() && node.contains(member) && node[member].is_string()) return node[member];
  }
  for (const auto& [member, value] : node.items()) {
    if (isComponent(member)) return member;
  }
  return "object";
}

/// "top left", "center", "stretch", "stretch top"... The pivot follows the anchors. Returns false for other
/// words.
bool readAnchors(const std::string& words, Rect& rect) {
  constexpr float kUnsaid = -1, kMiddle = 0.5f;
  Vec2 at(kUnsaid);
  bool stretches = false;
  for (const std::string& word : split(words, ' ')) {
    if (word == "left")
      at.x = 0;
    else if (word == "right")
      at.x = 1;
    else if (word == "bottom")
      at.y = 0;
    else if (word == "top")
      at.y = 1;
    else if (word == "stretch")
      stretches = true;
    else if (word != "center")
      return false;
  }
  // For "stretch top", at is (-1, 1): x was not said and stretches, with anchors 0 to 1 and pivot
  // 0.5, while y gets 1 for both anchors and the pivot. An unknown word has returned before this,
  // so rect is then still as it came.
  for (int axis = 0; axis < 2; ++axis) {
    const bool isSaid = at[axis] != kUnsaid;
    rect.pivot[axis] = isSaid ? at[axis] : kMiddle;
    rect.anchorMin[axis] = stretches && !isSaid ? 0 : rect.pivot[axis];
    rect.anchorMax[axis] = stretches && !isSaid ? 1 : rect.pivot[axis];
  }
  return true;
}

/// Follows a path whose first step is the object itself.
Ref<Object> along(const Ref<Object>& object, const std::vector<std::string>& steps) {
  if (object->name() != steps[0]) return {};
  Ref<Object> at = object;
  for (std::size_t i = 1; at && i < steps.size(); ++i) at = at->child(steps[i]);
  return at;
}

/// The first object, here or below, from which the path leads on.
Ref<Object> search(const Ref<Object>& from, const std::vector<std::string>& steps) {
  Ref<Object> found = along(from, steps);
  for (int i = 0; !found && i < from->childCount(); ++i) found = search(from->child(i), steps);
  return found;
}

void addNames(const Ref<Object>& object, std::vector<std::string>& to) {
  to.push_back(object->name());
  for (int i = 0; i < object->childCount(); ++i) addNames(object->child(i), to);
}

}  // namespace

Ref<Object> ObjectReader::object(std::string_view path) {
  const std::vector<std::string> steps = split(path, '/');
  // The nearest match wins: each step up searches that ancestor's whole tree, before the other
  // roots and finally the templates get their turn.
  for (Ref<Object> from = seenFrom; from; from = from->parent()) {
    if (const Ref<Object> found = search(from, steps)) return found;
  }
  for (const Ref<Object>& root : roots) {
    if (const Ref<Object> found = search(root, steps)) return found;
  }
  if (const Ref<Object> found = library_.templateFor(bundle_, path)) return found;
  std::vector<std::string> names;
  for (const Ref<Object>& root : roots) addNames(root, names);
  wrong("there is no object or template \"" + std::string(path) + '"' + didYouMean(steps.back(), names));
  return {};
}

ObjectFile::ObjectFile(Library& library, const BundleFile& bundle, const JsonFile& file)
    : library_(library), bundle_(bundle), file_(file), reader_(library, bundle, file) {}

Object& ObjectFile::makeTemplate(const std::string& name) {
  Object& root = make(file_.root(), name, nullptr);
  reader_.roots = {root};
  return root;
}

void ObjectFile::makeScene(std::vector<Ref<Object>>& roots) {
  const Json& nodes = file_.root();
  if (!nodes.is_array()) return reader_.wrong("a scene is a list of objects");
  for (std::size_t i = 0; i < nodes.size(); ++i) {
    reader_.inside(std::to_string(i),
                   [&] { reader_.roots.push_back(make(nodes[i], nameOf(nodes[i]), nullptr)); });
  }
  roots.insert(roots.end(), reader_.roots.begin(), reader_.roots.end());
}

void ObjectFile::finish() {
  for (const auto& [component, path, fields] : pending_) {
    reader_.seenFrom = component->object();
    reader_.inside(path, [&, component = component, fields = fields] {
      // A copy, because "enabled" is set on the component itself and must be gone before
      // readFields sees the rest. Erasing by key throws on JSON that isn't an object, hence the
      // check.
      Json described = *fields;
      bool enabled = true;
      if (read(described, "enabled", enabled)) component->setEnabled(enabled);
      if (described.is_object()) described.erase("enabled");
      // The cast to void gives the address of the whole component, which may differ from that of
      // its Component base; the fields are read into the object at that address.
      readFields(*component->type(), dynamic_cast<void*>(component), described, reader_);
    });
  }
  // Binding waits for a second pass, so that it starts when the fields of all noted components
  // have been read.
  for (const auto& [component, path, fields] : pending_) {
    reader_.inside(path, [&, component = component] { bindFields(*component, reader_); });
  }
}

Ref<Object> ObjectFile::patternFor(const std::string& used) {
  const Ref<Object> pattern = library_.templateFor(bundle_, used);
  if (pattern) return pattern;
  const std::vector<std::string> names = library_.templateNames(bundle_);
  const auto isMeant = [&](const std::string& name) { return lowerCase(name) == lowerCase(used); };
  // The name has a file but gave no template: the empty entry in Library::objectTemplate shows
  // that it is still being made.
  if (std::ranges::any_of(names, isMeant))
    reader_.wrong("the template \"" + used + "\" is made of this one itself: leave one of them out");
  else
    reader_.wrong("there is no template \"" + used + '"' + didYouMean(used, names));
  return {};
}

Object& ObjectFile::make(const Json& node, std::string name, Object* parent) {
  std::string used;
  Ref<Object> pattern;
  if (read(node, "use", used)) reader_.inside("use", [&] { pattern = patternFor(used); });
  // If the template is missing, an empty object takes its place, so the rest of the node is still
  // read and checked.
  Object& object = pattern ? ObjectMaker::copy(*pattern) : ObjectMaker::makeRoot("");
  object.setName(std::move(name));
  if (parent) {
    object.setParent(parent, Keep::Local);
    if (!pattern) {
      // A copied template keeps its own layer; a new object takes its parent's, which shape() may
      // then change.
      object.layer = parent->layer;
      if (object.hasRect()) object.setRect({});  // in the middle, whatever the parent's pivot
    }
  }
  shape(object, node);
  return object;
}

void ObjectFile::shape(Object& object, const Json& node) {
  if (!node.is_object()) return reader_.wrong("expected an object in braces");
  std::string name;
  if (read(node, "name", name)) object.setName(name);
  read(node, "tag", object.tag);
  int layer = 0;
  if (read(node, "layer", layer)) object.setLayerBelow(layer);
  bool active = true;
  if (read(node, "active", active)) object.setActive(active);
  place(object, node);
  for (const auto& [member, value] : node.items()) {
    reader_.inside(member, [&, &member = member, &value = value] {
      if (isComponent(member))
        addComponent(object, member, value);
      else if (std::ranges::find(kMembers, member) == kMembers.end()) {
        reader_.wrong("objects have no such member" + didYouMean(member, kMembers));
      }
    });
  }
  // Children come after the components, and text and click last, because getBelow must be able to
  // find a Label or Button on this object or on a child made here.
  if (node.contains("children")) reader_.inside("children", [&] { addChildren(object, node["children"]); });
  readInto<Label>(object, node, "text");
  readInto<Button>(object, node, "click");
}

void ObjectFile::place(Object& object, const Json& node) {
  Vec3 vector = object.localPosition();
  if (read(node, "position", vector)) object.setLocalPosition(vector);
  vector = object.localAngles();
  if (read(node, "angles", vector)) object.setLocalAngles(vector);
  vector = object.localScale();
  if (read(node, "scale", vector)) object.setLocalScale(vector);

  Rect rect = object.hasRect() ? object.rect() : Rect();
  bool hasRect = false;
  if (const auto anchors = node.find("anchors"); anchors != node.end()) {
    hasRect = true;
    if (!anchors->is_string() || !readAnchors(anchors->get<std::string>(), rect)) {
      reader_.inside("anchors", [&] {
        reader_.wrong("expected \"center\", \"stretch\" or sides such as \"top left\", found " +
                      anchors->dump());
      });
    }
  }
  // Read after the anchors, whose words also set the pivot, so that an explicit pivot wins. With
  // |= each read runs, where || would stop at the first true.
  hasRect |= read(node, "pivot", rect.pivot);
  hasRect |= read(node, "at", rect.position);
  hasRect |= read(node, "size", rect.size);
  if (hasRect) object.setRect(rect);
}

/// A child with the name of one that a used template brought along changes that one.
void ObjectFile::addChildren(Object& object, const Json& nodes) {
  if (!nodes.is_array()) return reader_.wrong("expected a list of objects");
  // Counted before any are added: with 2 children brought, only indices 0 and 1 may be changed, so
  // two entries of the same new name make two children.
  const int brought = object.childCount();
  for (std::size_t i = 0; i < nodes.size(); ++i) {
    reader_.inside(std::to_string(i), [&] {
      const std::string name = nameOf(nodes[i]);
      const Ref<Object> known = object.child(name);
      if (known && known->siblingIndex() < brought && !nodes[i].contains("use"))
        shape(*known, nodes[i]);
      else
        make(nodes[i], name, &object);
    });
  }
}

void ObjectFile::addComponent(Object& object, const std::string& name, const Json& fields) {
  const TypeInfo* const type = TypeInfo::find(name);
  if (!type || !type->makeComponent) {
    return reader_.wrong("there is no component of this type" + didYouMean(name, TypeInfo::componentNames()));
  }
  const auto& components = object.components();
  const auto known =
      std::ranges::find_if(components, [&](const auto& entry) { return entry->type() == type; });
  Component& component = known == components.end() ? ObjectMaker::add(object, *type) : **known;
  // Only noted for finish(). The pointer leads into the parsed file, and the path lets later
  // messages name the place.
  pending_.push_back({&component, reader_.path().substr(1), &fields});
}

// Unlike the fields in pending_ this one is read at once, so a value noted there for the same
// field is read later and replaces it. T must describe a field with the member's name, since the
// result of field() is dereferenced.
template <class T>
void ObjectFile::readInto(const Object& object, const Json& node, const char* member) {
  if (!node.contains(member)) return;
  reader_.inside(member, [&] {
    const Ref<T> component = object.getBelow<T>();
    if (!component) return reader_.wrong("there is no " + typeName(typeid(T)) + " here or below");
    readField(*component->type()->field(member), component.get(), node[member], reader_);
  });
}

// Tells whether the member is there, not whether its value could be read. Callers therefore fill
// the variable with a usable value beforehand, such as the object's present position.
template <class T>
bool ObjectFile::read(const Json& node, const char* member, T& to) {
  if (!node.is_object() || !node.contains(member)) return false;
  reader_.inside(member, [&] { kindOf<T>().read(node[member], &to, reader_); });
  return true;
}

}  // namespace eng
