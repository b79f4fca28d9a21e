/*
 * Builds the column of layer buttons for the tower or the loop and ties it to the UI_LevelPop on
 * the same object. AwakeSetPata takes the range from columnNow, copies one button for each layer,
 * gives the pop the chosen one and scrolls to it two frames later. A press on an open layer goes
 * through BtnSetToMe, which fills the pop, moves the light and informs the sweep buttons where
 * there are any.
 */
#include "lobby/modes/ui_pata_layers.h"

#include <algorithm>

#include "data/state/levels_state.h"
#include "data/tables.h"
#include "engine/content/description.h"
#include "lobby/modes/ui_pata_button.h"
#include "lobby/modes/ui_pata_sweep.h"
#include "lobby/ui_level_pop.h"
#include "rules/loop_layers.h"
#include "ui/lg.h"
#include "ui/ui_manager.h"

namespace game {

BEHAVIOUR(UI_PataLayers) {
  FIELD(settingMode);
  FIELD(btn_PataCach);
  FIELD(btnGrid);
  FIELD(layerSelectLight);
  FIELD(tx_highest);
  FIELD(btn_callRank).optional();
  FIELD(toggle_reBattle).optional();
  ACTION(ToggleSetXunHuan);
}

UI_PataLayers::Column UI_PataLayers::columnNow() const {
  if (settingMode == LevelMode::XunHuan) {
    // The loop gets a window around the next layer instead of a full list: with 20 next it runs
    // from 16 to 25, which makes four won, one next and five locked.
    constexpr int kBelow = 4, kAbove = 5;
    LevelsState::me->GetNextXunHuanLayer();
    const int next = LevelsState::me->_xunhuanNextLayer;
    return {next < kBelow ? next : next - kBelow, next, next + kAbove};
  }
  LevelsState::me->GetNextPataLayer();
  const int last = Tables::me->dataLevelPataM->Count() - 1;
  // The tower begins at 0 and shows one locked layer beyond the next, held to the last row of the
  // table.
  return {0, LevelsState::me->_pataNextLayer, std::min(LevelsState::me->_pataNextLayer + 1, last)};
}

std::string UI_PataLayers::nameOf(int layer) const {
  return UI_LevelPop::layerName(settingMode, layer);
}

void UI_PataLayers::AwakeSetPata() {
  // A column that has children is left as it is, with the states that its buttons got when it was
  // built.
  if (btnGrid->childCount() > 0) return;
  const Column column = columnNow();
  // next may lie beyond the table. With 50 rows and next at 50, last is 49: each button is then a
  // won one, and 49 is chosen.
  const int chosen = std::min(column.next, column.last);
  for (int layer = column.first; layer <= column.last; ++layer) {
    const Ref<UI_PataButton> button = world().copy(btn_PataCach, btnGrid)->get<UI_PataButton>();
    button->SetPaTaButton(layer, nameOf(layer),
                          layer < column.next    ? UI_PataButton::State::Won
                          : layer == column.next ? UI_PataButton::State::Next
                                                 : UI_PataButton::State::Locked);
    const Ref<Button> press = button->object().get<Button>();
    press->onClick.add(*this, [this, button] { BtnSetToMe(button); });
    if (layer == chosen) object().get<UI_LevelPop>()->btn_selectLevelPage = press;
  }
  // The loop shows ten times the next layer, so 12 gives 120; the tower shows 12 / 50 for a table
  // of 50.
  tx_highest->text =
      settingMode == LevelMode::XunHuan
          ? std::to_string(column.next * 10)
          : std::to_string(column.next) + " / " + std::to_string(Tables::me->dataLevelPataM->Count());
  constexpr int kRanked = 10;  // a board is of interest from here on
  if (btn_callRank) btn_callRank->setActive(column.next >= kRanked);
  if (toggle_reBattle) toggle_reBattle->setSilently(LevelsState::me->b_xhReBattle);  // as in the last battle
  // The row counts from the first layer of the column, not from layer 0: with 16 first and 20
  // chosen it is 4.
  start(SetPaTaGridToTargetLayer(chosen - column.first));
}

void UI_PataLayers::BtnSetToMe(const Ref<UI_PataButton>& button) {
  if (button->lockMe) return UIManager::uiManager->CallPrompt(LG::St("L_gknotopen"), kPlainToast);
  const int layer = button->_myLayer;
  const LevelDataClass level = settingMode == LevelMode::XunHuan
                                   ? loopLevel(*Tables::me->dataLevelXunHuanM, layer)
                                   : (*Tables::me->dataLevelPataM)[layer];
  UI_LevelPop& pop = *object().get<UI_LevelPop>();
  pop.SetPopPannel(level, layer, 1, settingMode);
  pop.btn_selectLevelPage = button->object().get<Button>();
  SelectLightToMe(button->object());
  // The sweep is optional on this object, and without it the press ends here.
  if (const Ref<UI_PataSweep> sweep = object().get<UI_PataSweep>()) sweep->PataCheckShowSaoDang(layer);
}

void UI_PataLayers::SelectLightToMe(const Ref<Object>& button) {
  // The parent comes first, because the anchored position is then measured from the new button.
  layerSelectLight->setParent(button, Keep::Local);
  layerSelectLight->setAnchoredPosition({0, 0});
  layerSelectLight->setActive(true);
}

Routine UI_PataLayers::SetPaTaGridToTargetLayer(int row) {
  constexpr float kStep = 155, kAbove = 2;  // height of a layer; layers above the chosen one
  co_await nextFrame();                     // the column has its height then
  co_await nextFrame();
  // room is how much higher the column is than its view. Row 4 asks for 155 * (4 - 2) = 310, while
  // row 1 asks for -155 and stays at 0. The inner max covers a column shorter than its view, since
  // std::clamp needs an upper bound that isn't below the lower one.
  const float room = btnGrid->rectSize().y - btnGrid->parent()->rectSize().y;
  btnGrid->setAnchoredPosition({0, std::clamp(kStep * (float(row) - kAbove), 0.f, std::max(room, 0.f))});
}

void UI_PataLayers::ToggleSetXunHuan(bool again) {
  LevelsState::me->b_xhReBattle = again;
}

}  // namespace game
