/*
 * Asks the service to raise the core in a hero's slot to the next quality, paid with essence and
 * sometimes other cores. OpenSetHead copies hero, talent, quality and need from the selected slot,
 * and the later steps work from these copies, so it has to run first. Each change in the picker
 * redraws the button, and a press goes through whyNot before the call is sent. The answer starts a
 * routine that plays the effect, closes the panel and refreshes what shows the hero.
 */
#include "features/talents/ui_talent_level_up.h"

#include "backend/ask.h"
#include "backend/calls/talents.h"
#include "data/state/items_state.h"
#include "data/tables.h"
#include "engine/content/description.h"
#include "features/roster/ui_team_edit.h"
#include "features/talents/core_picker.h"
#include "features/talents/talent_texts.h"
#include "features/talents/ui_talent.h"
#include "rules/item_rows.h"
#include "ui/audio_control.h"
#include "ui/box_parts.h"
#include "ui/item_cell.h"
#include "ui/lg.h"
#include "ui/sounds.h"
#include "ui/ui_effect_manager.h"
#include "ui/ui_manager.h"

namespace game {

namespace {

constexpr int kGrowEffect = 0, kDoneEffect = 3;
}  // namespace

BEHAVIOUR(UI_TalentLevelUp) {
  FIELD(im_targtTalent);
  FIELD(im_quality);
  FIELD(im_nextTalent);
  FIELD(im_nextQuality);
  FIELD(tx_targtMaxP);
  FIELD(tx_coreName);
  FIELD(tx_now);
  FIELD(tx_next);
  FIELD(tx_needDes1);
  FIELD(tx_needEXP);
  FIELD(btn_goLevelUp);
  FIELD(picker);
  ACTION(BtnReadyTalentBackBag);
  ACTION(BtnGoLevelUp);
}

void UI_TalentLevelUp::started() {
  picker->changed.add(*this, [this] { showButton(); });
}

void UI_TalentLevelUp::OpenSetHead() {
  const UI_TalentPoint& slot = *UI_Talent::me->selectTalent;
  UIManager& ui = *UIManager::uiManager;
  ui.CloseDescription();
  // Both refusals leave before any member is written or the panel opens. The first also keeps
  // quality_ + 1 below from going past the finest quality.
  if (slot._qualityID >= kFinestCore) return ui.CallPrompt(LG::St("L_core_isfinest"), kLongToast);
  if (slot._nowPoint >= kCoreLimit) return ui.CallPrompt(LG::St("L_core_limit"), kLongToast);

  hero_ = UI_Talent::me->chKey;
  talent_ = slot.talentID;
  quality_ = slot._qualityID;
  // Worked out once at opening, so that the tips, the picker's filter and whyNot all go by the
  // same figures.
  need_ = coreNeed(quality_, slot._nowPoint);
  const int row = std::stoi(talent_);
  const TalentDataClass& talent = (*Tables::me->dataTalent)[row];
  im_targtTalent->sprite = im_nextTalent->sprite = talent.icon;
  im_quality->sprite = Lookups::GetTalentQualityBG(quality_);
  im_nextQuality->sprite = Lookups::GetTalentQualityBG(quality_ + 1);
  tx_targtMaxP->text = LG::St("L_level") + std::to_string(slot._nowPoint);
  tx_coreName->text = LG::St(talent.name);
  const auto showValue = [&](const Ref<Label>& label, int quality) {
    label->text = Lookups::TalentQualityName(quality) + "  " + talentValueText(row, quality, slot._nowPoint);
    label->color = Lookups::QualityColor(quality);
  };
  showValue(tx_now, quality_);
  showValue(tx_next, quality_ + 1);
  ShowTips();
  showCost(*tx_needEXP, kCoreEssence, need_._needExp);
  picker->tx_noCore->get<Label>()->text =
      LG::St(need_._needTalentCount == 0 ? "L_core_noneneeded" : "L_core_nofood");
  // Offers only cores of the slot's own quality, and with sameRow only of the same talent: for row
  // 5 at quality 3, row 8 at quality 3 passes only without sameRow. A need of 0 offers none. The
  // filter reads need_ and quality_ through this, so both must be set before.
  picker->List(need_._needTalentCount, [this, row](int otherRow, int otherQuality) {
    return need_._needTalentCount > 0 && otherQuality == quality_ && (!need_.sameRow || otherRow == row);
  });
  ui.SetOpenPannel_LastSibling(object());
  AudioControl::me->GoGUIAudioFormChild(sounds::kPanel);
}

void UI_TalentLevelUp::ShowTips() {
  // A count of 0 is tested first, because sameRow has no meaning when no cores are needed.
  const char* const term = need_._needTalentCount == 0 ? "L_core_needessence"
                           : !need_.sameRow            ? "L_core_needquality"
                                                       : "L_core_needsame";
  tx_needDes1->text = KeyStrings::ReplaceF1(LG::St(term), std::to_string(need_._needTalentCount));
}

void UI_TalentLevelUp::BtnReadyTalentBackBag() {
  UIManager::uiManager->SetClosePannel(object());
}

void UI_TalentLevelUp::showButton() {
  showReady(btn_goLevelUp, whyNot().empty());
}

std::string UI_TalentLevelUp::whyNot() const {
  // Cores are checked before essence, so a player who lacks both is told of the cores. With a need
  // of 0 an empty choice passes, and essence alone decides.
  if (int(picker->chosen().size()) < need_._needTalentCount) return "L_core_toofew";
  return owned(kCoreEssence) < need_._needExp ? "L_core_noessence" : "";
}

void UI_TalentLevelUp::BtnGoLevelUp() {
  // Checked again at the press, since the button is redrawn only when the picker changes, while
  // the essence owned can change in between.
  if (const std::string why = whyNot(); !why.empty())
    return UIManager::uiManager->CallPrompt(LG::St(why), kLongToast);
  Cloud_TalentLevelUp();
}

void UI_TalentLevelUp::Cloud_TalentLevelUp() {
  // The service gets row and quality joined in one key: talent "12" at quality 3 becomes "12|3".
  calls::TalentLevelUp call{.rc_chKey = hero_, .rc_lvUpTalentKey = talent_ + '|' + std::to_string(quality_)};
  std::string* const food[] = {&call.rc_washTalentKey1, &call.rc_washTalentKey2, &call.rc_washTalentKey3};
  // The call has room for three cores, so the picker must never hold more than three; fields that
  // are not reached keep their default.
  for (std::size_t i = 0; i < picker->chosen().size(); ++i) *food[i] = picker->chosen()[i];
  UI_TeamEdit::SendChanges();  // the service has to know which cores are locked
  ask(call, *this, [this] { start(ResultSet_LevelUp()); });
}

Routine UI_TalentLevelUp::SysntheticingEffectIE() {
  constexpr float kWork = 1;
  UIManager::uiManager->ShowCanvasFreezeMask();
  UIEffectManager::me->CallUIEffectFrmChild(kGrowEffect, im_targtTalent->object(), kWork);
  AudioControl::me->GoGUIAudioFormChild(sounds::kWorking);
  // The mask stays up for this whole second, and the line after the wait must be reached or the
  // screen would stay blocked.
  co_await realSeconds(kWork);
  UIManager::uiManager->HideCanvasFreezeMask();
}

Routine UI_TalentLevelUp::ResultSet_LevelUp() {
  co_await SysntheticingEffectIE();
  // Closed only now, because the effect played on an image of this panel.
  BtnReadyTalentBackBag();
  UI_Talent& slots = *UI_Talent::me;
  slots.ResetTalentPannle(hero_);
  UI_TeamEdit::me->ResetAtt(hero_);
  UI_TeamEdit::me->RefeshHeadTalentMark(hero_);
  // With no slot selected there is nothing to place the effect on, but the sound and the toast
  // still come.
  if (slots.selectTalent) {
    UIEffectManager::me->CallUIEffectFrmChild(kDoneEffect, slots.selectTalent->object(), 2);
  }
  AudioControl::me->GoGUIAudioFormChild(sounds::kDone);
  UIManager::uiManager->CallPrompt(LG::St("L_core_improved"), kDoneToast);
}

}  // namespace game
