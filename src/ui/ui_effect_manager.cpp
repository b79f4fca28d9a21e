/*
 * Shows copies of effect templates on the interface, either inside a widget or at a position on
 * the static canvas. The copies come from CreatEF, and a missing template ends the call without an
 * effect. The common offset `pos` is added to the place in both cases. A copy is either destroyed
 * after its life or kept in saveUIEffectList until DestroyAllUIEffect is called.
 */
#include "ui/ui_effect_manager.h"

#include "engine/content/description.h"
#include "ui/ui_manager.h"

namespace game {

namespace {

constexpr float kScale = 80;  ///< from units of the scene to those of the canvas
constexpr float kKept = 99;

/// Of a widget, from its pivot.
Vec3 middleOf(const Object& widget) {
  // A widget of 100 by 40 with its pivot in the lower left corner gives (50, 20); with a central
  // pivot the result is zero.
  return {(Vec2(0.5f) - widget.rect().pivot) * widget.rectSize(), 0};
}

}  // namespace

BEHAVIOUR(UIEffectManager) {
  FIELD(uiEffects);
  FIELD(pos);
}

void UIEffectManager::CallUIEffectFrmChild(int effect, const Ref<Object>& parent, float _life) {
  const Ref<Object> shown = CreatEF(effect, parent);
  if (!shown) return;
  shown->setLocalPosition(middleOf(*parent) + pos);
  // Exactly 99 means keep, not seconds. The overloads with fixPos or with a position and a life
  // take it as an ordinary time.
  if (_life == kKept)
    saveUIEffectList.push_back(shown);
  else
    shown->destroyAfter(_life);
}

void UIEffectManager::CallUIEffectFrmChild(int effect, const Ref<Object>& parent, const Vec3& fixPos,
                                           float _localScale, float _life) {
  const Ref<Object> shown = CreatEF(effect, parent, _localScale);
  if (!shown) return;
  shown->setLocalPosition(middleOf(*parent) + pos + fixPos);
  shown->destroyAfter(_life);
}

void UIEffectManager::CallUIEffectFrmChildDelay(int effect, const Ref<Object>& parent, const Vec3& fixPos,
                                                float _life, float _delay) {
  later(_delay,
        [this, effect, parent, fixPos, _life] { CallUIEffectFrmChild(effect, parent, fixPos, _life); });
}

void UIEffectManager::CallUIEffectFrmChild(int effect, const Vec3& inPos, float _life) {
  if (const Ref<Object> shown = showAt(effect, inPos)) shown->destroyAfter(_life);
}

void UIEffectManager::CallUIEffectFrmChild(int effect, const Vec3& inPos) {
  if (const Ref<Object> shown = showAt(effect, inPos)) saveUIEffectList.push_back(shown);
}

void UIEffectManager::DestroyAllUIEffect() {
  for (const Ref<Object>& effect : saveUIEffectList) {
    // A kept effect may have gone before this, so the reference is tested first.
    if (effect) effect->destroy();
  }
  saveUIEffectList.clear();
}

bool UIEffectManager::B_IsNull(int effect) const {
  // The range is tested before the slot is read, so a negative or too large number counts as
  // missing.
  return effect < 0 || effect >= int(uiEffects.size()) || !uiEffects[std::size_t(effect)];
}

Ref<Object> UIEffectManager::CreatEF(int effect, const Ref<Object>& parent, float _localScale) {
  if (B_IsNull(effect)) return {};
  const Ref<Object> shown = world().copy(uiEffects[std::size_t(effect)], parent);
  // The copy is switched on even if its template is inactive.
  shown->setActive(true);
  shown->setLocalScale(Vec3(kScale * _localScale));
  return shown;
}

Ref<Object> UIEffectManager::showAt(int effect, const Vec3& inPos) {
  const Ref<Object> shown = CreatEF(effect, UIManager::uiManager->staticCanvas->object());
  if (!shown) return {};
  shown->setLastSibling();
  // A position in the world, unlike the local ones above, and set after the canvas has become the
  // parent.
  shown->setPosition(inPos + pos);
  return shown;
}

}  // namespace game
