/*
 * Keeps a bar of icons, one for each bond, in two maps by group: classes and camps. SetIcon makes
 * or wakes an icon when a member comes, and ResetIcon lowers or removes it when one leaves. Both
 * write the state into iAmAwake first, from which arrange() then chooses the parent, the bar or
 * the hidden holder, and anyHolds() the red point. Unfolding changes the parents and also the
 * marks on the map's cells.
 */
#include "battle/hud/ui_group_job_mettle.h"

#include <algorithm>

#include "battle/field/game_manager.h"
#include "battle/field/map_cube.h"
#include "battle/hud/ui_job_met_des.h"
#include "engine/anim/animator.h"
#include "engine/base/palette.h"
#include "ui/ui_description.h"

namespace game {

BEHAVIOUR(UI_ActivationAwakeCheck) {
  FIELD(icon);
  FIELD(tx_count1);
  FIELD(tx_count2);
  FIELD(AwakeBall);
  FIELD(lights);
}

BEHAVIOUR(UI_GroupJobMettle) {
  FIELD(iconPrefab);
  FIELD(redPoint);
  FIELD(UnshowPannel).optional();
  FIELD(openSprite);
  FIELD(closeSprite);
  ACTION(OpenPannel);
}

namespace {

const Color kWhite, kNeeded = Color::hex(0xA0DCF0);
const Color kFrozen = Color::hex(0x808080), kNeededFrozen = Color::hex(0x5C828C);
const Color light_on = Color::hex(palette::kGold), light_off = Color::hex(palette::kWell);

}  // namespace

void UI_ActivationAwakeCheck::AwakeToShow() {
  iAmAwake = true;
  icon->tint = tx_count1->color = kWhite;
  tx_count2->color = kNeeded;
  const Ref<Animator> animator = object().get<Animator>();
  animator->setEnabled(true);
  animator->setTrigger("Awake");
}

void UI_ActivationAwakeCheck::FreezeToUnShow() {
  iAmAwake = false;
  icon->tint = tx_count1->color = kFrozen;
  tx_count2->color = kNeededFrozen;
  object().get<Animator>()->setEnabled(false);
}

// A value of 1 shows the ball with the first light gold and the second dark; 0 hides the ball and
// darkens all lights.
void UI_ActivationAwakeCheck::SetIconLight(int _iconLight) {
  AwakeBall->setActive(_iconLight > 0);
  for (int step = 0; step < int(lights.size()); ++step) {
    lights[std::size_t(step)]->tint = step < _iconLight ? light_on : light_off;
  }
}

void UI_ActivationAwakeCheck::setCounts(int present, int needed) {
  tx_count1->text = std::to_string(present);
  tx_count2->text = "/" + std::to_string(needed);
}

void UI_GroupJobMettle::SetIcon(const std::string& type, const Bond& bond, const SpriteRef& sprite) {
  Ref<UI_ActivationAwakeCheck>& icon = iconsOf(type)[bond.group];
  // Picture and explanation are set just once, when the icon is made. Later members of the same
  // group change only its state and numbers.
  if (!icon) {
    const Ref<Object> made = world().copy(iconPrefab, object());
    icon = made->get<UI_ActivationAwakeCheck>();
    icon->icon->sprite = sprite;
    UI_JobMetDes::ExplainBy(*made->get<UI_Description>(), type == "job", bond.row);
  }
  // Must come before arrange() and anyHolds(), which read the iAmAwake that is set here.
  bond.holds ? icon->AwakeToShow() : icon->FreezeToUnShow();
  arrange(*icon);
  icon->SetIconLight(bond.lights);
  icon->setCounts(bond.present, bond.needed);
  if (!isOpen_) redPoint->setActive(anyHolds());
}

void UI_GroupJobMettle::ResetIcon(const std::string& type, const Bond& bond) {
  Icons& icons = iconsOf(type);
  const Ref<UI_ActivationAwakeCheck>* const found = icons.find(bond.group);
  if (!found) return;
  // A copy, since the pointer leads into the map and is of no use after the erase.
  const Ref<UI_ActivationAwakeCheck> icon = *found;
  if (bond.present < 1) {
    icon->object().destroy();
    icons.erase(bond.group);
  } else {
    icon->setCounts(bond.present, bond.needed);
    icon->SetIconLight(bond.lights);
    // A bond that still holds is left as it is, so its awakening isn't played again when a member
    // leaves.
    if (!bond.holds) {
      icon->FreezeToUnShow();
      arrange(*icon);
    }
  }
  if (!anyHolds()) redPoint->setActive(false);
}

// Reads through every entry, so an icon that is destroyed must leave its map too, as in ResetIcon.
bool UI_GroupJobMettle::anyHolds() const {
  const auto holds = [](const auto& bond) { return bond.second->iAmAwake; };
  return std::ranges::any_of(dicJobIcon, holds) || std::ranges::any_of(dicMettleIcon, holds);
}

void UI_GroupJobMettle::arrange(UI_ActivationAwakeCheck& icon) {
  icon.object().setParent(isOpen_ || icon.iAmAwake ? Ref<Object>(object()) : UnshowPannel, Keep::Local);
}

void UI_GroupJobMettle::OpenPannel() {
  // Flipped first, because arrange() and showMarks() below go by the new value.
  isOpen_ = !isOpen_;
  openSprite->setActive(isOpen_);
  closeSprite->setActive(!isOpen_);
  redPoint->setActive(false);
  for (const Icons* icons : {&dicJobIcon, &dicMettleIcon}) {
    for (const auto& [group, icon] : *icons) arrange(*icon);
  }
  // Needed here for the folding: frame() calls it only while the bar is open, so nothing else
  // would take the marks away.
  showMarks();
}

void UI_GroupJobMettle::frame() {
  if (isOpen_) showMarks();  // the camera may move
}

void UI_GroupJobMettle::showMarks() const {
  for (const Ref<MapCube>& cell : GameManager::gameManager->mapCubeList) cell->ShowJobMettleIcon(isOpen_);
}

}  // namespace game
