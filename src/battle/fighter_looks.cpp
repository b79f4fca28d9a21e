// What is seen and heard of units and enemies besides their clips.
#include "battle/field/blinking_end.h"
#include "battle/field/effect_audio.h"
#include "battle/fighter.h"
#include "engine/look/look.h"
#include "engine/scene/pools.h"
#include "ui/audio_control.h"
#include "ui/lookups.h"
#include "ui/textures_manager.h"

namespace game {

namespace {

constexpr float kFlash = 0.12f, kFlashesApart = 0.4f;  ///< seconds
constexpr float kBright = 0.3f;

Ref<Object> patternOf(const std::string& name) {
  return name.empty() ? Ref<Object>() : Lookups::GetBattleEffectPrefab(name);
}

// Takes an effect from the pool and plays its sound; without a pattern the result is empty. A life
// of kUntilItEnds sets no timer, so someone else has to give it back.
Ref<Object> show(const Ref<Object>& pattern, float life, const Vec3& at, const Ref<Object>& parent) {
  if (!pattern) return {};
  Pools& pools = world().pools();
  const Ref<Object> effect = pools.take("battlePool", pattern, at, parent);
  Play_ObjAudio(*effect);
  // A sign that blinks before it ends has to know the same life as the timer below.
  if (const Ref<BlinkingEnd> sign = effect->get<BlinkingEnd>()) sign->lasts(life);
  if (life != Fighter::kUntilItEnds) pools.giveBackAfter(effect, life);
  return effect;
}

/// On a model it shares the colours and the outline of whom it marks, and kept those of the one before.
void clean(const Object& mark) {
  // Needed since effects come from the pool with whatever colours they had when they went back.
  for (const Ref<Model>& part : mark.allBelow<Model>()) {
    part->tint = {};
    part->glow = {0, 0, 0, 0};
    part->outlineWidth = 0;
  }
}

}  // namespace

Ref<Object> Fighter::CreatEffect(const std::string& name, float life, const Vec3& at) {
  return CreatEffect(patternOf(name), life, at);
}

Ref<Object> Fighter::CreatEffect(const std::string& name, float life, const Ref<Object>& parent) {
  return CreatEffect(patternOf(name), life, parent);
}

Ref<Object> Fighter::CreatEffect(const Ref<Object>& pattern, float life, const Vec3& at) {
  return show(pattern, life, at, {});
}

// The parent must exist even when the pattern doesn't, as its position is read first.
Ref<Object> Fighter::CreatEffect(const Ref<Object>& pattern, float life, const Ref<Object>& parent) {
  const Ref<Object> effect = show(pattern, life, parent->position(), parent);
  // Set each time, because a pooled effect may still have the scale of another fighter.
  if (effect) effect->setLocalScale(Vec3(markScale));
  // Compares with the model itself, whose colour methods reach everything below it, marks
  // included.
  if (effect && parent == model) clean(*effect);
  // Timers give effects back without telling this list, and the pool may since have put them on
  // someone else. Dropping those here keeps the list from growing.
  std::erase_if(effectPool, [this](const Ref<Object>& old) { return !old || !old->isBelow(object()); });
  if (effect) effectPool.push_back(effect);
  return effect;
}

void Fighter::Play_Audio(const Ref<Object>& audio) const {
  if (AudioControl::me) AudioControl::me->GoAuodio(audio);
}

void Fighter::DestroyPoolObject() {
  for (const Ref<Object>& effect : effectPool) {
    // The same test again: an effect that moved on belongs to another fighter now and must not be
    // taken from it.
    if (effect && effect->isBelow(object())) world().pools().giveBack(effect);
  }
  effectPool.clear();
}

void Fighter::ChangeColorMethod(const Color& color) {
  for (const Ref<Model>& part : model->allBelow<Model>()) {
    part->tint = color;
    // A running flash would otherwise shine over the new tint.
    part->glow = {0, 0, 0, 0};
  }
}

void Fighter::ChangeColor() {
  const double now = gameClock().gameTime();
  // A negative flashedAt_ means that it never flashed. After a flash at 10.0 a hit at 10.2 shows
  // nothing, and one at 10.5 flashes again.
  if (!TexturesManager::me || (flashedAt_ >= 0 && now - flashedAt_ < kFlashesApart)) return;
  flashedAt_ = now;
  const auto light = [this](const Color& color) {
    // Looks the parts up on each call, so a mark added during the flash is dimmed with the rest.
    for (const Ref<Model>& part : model->allBelow<Model>()) part->glow = color;
  };
  light(TexturesManager::me->hit.faded(kBright));
  // The flash is shorter than kFlashesApart, so this can't put out the next one.
  later(kFlash, [light] { light({0, 0, 0, 0}); });
}

void Fighter::ChangeOutLineColorMethod(const Color& color, float width) {
  // Includes marks on the model, which is why clean() resets their width when they are reused.
  for (const Ref<Model>& part : model->allBelow<Model>()) {
    part->outlineColor = color;
    part->outlineWidth = width;
  }
}

}  // namespace game
