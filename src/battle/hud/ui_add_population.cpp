/*
 * Sells room for more heroes and shows how much of it is taken. About once a second of game time
 * frame() looks whether the gold covers the price; then the purchase is made by itself, or the
 * button moves and a sound tells the player once. Both ways of buying end in AddPop(), which takes
 * the gold, raises the cap and earns a choice in UI_AlterChoices if a skill can still get better.
 * The price depends on _level, so what is displayed has to be renewed after each purchase.
 */
#include "battle/hud/ui_add_population.h"

#include <algorithm>

#include "battle/field/game_manager.h"
#include "battle/hud/ui_alter_choices.h"
#include "data/state/levels_state.h"
#include "data/state/run_state.h"
#include "data/tables.h"
#include "engine/ui/ui.h"
#include "rules/battle_economy.h"
#include "rules/general_rows.h"
#include "ui/audio_control.h"
#include "ui/box_parts.h"
#include "ui/lg.h"
#include "ui/sounds.h"
#include "ui/ui_manager.h"

namespace game {

BEHAVIOUR(UI_AddPopulation) {
  FIELD(tx_nowAmount);
  FIELD(tx_maxAmount);
  FIELD(tx_needGold);
  FIELD(tx_gain);
  FIELD(im_fill);
  FIELD(btn_addPop);
  FIELD(tipPopUp);
  FIELD(tipPopUp_tx_old);
  FIELD(tipPopUp_tx_new);
  FIELD(tipsPopulationPannel);
  ACTION(AddPopulation);
}

namespace {

constexpr float kWithoutButton = 310, kGoldOnly = 156;                   ///< widths
constexpr float kRisenShown = 3, kNoRoomAfter = 0.6f, kNoRoomShown = 1;  ///< seconds

/// Why a hero of that population doesn't fit, where the player sees no numbers.
std::string numbersOf(int cost) {
  const GameManager& battle = *GameManager::gameManager;
  std::string text = LG::St("L_hud_full_unsold");
  text = KeyStrings::ReplaceF1(text, std::to_string(battle._popNow));
  text = KeyStrings::ReplaceF2(text, std::to_string(battle._popMax));
  return KeyStrings::ReplaceF3(text, std::to_string(cost));
}

}  // namespace

void UI_AddPopulation::started() {
  const bool isNew = GameManager::IsNewGame();  // the first levels are about placing heroes
  // In a new game the amounts disappear along with the button and the box shrinks to 156; where
  // nothing is sold they stay, in a box of 310.
  if (isNew || !sells()) {
    btn_addPop->object().setLocalScale({0, 0, 0});
    tx_nowAmount->object().parent()->setActive(!isNew);
    object().setRectSize({isNew ? kGoldOnly : kWithoutButton, object().rectSize().y});
  }
  showPrice();
}

bool UI_AddPopulation::buysByItself() const {
  return RunState::b_autoAlterChoice || UI_AlterChoices::me->AllIsBeiDong();
}

bool UI_AddPopulation::sells() const {
  return sellsPopulation(LevelsState::me->levelMode);
}

bool UI_AddPopulation::neverBought() const {
  return sells() && !GameManager::IsNewGame() && _level == 0;
}

int UI_AddPopulation::price() const {
  const auto& constants = *Tables::me->dataMyM;
  return populationPrice(constants[kFirstPopulationPrice]._count, constants[kPopulationPriceStep]._count,
                         _level);
}

void UI_AddPopulation::showPrice() {
  tx_gain->text = "+" + std::to_string(kPopulationStep);
  tx_needGold->text = "/" + (sells() ? std::to_string(price()) : "∞");
  SetImageFill(GameManager::gameManager->_gold);
}

void UI_AddPopulation::SetImageFill(int gold) {
  // The division is done in floats, as whole numbers would give 0 until the price is reached: 150
  // gold of 200 fill 0.75. More gold than needed stays at 1.
  im_fill->fill = sells() ? std::clamp(float(gold) / float(price()), 0.f, 1.f) : 0;
  showReady(btn_addPop, gold >= price(), "button secondary");
}

void UI_AddPopulation::frame() {
  const GameManager& battle = *GameManager::gameManager;
  tx_nowAmount->text = std::to_string(battle._popNow);
  tx_maxAmount->text = "/ " + std::to_string(battle._popMax);
  if (!RunState::gamePause) _timr += gameClock().delta();
  if (_timr < 1) return;
  // Takes one second off instead of starting from 0, so that the rest counts for the next look:
  // 1.02 leaves 0.02.
  _timr -= 1;
  if (sells() && battle._gold >= price()) checkReady();
}

void UI_AddPopulation::checkReady() {
  if (buysByItself()) return AddPop();
  // The exchange sets the flag and returns what it was, so only the first look gets past here
  // until AddPopulation() clears it. In a new game the flag isn't touched.
  if (GameManager::IsNewGame() || std::exchange(b_aniDoing, true)) return;
  btn_addPop->object().get<Animator>()->setTrigger("Awake");
  AudioControl::me->GoGUIAudioFormChild(sounds::kLearned);
}

void UI_AddPopulation::AddPopulation() {
  if (!sells()) return;
  if (GameManager::gameManager->_gold < price()) {
    return UIManager::uiManager->CallPrompt(LG::St("L_nozsdian"), kPlainToast);
  }
  // While purchases are made by themselves, checkReady() does the buying and a press adds none.
  if (buysByItself()) return;
  AddPop();
  world().ui().showsAnother(btn_addPop->object());  // a dearer one
  // Has to follow AddPop(): that counts the choice as earned, and opening it takes it off the
  // count again. The other way round it would stay counted after it was made.
  UI_AlterChoices::me->AlterChoiceSet();
  btn_addPop->object().get<Animator>()->setTrigger("Wait");
  b_aniDoing = false;
}

void UI_AddPopulation::AddPop() {
  GameManager& battle = *GameManager::gameManager;
  // Both are read before anything changes: price() rises with _level, and the tip needs the old
  // cap.
  const int paid = price(), before = battle._popMax;
  ++_level;
  battle.GoldChange(true, paid);
  battle.MaxPopAdd(kPopulationStep);
  showPrice();
  tipPopUp_tx_old->text = std::to_string(before);
  tipPopUp_tx_new->text = std::to_string(battle._popMax);
  // The tip about missing room no longer holds. Its routine is the one that would hide it, so once
  // that is stopped it has to be hidden by hand.
  co_ShowObject.stop();
  tipsPopulationPannel->setActive(false);
  tipPopUp->setActive(true);
  // A second purchase within the three seconds would otherwise lose its tip when the first one's
  // time is up.
  risen_.stop();
  risen_ = later(kRisenShown, [this] { tipPopUp->setActive(false); });
  UI_AlterChoices& choices = *UI_AlterChoices::me;
  if (!choices.hasOffers()) return;
  // Counted even when no button appears: after a purchase by hand with no choice open,
  // AddPopulation() opens this one straight away.
  ++choices._alterCount;
  // A choice that is still open is made first
  if (RunState::b_autoAlterChoice || choices.isChoosing()) choices.btn_callAlter->object().setActive(true);
}

void UI_AddPopulation::MaxPopAni() {
  tx_maxAmount->object().parent()->get<Animator>()->setTrigger("Up");
}

void UI_AddPopulation::PopNotEnoughTips(int cost) {
  tx_maxAmount->object().parent()->get<Animator>()->setTrigger("NotEnough");
  // The amounts shake in any case, but the text gives way to the tip that the cap has just risen.
  if (!sells() || tipPopUp->active()) return;
  Label& why = *tipsPopulationPannel->getBelow<Label>();
  if (GameManager::IsNewGame()) {
    why.text = numbersOf(cost);
  } else if (GameManager::gameManager->_gold < price()) {
    why.text = KeyStrings::ReplaceF1(LG::St("L_hud_full_dear"), std::to_string(price()));
  } else {
    why.text = "L_hud_full";
  }
  const float reading = std::max(kNoRoomShown, KeyStrings::readingTime(why.shownText()));
  // Another hero who doesn't fit starts the wait of 0.6 seconds again, and the old routine can't
  // hide the new text too early.
  co_ShowObject.stop();
  co_ShowObject = start([this, reading]() -> Routine {
    co_await realSeconds(kNoRoomAfter);
    tipsPopulationPannel->setActive(true);
    co_await realSeconds(reading);
    tipsPopulationPannel->setActive(false);
  });
}

}  // namespace game
