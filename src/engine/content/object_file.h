// Templates and scenes: JSON files that describe objects with their placement, components and children.
//
//   { "name": "UI_PopCom", "size": [800, 500], "anchors": "center",
//     "Image": { "shape": "window" },                       // a capital letter: a component with its fields
//     "UI_PopCom": { "tx_des": "Body/tx_des" },             // references are bound by name or path
//     "children": [
//       { "use": "button_primary", "name": "btn_ok",        // begins as a copy of another template
//         "text": "L_queding", "click": "UI_PopCom.BtnOKSet" } ] }
#pragma once

#include <string>
#include <vector>

#include "engine/content/bundle_reader.h"
#include "engine/content/json_file.h"
#include "engine/scene/object.h"

namespace eng {

/// Finds the objects and templates that a file names.
class ObjectReader final : public BundleReader<JsonFileReader> {
 public:
  using BundleReader::BundleReader;

  /// The nearest object of that name or path: below the one being read, then below those above it. Else a
  /// template.
  Ref<Object> object(std::string_view path) override;

  std::vector<Ref<Object>> roots;
  Ref<Object> seenFrom;
};

/// Makes the objects of one file outside the scene. First all objects and components, then their values, as
/// these may refer to any object of the file.
class ObjectFile {
 public:
  ObjectFile(Library& library, const BundleFile& bundle, const JsonFile& file);

  /// The object that the whole file describes.
  Object& makeTemplate(const std::string& name);
  /// Those of a scene, whose file is a list.
  void makeScene(std::vector<Ref<Object>>& roots);
  /// Reads the components' values and binds what is left to bind.
  void finish();

 private:
  struct Pending {
    Component* component;
    std::string path;
    const Json* fields;
  };
  /// The template that an object uses.
  Ref<Object> patternFor(const std::string& used);
  Object& make(const Json& node, std::string name, Object* parent);
  void shape(Object& object, const Json& node);
  void place(Object& object, const Json& node);
  void addChildren(Object& object, const Json& node);
  void addComponent(Object& object, const std::string& type, const Json& fields);
  /// For members that stand for a field of the first component of type T, here or below.
  template <class T>
  void readInto(const Object& object, const Json& node, const char* member);
  template <class T>
  bool read(const Json& node, const char* member, T& to);

  Library& library_;
  const BundleFile& bundle_;
  const JsonFile& file_;
  ObjectReader reader_;
  std::vector<Pending> pending_;
};

}  // namespace eng
