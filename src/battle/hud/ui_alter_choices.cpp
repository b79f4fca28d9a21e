#include "battle/hud/ui_alter_choices.h"

#include <algorithm>

#include "battle/field/game_manager.h"
#include "battle/hud/skill_button.h"
#include "battle/raised_attribute.h"
#include "content/bundle_manager.h"
#include "engine/anim/animator.h"
#include "engine/base/random.h"
#include "ui/audio_control.h"
#include "ui/lg.h"
#include "ui/ui_manager.h"

namespace game {

BEHAVIOUR(UI_AlterChoices) {
  for (std::size_t i = 0; i < 2; ++i) {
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

constexpr float kShortestLock = 0.3f;  ///< share of the table's
constexpr float kStrongestCounter = 1.5f;

bool canImprove(const Ref<SkillButton>& skill) {
  return skill && !skill->b_isBeiDong;
}

void shortenLock(SkillButton& skill, float share) {
  skill.lockTime = std::max(skill.lockTime * (1 - share), skill.saveOldLockTime * kShortestLock);
}

void slowMore(SkillButton& skill, float value) {
  if (skill.haveFreez) {
    skill.floats[3] += value;
  } else {
    skill._upSlowPercent = 0.99f;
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
  return std::ranges::all_of(skills, [](const auto& skill) { return skill && skill->b_isBeiDong; });
}

void UI_AlterChoices::AlterChoiceSet() {
  if (isChoosing_ || !hasOffers()) return;
  isChoosing_ = true;
  for (std::size_t i = 0; i < offers.size(); ++i) {
    offers[i].button->object().setActive(canImprove(skills[i]));
    if (canImprove(skills[i])) SetButton(offers[i], skills[i]);
  }
  pannel->setActive(true);
  UIManager::uiManager->SetChildOpenPannel(pannel);
  CheckAlterCount();
}

void UI_AlterChoices::CheckAlterCount() {
  if (_alterCount < 1) return;
  if (--_alterCount == 0) btn_callAlter->object().setActive(false);
}

void UI_AlterChoices::SetButton(Offer& offer, const Ref<SkillButton>& skill) {
  std::vector<const AlterChoiceDataClass*> rows;
  for (const AlterChoiceDataClass& row : dataAlterChoice->Table.Rows) {
    if (row.alterType == AlterType::UserSkill && row._skillD == skill->_dataLine) rows.push_back(&row);
  }
  const AlterChoiceDataClass& choice = *rows.at(std::size_t(chance().whole(0, int(rows.size()))));
  offer.title->text = LG::St(choice.name);
  offer.desc->text = LG::St(choice.description);
  offer.icon->sprite = choice.icon;
  offer.button->onClick.set(*this, [this, skill, type = choice._typeID, value = choice._float] {
    SelectDown(*skill, type, value);
  });
}

void UI_AlterChoices::SelectDown(SkillButton& skill, int typeID, float value) {
  GameManager& battle = *GameManager::gameManager;
  const auto allUnits = [&](int attribute) { battle.SetAllTankToAtt(attribute, value, true, Place::All); };
  switch (typeID) {
    case 0:
      skill._upDamageP += value;
      break;
    case 5:
      skill._upTankDmg += value;
      break;
    case 1:
      shortenLock(skill, value);
      break;
    case 2:
      slowMore(skill, value);
      break;
    case 3:
      skill._upSlowPercent += value;
      break;
    case 4:
      skill._upTankHp += value;
      break;
    case 6:
      skill._countMax += int(value);
      skill.CountChange();
      break;
    case 7:
      battle.MaxPopAdd(int(value));
      break;
    case 8:
      allUnits(kRaisedDamage);
      break;
    case 9:
      allUnits(kRaisedRange);
      break;
    case 10:
      allUnits(kRaisedAttackSpeed);
      break;
    case 12:
      skill._upTankRange += value;
      break;
    case 13:
      skill._upAtkCount += int(value);
      break;
    case 14:
      skill._upTankBuffDmg = std::min(skill._upTankBuffDmg + value, kStrongestCounter);
      break;
    case 15:
    case 16:
    case 17:
    case 18:
      skill.floats[std::size_t(typeID - 15)] += value;
      break;
    default:
      break;
  }
  isChoosing_ = false;
  UIManager::uiManager->SetChildClosePannel(pannel);
  if (_alterCount > 0) AlterChoiceSet();
  if (const Ref<Animator> animator = skill.object().get<Animator>()) animator->setTrigger("LevelUp");
  AudioControl::me->GoGUIAudio("levelUp");
}

}  // namespace game
