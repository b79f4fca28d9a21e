#include "lobby/guides/guide_target.h"

#include "data/state/items_state.h"
#include "data/state/levels_state.h"
#include "data/state/roster_state.h"
#include "data/state/store_state.h"
#include "data/state/talents_state.h"
#include "data/tables.h"
#include "engine/base/numbers.h"
#include "engine/base/text.h"
#include "engine/base/value_in.h"
#include "engine/ui/ui.h"
#include "features/bag/ui_bag.h"
#include "features/commands/ui_user_skill_bag.h"
#include "features/forge/ui_build_set.h"
#include "features/forge/ui_item.h"
#include "features/harbour/ui_auto_income.h"
#include "features/invasion/ui_jin_ji_mo_wu.h"
#include "features/invasion/ui_jin_ji_mo_wu_point.h"
#include "features/roster/ui_ch_head_point.h"
#include "features/roster/ui_left.h"
#include "features/roster/ui_team_edit.h"
#include "features/runes/ui_gem_head.h"
#include "features/runes/ui_rune.h"
#include "features/runes/ui_rune_t_part.h"
#include "features/talents/ui_genius.h"
#include "features/talents/ui_talent.h"
#include "features/talents/ui_talent_book_bag.h"
#include "features/talents/ui_talent_home.h"
#include "features/talents/ui_talent_wash.h"
#include "features/tavern/ui_hero_store.h"
#include "features/weapons/ui_device_bag.h"
#include "features/weapons/ui_device_head.h"
#include "features/weapons/ui_weapon_bag.h"
#include "features/weapons/ui_weapon_edit.h"
#include "features/weapons/ui_weapon_head.h"
#include "features/weapons/ui_weapon_jing_lian.h"
#include "features/weapons/weapon_growth.h"
#include "lobby/lobby_guide_point.h"
#include "lobby/lobby_manager.h"
#include "lobby/ui_level.h"
#include "lobby/ui_level_btn_select.h"
#include "lobby/ways_to_grow.h"
#include "rules/gems.h"
#include "rules/key_lists.h"
#include "rules/talents.h"
#include "ui/key_strings.h"
#include "ui/lg.h"

namespace game {

namespace {

/// Copies go by the name of what they were copied from.
bool isCalled(const Object& object, const std::string& name) {
  return object.name() == name || object.name() == name + "(Clone)";
}

/// The topmost widget of a name, below one called `inside` unless that is empty.
Ref<Object> find(const Object& above, const std::string& name, const std::string& inside) {
  for (int i = above.childCount() - 1; i >= 0; --i) {
    const Ref<Object> child = above.child(i);
    if (!child->activeSelf()) continue;
    if (inside.empty() && isCalled(*child, name) && canBePressed(*child)) return child;
    const bool isInside = inside.empty() || isCalled(*child, inside);
    if (const Ref<Object> found = find(*child, name, isInside ? "" : inside)) return found;
  }
  return {};
}

Ref<Object> findByPath(const std::string& path) {
  const std::vector<std::string> names = split(path, '/');
  const std::vector<Ref<Canvas>> canvases = world().ui().canvases();
  for (auto canvas = canvases.rbegin(); canvas != canvases.rend(); ++canvas) {
    const bool isInside = names.size() == 1 || isCalled((*canvas)->object(), names.front());
    const std::string inside = isInside ? "" : names.front();
    if (const Ref<Object> found = find((*canvas)->object(), names.back(), inside)) return found;
  }
  return {};
}

/// The first of a kind that can be pressed and for which `fits` holds.
template <class Kind, class Fits>
Ref<Object> firstOf(const Ref<Object>& below, const Fits& fits) {
  for (const Ref<Kind>& each : below->allBelow<Kind>(false)) {
    if (fits(*each) && canBePressed(each->object())) return each->object();
  }
  return {};
}

template <class Kind>
Ref<Object> anyOf(const Ref<Object>& below) {
  return firstOf<Kind>(below, [](const Kind&) { return true; });
}

/// Any one when it holds for none.
template <class Kind, class Fits>
Ref<Object> bestOf(const Ref<Object>& below, const Fits& fits) {
  const Ref<Object> fitting = firstOf<Kind>(below, fits);
  return fitting ? fitting : anyOf<Kind>(below);
}

/// The player wants to use this item; or any that there is.
bool isWanted(int item) {
  const int used = LobbyGuidePoint::me->usedItem;
  return used > 0 ? item == used : owned(item) > 0;
}

bool canRise(const UI_DeviceHead& device) {
  return deviceCanRise(device.devKey);
}

/// Of the team.
template <class Fits>
GuideTarget heroFor(const Fits& fits) {
  return {[fits] { return bestOf<UI_ChHead>(UI_TeamEdit::me->team, fits); }};
}

}  // namespace

bool canBePressed(const Object& widget) {
  const Ui& ui = world().ui();
  Vec2 point{0, 0};
  const Ref<PressWidget> press = widget.get<PressWidget>();
  if ((press && !press->clickable) || !ui.screenPointOf(widget, point)) return false;
  const std::vector<Ref<Object>> hits = ui.hits(point);
  return !hits.empty() && (hits.front()->isBelow(widget) || widget.isBelow(*hits.front()));
}

GuideTarget::GuideTarget(const char* path, float seconds)
    : name(path), patience(seconds), find_([path = std::string(path)] { return findByPath(path); }) {}

GuideTarget SetClickToTeamRole(int row) {
  GuideTarget hero([row] {
    return firstOf<UI_ChHead>(UI_TeamEdit::me->team,
                              [row](const UI_ChHead& head) { return row < 0 || head._myDataLine == row; });
  });
  if (row >= 0) {
    hero.lacks = [row] {
      return KeyStrings::ReplaceF1(LG::St("L_guide_notinteam"), LG::St((*Tables::me->dataTankM)[row].name));
    };
  }
  return hero;
}

GuideTarget SetClickToTeamRole_HaveWeaponQualityIs(int quality) {
  return {[quality] {
    return firstOf<UI_ChHead>(UI_TeamEdit::me->team, [quality](const UI_ChHead& head) {
      const std::string* const weapon = RosterState::me->dic_chKey_WeaKey.find(head.chkey);
      return weapon && KeyLists::qualityOf(*weapon) >= quality;
    });
  }};
}

GuideTarget heroWithWeapon(std::string (*whyNot)(const std::string&)) {
  return {[whyNot] {
    return firstOf<UI_ChHead>(UI_TeamEdit::me->team, [whyNot](const UI_ChHead& head) {
      const std::string* const weapon = RosterState::me->dic_chKey_WeaKey.find(head.chkey);
      return weapon && whyNot(*weapon).empty();
    });
  }};
}

GuideTarget heroWithDeviceSlot() {
  return {[] {
    const Ref<Object>& team = UI_TeamEdit::me->team;
    const Ref<Object> free =
        firstOf<UI_ChHead>(team, [](const UI_ChHead& head) { return hasFreeDeviceSlot(head.chkey); });
    return free ? free
                : firstOf<UI_ChHead>(team, [](const UI_ChHead& head) { return hasDeviceSlot(head.chkey); });
  }};
}

GuideTarget heroWithDevice() {
  return heroFor([](const UI_ChHead& head) { return hasDeviceToRaise(head.chkey); });
}

GuideTarget heroToRaise() {
  return heroFor([](const UI_ChHead& head) { return canBeRaised(head.chkey); });
}

GuideTarget heroToArm() {
  return heroFor([](const UI_ChHead& head) { return hasFinerWeapon(head.chkey); });
}

GuideTarget heroForATalent() {
  return heroFor([](const UI_ChHead& head) { return canGetATalent(head.chkey); });
}

GuideTarget heroToChange() {
  return heroFor([](const UI_ChHead& head) {
    const int used = LobbyGuidePoint::me->usedItem;
    return used > 0 ? needsToChangeClass(head.chkey, used) : canChangeClass(head.chkey);
  });
}

GuideTarget heroWithCore() {
  return heroFor([](const UI_ChHead& head) { return hasCoreToImprove(head.chkey); });
}

GuideTarget SetClickToTeamBG() {
  return {[] {
    return firstOf<UI_ChHeadPoint>(UI_TeamEdit::me->team,
                                   [](const UI_ChHeadPoint& place) { return place.openMe; });
  }};
}

GuideTarget SetClickToHeroStoreOneRole(int row) {
  return {[row] {
    const Ref<Object> bar = UI_HeroStore::me->object();
    const auto takesIt = [](const UI_ChHead& head) {
      return isWanted(valueIn(StoreState::me->dic_heroStoreLine_NeedItem, head.chkey));
    };
    const Ref<Object> known = firstOf<UI_ChHead>(
        bar, [&](const UI_ChHead& head) { return head._myDataLine == row && takesIt(head); });
    return known ? known : bestOf<UI_ChHead>(bar, takesIt);
  }};
}

GuideTarget SetClickTalentHomeOneTalent() {
  return {[] {
    return bestOf<UI_TalentHomeHead>(UI_TalentHome::me->grid_talent, [](const UI_TalentHomeHead& head) {
      return head.im_levelUpMark->active();
    });
  }};
}

GuideTarget geniusToLearn() {
  return {[] {
    const Ref<Object> head = firstOf<UI_GeniusHead>(
        UI_Genius::me->object(), [](const UI_GeniusHead& genius) { return genius.openLight->active(); });
    return head ? head->get<UI_GeniusHead>()->icon->object() : Ref<Object>();
  }};
}

GuideTarget storyLevel(int row) {
  return {[row] {
    UI_Level::me->ShowPageOf(row);
    return firstOf<UI_LevelBtnSelect>(UI_Level::me->object(), [row](const UI_LevelBtnSelect& level) {
      return level.levelMode == LevelMode::Normal && level._dataLevelLine == row;
    });
  }};
}

GuideTarget nextBattleOn(int difficulty) {
  return {[difficulty] {
    if (UI_Level::me->_selectDifficulty != difficulty) return Ref<Object>();
    const int last = Tables::me->dataLevelM->Count() - 1;
    const std::string id = std::to_string(difficulty) + '|' + std::to_string(last);
    const bool allAreWon = LevelsState::me->dic_levelOpen.contains(id);  // then the button leads further
    return (allAreWon ? storyLevel(last) : GuideTarget("btn_battle")).seen();
  }};
}

GuideTarget SetClickToWeaponLevelUpItemGrid() {
  return {[] {
    const Ref<Object>& grid = UI_WeaponJingLian::me->grid;
    const auto icons = grid->allBelow<UI_WeaponHead>(false);
    const auto food = std::ranges::find_if(icons, [](const Ref<UI_WeaponHead>& icon) {
      return icon->weaKey.starts_with("item=") && isWanted(std::stoi(icon->weaKey.substr(5)));
    });
    if (food == icons.end()) return Ref<Object>();
    const Ref<Object> icon = (*food)->object();
    if (canBePressed(*icon)) return icon;
    const bool isOutside =
        std::abs(grid->localPosition().y + icon->localPosition().y) > grid->parent()->rectSize().y / 2;
    if (isOutside) grid->setLocalPosition({0, -icon->localPosition().y, 0});  // the list scrolls there
    return Ref<Object>();
  }};
}

GuideTarget weaponToFeed() {
  return {[] {
    return firstOf<UI_WeaponHead>(UI_WeaponBag::me->bagGrid, [](const UI_WeaponHead& weapon) {
      return !weapon.weaKey.empty() && whyNotFed(weapon.weaKey).empty();
    });
  }};
}

GuideTarget deviceSlot() {
  return {[]() -> Ref<Object> {
    const auto& slots = LobbyManager::me->ui_WeaponEdit->devSlots;
    const auto free = std::ranges::find_if(slots, [](const Ref<UI_DeviceHead>& slot) {
      return slot->status == DevicePlace::isSlot && !slot->closedSlot->activeSelf() &&
             canBePressed(slot->object());
    });
    const Ref<Object> slot = (free == slots.end() ? slots.front() : *free)->object();
    return canBePressed(*slot) ? slot : Ref<Object>();
  }};
}

GuideTarget fittedDevice() {
  return {[] { return firstOf<UI_DeviceHead>(LobbyManager::me->ui_WeaponEdit->object(), canRise); }};
}

GuideTarget looseDevice() {
  return {[] { return firstOf<UI_DeviceHead>(UI_DeviceBag::me->bagGrid, canRise); }};
}

GuideTarget coreToImprove() {
  return {[] {
    return firstOf<UI_TalentPoint>(UI_Left::me->slots, [](const UI_TalentPoint& slot) {
      return !slot.talentID.empty() && canBeImproved(std::stoi(slot.talentID), slot._qualityID);
    });
  }};
}

GuideTarget SetClickToBPrintBag() {
  return {[] {
    return firstOf<UI_Item>(UI_ComonBag::me->bagGrid,
                            [](const UI_Item& item) { return isWanted(item._itemLine); });
  }};
}

GuideTarget caseToOpen() {
  return {[] {
    for (const Ref<UI_Item>& item : UI_ComonBag::me->caseGrid->allBelow<UI_Item>(false)) {
      const Ref<Object> button = item->object().parent()->child("btn_open");
      if (isWanted(item->_itemLine) && canBePressed(*button)) return button;
    }
    return Ref<Object>();
  }};
}

GuideTarget weakestInvader() {
  return {[] {
    Ref<UI_JinJiMoWuPoint> weakest;
    for (const auto& invader : UI_JinJiMoWu::me->pointParent->allBelow<UI_JinJiMoWuPoint>(false)) {
      const bool isWeaker = !weakest || invader->myData._level < weakest->myData._level;
      if (isWeaker && canBePressed(invader->object())) weakest = invader;
    }
    return weakest ? weakest->object() : Ref<Object>();
  }};
}

GuideTarget itemInBag(int item) {
  return {[item] {
    return firstOf<UI_Item>(UI_Bag::me->gridGemChild,
                            [item](const UI_Item& cell) { return cell._itemLine == item; });
  }};
}

GuideTarget SetClickGem() {
  return {[] { return anyOf<UI_GemHead>(UI_Rune::me->choiceGrid); }};
}

GuideTarget SetClickInRuneOneGem() {
  return {[] {
    return bestOf<UI_GemHead>(UI_Rune::me->tPart1->object(), [](const UI_GemHead& gem) {
      return (*Tables::me->dataGemM)[gemKeyOf(gem.key).row]._level < kHighestGemLevel;
    });
  }};
}

GuideTarget SetClickToTalentBook(int talentLine) {
  return {[talentLine] {
    if (!UI_TalentWash::me->b_Opening) return Ref<Object>();
    UI_TalentBookBag& bag = *UI_TalentWash::me->bag;
    bag.ShowPageOf(talentLine);
    const Ref<Object> core = bestOf<UI_TalentBookItem>(
        bag.grid, [talentLine](const UI_TalentBookItem& each) { return each._talentLine == talentLine; });
    return core ? core->get<UI_TalentBookItem>()->button->object() : core;
  }};
}

GuideTarget harbourCargo() {
  return {[]() -> Ref<Object> {
    for (const Ref<Button>& button : {UI_AutoIncome::me->btn_GetItem, UI_AutoIncome::me->btn_callDetail}) {
      if (canBePressed(button->object())) return button->object();
    }
    return {};
  }};
}

GuideTarget SetClickToUserSkill(int skill) {
  return {[skill] {
    for (const Ref<UI_UserSkillHead>& card : UI_UserSkillBag::me->grid->allBelow<UI_UserSkillHead>(false)) {
      const Ref<Object> button = card->btn_change->object();
      if (card->_mySkillID == skill && canBePressed(*button)) return button;
    }
    return Ref<Object>();
  }};
}

}  // namespace game
