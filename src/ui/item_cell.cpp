/*
 * Fills icon cells for the different kinds of things a player can own, and writes numbers and
 * prices in one manner. Each show function looks up its table row, lets `fill` set frame, picture,
 * count and title, and then lets `explain` prepare the description that the cell offers. Cells can
 * be filled again with another kind, so both steps overwrite what was there before. The children
 * of a cell are found by name.
 */
#include "ui/item_cell.h"

#include "data/state/items_state.h"
#include "data/state/talents_state.h"
#include "data/tables.h"
#include "engine/base/palette.h"
#include "engine/base/value_in.h"
#include "features/runes/ui_rune_gem_des.h"
#include "features/weapons/device_texts.h"
#include "features/weapons/weapon_texts.h"
#include "rules/device_levels.h"
#include "rules/gems.h"
#include "rules/item_rows.h"
#include "rules/rewards.h"
#include "ui/lg.h"
#include "ui/lookups.h"
#include "ui/ui_description.h"
#include "ui/ui_description_manager.h"

namespace game {

namespace {

constexpr int kGemQuality = 3;
constexpr char kGemPicture[] = "gem";  ///< lies over the picture of its set
constexpr float kGemSize = 0.8f;

void fill(const Object& cell, const SpriteRef& frame, const SpriteRef& icon, const std::string& count,
          const std::string& title, int quality) {
  cell.find("im_quality")->get<Image>()->sprite = frame;
  const Ref<Object> picture = cell.find("im_icon");
  picture->get<Image>()->sprite = icon;
  // A cell that showed a gem before still has the gem's picture on top; other things must not wear
  // it.
  if (const Ref<Object> gem = picture->child(kGemPicture)) gem->setActive(false);
  cell.find("tx_count")->get<Label>()->text = count;
  const Ref<Label> name = cell.find("tx_title")->get<Label>();
  name->text = title;
  // The colours for texts: those for pictures can't be read on the rays behind rewards.
  name->color = parseColor(Lookups::QualityColorString(quality)).value();
}

/// Without a text there is nothing to explain.
void explain(const Object& cell, const std::string& type, int line, const std::string& text) {
  // Cells without a description component are only for looking at.
  const Ref<UI_Description> description = cell.get<UI_Description>();
  if (!description) return;
  // An empty text switches the component off, and a later thing with a text switches it on again.
  description->setEnabled(!text.empty());
  description->type = type;
  description->_line = line;
  description->des = text;
}

}  // namespace

std::string groupedDigits(std::string digits) {
  // Goes from the right, so an inserted space doesn't shift the places still to come: "1234567"
  // becomes "1234 567", then "1 234 567". Up to three digits stay as they are.
  for (int place = int(digits.size()) - 3; place > 0; place -= 3) digits.insert(std::size_t(place), " ");
  return digits;
}

std::string groupedDigits(int number) {
  return groupedDigits(std::to_string(number));
}

std::string inDiamonds(int price) {
  return groupedDigits(price) + LG::St("L_zuanshi");
}

void showNeed(Label& label, int needed, int owned) {
  label.text = groupedDigits(needed) + " / " + groupedDigits(owned);
  // Having exactly as much as needed is enough: 50 of 50 is white, 49 is red.
  label.color = owned < needed ? Lookups::color_red : Lookups::color_white;
}

void showCost(Label& label, int itemLine, int needed) {
  showNeed(label, needed, owned(itemLine));
}

void showItem(const Object& cell, int itemLine, int count) {
  const ItemDataClass item = (*Tables::me->dataItemM)[itemLine];
  fill(cell, Lookups::GetQualityBg(item.quality), item.icon, groupedDigits(count), LG::St(item.name),
       int(item.quality));
  explain(cell, "item", itemLine, UI_DescriptionManager::GetItemDes(itemLine));
}

void showWeapon(const Object& cell, int weaponLine, int quality) {
  const WeaponDataClass weapon = (*Tables::me->dataWeaponM)[weaponLine];
  fill(cell, Lookups::GetQualityBgFrID(quality), Lookups::GetWeaponSprite(weapon.headCath), "",
       LG::St(weapon.name), quality);
  explain(cell, "", weaponLine, WeaponTexts::Describe(weaponLine, quality));
}

void showDevice(const Object& cell, int deviceLine, int quality) {
  // Stands for a device that isn't settled yet: it has no table row of its own, so it borrows the
  // picture of an item and a general title, and explains nothing. This must come before the table
  // lookup.
  if (deviceLine == kAnyDevice) {
    fill(cell, Lookups::GetQualityBgFrID(quality), (*Tables::me->dataItemM)[kOpenedCase].icon, "",
         LG::St("L_lobby_devices"), quality);
    return explain(cell, "", 0, "");
  }
  const DeviceDataClass device = (*Tables::me->dataDeviceM)[deviceLine];
  fill(cell, Lookups::GetQualityBgFrID(quality), Lookups::GetDeviceSprite(device.icon), "",
       LG::St(device.name), quality);
  // Row and quality, such as "12|3" for row 12 in quality 3. The text describes a device newly
  // made for this, not one the player owns.
  const std::string key = std::to_string(deviceLine) + '|' + std::to_string(quality);
  explain(cell, "", deviceLine, DeviceTexts::Describe(newDevice(device, quality), key));
}

void showHero(const Object& cell, int heroLine, int quality) {
  const TankDataClass& hero = (*Tables::me->dataTankM)[heroLine];
  fill(cell, Lookups::GetQualityBgFrID(quality), Lookups::GetHeroSmallSprite(hero.headCath), "",
       LG::St(hero.name), quality);
  // The empty text turns the cell's explanation off for heroes.
  explain(cell, "", heroLine, "");
}

void showTalent(const Object& cell, int talentLine, int quality) {
  const TalentDataClass talent = (*Tables::me->dataTalent)[talentLine];
  // A talent without an entry in the player's state is described at level 1.
  const int level = valueIn(TalentsState::me->dic_TalentLine_Level, talentLine, 1);
  fill(cell, Lookups::GetQualityBgFrID(quality), talent.icon, "1", LG::St(talent.name), quality);
  explain(cell, "", talentLine, UI_DescriptionManager::GetTalentDes(talent, talentLine, level, quality));
}

// Two pictures make up a gem: that of its first set lies below, and the gem's own, smaller, on
// top. The key gives the row for level and picture, the sets, and the kind that names it.
void showGem(const Object& cell, const std::string& gemKey) {
  const GemKey key = gemKeyOf(gemKey);
  const Rune_GemDataClass gem = (*Tables::me->dataGemM)[key.row];
  fill(cell, Lookups::GetQualityBgFrID(kGemQuality), (*Tables::me->dataSetM)[key.sets[0]].icon,
       LG::St("L_level") + std::to_string(gem._level), LG::St((*Tables::me->dataGemAddSetM)[key.kind].name),
       kGemQuality);
  const Ref<Object> picture = cell.find("im_icon");
  Ref<Object> over = picture->child(kGemPicture);
  // Made once for each cell, as a copy of the picture inside itself, and found by its name from
  // then on. On a picture 100 wide it is 80 wide.
  if (!over) {
    over = world().copy(picture, picture);
    over->setName(kGemPicture);
    over->setRect({.size = picture->rectSize() * kGemSize});
  }
  // `fill` has just switched off one that was already there, so this has to come after it.
  over->setActive(true);
  over->get<Image>()->sprite = gem.icon;
  explain(cell, "", key.kind, UI_Rune_GemDes::Describe(gemKey));
}

}  // namespace game
