// A weapon gets another entry for others of its quality.
#include <nlohmann/json.hpp>

#include "backend/ask.h"
#include "backend/calls/workshop.h"
#include "data/state/items_state.h"
#include "data/state/weapons_state.h"
#include "engine/base/log.h"
#include "engine/base/palette.h"
#include "engine/base/text.h"
#include "engine/base/value_in.h"
#include "features/roster/ui_team_edit.h"
#include "features/weapons/ui_weapon_edit.h"
#include "features/weapons/ui_weapon_entry_change.h"
#include "features/weapons/ui_weapon_head.h"
#include "features/weapons/ui_weapon_jing_lian.h"
#include "features/weapons/weapon_texts.h"
#include "rules/item_rows.h"
#include "rules/weapon_entries.h"
#include "ui/box_parts.h"
#include "ui/item_cell.h"
#include "ui/lg.h"
#include "ui/ui_effect_manager.h"
#include "ui/ui_manager.h"
#include "ui/ui_pop_com.h"

namespace game {

namespace {
constexpr int kRefinedEffect = 2;
}

void UI_WeaponJingLian::SetJingLianDetail() {
  const int level = valueIn(WeaponsState::me->dic_weaKey_JingLianLevel, selectWeaKey);
  const bool isDone = level >= kHighestRefineLevel;
  // Once all refinements are done no need is looked up. The zeros make the cost 0 and tell
  // ResetSelectDetail to leave the count empty.
  const RefineNeed need = isDone ? RefineNeed{0, 0} : CheckItemNeed(weapon().quality, level);
  // One mark for each refinement made: at level 2 the first two are on.
  for (std::size_t i = 0; i < im_jing.size(); ++i) im_jing[i]->setActive(int(i) < level);

  std::vector<WeaponLine> entries;
  const AttributeMap& attributes = WeaponsState::me->dic_WeaKey_Att.at(selectWeaKey);
  // Needed for entries that are skills, whose text depends on the level of the hero who carries
  // the weapon.
  const int heroLevel = WeaponTexts::levelOfCarrier(selectWeaKey);
  for (const std::string& entry : entriesOf(attributes)) {
    entries.push_back({.text = WeaponTexts::gain(entry, attributes.at(entry), heroLevel),
                       .color = Color::hex(palette::kAccent)});
  }
  // Stands for the entry that the next refining will bring, which isn't known before the service
  // answers.
  if (!isDone) entries.push_back({.text = "+ ?????", .color = Color::hex(palette::kConfirm)});
  WeaponTexts::show(*entryGrid, entries);

  tx_needCheck->text = isDone
                           ? LG::St("L_jingl_ismax")
                           : KeyStrings::ReplaceF1(LG::St("L_jingl_needq"), std::to_string(need._needSameQ));
  showCost(*tx_needItem1, kGold, need._needItem1Count);
  ResetSelectDetail(need._needSameQ);
  showReady(btn_goChange, whyNotRefinedYet().empty());
}

void UI_WeaponJingLian::ResetSelectDetail(int needed) {
  // The count turns green only when it matches exactly. With 2 needed, one chosen weapon shows "1
  // / 2" in white, and the second turns it green and adds the term that it can go on.
  const bool isComplete = needed > 0 && chosen() == needed;
  tx_selectCout->text = needed == 0 ? ""
                                    : std::to_string(chosen()) + " / " + std::to_string(needed) +
                                          (isComplete ? LG::St("L_jingl_cango") : "");
  tx_selectCout->color = isComplete ? Lookups::color_green : Lookups::color_white;
}

std::string UI_WeaponJingLian::whyNotRefinedYet() const {
  const int refined = valueIn(WeaponsState::me->dic_weaKey_JingLianLevel, selectWeaKey);
  // Must come before CheckItemNeed, which is asked only for levels that can still be refined, as
  // in SetJingLianDetail. After that a missing weapon is told before missing gold.
  if (refined >= kHighestRefineLevel) return "L_jingl_ismax";
  const RefineNeed need = CheckItemNeed(weapon().quality, refined);
  if (chosen() < need._needSameQ) return "L_countnotmath";
  return owned(kGold) < need._needItem1Count ? "L_needitemno" : "";
}

void UI_WeaponJingLian::Btn_Cloud_ChangeNewEntry() {
  // The same check that sets the look of the button decides here, so a press that comes too early
  // ends in a toast and sends nothing.
  if (const std::string why = whyNotRefinedYet(); !why.empty())
    return UIManager::uiManager->CallPrompt(LG::St(why), kPlainToast);
  const CloudList keys = chosenKeys();
  UI_TeamEdit::SendChanges();  // the service has to know them first
  log::info("准备上传的数据：" + textOf(keys));
  ask(calls::WeaponJingLian{selectWeaKey, keys}, *this,
      [this](const std::string& newEntry) { OverSet_WeaponEntryChange_SetNewEntry(newEntry); },
      {.doing = LG::St("L_jingl_doing")});
}

void UI_WeaponJingLian::OverSet_WeaponEntryChange_SetNewEntry(const std::string& newEntry) {
  // The answer has the form "name|value": "critP+|0.12" is a gain of 12% on critP. For a skill the
  // value is the row of the skill instead. An answer without the second part, or with one that
  // isn't a number, throws here or below.
  const std::vector<std::string> nameAndValue = split(newEntry, '|');
  // The panel is brought up to date first, so the new entry is already in place behind the box.
  showGrown();
  UIEffectManager::me->CallUIEffectFrmChild(kRefinedEffect, im_head->object(), 1);
  UI_PopCom& box = *UI_PopCom::me;
  box.CallForcePopCom("<color=confirm>" + WeaponTexts::gain(nameAndValue.at(0), std::stof(nameAndValue.at(1)),
                                                            WeaponTexts::levelOfCarrier(selectWeaKey)),
                      LG::St("L_queding"), LG::St("L_jingl_endget"));
  // The button only closes the box; the refining is done by then and doesn't depend on it.
  box.buttonOK->onClick.set(box, [] { UI_PopCom::me->BtnCloseSet(); });
}

void UI_WeaponJingLian::BtnShowCanGet() {
  UI_WeaponEntryChange::me->ShowCanGetEntrys(selectWeaKey, kRefinedPlace, "");
}

}  // namespace game
