/*
 * Shows the talent slots of one hero and what can be done with the core in each. ResetTalentPannle
 * remembers the hero's key and gives every slot a core, an empty look or no place at all;
 * BtnOpenSet repeats that for the same hero after a change. A filled slot passes its offers to the
 * description as a callback, and a pressed slot becomes selectTalent, whether it is filled or not.
 */
#include "features/talents/ui_talent.h"

#include "data/state/roster_state.h"
#include "data/state/talents_state.h"
#include "data/tables.h"
#include "engine/base/palette.h"
#include "engine/content/description.h"
#include "features/bag/ui_bag.h"
#include "features/roster/ui_left.h"
#include "features/roster/ui_role_set.h"
#include "features/roster/ui_team_edit.h"
#include "features/talents/talent_texts.h"
#include "features/talents/ui_talent_home.h"
#include "features/talents/ui_talent_level_up.h"
#include "features/talents/ui_talent_wash.h"
#include "lobby/ui_new_game_creat_role.h"
#include "lobby/ways_to_grow.h"
#include "rules/talents.h"
#include "ui/lg.h"
#include "ui/ui_description.h"
#include "ui/ui_manager.h"

namespace game {

BEHAVIOUR(UI_Talent) {
  FIELD(allPoints);
  FIELD(tx_count);
  FIELD(freeSlot);
}

BEHAVIOUR(UI_TalentPoint) {
  FIELD(im_icon);
  FIELD(im_qualityBG);
  FIELD(tx_Level);
  FIELD(obj_empty);
}

BEHAVIOUR(UI_TalentBookItem) {
  FIELD(tx_level);
  FIELD(tx_Count);
  FIELD(tx_Title);
  FIELD(button);
  FIELD(icon);
  FIELD(im_quality);
  FIELD(im_follow).optional();
  FIELD(im_lock).optional();
  ACTION(CreatRoleTalentRemoveMe);
}

void UI_Talent::BtnOpenSet() {
  // The key is empty until a hero has been shown, and then there is nothing to repeat.
  if (!chKey.empty()) ResetTalentPannle(chKey);
}

void UI_Talent::ResetTalentPannle(const std::string& hero) {
  chKey = hero;
  const std::vector<int> parts = KeyLists::StringToIntList(hero);
  const auto* const talents = TalentsState::me->dic_ChKey_TalentID_QualityID.find(hero);
  // A hero without an entry in the talents gets no slots: all points go off, the count reads "0 /
  // 0" and freeSlot is hidden.
  const std::size_t slots = talents ? std::size_t(talentSlots(parts.at(1), parts.at(0))) : 0;
  for (std::size_t i = 0; i < allPoints.size(); ++i) {
    allPoints[i]->object().setActive(i < slots);
    if (i >= slots) continue;
    if (i < talents->size()) {
      // Slots are filled in the order in which the hero's talents are stored, without gaps.
      const auto& [talent, quality] = talents->begin()[std::ptrdiff_t(i)];
      allPoints[i]->ResetMy(talent, quality);
    } else {
      allPoints[i]->SetMeToEmpty();
    }
  }

  // Capped, since a hero may have more talents stored than slots. With 3 talents and 5 slots the
  // text is "3 / 5", slot 3 turns gold as the next to fill and slot 4 keeps the text colour.
  const std::size_t filled = talents ? std::min(talents->size(), slots) : 0;
  tx_count->text = std::to_string(filled) + " / " + std::to_string(slots);
  freeSlot->setActive(filled < slots);
  for (std::size_t i = filled; i < slots; ++i)
    allPoints[i]->obj_empty->get<Image>()->tint =
        i == filled ? Color::hex(palette::kGold) : Color::hex(palette::kText);
}

void UI_TalentPoint::started() {
  object().get<Button>()->onClick.add(*this, [this] { DoPointerUpTalent(); });
}

void UI_TalentPoint::ResetMy(const std::string& talent, int quality) {
  // std::stoi stops at the first character that is no digit, so whatever follows the row number in
  // the key is ignored. It throws on an empty key, so a free slot has to go through SetMeToEmpty.
  const int line = std::stoi(talent);
  talentID = talent;
  _qualityID = quality;
  _nowPoint = talentLevel(line);
  im_icon->sprite = (*Tables::me->dataTalent)[line].icon;
  im_qualityBG->sprite = Lookups::GetTalentQualityBG(quality);
  tx_Level->text = LG::St("L_level") + std::to_string(_nowPoint);
  obj_empty->setActive(false);
  UI_Description& description = *object().get<UI_Description>();
  description.SetTalentDes(line, _nowPoint, quality, "", *this);
  // Asked through a callback and not stored as a list, because the answer depends on which panels
  // are open at that time.
  description.offers = [this, line] { return offers(line); };
  // Undoes the lock that SetMeToEmpty sets, as the same slot can be emptied and filled again.
  description.b_lock = false;
}

std::vector<Offer> UI_TalentPoint::offers(int talentLine) const {
  // While the team editor is choosing a hero or the bag is open, a core offers nothing.
  if (UI_TeamEdit::me->b_ChChoiceIsOpen || UI_Bag::me->iAmOpen) return {};
  // Outside the role panel the single offer leads there. The description is closed first, then the
  // role panel opens and the slots are drawn again for the same hero.
  if (!UI_RoleSet::me->iAmOpen) {
    return {{LG::St("L_genghuan"), [] {
               UIManager::uiManager->CloseDescription();
               UI_RoleSet::me->BtnOpenSet(false);
               UI_Talent::me->BtnOpenSet();
             }}};
  }
  return {{LG::St("L_gotolevelup"), [talentLine] { UI_TalentHome::me->OpenMeFrmRoleSet(talentLine, true); }},
          {LG::St("L_zaichu"), [] { UI_TalentWash::me->BtnDown(); }, UI_TalentWash::whyNotDown().empty()},
          {LG::St("L_core_improve"), [] { UI_TalentLevelUp::me->OpenSetHead(); },
           canBeImproved(talentLine, _qualityID)}};
}

void UI_TalentPoint::SetMeToEmpty() {
  talentID.clear();
  _nowPoint = 0;
  im_icon->sprite = im_qualityBG->sprite = nullptr;
  tx_Level->text.clear();
  obj_empty->setActive(true);
  object().get<UI_Description>()->b_lock = true;
}

void UI_TalentPoint::DoPointerUpTalent() {
  UI_Talent& slots = *UI_Talent::me;
  slots.selectTalent = *this;
  // A press on a free slot of a hero who is not in the player's roster only selects it. For an own
  // hero the left side turns to the talents.
  const bool isOwn = RosterState::me->dic_ChKey_TankLine.contains(slots.chKey);
  if (talentID.empty() && isOwn) UI_Left::me->ShowPage(UI_Left::Talents);
}

void UI_TalentBookItem::ResetLockStatus() {
  // A core without an entry counts as not locked. The mark is an optional field, so it is tested
  // before use.
  const int* const lock = TalentsState::me->dic_talentID_LockStatus.find(talentKey);
  if (im_lock) im_lock->setActive(lock && *lock == 1);
}

void UI_TalentBookItem::CreatRoleTalentRemoveMe(const Ref<Object>& mark) {
  // The core is taken out of the choice only if that screen exists; the mark goes off in either
  // case.
  if (UI_NewGameCreatRole::me) UI_NewGameCreatRole::me->RemoveSelectTalent(_talentLine);
  mark->setActive(false);
}

}  // namespace game
