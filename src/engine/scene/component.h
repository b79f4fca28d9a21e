// What an object is made of: looks, colliders, widgets, and the game's own behaviours.
#pragma once

#include <string>

#include "engine/scene/ref.h"

namespace eng {

class Object;
struct TypeInfo;

class Component : public Entity {
 public:
  /// The object it sits on, which outlives it.
  Object& object() const { return *object_; }
  std::string describe() const override;

  bool enabled() const { return enabled_; }
  void setEnabled(bool enabled);
  /// Enabled on an object that is active.
  bool working() const;

  /// Gone at the end of the frame.
  void destroy();
  /// References read as absent at once, and callbacks that have not run yet never will.
  void destroyNow();

 protected:
  Component() = default;

  /// Told when working() changes, also at the first activation and before the end.
  virtual void workingChanged(bool /*working*/) {}

 private:
  friend class Object;
  friend class ObjectMaker;
  friend class World;
  Object* object_ = nullptr;
  const TypeInfo* type_ = nullptr;
  bool enabled_ = true;
  bool toldWorking_ = false;
  bool ending_ = false;
};

}  // namespace eng
