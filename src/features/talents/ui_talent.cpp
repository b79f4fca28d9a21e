#include "features/talents/ui_talent.h"

#include "engine/content/description.h"
#include "lobby/ui_new_game_creat_role.h"

namespace game {

BEHAVIOUR(UI_TalentBookItem) {
  FIELD(tx_level);
  FIELD(tx_Count);
  FIELD(tx_Title);
  FIELD(button);
  FIELD(icon);
  FIELD(im_quality);
  FIELD(im_follow).optional();
  ACTION(CreatRoleTalentRemoveMe);
}

void UI_TalentBookItem::CreatRoleTalentRemoveMe(const Ref<Object>& mark) {
  if (UI_NewGameCreatRole::me) UI_NewGameCreatRole::me->RemoveSelectTalent(_talentLine);
  mark->setActive(false);
}

}  // namespace game
