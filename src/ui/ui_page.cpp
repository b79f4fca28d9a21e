/*
 * Turns a button into a tab: a press moves the shared light onto it, and job pages also tell the
 * team editor which job to show.
 */
#include "ui/ui_page.h"

#include "engine/content/description.h"
#include "features/roster/ui_team_edit.h"
#include "ui/audio_control.h"

namespace game {

BEHAVIOUR(UI_Page) {
  FIELD(selecLight);
  FIELD(pageType);
  FIELD(_jobID);
  FIELD(b_firstSibling);
  FIELD(v2_fix);
  FIELD(auidoObj).optional();
  ACTION(SetMe);
}

void UI_Page::started() {
  object().get<Button>()->onClick.add(*this, [this] { SetMe(); });
}

void UI_Page::SetMe() {
  Object& light = selecLight->object();
  light.setParent(object(), Keep::Local);
  light.setLocalPosition({v2_fix, 0});
  light.setLocalScale(Vec3(1));
  // Sibling order decides whether the light lies behind the tab's other children or over them.
  if (b_firstSibling)
    light.setFirstSibling();
  else
    light.setLastSibling();
  if (pageType == PageType::job) UI_TeamEdit::me->SelectChoicePannelPage(_jobID);
  if (auidoObj) AudioControl::me->GoAuodio(auidoObj);
}

}  // namespace game
