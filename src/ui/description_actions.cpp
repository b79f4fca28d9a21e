// What can be done with the thing that is being explained.
#include "data/state/items_state.h"
#include "data/tables.h"
#include "ui/box_parts.h"
#include "ui/item_cell.h"
#include "ui/ui_description.h"
#include "ui/ui_description_manager.h"
#include "ui/ui_get_way.h"
#include "ui/ui_manager.h"

namespace game {

// Deals the offers out to the buttons in their order. With two offers the third button is hidden;
// a fourth offer would not appear. Without an `offers` function all three are hidden.
void UI_DescriptionManager::showButtons() {
  const std::vector<Offer> offers = selectCom->offers ? selectCom->offers() : std::vector<Offer>();
  auto offer = offers.begin();
  for (const Ref<Button>& button : {btn_go, btn_go2, btn_go3}) {
    button->object().setActive(offer != offers.end());
    if (offer == offers.end()) continue;
    setCaption(button, offer->caption);
    const char* const shape = button == btn_go ? "button primary" : "button secondary";
    // An offer that isn't possible only turns grey: its button still gets the action.
    button->object().get<Image>()->shape = offer->isPossible ? shape : "button off";
    button->onClick.set(*button, offer->act);
    ++offer;
  }
}

// The box shows if either of its parts has something to say: the mark for an inactive thing, or
// the lock, which `showLock` fills in itself.
void UI_DescriptionManager::ShowTalentBox() {
  if (!talentBox) return;
  const bool isInactive = selectCom->isInactive, canBeLocked = bool(selectCom->showLock);
  talentBox->setActive(isInactive || canBeLocked);
  talentBox->find("tx_noActiveMark")->setActive(isInactive);
  const Ref<Object> lock = talentBox->find("breakBox");
  lock->setActive(canBeLocked);
  if (canBeLocked) selectCom->showLock(*lock, selectCom->selectTalentBookKey);
}

void UI_DescriptionManager::ShowDetailGroup() {
  if (!detailGroup) return;
  const bool isItem = selectCom->type == "item" || selectCom->b_setThisItem;
  Image& frame = *object().get<Image>();
  // Back to the plain frame first, so that the quality of an item shown before doesn't stay on
  // something else. Quality 3 then gives "tooltip quality 3".
  frame.shape = "tooltip";
  detailGroup->setActive(isItem);
  if (!isItem) return;
  // Something that isn't an item itself can name one to be shown in its place; that row then goes
  // before its own.
  const int line = selectCom->b_setThisItem ? selectCom->_setItemline : selectCom->_line;
  const ItemDataClass item = (*Tables::me->dataItemM)[line];
  frame.shape += " quality " + std::to_string(int(item.quality));
  detailGroup->find("tx_haveCount")->get<Label>()->text =
      groupedDigits(std::to_string(ItemsState::me->dic_HaveItems[line]));

  const Ref<Button> getWay = detailGroup->find("btn_getWay")->get<Button>();
  getWay->object().setActive(bool(UI_GetWay::me));
  getWay->onClick.set(*this, [line] { UI_GetWay::me->CallSetMe(line); });

  const Ref<Button> use = detailGroup->find("btn_useWay")->get<Button>();
  use->object().setActive(bool(selectCom->use));
  showReady(use, !selectCom->useIsLocked, "button secondary");
  // The action is copied into the handler, so it doesn't depend on what is selected by the time of
  // the press.
  use->onClick.set(*this, [use = selectCom->use] {
    UIManager::uiManager->CloseDescription();  // it would lie over the way there
    use();
  });
}

}  // namespace game
