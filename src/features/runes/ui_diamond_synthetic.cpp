/*
 * Raises one chosen gem by a level, if luck allows. A press in the list or on the slot sets
 * selectKey, and ShowNeedItem() draws slot, chance and price from it. BtnSysnthetic() checks with
 * whyNot() and starts Cloud_Sysnthetic(), which sends unsaved rune pages, asks the service and
 * shows its answer. While merging_ runs, choosing, closing and starting again are ignored, so the
 * selection stays the one that was checked. The closing effect and its countdown run apart from
 * this, in counting_.
 */
#include "features/runes/ui_diamond_synthetic.h"

#include <algorithm>
#include <nlohmann/json.hpp>

#include "backend/ask.h"
#include "data/state/items_state.h"
#include "engine/base/numbers.h"
#include "engine/content/description.h"
#include "features/runes/page_saving.h"
#include "features/runes/ui_gem_head.h"
#include "features/runes/ui_rune.h"
#include "rules/gems.h"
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

constexpr int kWorkingEffect = 0;
constexpr float kWork = 1;  ///< seconds
// Much more than kWork, because the answer may be late; Cloud_Sysnthetic() clears the effect
// itself when it ends.
constexpr float kKept = 99;

std::string percent(float share) {
  // A share of 0.256 becomes 25.6, is rounded to 26 and reads "26%".
  return numberText(roundTo(share * 100, 0)) + "%";
}

}  // namespace

BEHAVIOUR(UI_DiamondSynthetic) {
  FIELD(gemSlot);
  FIELD(obj_emptySlot);
  FIELD(tx_gemName);
  FIELD(tx_successPer);
  FIELD(tx_needExpCount);
  FIELD(btn_merge);
  FIELD(grid);
  FIELD(obj_noGems);
  FIELD(maskPannel);
  FIELD(SysntheticEffect);
  FIELD(tx_maskCount);
  ACTION(BtnOpenSet);
  ACTION(BtnCloseSet);
  ACTION(BtnSysnthetic);
}

void UI_DiamondSynthetic::created() {
  OnlyOne::created();
  // A press on the gem in the slot thus reaches ClickGem() with the selected key, which takes it
  // out again.
  gemSlot->status = "inSyn";
}

void UI_DiamondSynthetic::BtnOpenSet() {
  UI_GemChoice::me->status = "inSyn";
  UIManager::uiManager->SetOpenPannel_LastSibling(object());
  AudioControl::me->GoGUIAudioFormChild(sounds::kPanel);
  selectKey.clear();
  showGems();
}

void UI_DiamondSynthetic::BtnCloseSet() {
  if (merging_.running()) return;
  UI_GemChoice::me->status = "InRune";
  UIManager::uiManager->SetClosePannel(object());
  UI_Rune::me->Refresh();
}

void UI_DiamondSynthetic::showGems() {
  // Gems on boards are listed too, not just the free ones.
  const std::vector<std::string> gems = UI_Rune::gems(false);
  UI_GemHead::CreatGemAntSetStatus(grid, gems, "inSyn");
  // Must come before ShowNeedItem(), which reads it to decide whether to ask for a gem: with an
  // empty list there is none to choose.
  obj_noGems->setActive(gems.empty());
  ShowNeedItem();
}

void UI_DiamondSynthetic::ClickGem(const std::string& gemKey) {
  if (merging_.running()) return;
  selectKey = selectKey == gemKey ? "" : gemKey;
  ShowNeedItem();
}

void UI_DiamondSynthetic::ShowNeedItem() {
  const bool hasGem = !selectKey.empty();
  for (const Ref<UI_GemHead>& icon : grid->allBelow<UI_GemHead>(false)) {
    icon->selecMeOBJ->setActive(icon->key == selectKey);
  }
  gemSlot->object().setActive(hasGem);
  obj_emptySlot->setActive(!hasGem);
  tx_gemName->text = hasGem || obj_noGems->activeSelf() ? "" : LG::St("L_gem_merge_choose");
  tx_successPer->text = tx_needExpCount->text = "";
  const int level = hasGem ? UI_Rune::GetGemLevel(selectKey) : 0;
  showReady(btn_merge, whyNot().empty());
  tx_needExpCount->object().parent()->setActive(hasGem && level < kHighestGemLevel);
  if (!hasGem) return;
  gemSlot->ShowGem(selectKey);
  if (level >= kHighestGemLevel) {
    tx_successPer->text = LG::St("L_levelisfullnotup");
    return;
  }
  // Chance and price go by the level to be reached: a gem of level 4 looks up 5.
  tx_successPer->text = KeyStrings::ReplaceF1(LG::St("L_gem_chance"), percent(GetSuccessPer(level + 1)));
  showCost(*tx_needExpCount, kRuneEssence, GetNeedCount(level + 1));
}

// Decides both how the button looks and whether a press goes through. The highest level is ruled
// out before the price is looked up, so no price is asked for a level beyond it.
std::string UI_DiamondSynthetic::whyNot() const {
  if (selectKey.empty()) return "L_gem_putfirst";
  const int level = UI_Rune::GetGemLevel(selectKey);
  if (level >= kHighestGemLevel) return "L_gem_highest";
  return owned(kRuneEssence) < GetNeedCount(level + 1) ? "L_gem_noessence" : "";
}

void UI_DiamondSynthetic::BtnSysnthetic() {
  if (merging_.running()) return;
  if (const std::string why = whyNot(); !why.empty())
    return UIManager::uiManager->CallPrompt(LG::St(why), kStrongToast);
  merging_ = start(Cloud_Sysnthetic());
}

Routine UI_DiamondSynthetic::Cloud_Sysnthetic() {
  UIManager::uiManager->ShowCanvasFreezeMask();
  // Set up before the first wait and tied to the routine's scope, since a refusal can stop the
  // routine before its last line; the mask would otherwise stay.
  const Finally over(*this, [] {
    UIManager::uiManager->HideCanvasFreezeMask();
    UIEffectManager::me->DestroyAllUIEffect();
  });
  // The chosen gem may lie on a board whose changes haven't been sent yet, so the request has to
  // wait for them.
  co_await pagesSaved();
  UIEffectManager::me->CallUIEffectFrmChild(kWorkingEffect, gemSlot->object(), kKept);
  AudioControl::me->GoGUIAudioFormChild(sounds::kWorking);
  // An answer left from the last merge would end the wait below at once and be shown again.
  merged_.reset();
  ask(calls::SyntheticDiamondToOne{selectKey}, *this,
      [this](const calls::MergedGem& merged) { merged_ = merged; },
      {.refused = [this](const std::string& term) {
        // No answer will fill merged_ now, so the routine would wait for it without end.
        merging_.stop();
        showRefusal(term);
      }});
  // The work takes at least this second: an answer after 0.3 seconds is held back until it is
  // over, one after 2.5 is shown when it comes.
  co_await seconds(kWork);
  const auto isAnswered = [this] { return merged_.has_value(); };
  co_await until(isAnswered);
  ShowSyntheticOverTips(*merged_);
}

void UI_DiamondSynthetic::ShowSyntheticOverTips(const calls::MergedGem& merged) {
  UIManager& ui = *UIManager::uiManager;
  // An empty key means that the merge failed. The selection then stays, ready for another try.
  const bool isMerged = !merged.key.empty();
  AudioControl::me->GoGUIAudioFormChild(isMerged ? sounds::kMerged : sounds::kFinished);
  // Before showGems(), which fills the slot from selectKey; the old key would show the gem as it
  // was.
  if (isMerged) selectKey = merged.key;
  showGems();
  CallSysntheticEffect();
  if (isMerged) {
    ui.CallPrompt(KeyStrings::ReplaceF1(LG::St("L_gem_merged"), std::to_string(merged.level)), kStrongToast);
  } else {
    ui.CallPrompt(LG::St("L_gem_notmerged"), kStrongToast);
  }
  if (merged.failureBack > 0) {
    AudioControl::me->GoGUIAudioFormChild(sounds::kAwakened);
    ui.CallForcePrompt(KeyStrings::ReplaceF1(LG::St("L_gem_mercy"), percent(merged.failureBack)));
  }
}

void UI_DiamondSynthetic::CallSysntheticEffect() {
  UIManager::uiManager->SetOpenPannel_LastSibling(maskPannel);
  // Off and on again, so that the burst starts anew even if it is still active.
  SysntheticEffect->setActive(false);
  SysntheticEffect->setActive(true);
  // A countdown still running from an earlier merge would close the mask too soon for this one.
  counting_.stop();
  counting_ = start(MaskCountint());
}

Routine UI_DiamondSynthetic::MaskCountint() {
  constexpr int kSeconds = 3;
  for (int left = kSeconds; left > 0; --left) {
    tx_maskCount->text = std::to_string(left);
    co_await seconds(1);
    // The burst ends after the first second; the later rounds find it off already, while the mask
    // stays for all three.
    SysntheticEffect->setActive(false);
  }
  UIManager::uiManager->SetClosePannel(maskPannel);
}

}  // namespace game
