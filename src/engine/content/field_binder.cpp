#include "engine/content/field_binder.h"

#include "engine/content/description.h"
#include "engine/scene/object_maker.h"
#include "engine/ui/arrange.h"
#include "engine/ui/widgets.h"

namespace eng {

namespace {

class FieldBinder {
 public:
  FieldBinder(Library& library, const BundleFile& bundle, ObjectReader& reader)
      : library_(library), bundle_(bundle), reader_(reader) {}

  /// `isMade`: the component was itself made for a field. It gets its widgets, but no further behaviours,
  /// which might ask for each other without end.
  void bind(Component& component, bool isMade) {
    Object& object = component.object();
    for (const Field& field : component.type()->fields) {
      void* const value = field.at(dynamic_cast<void*>(&component));
      const Kind& kind = *field.kind;
      if (!kind.isReference() || !field.isBound || !kind.isUnset(value)) continue;
      if (kind.isList() ? bindList(object, field, value) : bindBelow(object, field.name, kind, value))
        continue;
      const TypeInfo* const target = kind.target();
      if (field.isOptional || (isMade && target && target->isBehaviour)) continue;
      make(object, field, value);
    }
  }

 private:
  static bool bindBelow(const Object& object, const std::string& name, const Kind& kind, void* value) {
    for (int i = 0; i < object.childCount(); ++i) {
      const Ref<Object> child = object.child(i);
      if ((child->name() == name && kind.bind(value, child)) || bindBelow(*child, name, kind, value))
        return true;
    }
    return false;
  }

  static bool bindList(const Object& object, const Field& field, void* value) {
    int count = 0;
    while (bindBelow(object, field.name + '_' + std::to_string(count), *field.kind, value)) ++count;
    const Ref<Object> parent = count ? Ref<Object>() : object.find(field.name);
    for (int i = 0; parent && i < parent->childCount(); ++i)
      count += field.kind->bind(value, parent->child(i));
    return count > 0;
  }

  void make(Object& object, const Field& field, void* value) {
    const std::size_t count = object.hasRect() ? field.kind->count(value) : 0;
    for (std::size_t i = 0; i < count; ++i) {
      const std::string name = field.kind->isList() ? field.name + '_' + std::to_string(i) : field.name;
      if (!field.kind->bind(value, makeWidget(object, name, field.kind->target()))) {
        return reader_.wrong("nothing below is called \"" + name + "\" and of the right kind");
      }
    }
    reader_.note(count ? "nothing below is called \"" + field.name + "\", so it gets something plain"
                       : "nothing below is called \"" + field.name + "\", so it stays unset");
  }

  Object& makeWidget(Object& object, const std::string& name, const TypeInfo* type) {
    const Ref<Object> pattern = type ? library_.templateFor(bundle_, "plain_" + type->name) : Ref<Object>();
    Object& widget = pattern ? ObjectMaker::copy(*pattern) : ObjectMaker::makeRoot("");
    widget.setName(name);
    widget.setParent(holderIn(object), Keep::Local);
    for (int i = 0; i < widget.childCount(); ++i) {
      if (const Ref<Label> caption = widget.child(i)->get<Label>()) caption->text = name;
    }
    if (type && !pattern) {
      Component& component = ObjectMaker::add(widget, *type);
      if (type->isBehaviour) bind(component, true);
    }
    return widget;
  }

  /// Where plain widgets lie in order until the layout gives them a place.
  static Ref<Object> holderIn(Object& object) {
    if (const Ref<Object> known = object.child(kUnplaced)) return known;
    const Ref<Object> holder = world().create(std::string(kUnplaced), object);
    holder->setRect({.anchorMin = {0, 0}, .anchorMax = {1, 1}, .size = {-48, -48}});
    Flow& flow = holder->add<Flow>();
    flow.direction = Flow::Direction::Grid;
    flow.cell = {240, 48};
    flow.spacing = {12, 12};
    return holder;
  }

  Library& library_;
  const BundleFile& bundle_;
  ObjectReader& reader_;
};

}  // namespace

void bindFields(Component& component, Library& library, const BundleFile& bundle, ObjectReader& reader) {
  FieldBinder(library, bundle, reader).bind(component, false);
}

}  // namespace eng
