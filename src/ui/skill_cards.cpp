/*
 * Fills a card with a skill's picture, name and text, and hands name and text to the card's
 * UI_Description if it has one. The text comes ready from the caller.
 */
#include "ui/skill_cards.h"

#include "content/bundle_manager.h"
#include "engine/base/text.h"
#include "ui/lg.h"
#include "ui/ui_description.h"
#include "ui/ui_manager.h"

namespace game {

SpriteRef skillPicture(const SkillTriggerDataClass& skill) {
  // "0" counts as no icon, just like an empty name.
  if (skill.icon.empty() || skill.icon == "0") return nullptr;
  return BundleManager::me->LoadHeadSpriteAB("icon/icon_skill", lowerCase(skill.icon) + ".png");
}

void showSkill(const Object& card, const SkillTriggerDataClass& skill, const std::string& text) {
  // Without a picture the card keeps the sprite it had, so a card used again may still show the
  // earlier one. "icon" must exist once there is a picture, while "name" and "des" may be absent.
  if (const SpriteRef picture = skillPicture(skill)) card.find("icon")->get<Image>()->sprite = picture;
  const std::string name = LG::St(skill.name);
  if (const Ref<Object> label = card.find("name")) label->get<Label>()->text = name;
  if (const Ref<Object> label = card.find("des")) label->get<Label>()->text = text;
  const Ref<UI_Description> description = card.get<UI_Description>();
  if (!description) return;
  description->des = titled(name, text);
  description->heldHere = [] { return true; };  // to rest on it is enough
}

std::string plainSkillText(const SkillTriggerDataClass& skill, int heroLevel) {
  return UIManager::GetFixedSkillDes(LG::St(skill.description), skill, heroLevel, nullptr, 0, 0, {}, 0);
}

}  // namespace game
