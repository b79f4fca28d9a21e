/*
 * Draws the gems on the board of a rune page, marks those with an awakened set and lights the
 * lines. UI_Rune_TPart::Show has CheckGemsSet judge the board once, gives each position its gem
 * and set, and passes the same result to SetLineLight. Object names are the keys into BoardGems
 * and what a press reports to UI_Rune, so they must match the positions that pages keep.
 */
#include "features/runes/ui_rune_t_part.h"

#include <algorithm>

#include "data/tables.h"
#include "engine/anim/tween.h"
#include "engine/content/description.h"
#include "features/runes/ui_gem_head.h"
#include "features/runes/ui_rune.h"
#include "rules/gems.h"

namespace game {

namespace {

constexpr float kLighting = 0.24f;  ///< seconds
const Color kAwakeBadge = Color::hex(0xFFD45A), kAsleepBadge = Color::hex(0x3A4F6C);
const Color kMarkAwake = Color::hex(0x5A3A10), kMarkAsleep = Color::hex(0xC9D6E6);

}  // namespace

BEHAVIOUR(UI_Rune_GemFather) {
  FIELD(slot);
  FIELD(gem);
  FIELD(im_badge);
  FIELD(light);
}

BEHAVIOUR(UI_Rune_TPart) {
  FIELD(gemPartList);
  FIELD(gemLineList);
}

void UI_Rune_GemFather::started() {
  // UI_Rune_GemDes reads this status to tell a gem on the board from one in a list.
  gem->status = "inTeam";
  slot->onClick.add(*this, [this] { UI_Rune::me->SelectPosition(object().name()); });
}

void UI_Rune_GemFather::Show(const std::string* gemKey, const AwakenedSet* awakened) {
  slot->object().setActive(!gemKey);
  gem->object().setActive(gemKey);
  // Set before the return, so a position that has become free doesn't keep the set of its former
  // gem.
  _awakedSetID = awakened ? awakened->awakeSetID : 0;
  if (!gemKey) return;
  gem->ShowGem(*gemKey);
  gem->im_exp->shape = UI_Rune::GetGemLevel(*gemKey) < kHighestGemLevel ? "ring" : "ring full";
  // Comes after ShowGem, so the icon of the awakened set is the one that stays.
  if (awakened) gem->im_mark->sprite = (*Tables::me->dataSetM)[awakened->awakeSetID].icon;
  im_badge->tint = awakened ? kAwakeBadge : kAsleepBadge;
  // The badge follows the mark as ShowGem left it: without a mark there is no badge.
  im_badge->object().setActive(gem->im_mark->object().activeSelf());
  gem->im_mark->tint = awakened ? kMarkAwake : kMarkAsleep;
}

Ref<UI_Rune_GemFather> UI_Rune_TPart::GetFatherTransform(const std::string& position) const {
  const auto father =
      std::ranges::find_if(gemPartList, [&](const auto& each) { return each->object().name() == position; });
  return father == gemPartList.end() ? nullptr : *father;
}

void UI_Rune_TPart::Show(const BoardGems& gems) {
  const std::vector<AwakenedSet> awakened = CheckGemsSet(gems);
  for (std::size_t i = 0; i < gemPartList.size(); ++i) {
    const auto set = std::ranges::find_if(awakened, [&](const AwakenedSet& each) {
      // Positions count from 1 and the list from 0, so index 0 looks for position 1. If a position
      // is in several awakened sets, the first one found is shown.
      return std::ranges::count(each.positions, int(i) + 1) > 0;
    });
    gemPartList[i]->Show(gems.find(gemPartList[i]->object().name()), set == awakened.end() ? nullptr : &*set);
  }
  SetLineLight(awakened);
}

void UI_Rune_TPart::SetLineLight(const std::vector<AwakenedSet>& awakened) {
  for (std::size_t i = 0; i < gemLineList.size(); ++i) {
    const Ref<Object> light = gemLineList[i];
    const bool isOn = isLit(kBoardLines.at(i), awakened);
    // Only a line that was dark grows from zero width; one that is already lit stays as it is when
    // the board is drawn again.
    if (isOn && !light->activeSelf()) {
      light->setActive(true);
      light->setLocalScale({0, 1, 1});
      tweenScale(*light, Vec3(1), kLighting, Ease::Out);
    }
    light->setActive(isOn);
  }
}

void UI_Rune_TPart::ShowLight(const std::string& position) {
  for (const Ref<UI_Rune_GemFather>& father : gemPartList) {
    // Lights one position and darkens the others; a name that no position has darkens them all.
    father->light->setActive(father->object().name() == position);
  }
}

}  // namespace game
