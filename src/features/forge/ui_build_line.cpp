/*
 * Shows one bench from the player's record and sends what the player does with it to the service.
 * The state is never stored here: status works it out from the record, the won levels and the
 * clock, and AwakeSet redraws everything from it. Actions follow one path: check what the player
 * owns, ask the player where something is to be paid, ask the service, then redraw all benches
 * through UI_Build::SetBuildData. While a take or a new job is under way, waits_ hides the buttons
 * for these on the bench.
 */
#include "features/forge/ui_build_line.h"

#include "backend/ask.h"
#include "backend/calls/forge.h"
#include "data/state/items_state.h"
#include "data/state/levels_state.h"
#include "data/state/store_state.h"
#include "data/tables.h"
#include "engine/base/log.h"
#include "engine/content/description.h"
#include "engine/ui/ui.h"
#include "features/bag/ui_bag.h"
#include "features/forge/ui_build.h"
#include "features/forge/ui_build_set.h"
#include "features/forge/ui_build_speed_up.h"
#include "features/social/ui_chat_barrage.h"
#include "features/weapons/ui_weapon_bag.h"
#include "features/weapons/ui_weapon_edit.h"
#include "lobby/lobby_manager.h"
#include "lobby/ui_level.h"
#include "rules/item_rows.h"
#include "rules/levels.h"
#include "rules/times.h"
#include "ui/audio_control.h"
#include "ui/box_parts.h"
#include "ui/lg.h"
#include "ui/resting_button.h"
#include "ui/sounds.h"
#include "ui/ui_get_way.h"
#include "ui/ui_manager.h"
#include "ui/ui_pop_com.h"
#include "ui/ui_pop_show_item.h"

namespace game {

namespace {

constexpr float kOffer = 20;  ///< seconds; its price falls meanwhile

std::string counted(const char* one, const char* more, int count) {
  // Zero takes the plural text, with the number filled in.
  return count == 1 ? LG::St(one) : KeyStrings::ReplaceF1(LG::St(more), std::to_string(count));
}
std::string reelsText(int count) {
  return counted("L_forge_reel", "L_forge_reels", count);
}
std::string diamondsText(int count) {
  return counted("L_forge_diamond", "L_clash_diamonds", count);
}

std::string asksFor(const char* question, const std::string& price) {
  return LG::St(question) + LG::St("L_tip_budxuyao") + "<color=#69FF5D>" + price + "</color>";
}

std::string priceText(const FinishPrice& price) {
  // A price of nothing at all also ends here and reads as zero reels. With 3 reels and 10 diamonds
  // both tests fail, and the two texts are joined.
  if (price._useDiamond == 0) return reelsText(price._useTimeReel);
  if (price._useTimeReel == 0) return diamondsText(price._useDiamond);
  return KeyStrings::ReplaceF2(KeyStrings::ReplaceF1(LG::St("L_price_both"), reelsText(price._useTimeReel)),
                               diamondsText(price._useDiamond));
}

bool isWon(const ForgeLock& lock) {
  return LevelsState::me->dic_levelOpen.contains(lock.unlockLevelID);
}

}  // namespace

BEHAVIOUR(UI_BuildLine) {
  FIELD(tx_number);
  FIELD(im_qulity);
  FIELD(icon);
  FIELD(btn_product);
  FIELD(tx_what);
  FIELD(tx_des);
  FIELD(status_making);
  FIELD(tx_makingTime);
  FIELD(tx_wholeTime);
  FIELD(slider_making);
  FIELD(btn_toOver);
  FIELD(tx_needReels);
  FIELD(status_idleFront);
  FIELD(tx_queued);
  FIELD(status_makeOver);
  FIELD(btn_takeAll);
  FIELD(redPoint);
  FIELD(status_readyMake);
  FIELD(btn_callSet);
  FIELD(status_lock);
  FIELD(btn_unlock);
  FIELD(tx_unlock);
  FIELD(status_waitSever);
  FIELD(chosen);
  ACTION(BtnCallSet);
  ACTION(BtnToOverMake);
  ACTION(TakeItem);
  ACTION(ShowProduct);
  ACTION(UnlockPop);
}

const ForgeLine& UI_BuildLine::dic_thisLineData() const {
  const StoreState& save = *StoreState::me;
  // This refers to the live record, not to a copy, so callers see the change as soon as the state
  // is updated.
  return (isDevice ? save.dicDevice_biuLine_buildBox : save.dicWea_biuLine_buildBox)[std::size_t(_buildLine)];
}

float UI_BuildLine::secondsLeft() const {
  const ForgeLine& line = dic_thisLineData();
  // Without a running job the start time and length are not looked at.
  if (line.status != ForgeStatus::making) return 0;
  return forgeSecondsLeft(line.startTime, line.makeMinutes, gameClock().utcNow());
}

ForgeStatus UI_BuildLine::status() const {
  // The record may still say "making" when the time is up, so the seconds left go in as well. Use
  // this rather than the status field to decide what a bench shows or allows.
  return forgeStatus(dic_thisLineData().status, isWon(UI_Build::lockOf(*this)), secondsLeft());
}

void UI_BuildLine::AwakeSet(bool countsDown) {
  const ForgeStatus now = status();
  // Called with each redraw; tellOver itself sees to it that the service hears of a job only once.
  tellOver();
  tx_number->text = std::to_string(_buildLine + 1);
  SetStatusActive(now, countsDown);
  showWhat(now);
  if (now == ForgeStatus::making) showTime();
  if (now == ForgeStatus::lock) showLock();
  // Has to stay last, since showWhat, showTime and showLock write to the same label and would
  // replace the waiting text.
  if (waits_) tx_des->text = LG::St(now == ForgeStatus::over ? "L_tip_buddasao" : "L_tip_budcheckq");
}

/// Tasks count it then.
void UI_BuildLine::tellOver() {
  const ForgeLine& line = dic_thisLineData();
  // The start time serves as the name of the job. It is noted before the call, so the redraws that
  // follow every second don't send it again, while a new job with another start time gets through.
  if (line.status != ForgeStatus::making || secondsLeft() > 0 || line.startTime == toldOver_) return;
  toldOver_ = line.startTime;
  const int passed = int(gameClock().utcNow().secondsSince(timeOf(line.startTime)));
  log::info(UI_Build::me->iAmOpen ? "时间到了~~~开始获取数据！！！！！！！！！！"
                                  : "结束打造中状态，现在立刻完成打造，_passTime：" + std::to_string(passed) +
                                        ",需要打造时长：" + std::to_string(line.makeMinutes * 60));
  // "false" and two zeros: time has ended the job and nothing is paid. OverMakeToServer sends the
  // same call with "true" and the price.
  tell(calls::BuildFinish{myType(), std::to_string(_buildLine), "false", "0", "0"}, *this);
}

void UI_BuildLine::SetStatusActive(ForgeStatus now, bool countsDown) {
  const bool isMaking = now == ForgeStatus::making;
  status_waitSever->setActive(waits_);
  status_making->setActive(isMaking && countsDown);
  status_idleFront->setActive(isMaking && !countsDown);
  // Hidden while the service is asked, so the product can't be taken a second time meanwhile.
  status_makeOver->setActive(now == ForgeStatus::over && !waits_);
  status_readyMake->setActive(now == ForgeStatus::open);
  // Whether the bench is set up is read back from its ring, which SetChosen switches; there is no
  // separate flag for it.
  btn_callSet->object().setActive(!waits_ && !chosen->activeSelf());
  status_lock->setActive(now == ForgeStatus::lock);
  redPoint->setActive(now == ForgeStatus::over);
}

void UI_BuildLine::showWhat(ForgeStatus status) {
  const bool hasProduct = status == ForgeStatus::making || status == ForgeStatus::over;
  icon->object().setActive(hasProduct);
  // Only weapons have a detailed view to open.
  btn_product->object().setActive(hasProduct && !isDevice);
  if (hasProduct) return IconReset(status);
  const bool isFree = status == ForgeStatus::open;
  im_qulity->shape = "cell empty";
  tx_what->color = Color();
  tx_what->text = LG::St(isFree ? "L_forge_idle" : "L_forge_locked");
  tx_des->text = !isFree ? "" : LG::St(isDevice ? "L_forge_idle_case" : "L_forge_idle_des");
  btn_callSet->object().getBelow<Label>()->text = LG::St(isDevice ? "L_forge_open" : "L_budstart");
}

void UI_BuildLine::IconReset(ForgeStatus status) {
  const ForgeLine& line = dic_thisLineData();
  const std::string finished = "<color=confirm>" + LG::St("L_forge_finished") + "</color>";
  int quality = 0;
  if (isDevice) {
    // For a device the key is just the number of an item row.
    const ItemDataClass& item = (*Tables::me->dataItemM)[std::stoi(line.overKey)];
    quality = int(item.quality);
    icon->sprite = item.icon;
    tx_what->text = LG::St(item.name);
    tx_des->text = finished + "<br>" + LG::St(item.des);
  } else {
    // For a weapon the key is a list: first the weapon row, then the quality. A shorter list makes
    // at() throw.
    const std::vector<int> key = KeyLists::StringToIntList(line.overKey);
    const WeaponDataClass& weapon = (*Tables::me->dataWeaponM)[key.at(0)];
    quality = key.at(1);
    // During the job only the picture of the weapon type is shown; that of the weapon itself
    // appears when it is over.
    icon->sprite = status == ForgeStatus::making ? Lookups::WeaponTypeSprite(weapon.typeID)
                                                 : Lookups::GetWeaponSprite(weapon.headCath);
    tx_what->text = LG::St(weapon.name);
    tx_des->text = finished + "<br>" + Lookups::WeaponTypeName(weapon.typeID);
  }
  im_qulity->shape = "cell quality " + std::to_string(quality);
  tx_what->color = Lookups::QualityColor(quality);
}

void UI_BuildLine::showTime() {
  const int minutes = dic_thisLineData().makeMinutes;
  const float left = secondsLeft();
  // Kept for BtnToOverMake, so a press is judged by the same number of reels that the button
  // shows.
  _needTimeReel = RefereshNeedDiamond(left);
  // Removes the "finished" line that IconReset has just written, as it does so for running jobs
  // too.
  tx_des->text = "";
  tx_makingTime->text = KeyStrings::GetRealTime(left);
  tx_wholeTime->text = KeyStrings::ReplaceF1(LG::St("L_forge_of"), std::to_string(minutes));
  tx_queued->text = KeyStrings::ReplaceF1(LG::St("L_forge_queued"), std::to_string(minutes));
  // The bar fills up as time passes: with 30 minutes in all and 450 seconds left it stands at 1 -
  // 450 / 1800 = 0.75.
  slider_making->set(1 - left / float(minutes * 60));
  tx_needReels->text = _needTimeReel == 0 ? LG::St("L_free") : reelsText(_needTimeReel);
}

void UI_BuildLine::showLock() {
  const ForgeLock lock = UI_Build::lockOf(*this);
  // A price of zero means that the bench can't be bought but opens with a level; then the button
  // is hidden and the level is named.
  const bool hasPrice = lock._unlockDiamond > 0;
  btn_unlock->object().setActive(hasPrice);
  tx_unlock->text = std::to_string(lock._unlockDiamond);
  showReady(btn_unlock, owned(kDiamonds) >= lock._unlockDiamond, "button secondary");
  const int level = levelNumber(lock.unlockLevelID);
  tx_des->text = hasPrice            ? LG::St("L_forge_bought")
                 : kTower.has(level) ? levelName(level)
                                     : KeyStrings::ReplaceF1(LG::St("L_tonguanf1"), levelName(level));
}

void UI_BuildLine::StartCounting(int seconds) {
  // An earlier wait is dropped first, so that two of them never work on the same button.
  counting_.stop();
  if (status() == ForgeStatus::making) {
    counting_ = start(restButton(*this, btn_toOver, seconds, "L_likewancheng"));
  }
}

void UI_BuildLine::ShowWaiting(bool waits) {
  waits_ = waits;
  // Redraws all benches, not just this one, and so also applies the new flag.
  UI_Build::me->SetBuildData();
}

void UI_BuildLine::SetChosen(bool isChosen) {
  chosen->setActive(isChosen);
  // Set here directly, by the same rule as in SetStatusActive, so the button need not wait for the
  // next redraw.
  btn_callSet->object().setActive(!waits_ && !isChosen);
}

void UI_BuildLine::BtnCallSet() {
  UI_BuildSet::me->CallMe(*this);
}

void UI_BuildLine::BtnToOverMake() {
  UI_BuildSpeedUp& reels = *UI_BuildSpeedUp::me;
  // Nothing to pay, so there is no question either.
  if (_needTimeReel == 0) return OverMake();
  const bool isOpenHere = reels.Opening && reels.selcBuildLine == Ref<UI_BuildLine>(*this);
  // The first press opens the choice of reels. A second press on the same bench, or a player
  // without reels, leads to the offer to end the job outright.
  if (isOpenHere || owned(kTimeReels) < 1) return OverMakeCheckItem();
  reels.CallMe(*this);
  world().ui().showsAnother(btn_toOver->object());  // it asks for diamonds from now on
}

void UI_BuildLine::OverMakeCheckItem() {
  // Reels that the player owns count towards the price; what they don't cover is in diamonds.
  const FinishPrice price = OverMakeCheckSet(secondsLeft(), owned(kTimeReels));
  if (owned(kDiamonds) < price._useDiamond) {
    UI_GetWay::me->CallSetMe(kDiamonds);
    return UIManager::uiManager->CallPrompt(LG::St("L_tip_no20"), kStrongToast);
  }
  const std::string text = asksFor("L_tip_budlike", priceText(price));
  UI_PopCom::me->Ask(text, LG::St("L_likewancheng"), *this, [this] { OverMake(); });
  co_checkOverMake.stop();
  // The price falls while the question stands, so it is withdrawn after a while. The text is
  // compared because the dialog is shared and may show another question by then.
  co_checkOverMake = later(kOffer, [text] {
    if (UI_PopCom::me->b_iAmOpen && UI_PopCom::me->tx_des->text == text) UI_PopCom::me->BtnCloseSet();
  });
}

void UI_BuildLine::OverMake() {
  co_checkOverMake.stop();
  // Worked out afresh and not taken from the question: time has gone on since, and the price with
  // it.
  OverMakeToServer(OverMakeCheckSet(secondsLeft(), owned(kTimeReels)));
}

void UI_BuildLine::OverMakeToServer(const FinishPrice& price) {
  const calls::BuildFinish call{myType(), std::to_string(_buildLine), "true",
                                std::to_string(price._useTimeReel), std::to_string(price._useDiamond)};
  const auto over = [] {
    UI_BuildSpeedUp::me->CloseMe();
    AudioControl::me->GoGUIAudioFormChild(sounds::kFinished);
    UI_Build::me->SetBuildData();
  };
  ask(call, *this, over, {.doing = LG::St("L_tip_budjjwcdz")});
}

void UI_BuildLine::BuildTimeUp(int count) {
  const auto over = [this] {
    UI_Build::me->SetBuildData();
    // Does nothing if the reels have ended the job, since only a running one has a finish button
    // to rest.
    StartCounting(1);
  };
  ask(calls::BuildTimeUp{std::to_string(count), myType(), std::to_string(_buildLine)}, *this, over,
      {.doing = LG::St("L_tip_upspeeding")});
}

void UI_BuildLine::TakeItem() {
  // Only weapons need room in the bag, so devices skip this test.
  if (!isDevice && UI_Bag::ChcekWeaponIsFull()) {
    return UIManager::uiManager->CallPrompt(LG::St("L_tip_bagfull"), kStrongToast);
  }
  // Both answers below have to take this back, or the bench would go on waiting.
  ShowWaiting(true);
  ask(calls::TakeBuildItem{myType(), std::to_string(_buildLine)}, *this,
      [this](const Rewards& taken) { Cloud_TakeItemOverSet(taken); },
      {.refused =
           [this](const std::string& term) {
             ShowWaiting(false);
             showRefusal(term);
           },
       .doing = isDevice ? LG::St("L_tip_budopeing") : ""});
}

void UI_BuildLine::Cloud_TakeItemOverSet(const Rewards& taken) {
  ShowWaiting(false);
  // The emptied bench can be offered now; a bench that is already set up and still open keeps its
  // place.
  UI_Build::me->SetUpNext();
  AudioControl::me->GoGUIAudioFormChild(sounds::kPanel);
  for (const std::string& key : taken.weapons) {
    UI_WeaponBag::me->MarkNew(key);
    UI_ChatBarrage::me->TellMade(1, key);
  }
  if (!isDevice) return UIManager::uiManager->CallPrompt(LG::St("L_tip_itemgobag"), kStrongToast);
  UI_PopShowItem::me->CallItemShowCom(rewardsIn(taken), "", LG::St("L_queding"));
}

void UI_BuildLine::ShowProduct() {
  const ForgeLine& line = dic_thisLineData();
  LobbyManager::me->ui_WeaponEdit->CallAndResetWeaponEdit_InputData(line.overKey, line.weapon.attributes, {},
                                                                    {});
}

void UI_BuildLine::UnlockPop() {
  const int price = UI_Build::lockOf(*this)._unlockDiamond;
  if (owned(kDiamonds) < price) {
    UI_GetWay::me->CallSetMe(kDiamonds);
    return UIManager::uiManager->CallPrompt(LG::St("L_tip_no20"), kPlainToast);
  }
  UI_PopCom::me->Ask(asksFor("L_tip_budunlock", diamondsText(price)), LG::St("L_jiesuo"), *this, [this] {
    ask(calls::UnlockBuildLine{myType(), std::to_string(_buildLine)}, *this, [] {
      // The redraw comes first, then the search for a free bench, which can now find this one.
      UI_Build::me->SetBuildData();
      UI_Build::me->SetUpNext();
      UIManager::uiManager->CallPrompt(LG::St("L_tip_chenggongjs"), kStrongToast);
    });
  });
}

}  // namespace game
