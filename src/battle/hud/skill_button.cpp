/*
 * Takes a skill button from ready to armed to locked and back. At the start it copies the numbers
 * of its table row into fields of its own, which may change during the battle. arm creates
 * inSkillImage, whose existence marks this button as the armed one; frame then moves it with the
 * pointer until it is fired or cancelled. OverSet starts the lock and countDown ends it. The flag
 * b_userSkillPointer is shared by all buttons, so a click on any of them while one is armed only
 * cancels.
 */
#include "battle/hud/skill_button.h"

#include <cmath>

#include "battle/field/game_manager.h"
#include "battle/field/map_cube_parent.h"
#include "battle/hud/ui_alter_choices.h"
#include "battle/hud/upgrade_panel.h"
#include "content/bundle_manager.h"
#include "data/state/roster_state.h"
#include "data/state/run_state.h"
#include "data/tables.h"
#include "engine/anim/animator.h"
#include "engine/base/text.h"
#include "engine/ui/input.h"
#include "engine/ui/ui.h"
#include "features/commands/command_text.h"
#include "rules/commands.h"
#include "ui/audio_control.h"
#include "ui/key_strings.h"
#include "ui/lg.h"
#include "ui/ui_manager.h"

namespace game {

BEHAVIOUR(SkillButton) {
  FIELD(_slotID);
  FIELD(icon);
  FIELD(tx_Count);
  FIELD(tx_Timr);
  FIELD(lockMask);
  FIELD(tip);
  FIELD(tx_tipName);
  FIELD(tx_tipDes);
  FIELD(tx_tipReady);
  FIELD(haveFreez).optional();
}

namespace {

constexpr float kExplains = 0.4f;  ///< seconds that the pointer stays

const Color kLocked = Color::hex(0xFFFFFF).faded(0.4f);

Ref<Object> pattern(const std::string& name) {
  // Both an empty name and "0" mean that there is no pattern.
  if (name.empty() || name == "0") return {};
  return BundleManager::me->LoadPrefabAB("battle_mine", lowerCase(name) + ".prefab", 1);
}

}  // namespace

void SkillButton::started() {
  // _slotID has to be set by now; anything but 0 takes the second skill.
  _dataLine = _slotID == 0 ? RosterState::me->_userSkill_ID1 : RosterState::me->_userSkill_ID2;
  skillData = (*Tables::me->dataSkillM)[_dataLine];
  b_isBeiDong = IsBeiDong(_dataLine);
  GameManager::gameManager->skillButtons.push_back(*this);
  UI_AlterChoices::me->skills.at(std::size_t(_slotID)) = *this;

  icon->sprite = skillData.icon;
  skillImage = pattern(skillData.skillImage);
  clickAudio = pattern(skillData.clickAudio);
  attackAudio = pattern(skillData.attackAudio);
  floats = skillData.floats;
  lockTime = saveOldLockTime = skillData._lockTime;
  _countMax = skillData._maxCount;
  CountChange();
}

void SkillButton::CountChange() {
  tx_Count->object().parent()->setActive(_countMax > 0);
  // Shows the uses that are left: 1 used of 3 reads "2/3". With a maximum of 0 the whole counter
  // is hidden.
  tx_Count->text = std::to_string(_countMax - _count) + "/" + std::to_string(_countMax);
  showWhetherReady();
}

void SkillButton::showWhetherReady() const {
  // A skill that works all the time is never ready, yet it keeps its full colour so that it
  // doesn't look locked.
  icon->tint = isReady() || b_isBeiDong ? Color() : kLocked;
}

void SkillButton::pointerEntered(const Pointer& pointer) {
  if (pointer.moved != Vec2(0)) rested_ = 0;  // else the button has come to the pointer, with the battle
}

void SkillButton::pointerDown(const Pointer&) {
  rested_ = 0;
  tip->setActive(false);
}

void SkillButton::pointerUp(const Pointer&) {
  // The tip stays as it is, because pointerClicked takes a visible tip as the sign of a long
  // press.
  rested_ = -1;
}

void SkillButton::pointerLeft(const Pointer&) {
  rested_ = -1;
  tip->setActive(false);
}

void SkillButton::explain() {
  if (rested_ < 0) return;
  // Real time, so the tip also appears while the battle stands still.
  rested_ += gameClock().realDelta();
  if (rested_ < kExplains) return;
  tip->setActive(true);
  tx_tipName->text = LG::St(skillData.skillName);
  // A copy takes the raised numbers for the text, so skillData keeps those of the table.
  SkillDataClass now = skillData;
  now.floats = floats;
  now._maxCount = _countMax;
  tx_tipDes->text =
      commandText(_dataLine, now, {.damage = _upDamageP, .slowing = _upSlowPercent, .holds = _upAtkCount});
  // While locked, the rest is rounded up: 20 seconds with 12.3 passed tell 8. Otherwise the full
  // lock time is told.
  const float ready = buttonLock ? std::ceil(lockTime - timer) : KeyStrings::FloatFixLast(lockTime, 1);
  tx_tipReady->text = b_isBeiDong ? "" : KeyStrings::ReplaceF1(LG::St("L_command_ready"), LG::Number(ready));
}

void SkillButton::pointerClicked(const Pointer&) {
  // This click ends a reading of the tip and must neither arm nor cancel anything.
  if (tip->active()) return tip->setActive(false);
  const auto tell = [](const char* term, int toast) {
    UIManager::uiManager->CallPrompt(LG::St(term), toast);
  };
  if (GameManager::b_userSkillPointer) {
    CancelAll();
  } else if (b_isBeiDong) {
    tell(BattleBonuses::OFFUserSkill() ? "L_b_tip_notinclash" : "L_b_tip_isbeidong", kStrongToast);
  } else if (buttonLock) {
    return;
  } else if (_count < _countMax) {
    arm();
  } else {
    tell("L_b_tip_ismax", kPlainToast);
  }
}

void SkillButton::arm() {
  GameManager::b_userSkillPointer = true;
  world().ui().showsAnother(object());  // from now on it puts the skill away
  GameManager::gameManager->upgradeTankPanel->CloseUpgradePannel();
  // Flag and picture belong together: CancelSkill does nothing without the picture and would then
  // leave the flag set.
  inSkillImage = world().copy(skillImage, GameManager::canvasBG->object());
  object().get<Animator>()->setTrigger("Selected");
  AudioControl::me->GoAuodio(clickAudio);
  // The road goes before the other places; ground and table together light all of them.
  if (skillData.b_roadLight) {
    MapCubeParent::me->lightRoad();
  } else if (skillData.b_groundLight) {
    MapCubeParent::me->SetLight(skillData.b_tableLight ? Place::All : Place::Ground);
  } else if (skillData.b_tableLight) {
    MapCubeParent::me->SetLight(Place::Table);
  }
}

void SkillButton::CancelSkill() {
  // Lets CancelAll call this on each button, as only the armed one has a picture.
  if (!inSkillImage) return;
  inSkillImage->destroy();
  inSkillImage = nullptr;
  GameManager::b_userSkillPointer = false;
  GameManager::aimingEnded = gameClock().frame();
  GameManager::gameManager->HideRangeMesh();
  object().get<Animator>()->setTrigger("Normal");
  MapCubeParent::me->ResetLight();
}

void SkillButton::CancelAll() {
  for (const Ref<SkillButton>& button : GameManager::gameManager->skillButtons) button->CancelSkill();
}

void SkillButton::OverSet() {
  CancelSkill();
  // The timer needs no reset here, because countDown leaves it at 0 when a lock ends.
  buttonLock = true;
  showWhetherReady();
  lockMask->object().setActive(true);
  tx_Timr->object().setActive(true);
}

void SkillButton::frame() {
  explain();
  if (inSkillImage) SkillModelPosition();
  if (buttonLock && !RunState::gamePause) countDown();
}

void SkillButton::SkillModelPosition() {
  const Input& input = world().input();
  // Comes before the shot, so a cancelling press or a pause wins over a firing press in the same
  // frame.
  if (input.buttonDown(1) || gameClock().timeScale() <= 0 || RunState::gamePause) return CancelSkill();
  inSkillImage->setAnchoredPosition(input.pointer());
  showReach();
  if (input.buttonDown(0)) fire();
}

void SkillButton::countDown() {
  timer += gameClock().delta();
  // After 5 of 20 seconds the mask is three quarters full and the label reads 15. lockTime is read
  // anew each frame, so a change takes effect during a running lock.
  lockMask->fill = 1 - timer / lockTime;
  tx_Timr->text = std::to_string(int(lockTime - timer));
  if (timer < lockTime) return;
  timer = 0;
  buttonLock = false;
  showWhetherReady();
  lockMask->object().setActive(false);
  tx_Timr->object().setActive(false);
  object().get<Animator>()->setTrigger("Awake");
}

}  // namespace game
