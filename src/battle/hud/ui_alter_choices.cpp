/*
 * Lets the player improve one of up to two skills of the commander. AlterChoiceSet() draws a
 * random row of the table for each skill that can get better, puts it on that skill's button and
 * opens the panel; a press leads through SelectDown() to improve(), which changes the skill or the
 * whole battle. Choices that are earned but not yet opened wait in _alterCount, and isChoosing_
 * keeps a second one from opening over the first.
 */
#include "battle/hud/ui_alter_choices.h"

#include <algorithm>
#include <utility>

#include "battle/field/game_manager.h"
#include "battle/hud/skill_button.h"
#include "battle/hud/upgrade_panel.h"
#include "battle/raised_attribute.h"
#include "content/bundle_manager.h"
#include "engine/anim/animator.h"
#include "engine/base/random.h"
#include "ui/audio_control.h"
#include "ui/box_parts.h"
#include "ui/lg.h"
#include "ui/ui_manager.h"

namespace game {

BEHAVIOUR(UI_AlterChoices) {
  for (std::size_t i = 0; i < 2; ++i) {
    // The scene counts from 1 and the array from 0: choiceButton1 belongs to offers[0].
    const std::string number = std::to_string(i + 1);
    FIELD_AS("choiceButton" + number, offers[i].button);
    FIELD_AS("title" + number, offers[i].title);
    FIELD_AS("desc" + number, offers[i].desc);
    FIELD_AS("icon" + number, offers[i].icon);
  }
  FIELD(pannel);
  FIELD(btn_callAlter);
  ACTION(AlterChoiceSet);
}

namespace {

/// What a choice improves, by its _typeID.
enum Improves {
  // These have to match the table's numbers, so the order can't change: kUses is 6, 11 is left out
  // and kFirstNumber comes out as 15.
  kSkillDamage,
  kLock,
  kSlowing,
  kSlowShare,
  kSummonedHitPoints,
  kSummonedDamage,
  kUses,
  kPopulation,
  kDamageOfAll,
  kRangeOfAll,
  kAttackSpeedOfAll,
  kSummonedRange = 12,
  kSummonedAttacks,
  kSummonedCounter,
  kFirstNumber,  ///< to kFirstNumber + 3: the skill's own numbers
};

constexpr float kShortestLock = 0.3f;  ///< share of the table's
constexpr float kStrongestCounter = 1.5f;

bool canImprove(const Ref<SkillButton>& skill) {
  return skill && !skill->b_isBeiDong;
}

void shortenLock(SkillButton& skill, float share) {
  // Each step takes its share of what is left, down to 30% of the old time: two steps of 0.2 turn
  // 10 seconds into 8 and then 6.4, and no number of them gets below 3.
  skill.lockTime = std::max(skill.lockTime * (1 - share), skill.saveOldLockTime * kShortestLock);
}

void slowMore(SkillButton& skill, float value) {
  // A skill with haveFreez gains the row's value in its fourth number. For others the share is
  // set, not added to, whatever the value is.
  if (skill.haveFreez) {
    skill.floats[3] += value;
  } else {
    skill._upSlowPercent = 0.99f;
  }
}

// Improvements that just add the value to one field of the skill. Another of that kind needs only
// a row here.
constexpr std::pair<Improves, float SkillButton::*> kSums[] = {
    {kSkillDamage, &SkillButton::_upDamageP},      {kSlowShare, &SkillButton::_upSlowPercent},
    {kSummonedHitPoints, &SkillButton::_upTankHp}, {kSummonedDamage, &SkillButton::_upTankDmg},
    {kSummonedRange, &SkillButton::_upTankRange},
};
constexpr std::pair<Improves, int> kOfAllUnits[] = {
    {kDamageOfAll, kRaisedDamage}, {kRangeOfAll, kRaisedRange}, {kAttackSpeedOfAll, kRaisedAttackSpeed}};

// No kind is handled in two places, so a call makes one improvement at most, and a number that
// none of them knows, such as 11, changes nothing. Whole-number fields drop the fraction: 2.9 adds
// 2.
void improve(SkillButton& skill, int what, float value) {
  GameManager& battle = *GameManager::gameManager;
  for (const auto& [kind, sum] : kSums) {
    if (kind == what) skill.*sum += value;
  }
  for (const auto& [kind, attribute] : kOfAllUnits) {
    if (kind == what) battle.SetAllTankToAtt(attribute, value, true, Place::All);
  }
  if (what == kLock) {
    shortenLock(skill, value);
  } else if (what == kSlowing) {
    slowMore(skill, value);
  } else if (what == kUses) {
    skill._countMax += int(value);
    skill.CountChange();
  } else if (what == kPopulation) {
    battle.MaxPopAdd(int(value));
  } else if (what == kSummonedAttacks) {
    skill._upAtkCount += int(value);
  } else if (what == kSummonedCounter) {
    // Capped: 1.4 and another 0.3 make 1.5.
    skill._upTankBuffDmg = std::min(skill._upTankBuffDmg + value, kStrongestCounter);
  } else if (what >= kFirstNumber && what < kFirstNumber + int(skill.floats.size())) {
    // 17 adds to floats[2]. The check above keeps the index within the array.
    skill.floats[std::size_t(what - kFirstNumber)] += value;
  }
}

}  // namespace

void UI_AlterChoices::created() {
  OnlyOne::created();
  dataAlterChoice = BundleManager::me->GetAletrChoicesData();
  btn_callAlter->object().setActive(false);
  pannel->setActive(false);
}

bool UI_AlterChoices::hasOffers() const {
  return std::ranges::any_of(skills, canImprove);
}

bool UI_AlterChoices::AllIsBeiDong() const {
  // Not the opposite of hasOffers(): with one skill absent and the other working all the time,
  // both are false. Purchases then aren't made by themselves on this account, and earn no choice.
  return std::ranges::all_of(skills, [](const auto& skill) { return skill && skill->b_isBeiDong; });
}

void UI_AlterChoices::AlterChoiceSet() {
  // Pressing again brings the same offers back. It draws no new ones and takes nothing off the
  // count.
  if (isChoosing_) return showAnew(*pannel);
  if (!hasOffers()) return;
  isChoosing_ = true;
  for (std::size_t i = 0; i < offers.size(); ++i) {
    offers[i].button->object().setActive(canImprove(skills[i]));
    if (canImprove(skills[i])) SetButton(offers[i], skills[i]);
  }
  GameManager::gameManager->upgradeTankPanel->CloseUpgradePannel();
  pannel->setActive(true);
  UIManager::uiManager->SetChildOpenPannel(pannel);
  CheckAlterCount();
}

void UI_AlterChoices::CheckAlterCount() {
  if (_alterCount < 1) return;
  // With three waiting, the button stays for the other two; the last one opened hides it.
  if (--_alterCount == 0) btn_callAlter->object().setActive(false);
}

void UI_AlterChoices::SetButton(UI_AlterChoicesButton& offer, const Ref<SkillButton>& skill) {
  std::vector<const AlterChoiceDataClass*> rows;
  for (const AlterChoiceDataClass& row : dataAlterChoice->Table.Rows) {
    if (row.alterType == AlterType::UserSkill && row._skillD == skill->_dataLine) rows.push_back(&row);
  }
  // Each skill that can get better needs at least one row of its own in the table, as at() throws
  // when there is none.
  const AlterChoiceDataClass& choice = *rows.at(std::size_t(chance().whole(0, int(rows.size()))));
  offer.title->text = LG::St(choice.name);
  offer.desc->text = LG::St(choice.description);
  offer.icon->sprite = skill->icon->sprite;
  // Type and value are copied into the handler, which runs long after this call has ended.
  offer.button->onClick.set(*this, [this, skill, type = choice._typeID, value = choice._float] {
    SelectDown(*skill, type, value);
  });
}

void UI_AlterChoices::SelectDown(SkillButton& skill, int typeID, float value) {
  improve(skill, typeID, value);
  // One press settles the choice for both offers. Those still waiting stay counted, and
  // btn_callAlter can open the next from here on.
  isChoosing_ = false;
  UIManager::uiManager->SetChildClosePannel(pannel);
  if (const Ref<Animator> animator = skill.object().get<Animator>()) animator->setTrigger("LevelUp");
  AudioControl::me->GoGUIAudio("levelUp");
}

}  // namespace game
