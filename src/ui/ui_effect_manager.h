// Sparks, bursts and glows on top of panels.
#pragma once

#include <vector>

#include "engine/scene/only_one.h"
#include "game.h"

namespace game {

/// Effects go by their numbers; numbers without a template show nothing. Lives are in game seconds.
class UIEffectManager final : public OnlyOne<UIEffectManager> {
 public:
  std::vector<Ref<Object>> uiEffects;
  Vec3 pos{0, 0, 500};  ///< added to every place

  /// On `parent`. With a life of 99 it stays until DestroyAllUIEffect.
  void CallUIEffectFrmChild(int effect, const Ref<Object>& parent, float _life);
  void CallUIEffectFrmChild(int effect, const Ref<Object>& parent, const Vec3& fixPos, float _life) {
    CallUIEffectFrmChild(effect, parent, fixPos, 1, _life);
  }
  void CallUIEffectFrmChild(int effect, const Ref<Object>& parent, const Vec3& fixPos, float _localScale,
                            float _life);
  void CallUIEffectFrmChildDelay(int effect, const Ref<Object>& parent, const Vec3& fixPos, float _life,
                                 float _delay);
  /// Over everything on the main canvas, at a point of the world.
  void CallUIEffectFrmChild(int effect, const Vec3& inPos, float _life);
  /// The same, until DestroyAllUIEffect.
  void CallUIEffectFrmChild(int effect, const Vec3& inPos);
  void DestroyAllUIEffect();

 private:
  bool B_IsNull(int effect) const;
  /// Absent when there is no such effect.
  Ref<Object> CreatEF(int effect, const Ref<Object>& parent, float _localScale = 1);
  Ref<Object> showAt(int effect, const Vec3& inPos);

  std::vector<Ref<Object>> saveUIEffectList;
};

}  // namespace game
