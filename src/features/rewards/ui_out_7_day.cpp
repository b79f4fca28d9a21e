/*
 * Draws the gift days one slot at a time from the item and status handed in, and keeps no status
 * of its own. A press on a waiting day is passed on to UI_DailyPackage. The slots share one shine
 * object, which SetDayHead moves to a waiting day.
 */
#include "features/rewards/ui_out_7_day.h"

#include "engine/content/description.h"
#include "features/rewards/ui_daily_package.h"
#include "ui/lg.h"
#include "ui/ui_description.h"
#include "ui/ui_manager.h"

namespace game {

BEHAVIOUR(UI_Out7Day) {
  FIELD(dayHead);
  FIELD(ef_day1_6);
  ACTION(GetOverDelectOut7DailyMp);
}

void UI_Out7Day::SetDayHead(int _day, const ItemDataClass& pack, GiftDay status) {
  // Day 1 is slot 0. A day outside the list makes at() throw.
  const Ref<Object> slot = dayHead.at(std::size_t(_day - 1));
  const bool isWaiting = status == GiftDay::Waiting;
  slot->find("tx_day")->get<Label>()->text = LG::St("L_Seven_0" + std::to_string(_day));
  slot->find("tx_name")->get<Label>()->text = LG::St(pack.name);
  const Ref<Image> icon = slot->find("im_icon")->get<Image>();
  icon->sprite = UI_DailyPackage::pictureOf(pack);
  icon->takesPointer = !isWaiting;  // a press there claims the gift, too
  icon->object().get<UI_Description>()->des = LG::St(pack.des);
  slot->find("nowDay")->setActive(isWaiting);
  slot->find("getOver")->setActive(status == GiftDay::Taken);

  const Ref<Button> claim = slot->get<Button>();
  claim->clickable = isWaiting;
  claim->onClick.set(*this, [] { UI_DailyPackage::me->GetItem(); });
  // Only days below kGiftsOfLine get the shine.
  if (isWaiting && _day < kGiftsOfLine) {
    ef_day1_6->setActive(true);
    ef_day1_6->setParent(slot, Keep::Local);
    ef_day1_6->setAnchoredPosition({0, 0});
  } else if (ef_day1_6->parent() == slot) {
    // Hidden only if it lies on this very slot. Otherwise drawing a later day would switch off the
    // shine of the waiting one.
    ef_day1_6->setActive(false);
  }
}

void UI_Out7Day::GetOverDelectOut7DailyMp() {
  UIManager::uiManager->SetClosePannel(object());
  object().destroy();
}

}  // namespace game
