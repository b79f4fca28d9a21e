// What an object is made of: looks, colliders, widgets, and the game's own behaviours.
#pragma once

#include <memory>
#include <string>

#include "engine/scene/ref.h"

namespace eng {

class Behaviour;
class Object;
struct TypeInfo;
class Widget;

class Component : public Entity {
 public:
  /// The object it sits on, which outlives it.
  Object& object() const { return *object_; }
  std::string describe() const override;
  /// Its described fields and actions; nullptr when nobody described its type.
  const TypeInfo* type() const;
  /// Itself if it is a behaviour, else nullptr; cheaper than a cast.
  virtual Behaviour* asBehaviour() { return nullptr; }
  virtual Widget* asWidget() { return nullptr; }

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
  friend class Behaviour;
  friend class CallList;
  friend class Object;
  friend class ObjectMaker;
  friend class World;

  /// For what moves by itself, such as animators: one frame's progress, in real seconds under a canvas, else
  /// in game time.
  virtual void advance(float seconds);

  /// Runs the callbacks that are due after its object or itself was switched.
  void settle();

  /// What is called every frame or step, as bits. A call that turns out to be the empty base one is not
  /// wanted.
  enum Calls : std::uint8_t { Frames = 1, Steps = 2, Advances = 4 };

  Object* object_ = nullptr;
  std::unique_ptr<Component> (*makeAnother_)() = nullptr;
  std::uint8_t wantedCalls_ = Frames | Steps | Advances;
  std::uint8_t listedCalls_ = 0;  ///< the lists of World::Parts that it is in
  bool enabled_ = true;
  bool toldWorking_ = false;
  bool ending_ = false;  ///< destroyed, until the end of the frame
  bool isOver_ = false;  ///< from then on never working again
};

}  // namespace eng
