/*
 * Fills two lists for one rune page: attributes through UI_Rune_GemDes::GemsShow, and awakened
 * sets as boxes with icon, name and description. ResetRuneAttShow runs both halves, and a page
 * without an entry in RunesState is shown as empty.
 */
#include "features/runes/ui_rune_att_show.h"

#include "data/state/runes_state.h"
#include "data/tables.h"
#include "engine/content/description.h"
#include "features/runes/ui_rune_gem_des.h"
#include "ui/filled_list.h"
#include "ui/lg.h"

namespace game {

BEHAVIOUR(UI_Rune_AttShow) {
  FIELD(attGrid);
  FIELD(setGrid);
  FIELD(tx_setCount);
  FIELD(tx_noAtt);
  FIELD(tx_noSet);
}

void UI_Rune_AttShow::ResetRuneAttShow(int page) {
  const AttributeMap* const gains = RunesState::me->dic_RuneID_GemAtt.find(page);
  UI_Rune_GemDes::GemsShow(attGrid, gains ? *gains : AttributeMap());
  // Must follow GemsShow: the template line is still active only if there was a gain to show, so
  // its state decides about the hint.
  tx_noAtt->setActive(!attGrid->child(0)->activeSelf());
  SetsShow(page);
}

void UI_Rune_AttShow::SetsShow(int page) {
  const std::vector<int>* const awakened = RunesState::me->dic_RuneID_AwakeSets.find(page);
  const std::vector<int> sets = awakened ? *awakened : std::vector<int>();
  fillList(setGrid, setGrid->child(0), sets.size(), [&](const Object& box, std::size_t i) {
    const Rune_SetDataClass& set = (*Tables::me->dataSetM)[sets[i]];
    box.find("im_mark")->get<Image>()->sprite = set.icon;
    box.find("tx_name")->get<Label>()->text = LG::St(set.name);
    box.find("tx_des")->get<Label>()->text = LG::St(set.description);
  });
  tx_setCount->text = std::to_string(sets.size());
  tx_noSet->setActive(sets.empty());
}

}  // namespace game
