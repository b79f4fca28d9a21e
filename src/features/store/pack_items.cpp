#include "features/store/pack_items.h"

#include <algorithm>

#include "data/state/store_state.h"
#include "data/state/talents_state.h"
#include "engine/base/text.h"
#include "engine/ui/arrange.h"
#include "features/roster/ui_pop_role_des.h"
#include "features/store/ui_store.h"
#include "features/weapons/ui_weapon_edit.h"
#include "lobby/lobby_manager.h"
#include "rules/forge.h"
#include "rules/gems.h"
#include "rules/times.h"
#include "ui/item_cell.h"
#include "ui/lg.h"
#include "ui/ui_description.h"
#include "ui/ui_manager.h"

namespace game {

namespace {

/// Pressing the cell shows the thing in detail.
void leadTo(Object& cell, std::function<void()> show) {
  Ref<Button> button = cell.get<Button>();
  if (!button) button = cell.add<Button>();
  button->onClick.set(*button, std::move(show));
}

void showHero(const Object& cell, int row, int quality) {
  const TankDataClass& hero = (*Tables::me->dataTankM)[row];
  cell.find("im_quality")->get<Image>()->sprite = UIManager::GetQualityBgFrID(quality);
  cell.find("im_icon")->get<Image>()->sprite = UIManager::GetHeroSmallSprite(hero.headCath);
  cell.find("tx_count")->get<Label>()->text = "";
  if (const Ref<UI_Description> tip = cell.get<UI_Description>()) tip->setEnabled(false);
}

/// `what` is an item's row, or "w12", "t7", "g3" or "r15" for other things.
void showPacked(Object& cell, const std::string& what, int number) {
  const char kind = what.at(0);
  const int row = std::stoi(what.substr(kind >= '0' && kind <= '9' ? 0 : 1));
  switch (kind) {
    case 'w':
      showWeapon(cell, row, number);
      return leadTo(
          cell, [=] { LobbyManager::me->ui_WeaponEdit->CallAndResetWeaponEdit_NotDataNotKey(row, number); });
    case 't':
      return showTalent(cell, row, number);
    case 'g': {
      const GemKey gem = gemKeyOf(gemKey(*Tables::me->dataGemAddSetM, row, number));
      return showGem(cell, gem.kind, gem.row, gem.sets[0]);
    }
    case 'r':
      showHero(cell, row, number);
      return leadTo(cell, [=] { UI_PopRoleDes::me->CallPopRoleDes(row, number); });
    default:
      return showItem(cell, row, number);
  }
}

}  // namespace

void showPack(const std::vector<Ref<Object>>& cells, const std::string& items) {
  for (const Ref<Object>& cell : cells) cell->setActive(false);
  std::size_t place = 0;
  for (const std::string& entry : split(items, '|')) {
    const std::vector<std::string> thing = split(entry, '=');
    if (thing.size() != 2 || place == cells.size()) continue;
    const Ref<Object>& cell = cells[place++];
    cell->setActive(true);
    showPacked(*cell, thing[0], std::stoi(thing[1]));
  }
}

void UI_StoreHead::SetPackItemShow(const std::string& items) {
  constexpr float kCell = 82, kSmallCell = 70;
  const bool isCrowded = std::ranges::count(items, '|') > 2 && packItems.size() < 5;
  packItems.at(0)->parent()->get<Flow>()->cell = Vec2(isCrowded ? kSmallCell : kCell);
  showPack(packItems, items);
}

void UI_StoreHead::showCard() {
  const int cut = forgeTimeCut(_myCardLine == 0, _myCardLine == 1, _myCardLine == 2);
  tx_buildCDDownTip->text = UIManager::ReplaceF1(LG::St("L_cardjiancd"), std::to_string(cut));
  CardDayGetItemShow(offer().linkageID);
}

void UI_StoreHead::CardDayGetItemShow(const std::string& linkageID) {
  dayGet_item2->setActive(false);
  const std::vector<std::string> items = split(linkageID, '=');
  for (std::size_t i = 0; i < items.size(); ++i) {
    const std::vector<std::string> item = split(items[i], '|');
    const Ref<Object>& cell = i == 0 ? dayGet_item1 : dayGet_item2;
    cell->setActive(true);
    showItem(*cell, std::stoi(item.at(0)), std::stoi(item.at(1)));
  }
}

void UI_StoreHead::ShowCardTime() {
  const int days = kCardDays.at(std::size_t(_myCardLine));
  if (days == 0) {
    tx_remain->text = LG::St("L_chixuyongjiu");
  } else if (!b_cardIsActive) {
    tx_remain->text = UIManager::ReplaceF1(LG::St("L_chixuf1tian"), std::to_string(days));
  } else {
    const std::string& until = StoreState::me->shopping.cards.at(_myCardLine).until;
    const int left = wholeMinutes(gameClock().utcNow(), timeOf(until)) / 1440;
    tx_remain->text = UIManager::ReplaceF1(LG::St("L_shengyuf1tian"), std::to_string(left));
  }
}

}  // namespace game
