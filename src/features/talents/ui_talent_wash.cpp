/*
 * Moves cores between the player's bag and the slots of the hero shown in UI_Talent, one core in
 * each call. OpenSetHead gives the bag its hero, and the bag's signal brings the chosen key to
 * SelectOneTalentBook, which explains it and sets the button. Putting in and taking out meet in
 * Ready_Wash, with kNoCore standing for the side that is not used. The animation shows before the
 * service is asked, and both success and refusal have to hide it again. Success then refreshes the
 * slots and the hero's other displays.
 */
#include "features/talents/ui_talent_wash.h"

#include <algorithm>

#include "backend/ask.h"
#include "backend/calls/talents.h"
#include "backend/client/account_changed.h"
#include "data/save_manager.h"
#include "engine/content/description.h"
#include "features/roster/ui_deportation_ani.h"
#include "features/roster/ui_left.h"
#include "features/roster/ui_recomend_talent.h"
#include "features/roster/ui_team_edit.h"
#include "features/talents/core_icon.h"
#include "features/talents/talent_texts.h"
#include "features/talents/ui_talent.h"
#include "features/talents/ui_talent_book_bag.h"
#include "lobby/lobby_guide_point.h"
#include "lobby/ways_to_grow.h"
#include "rules/item_rows.h"
#include "rules/talents.h"
#include "ui/lg.h"
#include "ui/ui_description_manager.h"
#include "ui/ui_effect_manager.h"
#include "ui/ui_manager.h"
#include "ui/ui_pop_com.h"

namespace game {

namespace {

constexpr int kFitEffect = 2;
constexpr char kTakesOutAfter[] = "1|6";  ///< level

}  // namespace

BEHAVIOUR(UI_TalentWash) {
  FIELD(bag);
  FIELD(tx_des);
  FIELD(tx_nullTip);
  FIELD(btn_goWash);
  ACTION(BtnReadyTalentBackBag);
  ACTION(BtnGoWash);
}

void UI_TalentWash::created() {
  OnlyOne::created();
  bag->changed.add(*this, [this] { SelectOneTalentBook(bag->selectTalentBook); });
  accountChanged.add(*this, [this](const AccountParts& parts) {
    // Account changes also arrive while the bag is closed; only an open one is redrawn, and only
    // when cores or talent levels have changed.
    if (!b_Opening || !(parts.contains("talentBooks") || parts.contains("talents"))) return;
    UI_RecomendTalent::me->BtnCallMe(bag->hero);  // which counts them, too
    bag->Refresh();
  });
}

void UI_TalentWash::OpenSetHead() {
  b_Opening = true;
  // Once set, the flag outlasts closing and opening again; it is cleared when a core has been
  // moved.
  b_guideDoing = b_guideDoing || LobbyGuidePoint::me->isForcing();
  bag->hero = UI_Talent::me->chKey;
  UIManager::uiManager->CloseDescription();
  bag->OpenMeAndActiveAllBooks();
}

void UI_TalentWash::BtnReadyTalentBackBag() {
  // From here on account changes no longer redraw the bag, and BtnGoWash has no core to act on.
  b_Opening = false;
  readyWashTalent.clear();
}

void UI_TalentWash::SelectOneTalentBook(const std::string& talentKey) {
  readyWashTalent = talentKey;
  const bool hasChosen = !readyWashTalent.empty(), isFree = hasFreeTalentSlot(bag->hero);
  tx_nullTip->object().setActive(!hasChosen);
  tx_nullTip->text = !isFree ? "L_core_slotsfull" : bag->grid->childCount() > 0 ? "L_core_choose" : "";
  tx_des->text.clear();
  if (hasChosen) {
    const int row = std::stoi(readyWashTalent);
    tx_des->text = UI_DescriptionManager::GetTalentDes((*SaveManager::me->dataTalent)[row], row,
                                                       talentLevel(row), GetTalentQuality(readyWashTalent));
    UIManager::DotWeenActive(tx_des->object());
    UIManager::DotWeenActive(btn_goWash->object());
  }
  // A core can be chosen and read about while all slots are full, but it can't be put in then.
  btn_goWash->clickable = hasChosen && isFree;
}

bool UI_TalentWash::TalentIsMost(const std::string& washTalentKey) const {
  // A hero without an entry carries nothing, so any core may go in. The comparison is by row
  // alone: with "12|2" in a slot, "12|4" is turned away too.
  const auto* const carried = SaveManager::me->dic_ChKey_TalentID_QualityID.find(UI_Talent::me->chKey);
  if (!carried || !carriesTalent(*carried, std::stoi(washTalentKey))) return false;
  UIManager::uiManager->CallPrompt(LG::St("L_thome_notinsamet"), kLongToast);
  return true;
}

void UI_TalentWash::BtnGoWash() {
  // An empty choice ends silently; for a talent already carried, TalentIsMost has shown the toast
  // itself.
  if (readyWashTalent.empty() || TalentIsMost(readyWashTalent)) return;
  Ready_Wash(calls::kNoCore, readyWashTalent);
}

std::string UI_TalentWash::whyNotDown() {
  // The level is checked before the gold. What comes back is text ready to show, not a term to
  // look up.
  if (!SaveManager::me->dic_levelOpen.contains(kTakesOutAfter)) return LG::St("L_needTG22");
  if (owned(kGold) < kTakeOutGold) return LG::L_tip_nogold;
  return "";
}

void UI_TalentWash::BtnDown() {
  UIManager::uiManager->CloseDescription();
  if (const std::string why = whyNotDown(); !why.empty())
    return UIManager::uiManager->CallPrompt(why, kPlainToast);
  const UI_TalentPoint& slot = *UI_Talent::me->selectTalent;
  // The key is built before the question and copied into its answer, so a selection that changes
  // meanwhile can't change which core is taken out.
  const std::string core = slot.talentID + "|" + std::to_string(slot._qualityID);
  const std::string question =
      KeyStrings::ReplaceF1(LG::St("L_thome_huafeigold"), std::to_string(kTakeOutGold));
  UI_PopCom::me->Ask(question, LG::St("L_queding"), *this,
                     [this, core] { Ready_Wash(core, calls::kNoCore); });
}

void UI_TalentWash::Ready_Wash(const std::string& comesOut, const std::string& goesIn) {
  // One side is a core and the other kNoCore, and the animation needs the core. Taking out "12|3"
  // has kNoCore as goesIn, so comesOut is shown.
  const std::string& moved = goesIn == calls::kNoCore ? comesOut : goesIn;
  UI_DeportationAni::me->ShowMeWash({(*SaveManager::me->dataTalent)[std::stoi(moved)].icon},
                                    {Lookups::GetTalentQualityBG(GetTalentQuality(moved))});
  Cloud_TalentWash(comesOut, goesIn);
}

void UI_TalentWash::Cloud_TalentWash(const std::string& comesOut, const std::string& goesIn) {
  // Copied, because the page may show another hero by the time the answer comes, and the refresh
  // has to be for the hero of the call.
  const std::string hero = UI_Talent::me->chKey;
  const auto refused = [](const std::string& reason) {
    // The animation has been running since before the call, so it has to go before the reason is
    // shown.
    UI_DeportationAni::me->HideMe();
    showRefusal(reason);
  };
  ask(calls::TalentWash{hero, comesOut, goesIn}, *this, [hero] { Cloud_TalentWash_OverSet(hero); },
      {.refused = refused});
}

void UI_TalentWash::Cloud_TalentWash_OverSet(const std::string& hero) {
  UI_DeportationAni::me->HideMe();
  UI_Talent& slots = *UI_Talent::me;
  slots.ResetTalentPannle(hero);
  UI_TeamEdit::me->ResetAtt(hero);
  UI_TeamEdit::me->RefeshHeadTalentMark(hero);
  if (slots.selectTalent)
    UIEffectManager::me->CallUIEffectFrmChild(kFitEffect, slots.selectTalent->object(), 2);
  UI_Left::me->ShowRedPoints();
  // Reading the flag also clears it, so the message comes once. Both directions end here, so a
  // core taken out triggers it as well.
  if (std::exchange(me->b_guideDoing, false))
    UIManager::CallOverPop(LG::St("L_thome_hexinyindao"), LG::St("L_queding"));
}

}  // namespace game
