/*
 * Fills a popup with a hero's portrait, texts and skills from his row in the hero table.
 * HeroHeadScriptsCanClickDes() connects a head image to it, so that a press leads to
 * CallPopRoleDes() with the row and quality given at that time.
 */
#include "features/roster/ui_pop_role_des.h"

#include <algorithm>

#include "data/tables.h"
#include "engine/content/description.h"
#include "ui/lg.h"
#include "ui/skill_cards.h"
#include "ui/ui_manager.h"

namespace game {

BEHAVIOUR(UI_PopRoleDes) {
  FIELD(im_head);
  FIELD(im_quality);
  FIELD(im_job);
  FIELD(tx_name);
  FIELD(tx_dingwei);
  FIELD(tx_des);
  FIELD(skillIcons);
  ACTION(BtnCloseSet);
}

void UI_PopRoleDes::CallPopRoleDes(int tankLine, int qualityID) {
  const TankDataClass hero = (*Tables::me->dataTankM)[tankLine];
  UIManager::uiManager->SetOpenPannel_LastSibling(object());
  im_head->sprite = Lookups::GetHeroSmallSprite(hero.headCath);
  // Qualities outside 0 to 4 take the nearest background, so 6 is drawn as 4.
  im_quality->sprite = Lookups::GetRoleQualityBGSprite(std::clamp(qualityID, 0, 4));
  im_job->sprite = Lookups::GetJobSprite(hero._idJob);
  tx_name->text = LG::St(hero.name);
  tx_dingwei->text = LG::St(hero.dingwei);
  tx_des->text = LG::St(hero.description);
  for (std::size_t i = 0; i < skillIcons.size(); ++i) {
    // Row 0 means no skill and hides the icon. The hero needs an entry for each icon, since at()
    // throws otherwise.
    const int row = hero.triggers.at(i);
    skillIcons[i]->setActive(row != 0);
    if (row == 0) continue;
    const SkillTriggerDataClass& skill = (*Tables::me->dataSkillTriggerM)[row];
    showSkill(*skillIcons[i], skill, plainSkillText(skill));
  }
}

void UI_PopRoleDes::BtnCloseSet() {
  UIManager::uiManager->SetClosePannel(object());
}

void UIManager::HeroHeadScriptsCanClickDes(const Ref<Image>& head, int _tankLine, int _qualityID) {
  head->takesPointer = true;
  Ref<Button> button = head->object().get<Button>();
  if (!button) button = head->object().add<Button>();
  // Row and quality are captured by value: a head that later shows another hero needs a new call.
  // The popup itself is looked up at the press, so it need not exist yet.
  button->onClick.set(*button, [=] {
    if (UI_PopRoleDes::me) UI_PopRoleDes::me->CallPopRoleDes(_tankLine, _qualityID);
  });
}

}  // namespace game
