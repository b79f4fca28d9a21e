/*
 * Puts short animated texts over fighters and over the interface. The calls for fighters choose
 * wording, colour and animation trigger and end in show(), which takes an object from the battle
 * pool, places it where the main camera sees the world point, writes it and has it given back
 * after its life. nextFix() spreads texts that follow each other, while a name replaces one that
 * stands at nearly the same point. TextAniScreen() works without the pool: it copies the pattern
 * and has the copy destroyed.
 */
#include "battle/hud/text_blood_manager.h"

#include <algorithm>
#include <array>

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
  FIELD(screenBox);
}

namespace {

/// Where texts that follow each other stand, from the point that they belong to, in canvas units.
constexpr std::array list_fixV2{Vec2(0, 0),     Vec2(-14, 14), Vec2(-30, -10),
                                Vec2(-10, -20), Vec2(13, -15), Vec2(38, -6)};
constexpr Vec2 v2SkillAdd{0, 60};  ///< names stand higher

constexpr Vec2 kNameEdges{22, 0};
const std::string kNameTrigger = "TalentAction";

constexpr float kScreenLife = 2;  ///< seconds

const Color colorRed = Color::bytes(255, 126, 142), colorRedDeep = Color::bytes(188, 58, 44),
            colorCrit = Color::bytes(255, 183, 83), colorGreen = Color::bytes(113, 241, 101);

// Cuts the fraction off: 12.9 reads 12.
std::string whole(float amount) {
  return std::to_string(int(amount));
}

void write(Object& made, const std::string& text, const Color& color, const std::string& trigger) {
  Label& label = *made.getBelow<Label>();
  label.text = text;
  label.color = color;
  Animator& animator = *made.getBelow<Animator>();
  animator.speed = gameClock().timeScale();  // its life is game time
  // A pooled object may still be in the state that its last text left, so the animator goes back
  // to a neutral one before the trigger starts the new animation.
  animator.play("Empty");
  animator.setTrigger(trigger);
}

}  // namespace

void TextBloodManager::started() {
  // Both are read once, so a change of language during the battle doesn't reach them.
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
  // For 40 points: a critical hit has its word in small type on a line above 40, a named skill
  // reads name-40 in Chinese, and the rest read -40.
  const std::string label = !skillName            ? "<size=52%>" + critTexAniName + "</size><br>"
                            : b_isChineseLanguage ? *skillName + "-"
                                                  : "-";
  const Ref<Object> made =
      show(label + whole(damage), color, skillName ? "AttackAction" : "CritAction", at, nextFix());
  // The electric or thermal part of a hit comes at the same moment, and would hide digits of the rest
  if (color != colorRed && color != colorCrit) made->setFirstSibling();
}

void TextBloodManager::AtkTankTextAni(float damage, const Vec3& at) {
  if (damage > 0) show("-" + whole(damage), colorRedDeep, "AttackAction", at, nextFix());
}

void TextBloodManager::HealTextAni(float damage, const Vec3& at) {
  // A shot that only brings something else would cover what that heals
  if (damage <= -1) show("+" + whole(-damage), colorGreen, "HealAction", at);
}

void TextBloodManager::DebuffTextAni(const std::string& des, const Vec3& at) {
  show(des, colorRed, "AttackAction", at, nextFix());
}

void TextBloodManager::TextAni(const std::string& des, const Vec3& at, const Color& color,
                               const std::string& aniName, float life) {
  show(des, color, aniName, at, nextFix() + v2SkillAdd, life);
}

Vec2 TextBloodManager::nextFix() {
  // The seventh text is back at the first place. All fighters share the counter, so a text over
  // one moves the next text over another along too.
  return list_fixV2[_v2ID++ % list_fixV2.size()];
}

void TextBloodManager::keepOneName(const Ref<Object>& name, const Vec3& at) {
  // The pool can hand out an object that is still listed for an earlier name. That entry has to go
  // first, or the search below could give back the very text that is being shown.
  std::erase_if(names_, [&](const auto& shown) { return !shown.first || shown.first == name; });
  constexpr float kSame = 0.5f;  // world units
  const auto before = std::ranges::find_if(
      names_, [&](const auto& shown) { return glm::distance(shown.second, at) < kSame; });
  if (before != names_.end()) {
    world().pools().giveBack(before->first);
    names_.erase(before);
  }
  names_.emplace_back(name, at);
}

Ref<Object> TextBloodManager::show(const std::string& text, const Color& color, const std::string& trigger,
                                   const Vec3& at, Vec2 beside, float life) {
  const bool isName = trigger == kNameTrigger;
  const Ref<Object> made =
      world().pools().take("battlePool", isName ? nameText : bloodText, Vec3(0, 0, 0), textAniBox);
  // Worked out once: the text stays where it is when its fighter walks on.
  made->setAnchoredPosition(Vec2(GameManager::gameManager->mainCamera->worldToScreen(at)) + beside);
  write(*made, text, color, trigger);
  if (isName) {
    // Comes after write(), as the width depends on the words: a text 100 wide gets a ground of
    // 122. The height stays.
    made->setRectSize({made->getBelow<Label>()->measured().x + kNameEdges.x, made->rectSize().y});
    keepOneName(made, at);
  }
  world().pools().giveBackAfter(made, life);
  return made;
}

void TextBloodManager::TextAniScreen(const std::string& des, const Vec2& at, const Color& color) {
  const Ref<Object> made = world().copy(bloodText, screenBox);
  made->setAnchoredPosition(at);
  write(*made, des, color, "JibanAction");
  made->destroyAfter(kScreenLife);
}

}  // namespace game
