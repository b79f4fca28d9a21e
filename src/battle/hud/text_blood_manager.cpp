#include "battle/hud/text_blood_manager.h"

#include "battle/field/game_manager.h"
#include "engine/anim/tween.h"
#include "engine/scene/pools.h"
#include "engine/ui/widgets.h"

namespace game {

BEHAVIOUR(TextBloodManager) {
  FIELD(bloodText);
  FIELD(textAniBox);
}

namespace {

constexpr float kLife = 0.9f, kRise = 60, kPop = 1.35f;
constexpr float kPlain = 27, kCritical = 40, kWord = 25;  ///< sizes of letters
constexpr Vec2 kFan[] = {{0, 0}, {-21, 21}, {-45, -15}, {-15, -30}, {20, -22}, {57, -9}};
const Color kWhite = Color::hex(0xFFFFFF), kCrit = Color::hex(0xFFB753), kGreen = Color::hex(0x71F165),
            kRed = Color::hex(0xFF7E5A);

}  // namespace

void TextBloodManager::created() {
  me = *this;
}

void TextBloodManager::BloodTextAni(float damage, bool critical, const Vec3& at) {
  if (damage <= 0) return;
  const std::string amount = std::to_string(int(damage));
  critical ? show(amount + "!", kCrit, kCritical, at) : show(amount, kWhite, kPlain, at);
}

void TextBloodManager::HealTextAni(float heal, const Vec3& at) {
  if (heal > 0) show("+" + std::to_string(int(heal)), kGreen, kPlain, at);
}

void TextBloodManager::AtkTankTextAni(float damage, const Vec3& at) {
  if (damage > 0) show("-" + std::to_string(int(damage)), kRed, kWord, at);
}

void TextBloodManager::TextAni(const std::string& des, const Vec3& at, const Color& color) {
  show(des, color, kWord, at);
}

void TextBloodManager::show(const std::string& text, const Color& color, float size, const Vec3& at) {
  const Vec3 seen = GameManager::gameManager->mainCamera->worldToScreen(at);
  const Vec2 place = Vec2(seen) + kFan[_v2ID];
  _v2ID = (_v2ID + 1) % int(std::size(kFan));

  const Ref<Object> made = world().pools().take("battlePool", bloodText, Vec3(0, 0, 0), textAniBox);
  made->setAnchoredPosition(place);
  Label& label = *made->get<Label>();
  label.text = text;
  label.size = size;
  label.color = color;
  made->setLocalScale({kPop, kPop, 1});
  tweenScale(*made, {1, 1, 1}, 0.15f);
  tweenLocalPosition(*made, made->localPosition() + Vec3(0, kRise, 0), kLife, Ease::Out);
  world().pools().giveBackAfter(made, kLife);
}

}  // namespace game
