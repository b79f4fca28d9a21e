/*
 * Asks the service to turn three cores of one quality into a new one. The picker holds the choice,
 * and its signal redraws the text and the button. A press sends the three keys, and the answer
 * starts a routine that plays the effects, lists the cores anew and announces the result. While
 * that routine runs, result_ keeps the button off and turns further presses away.
 */
#include "features/talents/ui_talent_synthetic.h"

#include <algorithm>

#include "backend/ask.h"
#include "backend/calls/talents.h"
#include "backend/play_fab_manager.h"
#include "data/tables.h"
#include "engine/content/description.h"
#include "features/runes/ui_diamond_synthetic.h"
#include "features/social/ui_chat_barrage.h"
#include "features/talents/core_icon.h"
#include "features/talents/core_picker.h"
#include "rules/talents.h"
#include "ui/audio_control.h"
#include "ui/box_parts.h"
#include "ui/lg.h"
#include "ui/sounds.h"
#include "ui/ui_effect_manager.h"
#include "ui/ui_manager.h"

namespace game {

namespace {

constexpr int kCores = 3;
constexpr int kWorkEffect = 0, kResultEffect = 1;

std::string coloured(int quality) {
  return Lookups::QualityName(quality, Lookups::TalentQualityName(quality));
}

}  // namespace

BEHAVIOUR(UI_TalentSynthetic) {
  FIELD(picker);
  FIELD(_normlPerTx);
  FIELD(btn_synthetic);
  ACTION(BtnOpenSet);
  ACTION(BtnReadyTalentBackBag);
  ACTION(BtnTalentSysnthetic);
}

void UI_TalentSynthetic::started() {
  picker->changed.add(*this, [this] { ShowTalentTipsRefresh(); });
}

void UI_TalentSynthetic::BtnOpenSet() {
  PageToMeSet();
  UIManager::uiManager->SetOpenPannel_LastSibling(object());
  AudioControl::me->GoGUIAudioFormChild(sounds::kPanel);
}

void UI_TalentSynthetic::BtnReadyTalentBackBag() {
  UIManager::uiManager->SetClosePannel(object());
}

void UI_TalentSynthetic::PageToMeSet() {
  // Accepts every core, so a mixed choice is possible and is explained by the text instead of
  // being prevented.
  picker->List(kCores, [](int, int) { return true; });
}

bool UI_TalentSynthetic::B_SameQuality() const {
  const std::vector<std::string>& cores = picker->chosen();
  // Only the qualities have to match, the talents may differ: "4|2", "7|2" and "9|2" pass, while
  // "4|2", "7|2" and "9|3" do not.
  return cores.size() == kCores && std::ranges::all_of(cores, [&](const std::string& core) {
           return GetTalentQuality(core) == GetTalentQuality(cores.front());
         });
}

void UI_TalentSynthetic::ShowTalentTipsRefresh() {
  const bool isReady = B_SameQuality();
  btn_synthetic->clickable = !result_.running();
  showReady(btn_synthetic, isReady);
  // Too few cores are tested first, because B_SameQuality is false for them as well and the text
  // would speak of mixed qualities.
  if (picker->chosen().size() < kCores) {
    _normlPerTx->text = LG::St("L_convert_about");
  } else if (!isReady) {
    _normlPerTx->text = LG::St("L_convert_notsame");
  } else {
    const int quality = GetTalentQuality(picker->chosen().front());
    // The chance comes as a share of 1 and is shown in per cent: 0.125 becomes 12.5.
    const float better = GetTalentSynQualityPer(quality) * 100;
    const std::string same = KeyStrings::ReplaceF1(LG::St("L_convert_gives"), coloured(quality));
    const std::string text =
        KeyStrings::ReplaceF2(KeyStrings::ReplaceF1(LG::St("L_convert_chance"),
                                                    LG::Number(KeyStrings::FloatFixLast(better, 1)) + "%"),
                              coloured(quality + 1));
    // The finest quality has none above it, so the line about a better result is left out there.
    _normlPerTx->text = quality >= kFinestCore ? same : same + "<br>" + text;
  }
}

void UI_TalentSynthetic::BtnTalentSysnthetic() {
  if (result_.running()) return;
  const std::vector<std::string>& cores = picker->chosen();
  // Both failures come from the same check; the number of cores tells which of them to name.
  if (!B_SameQuality()) return showRefusal(cores.size() < kCores ? "L_convert_few" : "L_convert_mixed");
  PlayFabManager::me->sendUnsaved();  // the service has to know which cores are locked
  // The three indexes are valid because B_SameQuality has just proved that there are exactly three
  // cores.
  ask(calls::TalentSynthetic{cores[0], cores[1], cores[2]}, *this,
      [this](const std::string& made) { result_ = start(ResultSet_Synthetic(made)); });
}

Routine UI_TalentSynthetic::SysntheticingEffectIE() {
  constexpr float kWork = 1;
  UIManager::uiManager->ShowCanvasFreezeMask();
  for (const Ref<Object>& slot : picker->slots) {
    UIEffectManager::me->CallUIEffectFrmChild(kWorkEffect, slot, kWork);
  }
  AudioControl::me->GoGUIAudioFormChild(sounds::kWorking);
  co_await realSeconds(kWork);
  UIManager::uiManager->HideCanvasFreezeMask();
}

// Takes the key by value, since the routine goes on after the callback, and the reference it was
// given, are gone.
Routine UI_TalentSynthetic::ResultSet_Synthetic(std::string made) {
  // Switched off by hand, as nothing has redrawn the button since the answer came.
  btn_synthetic->clickable = false;
  co_await SysntheticingEffectIE();
  AudioControl::me->GoGUIAudioFormChild(sounds::kMerged);
  PageToMeSet();
  UIEffectManager::me->CallUIEffectFrmChild(kResultEffect, picker->slots.at(1), 1);
  UI_ChatBarrage::me->TellMade(3, made);
  const int quality = GetTalentQuality(made);
  // The number ends at the bar, so "12|3" gives row 12.
  const std::string name = LG::St((*Tables::me->dataTalent)[std::stoi(made)].name);
  UIManager::uiManager->CallPrompt(
      KeyStrings::ReplaceF1(LG::St("L_convert_got"), Lookups::QualityName(quality, name)), kStrongToast);

  UI_DiamondSynthetic::me->CallSysntheticEffect();
  // Cleared before the refresh, which reads running() and would otherwise leave the button off.
  result_ = {};
  ShowTalentTipsRefresh();
}

}  // namespace game
