#include "battle/hud/text_blood_manager.h"

#include "backend/play_fab_manager.h"
#include "battle/field/game_manager.h"
#include "engine/anim/animator.h"
#include "engine/scene/pools.h"
#include "engine/ui/widgets.h"
#include "ui/lg.h"

namespace game {

BEHAVIOUR(TextBloodManager) {
  FIELD(bloodText);
  FIELD(textAniBox);
}

namespace {

constexpr Vec2 kFan[] = {{0, 0}, {-14, 14}, {-30, -10}, {-10, -20}, {13, -15}, {38, -6}};
constexpr Vec2 kAbove{0, 60};
constexpr float kScreenLife = 2;  ///< seconds

const Color colorRed = Color::bytes(255, 126, 142), colorRedDeep = Color::bytes(188, 58, 44),
            colorCrit = Color::bytes(255, 183, 83), colorGreen = Color::bytes(113, 241, 101);

std::string whole(float amount) {
  return std::to_string(int(amount));
}

void write(Object& made, const std::string& text, const Color& color, const char* trigger) {
  Label& label = *made.getBelow<Label>();
  label.text = text;
  label.color = color;
  Animator& animator = *made.getBelow<Animator>();
  animator.speed = gameClock().timeScale();  // its life is game time
  animator.play("Empty");
  animator.setTrigger(trigger);
}

}  // namespace

void TextBloodManager::created() {
  me = *this;
}

void TextBloodManager::started() {
  critTexAniName = LG::St("L_baoji");
  b_isChineseLanguage = PlayFabManager::language.find("Chinese") != std::string::npos;
}

void TextBloodManager::BloodTextAni(float damage, const std::optional<std::string>& skillName,
                                    const Vec3& at) {
  BloodTextAni(damage, skillName, at, skillName ? colorRed : colorCrit);
}

void TextBloodManager::BloodTextAni(float damage, const std::optional<std::string>& skillName, const Vec3& at,
                                    const Color& color) {
  if (damage <= 0) return;
  if (!skillName) return show(critTexAniName + " " + whole(damage), color, "CritAction", at);
  show((b_isChineseLanguage ? *skillName : "") + "-" + whole(damage), color, "AttackAction", at);
}

void TextBloodManager::AtkTankTextAni(float damage, const Vec3& at) {
  if (damage > 0) show("-" + whole(damage), colorRedDeep, "AttackAction", at);
}

void TextBloodManager::HealTextAni(float damage, const Vec3& at) {
  if (damage <= 0) show("+" + whole(-damage), colorGreen, "HealAction", at, Place::Stays);
}

void TextBloodManager::DebuffTextAni(const std::string& des, const Vec3& at) {
  show(des, colorRed, "AttackAction", at);
}

void TextBloodManager::TextAni(const std::string& des, const Vec3& at, const Color& color,
                               const std::string& aniName, float life) {
  show(des, color, aniName.c_str(), at, Place::Above, life);
}

void TextBloodManager::show(const std::string& text, const Color& color, const char* trigger, const Vec3& at,
                            Place place, float life) {
  Vec2 screen = GameManager::gameManager->mainCamera->worldToScreen(at);
  if (place != Place::Stays) {
    screen += kFan[_v2ID];
    _v2ID = (_v2ID + 1) % int(std::size(kFan));
  }
  if (place == Place::Above) screen += kAbove;

  const Ref<Object> made = world().pools().take("battlePool", bloodText, Vec3(0, 0, 0), textAniBox);
  made->setAnchoredPosition(screen);
  write(*made, text, color, trigger);
  world().pools().giveBackAfter(made, life);
}

void TextBloodManager::TextAniScreen(const std::string& des, const Vec2& at, const Color& color) {
  const Ref<Object> made = world().copy(bloodText, textAniBox);
  made->setAnchoredPosition(at);
  write(*made, des, color, "JibanAction");
  made->destroyAfter(kScreenLife);
}

}  // namespace game
