/*
 * Lets the player spend time reels on a running job of the forge. One box serves all benches:
 * CallMe hangs it into the bench that asked and makes that bench taller, CloseMe undoes the
 * height. While it is open, each frame redraws the figures or, once the job is no longer being
 * made, closes the box. BtnUse reads the slider, closes the box and then shortens or ends the job.
 */
#include "features/forge/ui_build_speed_up.h"

#include <algorithm>

#include "data/state/items_state.h"
#include "data/tables.h"
#include "engine/content/description.h"
#include "features/forge/ui_build_line.h"
#include "rules/item_rows.h"
#include "ui/box_parts.h"
#include "ui/item_cell.h"
#include "ui/key_strings.h"
#include "ui/lg.h"
#include "ui/ui_manager.h"

namespace game {

namespace {

constexpr float kBench = 180, kWithReels = 315;  ///< height of a bench

void setHeight(Object& bench, float height) {
  bench.setRectSize({bench.rectSize().x, height});
}

}  // namespace

BEHAVIOUR(UI_BuildSpeedUp) {
  FIELD(the_slider);
  FIELD(handleLight);
  FIELD(tx_reels);
  FIELD(tx_needCount);
  FIELD(tx_makingTime);
  FIELD(btn_use);
  ACTION(Slider_Change);
  ACTION(BtnToMax);
  ACTION(BtnUse);
}

void UI_BuildSpeedUp::created() {
  OnlyOne::created();
  object().setActive(false);
}

// Closing first gives the former bench its height back, which has to happen while selcBuildLine
// still points to it.
void UI_BuildSpeedUp::CallMe(const Ref<UI_BuildLine>& line) {
  CloseMe();
  Opening = true;
  selcBuildLine = line;
  object().setParent(line->object(), Keep::Local);
  object().setActive(true);
  tx_reels->text = LG::St((*Tables::me->dataItemM)[kTimeReels].name);
  setHeight(line->object(), kWithReels);
  // The smaller of need and stock: a job that needs 7 reels with 4 owned lets the slider go to 4.
  the_slider->high = float(std::min(line->_needTimeReel, ItemsState::me->dic_HaveItems[kTimeReels]));
  the_slider->set(0);
  RefeshShow();
}

void UI_BuildSpeedUp::CloseMe() {
  if (!Opening) return;
  Opening = false;
  object().setActive(false);
  if (selcBuildLine) setHeight(selcBuildLine->object(), kBench);
}

void UI_BuildSpeedUp::frame() {
  if (!Opening) return;
  if (selcBuildLine->status() == ForgeStatus::making) return RefeshShow();
  CloseMe();
}

void UI_BuildSpeedUp::RefeshShow() {
  handleLight->setAnchoredPosition({the_slider->share() * the_slider->object().rectSize().x, 0});
  const int chosen = int(the_slider->value());
  // More reels than the remaining time would go below zero, so the time shown stops at 0.
  const float left = std::max(selcBuildLine->secondsLeft() - float(chosen * kReelSeconds), 0.f);
  tx_makingTime->text = KeyStrings::GetRealTime(left);
  tx_needCount->text =
      std::to_string(chosen) + " / " + groupedDigits(ItemsState::me->dic_HaveItems[kTimeReels]);
  showReady(btn_use, chosen > 0);
}

void UI_BuildSpeedUp::Slider_Change() {
  RefeshShow();
}

void UI_BuildSpeedUp::BtnToMax() {
  the_slider->set(the_slider->high);
}

void UI_BuildSpeedUp::BtnUse() {
  const int count = int(the_slider->value());
  if (count == 0) return UIManager::uiManager->CallPrompt(LG::St("L_countnotmath"), kPlainToast);
  const Ref<UI_BuildLine> line = selcBuildLine;
  CloseMe();
  // With 5 reels needed, 3 shorten the job and 5 finish it.
  if (count < line->_needTimeReel) return line->BuildTimeUp(count);
  line->OverMake();
}

}  // namespace game
