#include "ui/ui_effect_manager.h"

#include "engine/content/description.h"
#include "ui/ui_manager.h"

namespace game {

namespace {
constexpr float kScale = 80;  ///< from units of the scene to those of the canvas
constexpr float kKept = 99;
}  // namespace

BEHAVIOUR(UIEffectManager) {
  FIELD(uiEffects);
  FIELD(pos);
}

void UIEffectManager::CallUIEffectFrmChild(int effect, const Ref<Object>& parent, float life) {
  const Ref<Object> shown = show(effect, parent);
  if (!shown) return;
  shown->setLocalPosition(pos);
  if (life == kKept)
    saveUIEffectList.push_back(shown);
  else
    shown->destroyAfter(life);
}

void UIEffectManager::CallUIEffectFrmChild(int effect, const Ref<Object>& parent, const Vec3& place,
                                           float scale, float life) {
  const Ref<Object> shown = show(effect, parent, scale);
  if (!shown) return;
  shown->setLocalPosition(pos + place);
  shown->destroyAfter(life);
}

void UIEffectManager::CallUIEffectFrmChildDelay(int effect, const Ref<Object>& parent, const Vec3& place,
                                                float life, float delay) {
  later(delay, [this, effect, parent, place, life] { CallUIEffectFrmChild(effect, parent, place, life); });
}

void UIEffectManager::CallUIEffectFrmChild(int effect, const Vec3& place, float life) {
  if (const Ref<Object> shown = showAt(effect, place)) shown->destroyAfter(life);
}

void UIEffectManager::CallUIEffectFrmChild(int effect, const Vec3& place) {
  if (const Ref<Object> shown = showAt(effect, place)) saveUIEffectList.push_back(shown);
}

void UIEffectManager::DestroyAllUIEffect() {
  for (const Ref<Object>& effect : saveUIEffectList) {
    if (effect) effect->destroy();
  }
  saveUIEffectList.clear();
}

Ref<Object> UIEffectManager::show(int effect, const Ref<Object>& parent, float scale) {
  if (effect < 0 || effect >= int(uiEffects.size()) || !uiEffects[std::size_t(effect)]) return {};
  const Ref<Object> shown = world().copy(uiEffects[std::size_t(effect)], parent);
  shown->setActive(true);
  shown->setLocalScale(Vec3(kScale * scale));
  return shown;
}

Ref<Object> UIEffectManager::showAt(int effect, const Vec3& place) {
  const Ref<Object> shown = show(effect, UIManager::uiManager->staticCanvas->object());
  if (!shown) return {};
  shown->setLastSibling();
  shown->setPosition(place + pos);
  return shown;
}

}  // namespace game
