// A skill as the player reads it.
#pragma once

#include <string>

#include "data/records/skills.h"
#include "engine/content/assets.h"
#include "game.h"

namespace game {

/// Absent for a skill without one.
SpriteRef skillPicture(const SkillTriggerDataClass& skill);
/// Shows it on an object with an "icon", and perhaps with a "name" and a "des". Its UI_Description, if it has
/// one, explains the skill with the same text.
void showSkill(const Object& card, const SkillTriggerDataClass& skill, const std::string& text);
/// The text as it holds for heroes without talents.
std::string plainSkillText(const SkillTriggerDataClass& skill, int heroLevel = 1);

}  // namespace game
