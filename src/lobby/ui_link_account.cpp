/*
 * Shows one of two states, by whether the account is still anonymous: an open button, or a lit
 * mark with the button locked.
 */
#include "lobby/ui_link_account.h"

#include "backend/play_fab_manager.h"
#include "engine/content/description.h"

namespace game {

BEHAVIOUR(UI_LinkAccount) {
  FIELD(btn_linkEmail);
  FIELD(im_light);
}

void UI_LinkAccount::SetLinkButtonShow() {
  const bool b_emailLinkOver = !PlayFabManager::me->anonymousMode;
  im_light->setActive(b_emailLinkOver);
  btn_linkEmail->clickable = !b_emailLinkOver;
  btn_linkEmail->object().getBelow<Label>()->text = b_emailLinkOver ? "L_set_email_done" : "L_set_email";
}

}  // namespace game
