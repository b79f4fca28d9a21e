/*
 * Leads through two pages; only turning to the second arms the press that closes the panel.
 */
#include "battle/hud/ui_info_skill.h"

#include "engine/anim/animator.h"
#include "engine/ui/input.h"

namespace game {

BEHAVIOUR(UI_InfoSkill) {
  FIELD(skillPannel);
  FIELD(info1);
  FIELD(info2);
  ACTION(NextInfo);
}

void UI_InfoSkill::StartInfoSkill() {
  skillPannel->get<Animator>()->setEnabled(true);
  info1->setActive(true);
  info2->setActive(false);
}

void UI_InfoSkill::NextInfo() {
  info2->setActive(true);
  info1->setActive(false);
  closeReady = true;
}

void UI_InfoSkill::frame() {
  if (!closeReady || !world().input().buttonDown(0)) return;
  // Left set, it would let the first press close a reopened panel on page one.
  closeReady = false;
  object().setActive(false);
}

}  // namespace game
