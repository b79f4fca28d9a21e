#include "battle/hud/text_blood_manager.h"

#include <algorithm>
#include <glm/geometric.hpp>

#include "backend/play_fab_manager.h"
#include "battle/field/game_manager.h"
#include "engine/anim/animator.h"
#include "engine/scene/pools.h"
#include "engine/ui/widgets.h"
#include "ui/lg.h"

namespace game {

BEHAVIOUR(TextBloodManager) {
  FIELD(bloodText);
  FIELD(nameText);
  FIELD(textAniBox);
}

namespace {

// Canvas units
constexpr Vec2 kBarsEnd{58, 6}, kBase{0, -34};
constexpr float kTextLine = 24, kCritLine = 52;  ///< from one text of a figure to the next
constexpr float kFigure = 48;                    ///< texts that begin closer to each other belong to one

constexpr Vec2 kNameEdges{22, 0};
constexpr std::size_t kMuch = 12;  ///< texts at once
const std::string kNameTrigger = "TalentAction";

constexpr float kScreenLife = 2;  ///< seconds

const Color colorPlain = Color::bytes(255, 255, 255), colorNamed = Color::hex(0xFFD98A),
            colorRed = Color::bytes(255, 126, 142), colorRedDeep = Color::bytes(255, 92, 70),
            colorCrit = Color::bytes(255, 183, 83), colorGreen = Color::bytes(113, 241, 101);

std::string whole(float amount) {
  return std::to_string(int(amount));
}

void write(Object& made, const std::string& text, const Color& color, const std::string& trigger) {
  Label& label = *made.getBelow<Label>();
  label.text = text;
  label.color = color;
  Animator& animator = *made.getBelow<Animator>();
  animator.speed = gameClock().timeScale();  // its life is game time
  animator.play("Empty");
  animator.setTrigger(trigger);
}

}  // namespace

void TextBloodManager::started() {
  critTexAniName = LG::St("L_baoji");
  b_isChineseLanguage = PlayFabManager::language.find("Chinese") != std::string::npos;
}

void TextBloodManager::BloodTextAni(float damage, const std::optional<std::string>& skillName,
                                    const Vec3& at) {
  const Color& ofHit = skillName && skillName->empty() ? colorPlain : colorNamed;
  BloodTextAni(damage, skillName, at, skillName ? ofHit : colorCrit);
}

void TextBloodManager::BloodTextAni(float damage, const std::optional<std::string>& skillName, const Vec3& at,
                                    const Color& color) {
  if (damage <= 0) return;
  forgetEnded();
  if (skillName && skillName->empty() && shown_.size() >= kMuch) return;
  if (!skillName)
    return show("<size=52%>" + critTexAniName + "</size><br>" + whole(damage), color, "CritAction", at);
  show((b_isChineseLanguage ? *skillName : "") + "-" + whole(damage), color, "AttackAction", at);
}

void TextBloodManager::AtkTankTextAni(float damage, const Vec3& at) {
  if (damage > 0) show("-" + whole(damage), colorRedDeep, "AttackAction", at);
}

void TextBloodManager::HealTextAni(float damage, const Vec3& at) {
  if (damage <= -1) show("+" + whole(-damage), colorGreen, "HealAction", at, kBarsEnd);
}

void TextBloodManager::DebuffTextAni(const std::string& des, const Vec3& at) {
  show(des, colorRed, "AttackAction", at);
}

void TextBloodManager::TextAni(const std::string& des, const Vec3& at, const Color& color,
                               const std::string& aniName, float life) {
  show(des, color, aniName, at, aniName == kNameTrigger ? kBase : Vec2(0, 0), life);
}

void TextBloodManager::show(const std::string& text, const Color& color, const std::string& trigger,
                            const Vec3& at, Vec2 beside, float life) {
  const Vec2 screen = Vec2(GameManager::gameManager->mainCamera->worldToScreen(at)) + beside;
  const bool isName = trigger == kNameTrigger;
  makeRoom(screen, trigger);
  const Ref<Object> made =
      world().pools().take("battlePool", isName ? nameText : bloodText, Vec3(0, 0, 0), textAniBox);
  made->setAnchoredPosition(screen);
  write(*made, text, color, trigger);
  if (isName) made->setRectSize({made->getBelow<Label>()->measured().x + kNameEdges.x, made->rectSize().y});
  world().pools().giveBackAfter(made, life);
  shown_.push_back({made, screen, isName});
}

void TextBloodManager::forgetEnded() {
  std::erase_if(shown_,
                [](const Shown& one) { return !one.text || !world().pools().inUse("battlePool", one.text); });
}

void TextBloodManager::makeRoom(Vec2 from, const std::string& trigger) {
  forgetEnded();
  const bool forName = trigger == kNameTrigger;
  const auto isHere = [from, forName](const Shown& one) {
    return one.isName == forName && glm::distance(one.from, from) < kFigure;
  };
  if (std::ranges::count_if(shown_, isHere) > (forName ? 0 : 1)) {
    const auto oldest = std::ranges::find_if(shown_, isHere);
    world().pools().giveBack(oldest->text);
    shown_.erase(oldest);
  }
  for (const Shown& one : shown_) {
    if (isHere(one))
      one.text->setAnchoredPosition(one.text->anchoredPosition() +
                                    Vec2(0, trigger == "CritAction" ? kCritLine : kTextLine));
  }
}

void TextBloodManager::TextAniScreen(const std::string& des, const Vec2& at, const Color& color) {
  const Ref<Object> made = world().copy(bloodText, textAniBox);
  made->setAnchoredPosition(at);
  write(*made, des, color, "JibanAction");
  made->destroyAfter(kScreenLife);
}

}  // namespace game
