/*
 * Fills one cell of the talent grid with the level and fragments of its talent line, and passes a
 * press on the cell to UI_TalentHome.
 */
#include "data/tables.h"
#include "engine/content/description.h"
#include "features/talents/talent_texts.h"
#include "features/talents/ui_talent_home.h"
#include "rules/talent_growth.h"
#include "ui/item_cell.h"
#include "ui/lg.h"
#include "ui/ui_manager.h"

namespace game {

BEHAVIOUR(UI_TalentHomeHead) {
  FIELD(im_icon);
  FIELD(tx_title);
  FIELD(tx_level);
  FIELD(tx_haveExp);
  FIELD(slider_exp);
  FIELD(im_levelUpMark);
  FIELD(selectLight);
}

void UI_TalentHomeHead::started() {
  object().get<Button>()->onClick.add(*this, [this] { UI_TalentHome::me->ResetLeft(_talentLine); });
}

void UI_TalentHomeHead::ResetExpShow() {
  _nowLevel = talentLevel(_talentLine);
  const bool isHighest = _nowLevel >= _maxTalentLevel;
  // At the highest level needed stays 0, so LevelUpTalentNeedEXP is not called for a level past
  // the last.
  const int owned = talentFragments(_talentLine),
            needed = isHighest ? 0 : LevelUpTalentNeedEXP(_nowLevel + 1);
  b_canUp = !isHighest && owned >= needed;
  im_levelUpMark->setActive(b_canUp);
  tx_title->text = LG::St((*Tables::me->dataTalent)[_talentLine].name);
  tx_level->text = LG::St("L_level") + std::to_string(_nowLevel);
  tx_haveExp->text = groupedDigits(owned) + " / " + (isHighest ? "∞" : groupedDigits(needed));
  // Either case shows a full bar, which also avoids dividing by 0; 30 fragments of 120 give 0.25.
  slider_exp->set(isHighest || needed == 0 ? 1 : float(owned) / float(needed));
}

}  // namespace game
