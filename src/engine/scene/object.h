// A thing in the scene: a place in the tree, a placement, and the components that give it looks and life.
#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/math.h"
#include "engine/scene/ref.h"
#include "engine/scene/world.h"

namespace eng {

class Component;

/// How a rectangle of the interface hangs in its parent's rectangle. Units are canvas units, y upwards.
struct Rect {
  Vec2 anchorMin{0.5f, 0.5f};  ///< lower left anchor, as a share of the parent's size
  Vec2 anchorMax{0.5f, 0.5f};
  Vec2 pivot{0.5f, 0.5f};
  Vec2 position{0, 0};  ///< of the pivot, relative to the anchors
  Vec2 size{0, 0};      ///< added to what the anchors span

  bool operator==(const Rect&) const = default;
};

class Object final : public Entity {
 public:
  ~Object() override;

  const std::string& name() const { return name_; }
  void setName(std::string name) { name_ = std::move(name); }
  /// The names from the root down to here, joined by "/".
  std::string path() const;
  std::string describe() const override { return path(); }

  std::string tag;
  int layer = 0;
  /// Sets the layer here and on everything below.
  void setLayerBelow(int layer);

  // Tree. Lookups answer an absent reference when there is no such object.
  Ref<Object> parent() const { return parent_; }
  void setParent(const Ref<Object>& parent, Keep keep = Keep::World);
  int childCount() const { return int(children_.size()); }
  /// Throws when the index is out of range.
  Ref<Object> child(int index) const;
  /// Direct child by exact name.
  Ref<Object> child(std::string_view name) const;
  /// First object of that name below this one, depth first, inactive ones included.
  Ref<Object> find(std::string_view name) const;
  /// Also true for the object itself.
  bool isBelow(const Object& ancestor) const;
  int siblingIndex() const;
  /// Later siblings are drawn over earlier ones. The index is clamped.
  void setSiblingIndex(int index);
  void setFirstSibling() { setSiblingIndex(0); }
  void setLastSibling();

  // Activity. An inactive object, with all below it, gets no callbacks, contacts or pointer.
  bool activeSelf() const { return activeSelf_; }
  bool active() const { return activeInTree_; }
  void setActive(bool active);

  // Components, in the order they were added.
  /// Adds one and runs its created callback if the object is active.
  template <class T>
  T& add();
  /// First component of type T or derived from it, or an absent reference.
  template <class T>
  Ref<T> get() const;
  /// First one here or below, in tree order.
  template <class T>
  Ref<T> getBelow(bool withInactive = true) const;
  /// All of them here and below, in tree order.
  template <class T>
  std::vector<Ref<T>> allBelow(bool withInactive = true) const;
  /// The nearest one here or above.
  template <class T>
  Ref<T> getAbove() const;
  /// Destroyed ones stay here until the end of the frame.
  const std::vector<std::unique_ptr<Component>>& components() const { return components_; }

  // Placement in world units; x right, y up, z forward (towards the viewer's far side of the map).
  Vec3 position() const { return Vec3(matrix()[3]); }
  void setPosition(const Vec3& position);
  Quat rotation() const;
  void setRotation(const Quat& rotation);
  Vec3 localPosition() const;
  void setLocalPosition(const Vec3& position);
  const Quat& localRotation() const { return localRotation_; }
  void setLocalRotation(const Quat& rotation);
  const Vec3& localScale() const { return localScale_; }
  void setLocalScale(const Vec3& scale);
  /// Scale of this object times that of all above it.
  Vec3 scale() const;
  /// Degrees about x, y and z, applied in the order z, x, y.
  Vec3 localAngles() const;
  void setLocalAngles(const Vec3& degrees);
  Vec3 forward() const { return rotation() * Vec3(0, 0, 1); }
  /// Turns the forward axis towards a point, keeping upright. Does nothing for a point at its own position.
  void lookAt(const Vec3& point);
  /// From local to world coordinates.
  const Mat4& matrix() const;

  // Interface rectangle. Objects under a canvas have one; others get one when it is set.
  bool hasRect() const { return rect_ != nullptr; }
  const Rect& rect() const;
  void setRect(const Rect& rect);
  Vec2 anchoredPosition() const { return rect().position; }
  void setAnchoredPosition(const Vec2& position);
  /// Width and height after the anchors are applied.
  Vec2 rectSize() const;
  void setRectSize(const Vec2& size);

  // Ending. References hold until the end of the frame.
  void destroy();
  /// After some seconds of game time.
  void destroyAfter(float seconds);
  /// This object is gone at the end of the frame, by its own or an ancestor's destruction.
  bool ending() const;
  /// Survives scene loads, with its routines. Moves it to the top of the tree.
  void keepAlive();

  /// Rises whenever placement, tree or activity of this object or one above it changes.
  std::uint32_t changes() const { return changes_; }

 private:
  friend class World;
  friend class ObjectMaker;
  explicit Object(std::string name);

  using Maker = std::unique_ptr<Component> (*)();
  using Siblings = std::vector<std::unique_ptr<Object>>;

  Component& addComponent(Maker make);
  /// The list that owns this object.
  Siblings& siblings();
  /// Puts it last among its new siblings. A root comes into the scene.
  void moveBelow(Object* parent);
  /// Gives rectangles to this object and all below it that have none, in place.
  void addRects();
  /// From the parent's pivot to where this rectangle's position counts from.
  Vec2 anchorPoint() const;
  struct Placement {
    Vec3 position;
    Quat rotation;
    Vec3 scale;
  };
  /// In the world, as is what place() takes.
  Placement placement() const { return {position(), rotation(), scale()}; }
  void place(const Placement& placement);
  /// From world to local coordinates. Where a scale is 0 the result is 0.
  Vec3 toLocal(const Vec3& point) const;
  void placementChanged();
  /// Brings activeInTree_ up to date here and below, then runs the callbacks that follow.
  void applyActivity();
  void collectSwitched(std::vector<Component*>& switched);

  std::string name_;
  Object* parent_ = nullptr;
  std::vector<std::unique_ptr<Object>> children_;
  std::vector<std::unique_ptr<Component>> components_;
  std::unique_ptr<Rect> rect_;
  Vec3 localPosition_{0, 0, 0};  ///< with a rectangle, only z counts
  Quat localRotation_{1, 0, 0, 0};
  Vec3 localScale_{1, 1, 1};
  mutable Mat4 matrix_{1.f};
  mutable bool matrixValid_ = false;
  bool activeSelf_ = true;
  bool activeInTree_ = false;
  bool ending_ = false;     ///< destroyed, until the end of the frame
  bool isOver_ = false;     ///< from then on never active again
  bool keptAlive_ = false;  ///< stays when another scene is loaded
  bool outside_ = false;    ///< a root outside the scene: a template, or still being made
  std::uint32_t changes_ = 0;
};

}  // namespace eng

#include "engine/scene/component.h"
#include "engine/scene/object_lookup.h"
