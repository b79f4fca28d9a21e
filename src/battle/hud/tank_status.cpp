/*
 * Shows one hero's mark in a battle, with portrait, level, cost and whether it can be placed.
 * SetMarkBox comes first, since the cost and the lock time rest on the record it loads.
 * ButtonFreezeStart locks the mark for a time that frame counts down, while SetDeadMask and
 * SetOFFMask cover it without a countdown. All three draw their cover through showMask.
 */
#include "battle/hud/tank_status.h"

#include <algorithm>

#include "battle/field/game_manager.h"
#include "battle/hud/upgrade_panel.h"
#include "data/save_manager.h"
#include "data/state/run_state.h"
#include "engine/anim/animator.h"
#include "rules/battle_economy.h"
#include "rules/key_lists.h"
#include "ui/lg.h"
#include "ui/lookups.h"

namespace game {

namespace {

constexpr int kShorterLock = 35;  ///< row of the genius table

}  // namespace

BEHAVIOUR(TankStatus) {
  FIELD(im_head);
  FIELD(im_job);
  FIELD(im_mettle);
  FIELD(im_tansfer);
  FIELD(canGoLight);
  FIELD(tooDear);
  FIELD(lockMask);
  FIELD(selectLight);
  FIELD(tx_cost);
  FIELD(level);
  FIELD(name);
  FIELD(lockCount);
}

void TankStatus::SetMarkBox(const std::string& hero) {
  const SaveManager& save = *SaveManager::me;
  chKey = hero;
  _tankLine = BattlePlacement::GetTankline(hero);
  dataTank = (*save.dataTankM)[_tankLine];
  _receviedIdMettle = BattlePlacement::GetCampID(_tankLine);
  const std::vector<int> numbers = KeyLists::StringToIntList(hero);
  // The hero must have an entry with at least one number, the first being the weapon's row; at
  // fails otherwise.
  const int weapon = KeyLists::StringToIntList(save.dic_chKey_WeaKey.at(hero)).at(0);
  // The price is that of hero and weapon together: 12 and 3 make 15. The colour stays as it is.
  ResetCost(dataTank.cost + (*save.dataWeaponM)[weapon].cost, false);

  // The key's second number picks the background, held within 0 to 4, so a 6 takes the picture of
  // 4.
  object().get<Image>()->sprite = Lookups::GetRoleQualityBGSprite(std::clamp(numbers.at(1), 0, 4));
  im_head->sprite = Lookups::GetHeroSmallSprite(dataTank.headCath);
  im_job->sprite = Lookups::GetJobSprite(dataTank._idJob);
  im_job->shape = dataTank.camp == Camp::A ? "tile campA" : "tile campB";
  im_mettle->sprite = Lookups::GetCampSprite(_receviedIdMettle);
  const int* const known = save.dic_ChKey_Level.find(hero);
  // A hero without a saved level counts as level 1.
  level->text = LG::St("L_level") + std::to_string(known ? *known : 1);
  name->text = BattlePlacement::GetChName(hero, _tankLine);
  const std::string* const transfer = save.dic_ChKey_tansfer.find(hero);
  im_tansfer->object().setActive(transfer);
  if (transfer) im_tansfer->sprite = Lookups::GetTansferImage(*transfer);
}

void TankStatus::ResetCost(int newCost, bool downCost) {
  if (downCost) tx_cost->color = Lookups::color_red;
  _cost = newCost;
  tx_cost->text = std::to_string(newCost);
}

bool TankStatus::PopIsMax() const {
  const GameManager& battle = *GameManager::gameManager;
  // Filling the limit exactly is allowed: with 20 at most and 17 taken, a cost of 3 fits and 4
  // doesn't.
  return battle._popNow + _cost > battle._popMax;
}

void TankStatus::CheckShowCanUpLight(int emptyPop) {
  // A ready mark shows exactly one of the two signs, and one that isn't ready shows neither.
  canGoLight->object().setActive(isReady() && emptyPop >= _cost);
  tooDear->setActive(isReady() && emptyPop < _cost);
}

void TankStatus::ButtonFreezeStart(float remainHp) {
  const SaveManager& save = *SaveManager::me;
  // In a clash the hero doesn't come back after a time, so no lock is started.
  if (save.levelMode == LevelMode::ChongTu) return SetDeadMask();
  lockTime = headLockTime(remainHp, dataTank.place, GameManager::geniusDic.at(kShorterLock));
  timer = 0;
  b_buttonLock = true;
  showMask(std::to_string(int(lockTime)), Lookups::color_white);
}

void TankStatus::SetDeadMask() {
  b_dead = true;
  showMask("<size=55%>" + LG::St("L_hud_dead"), Lookups::color_red);
}

void TankStatus::SetOFFMask() {
  b_dead = true;
  showMask("L_hud_off", Lookups::color_white);
}

void TankStatus::showMask(const std::string& text, const Color& color) {
  lockMask->object().setActive(true);
  lockMask->fill = 1;
  lockCount->object().setActive(true);
  lockCount->text = text;
  lockCount->color = color;
  // Both signs go out under the cover, whatever they showed before.
  canGoLight->object().setActive(false);
  tooDear->setActive(false);
}

void TankStatus::frame() {
  // Only the timed lock is counted, and it stands still during a pause.
  if (!b_buttonLock || RunState::gamePause) return;
  timer += gameClock().delta();
  lockMask->fill = 1 - timer / lockTime;
  lockCount->text = std::to_string(int(lockTime - timer));
  if (timer < lockTime) return;
  b_buttonLock = false;
  lockMask->object().setActive(false);
  lockCount->object().setActive(false);
  object().get<Animator>()->setTrigger("Awake");
  // Comes after the lock is cleared, because showMask put the signs out and they have to be worked
  // out again.
  GameManager::gameManager->ShowCanGoHeadLight();
}

void TankStatus::pointerEntered(const Pointer&) {
  selectLight->tint = Lookups::color_white;
}

void TankStatus::pointerLeft(const Pointer&) {
  selectLight->tint = Lookups::color_white.faded(0);
}

void TankStatus::pointerClicked(const Pointer&) {
  if (iAmBackTank) GameManager::gameManager->upgradeTankPanel->ShowUpgradePanel(saveMapcube);
}

}  // namespace game
