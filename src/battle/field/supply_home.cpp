/*
 * Keeps the hit points of a supply station and shows them on a bar that follows it on the screen.
 * created fills them, and a routine waits for the GameManager, adds the bonus and makes the bar.
 * SetDamage can come before that: it changes the hit points, and showHp does nothing until there
 * is a bar. At zero the battle is lost through Home.
 */
#include "battle/field/supply_home.h"

#include <algorithm>

#include "battle/field/game_manager.h"
#include "battle/field/home.h"
#include "battle/hud/text_blood_manager.h"
#include "battle/hud/ui_hp_slider.h"
#include "engine/anim/tween.h"
#include "ui/lg.h"

namespace game {

BEHAVIOUR(SupplyHome) {
  FIELD(_allhp);
  FIELD(hpPosition);
  FIELD(homeSlider);
}

namespace {

constexpr int kMoreHitPoints = 34;  ///< row of the genius table
constexpr float kInDanger = 1 / 3.f;
constexpr Vec3 kShake{0.25f, 0, 0};
constexpr float kShakeTime = 0.06f;  ///< seconds
const Color kLost = Color::hex(0xFF9A7A);

}  // namespace

void SupplyHome::created() {
  OnlyOne::created();
  _hp = _allhp;
}

void SupplyHome::started() {
  start(CreatHpSlider());
}

Routine SupplyHome::CreatHpSlider() {
  co_await until([] { return bool(GameManager::gameManager); });
  const int most = int((1 + GameManager::geniusDic.at(kMoreHitPoints)) * float(_allhp));
  // Adds only the difference, so damage taken before stays: 90 of 100 with a bonus of 0.2 becomes
  // 110 of 120.
  _hp += most - _allhp;
  _allhp = most;
  hpSlider = world().copy(homeSlider, GameManager::gameManager->bloodBox)->get<Slider>();
  tx_hp = hpSlider->object().getBelow<Label>();
  showHp();
}

void SupplyHome::frame() {
  if (!hpSlider) return;
  const Vec3 at = GameManager::gameManager->mainCamera->worldToScreen(hpPosition->position());
  hpSlider->object().setAnchoredPosition({at.x, at.y});
}

void SupplyHome::SetDamage(int damage, bool heal) {
  // Healing stops at the full value and damage at 0, so the bar gets a share from 0 to 1.
  _hp = std::clamp(_hp + (heal ? damage : -damage), 0, _allhp);
  showHp();
  const Vec3 over = object().position();  // not over the bar, whose number is read at the same time
  if (heal) {
    if (TextBloodManager::me) TextBloodManager::me->HealTextAni(-float(damage), over);
    return;
  }
  if (TextBloodManager::me) {
    TextBloodManager::me->BloodTextAni(float(damage), LG::St("L_b_bujizhan"), over, kLost);
  }
  const Ref<Object> tents = object().child("tents");
  // The tents jerk aside and come back when the first move ends; the inner call holds its own
  // reference to them.
  tweenLocalPosition(*tents, kShake, kShakeTime, Ease::Linear, [tents] {
    tweenLocalPosition(*tents, {0, 0, 0}, kShakeTime);
  });
  if (_hp < 1) Home::me->Failure();
}

void SupplyHome::showHp() {
  if (!hpSlider) return;
  const float share = float(_hp) / float(_allhp);
  hpSlider->set(share);
  tx_hp->text = std::to_string(_hp) + "/" + std::to_string(_allhp);
  UI_HpSlider& bar = *hpSlider->object().get<UI_HpSlider>();
  // Exactly a third is not yet danger, and healing above it takes the red away again.
  share < kInDanger ? bar.BloodChangeToRed() : bar.BloodChangeToReset();
}

}  // namespace game
