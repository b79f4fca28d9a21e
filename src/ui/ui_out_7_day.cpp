/*
 * Shows the day packs in slots and passes a claim on to the panel it mirrors. SetDayHead fills one
 * slot per call, and the day that can be claimed goes on to offer, which records its index.
 * SetToGetOver later marks that slot as claimed.
 */
#include "ui/ui_out_7_day.h"

#include "data/tables.h"
#include "engine/content/description.h"
#include "features/store/ui_bag.h"
#include "ui/lg.h"
#include "ui/ui_description.h"
#include "ui/ui_manager.h"

namespace game {

BEHAVIOUR(UI_Out7Day) {
  FIELD(dayHead);
  FIELD(ef_day1_6).optional();
  ACTION(GetOverDelectOut7DailyMp);
}

void UI_Out7Day::SetDayHead(int _day, const SpriteRef& headSp, int _packLine, int /*_itemCount*/,
                            const std::string& status, const Ref<UI_DailyPackageHead>& headCom) {
  // With seven slots, day 8 is ignored.
  if (_day > int(dayHead.size())) return;
  const Object& slot = *dayHead.at(std::size_t(_day - 1));
  const ItemDataClass pack = (*Tables::me->dataPackM)[_packLine];
  slot.find("tx_day")->get<Label>()->text = LG::St("L_Seven_0" + std::to_string(_day));
  slot.find("tx_name")->get<Label>()->text = LG::St(pack.name);
  slot.find("tx_count")->get<Label>()->text = "";
  const Ref<Object> icon = slot.find("im_icon");
  icon->get<Image>()->sprite = headSp;
  if (const auto description = icon->get<UI_Description>()) description->des = LG::St(pack.des);

  if (status == "canGet") offer(_day - 1, headCom);
  if (status == "getOver") slot.find("getOver")->setActive(true);
}

void UI_Out7Day::offer(int index, const Ref<UI_DailyPackageHead>& headCom) {
  _canGetchildID = index;
  const Ref<Object> slot = dayHead[std::size_t(index)];
  slot->find("nowDay")->setActive(true);
  // The icon would otherwise catch the press meant for the slot's button.
  slot->find("im_icon")->get<Image>()->takesPointer = false;
  const Ref<Button> claim = slot->get<Button>();
  claim->clickable = true;
  // Claiming itself stays with the other panel, whose button is pressed here.
  claim->onClick.set(*this, [headCom] { headCom->btn_buy->press(); });

  // With seven slots, index 6 is the last and gets no shine.
  if (!ef_day1_6 || index + 1 == int(dayHead.size())) return;
  ef_day1_6->setActive(true);
  ef_day1_6->setParent(slot, Keep::Local);
  ef_day1_6->setLocalPosition({0, 0, 350});
}

void UI_Out7Day::SetToGetOver() {
  if (ef_day1_6) ef_day1_6->setActive(false);
  // Relies on offer having run; until then the index is 0, the first day.
  dayHead.at(std::size_t(_canGetchildID))->find("getOver")->setActive(true);
}

void UI_Out7Day::GetOverDelectOut7DailyMp() {
  UIManager::uiManager->SetClosePannel(object());
  object().destroy();
}

}  // namespace game
