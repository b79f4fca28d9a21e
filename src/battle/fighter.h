// What units and enemies have in common: a body to hit, hit points, a bar that shows them, and looks.
#pragma once

#include <string>
#include <vector>

#include "engine/anim/animator.h"
#include "engine/physics/collider.h"
#include "engine/ui/widgets.h"
#include "game.h"

namespace game {

/// Physics layers. Only solid box colliders on them are bodies; the spheres that sense are triggers.
inline constexpr int kUnitLayer = 12, kEnemyLayer = 13;

class Fighter : public Behaviour {
 public:
  float _hp = 0, _allhp = 0;  ///< now, and at most

  Ref<Object> model;  ///< what is seen; the root itself never turns
  Ref<Animator> animator;
  Ref<Object> hpPosition;          ///< where the bar floats
  Ref<Object> bulletStartPositon;  ///< where shots begin
  Ref<Slider> hpSlider;            ///< from the pool; absent while off the field

  bool alive() const { return _hp > 0; }
  float hpShare() const { return _hp / _allhp; }
  /// Its solid box; absent once an enemy left the field.
  Ref<BoxCollider> NoOnBoxCollider() const;
  /// Whether both are close enough to fight hand to hand.
  bool InMyDir(const Fighter& other, float range) const;
  /// Turns the model, keeping it upright.
  void LookAtTarget(const Vec3& point);
  /// One step in a straight line, never beyond the point. Returns the distance that is left.
  float moveTowards(const Vec3& point, float step);

  // The outline of its model: in the range of the unit that the player looks at, and else
  virtual void ChangeOutLineColor() = 0;
  virtual void ResetOutLineColor() = 0;
  // The model's own one, to go back to
  Color saveOutLineColor;
  float _toonWidth = 0;  ///< world units

  // Effects with their sounds for some seconds, at a place or on a part of it. Nothing for a name without a
  // template
  static constexpr float kUntilItEnds = 99;
  float markScale = 1;  ///< of those on parts of it
  Ref<Object> CreatEffect(const std::string& name, float life, const Vec3& at);
  Ref<Object> CreatEffect(const std::string& name, float life, const Ref<Object>& parent);
  Ref<Object> CreatEffect(const Ref<Object>& pattern, float life, const Vec3& at);
  Ref<Object> CreatEffect(const Ref<Object>& pattern, float life, const Ref<Object>& parent);
  std::vector<Ref<Object>> effectPool;  ///< on parts of it now
  void Play_Audio(const Ref<Object>& audio) const;

 protected:
  Fighter() = default;
  /// The bar shows the hit points over its head; nothing when the scene has no such pattern.
  void showHpSlider(const Ref<Object>& pattern, bool atOpponentsBase);
  void hideHpSlider();
  void showHp();
  /// Every frame.
  void HPSliderMoveMe();

  /// The tint of the model and all that it holds; white is none. Ends a flash.
  void ChangeColorMethod(const Color& color);
  /// For a moment, as it was hit. Under many blows it doesn't flicker.
  void ChangeColor();
  void ChangeOutLineColorMethod(const Color& color, float width);
  /// Ends those on parts of it, when it leaves the field.
  void DestroyPoolObject();

 private:
  double flashedAt_ = -1;  ///< game time
};

}  // namespace game
