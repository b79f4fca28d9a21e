// The bar that fills with every keyed box until a core is sure.
#include "data/state/store_state.h"
#include "data/tables.h"
#include "engine/base/numbers.h"
#include "features/not_there_yet.h"
#include "features/store/ui_store.h"
#include "ui/lg.h"
#include "ui/ui_manager.h"

namespace game {

namespace {

int savedNumber(const char* key, int otherwise) {
  const std::string* const text = StoreState::me->dic_saveTime_data.find(key);
  int number = otherwise;
  if (text) parseNumber(*text, number);
  return number;
}

}  // namespace

void UI_Store::ResetBaoDiShow() {
  constexpr int kSure = 50;  // boxes
  const int boxes = savedNumber("TXTalentBox_BaoDiCount", 0), core = savedNumber("TXTalentBox_BaoDiGet", -1);
  slider_baodi->high = kSure - 1;
  slider_baodi->set(float(boxes));
  tx_baodiCount->text = UIManager::ReplaceF1(LG::St("L_kaiqixbictalent"),
                                             "<color=#ffffff>" + std::to_string(kSure - boxes) + "</color>");
  const bool isChosen = core >= 0;
  im_baodiGetItem->object().setActive(isChosen);
  tx_baodiGetName->text = isChosen ? LG::St((*Tables::me->dataTalent)[core].name) : "";
  if (isChosen) im_baodiGetItem->sprite = (*Tables::me->dataTalent)[core].icon;
}

void UI_Store::BtnSetBaoDi() {
  notThereYet("UI_SetBaoDiTalentBag::CallBag");
}

}  // namespace game
