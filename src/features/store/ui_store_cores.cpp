// The bar that fills with every core for a key, until one is sure.
#include "data/state/store_state.h"
#include "data/tables.h"
#include "engine/base/numbers.h"
#include "features/store/talent_boxes_choice.h"
#include "features/store/ui_store.h"
#include "rules/talent_boxes.h"
#include "ui/key_strings.h"
#include "ui/lg.h"

namespace game {

namespace {

// Numbers are saved as text. A key that was never saved gives the fallback.
int savedNumber(const char* key, int otherwise) {
  const std::string* const text = StoreState::me->dic_saveTime_data.find(key);
  int number = otherwise;
  if (text) parseNumber(*text, number);
  return number;
}

}  // namespace

void UI_Store::ResetBaoDiShow() {
  const int cores = savedNumber("TXTalentBox_BaoDiCount", 0);
  _baodiTalentLine = savedNumber("TXTalentBox_BaoDiGet", -1);
  // The bar is full one core early, when the next is the sure one. Were kSureCore 10, 9 cores
  // would fill it and the label would say 1.
  slider_baodi->high = kSureCore - 1;
  slider_baodi->set(float(cores));
  tx_baodiCount->text = KeyStrings::ReplaceF1(
      LG::St("L_kaiqixbictalent"), "<color=#ffffff>" + std::to_string(kSureCore - cores) + "</color>");
  const bool isChosen = _baodiTalentLine >= 0;
  // Scaled to nothing instead of switched off, so the parent stays active while no talent is
  // chosen.
  im_baodiGetItem->object().parent()->setLocalScale(Vec3(isChosen ? 1 : 0));
  tx_baodiGetName->text = isChosen ? LG::St((*Tables::me->dataTalent)[_baodiTalentLine].name) : "";
  // A row of -1 must not reach the table, so the icon is only looked up for a chosen talent.
  if (isChosen) im_baodiGetItem->sprite = (*Tables::me->dataTalent)[_baodiTalentLine].icon;
}

void UI_Store::BtnSetBaoDi() {
  UI_SetBaoDiTalentBag::me->CallBag(UI_SetBaoDiTalentBag::kToChoose);
}

}  // namespace game
