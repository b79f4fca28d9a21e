/*
 * Fills the detail panel for one handbook row. Show stores the kind and row, which the private
 * steps and later FollowMe read back, so it has to run before them. Heroes and monsters go to the
 * portrait image and everything else to the picture. The skills are shown for heroes alone, the
 * suits list and the follow button for talents alone. Button states are asked from the handbook
 * and the saved data each time, not kept here.
 */
#include "features/talents/ui_hand_book_detail.h"

#include "data/state/items_state.h"
#include "data/tables.h"
#include "engine/content/description.h"
#include "features/talents/handbook_entries.h"
#include "features/talents/ui_hand_book.h"
#include "features/talents/ui_recomend_scroll.h"
#include "ui/box_parts.h"
#include "ui/lg.h"
#include "ui/lookups.h"
#include "ui/skill_cards.h"

namespace game {

namespace {

const Color kStillAhead = Color::hex(0x8C9DB5);

/// What a hero or weapon is, in a few words.
std::string sortOf(const std::string& kind, int row) {
  if (kind == "role") return LG::St((*Tables::me->dataTankM)[row].dingwei);
  if (kind == "weapon") return Lookups::WeaponTypeName((*Tables::me->dataWeaponM)[row].typeID);
  return "";
}

}  // namespace

BEHAVIOUR(UI_HandBookDetail) {
  FIELD(im_card);
  FIELD(im_portrait);
  FIELD(im_picture);
  FIELD(tx_entryName);
  FIELD(tx_sort);
  FIELD(tx_des);
  FIELD(skills);
  FIELD(suits);
  FIELD(ui_RecomendScroll);
  FIELD(awakening);
  FIELD(notMet);
  FIELD(qualityButtons);
  FIELD(btn_followWith);
  ACTION(FollowMe);
}

void UI_HandBookDetail::Show(const std::string& itsKind, int itsRow) {
  kind = itsKind;
  row = itsRow;
  const HandbookEntry entry = handbookEntry(kind, row);
  const bool isFigure = kind == "role" || kind == "monster", isTalent = kind == "talent";
  // Both images are set on every call, one of them to nothing, because the panel is reused and
  // would otherwise keep the picture of the row shown before.
  im_portrait->sprite = isFigure ? entry.picture : nullptr;
  im_picture->sprite = isFigure ? nullptr : entry.picture;
  im_card->shape = handbookFrame(kind, row);
  tx_entryName->text = entry.name;
  tx_sort->text = sortOf(kind, row);
  // sortOf gives an empty string for kinds other than "role" and "weapon", and the label is then
  // switched off.
  tx_sort->object().setActive(!tx_sort->text.empty());
  tx_des->text = entry.text;
  skills->setActive(kind == "role");
  if (kind == "role") showSkills();
  suits->setActive(isTalent);
  if (isTalent) ui_RecomendScroll->CallRecomendScroll((*Tables::me->dataTalent)[row].recomLines);
  btn_followWith->object().setActive(isTalent);
  showFollowed();
  ResetLeftQulaityBtn();
}

void UI_HandBookDetail::showSkills() {
  const TankDataClass& hero = (*Tables::me->dataTankM)[row];
  // Two icons get about the room of three: 3 * 186 = 558 and 2 * 283 = 566. The third trigger
  // decides, where 0 or less means that there is none.
  const float width = hero.triggers[2] > 0 ? 186 : 283;
  for (int i = 0; i < skills->childCount(); ++i) {
    const Ref<Object> icon = skills->child(i);
    icon->setRectSize({width, icon->rectSize().y});
    const int trigger = hero.triggers.at(std::size_t(i));
    icon->setActive(trigger > 0);
    if (trigger <= 0) continue;
    const SkillTriggerDataClass& skill = (*Tables::me->dataSkillTriggerM)[trigger];
    showSkill(*icon, skill, plainSkillText(skill));
  }
}

void UI_HandBookDetail::ResetLeftQulaityBtn() {
  // At most one of the two boxes is on. A kind that cannot awaken hides both.
  awakening->setActive(canAwaken(kind) && wasMet(kind, row));
  notMet->setActive(canAwaken(kind) && !wasMet(kind, row));
  for (int place = 0; place < int(qualityButtons.size()); ++place) {
    const Ref<Object> button = qualityButtons[std::size_t(place)];
    const HandbookStatus status = handbookStatus(handbookOf(kind), row, place);
    // Place 0 reads "L_handb_z1" for a hero and "L_handb_q2" for other kinds, whose terms are
    // numbered by quality. The icon below takes its colour from the same place + 2.
    const std::string term =
        kind == "role" ? "L_handb_z" + std::to_string(place + 1) : "L_handb_q" + std::to_string(place + 2);
    const Ref<Label> what = button->find("tx_what")->get<Label>();
    what->text = LG::St(term);
    const bool isAhead = status == HandbookStatus::Unreached;
    what->color = isAhead ? kStillAhead : Color();
    button->find("icon")->get<Image>()->tint = isAhead ? kStillAhead : Lookups::QualityColor(place + 2);
    button->find("canAwake")->setActive(status == HandbookStatus::Reached);
    button->find("lockMe")->setActive(isAhead);
    button->find("over")->setActive(status == HandbookStatus::Awakened);
  }
}

void UI_HandBookDetail::showFollowed() {
  const bool isFollowed = ItemsState::me->FollowDataHaveMe(kind, row);
  btn_followWith->object().get<Image>()->shape = isFollowed ? "button secondary on" : "button secondary";
  setCaption(btn_followWith, LG::St(isFollowed ? "L_handb_gzover" : "L_handb_gz"));
}

void UI_HandBookDetail::FollowMe() {
  // Saves the opposite of what is stored now. showFollowed then asks the state again, so the
  // button shows what was really saved, and the selected head redraws its own mark.
  ItemsState::me->SaveFollowData(kind, row, !ItemsState::me->FollowDataHaveMe(kind, row));
  showFollowed();
  UI_HandBook::me->selectHead->Refresh();
}

}  // namespace game
