/*
 * Builds the targets that guides point at when the thing to press depends on the state of the
 * game. Each target holds a function that searches the widgets of a screen when it is called, so
 * it can be built before that screen is open, and an empty result means that there is nothing to
 * press yet. Most searches go through firstOf, or through bestOf where a second choice is better
 * than none. Several depend on the item wanted, which LobbyGuidePoint holds, so that has to be set
 * before they run.
 */
#include "lobby/guides/guide_finders.h"

#include <algorithm>
#include <utility>

#include "data/state/items_state.h"
#include "data/state/levels_state.h"
#include "data/state/roster_state.h"
#include "data/state/store_state.h"
#include "data/tables.h"
#include "engine/base/value_in.h"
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
#include "features/store/ui_store.h"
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
#include "lobby/guides/guide_needs.h"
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

// The default for buttonOf: the widget itself is what gets pressed.
template <class Kind>
Ref<Object> wholeOf(const Kind& each) {
  return each.object();
}

template <class Kind>
bool isAny(const Kind&) {
  return true;
}

/// The button of the first one of a kind for which `fits` holds.
template <class Kind, class Fits = decltype(isAny<Kind>), class Button = decltype(wholeOf<Kind>)>
Ref<Object> firstOf(const Ref<Object>& below, const Fits& fits = isAny<Kind>,
                    const Button& buttonOf = wholeOf<Kind>) {
  for (const Ref<Kind>& each : below->allBelow<Kind>(false)) {
    if (!fits(*each)) continue;
    const Ref<Object> button = buttonOf(*each);
    // One that fits but can't be pressed doesn't end the search; the next may do.
    if (canBePressed(*button)) return button;
  }
  return {};
}

/// That of any one when it holds for none.
template <class Kind, class Fits, class Button = decltype(wholeOf<Kind>)>
Ref<Object> bestOf(const Ref<Object>& below, const Fits& fits, const Button& buttonOf = wholeOf<Kind>) {
  const Ref<Object> best = firstOf<Kind>(below, fits, buttonOf);
  // The second search also runs when something fits but can't be pressed, so a guide still has
  // something to point at.
  return best ? best : firstOf<Kind>(below, isAny<Kind>, buttonOf);
}

/// The player wants to use this item; or any that there is.
bool isWanted(int item) {
  const int used = LobbyGuidePoint::me->wantedItem;
  // With item 12 wanted, only 12 passes, owned or not. With 0 or less, whatever the player owns
  // passes.
  return used > 0 ? item == used : owned(item) > 0;
}

bool canRise(const UI_DeviceHead& device) {
  return deviceCanRise(device.devKey);
}

}  // namespace

GuideTarget SetClickToTeamRole(int row) {
  GuideTarget hero([row] {
    return firstOf<UI_ChHead>(UI_TeamEdit::me->team,
                              [row](const UI_ChHead& head) { return row < 0 || head._myDataLine == row; });
  });
  // Only a hero asked for by row can be missing from the team. The text with the name is put
  // together when it is asked for, not here.
  if (row >= 0) {
    hero.lacks = [row] {
      return KeyStrings::ReplaceF1(LG::St("L_guide_notinteam"), LG::St((*Tables::me->dataTankM)[row].name));
    };
  }
  return hero;
}

// The test moves into the target, which outlives this call. Through bestOf, a team without a match
// still gives some hero that can be pressed.
GuideTarget heroWho(std::function<bool(const std::string&)> suits) {
  return {[suits = std::move(suits)] {
    return bestOf<UI_ChHead>(UI_TeamEdit::me->team, [&](const UI_ChHead& head) { return suits(head.chkey); });
  }};
}

GuideTarget SetClickToTeamRole_HaveWeaponQualityIs(int quality, std::string (*whyNot)(const std::string&)) {
  return heroWho([quality, whyNot](const std::string& hero) {
    // A hero without a weapon doesn't match. Quality 3 takes 3 and above; without whyNot the
    // quality alone decides.
    const std::string* const weapon = RosterState::me->dic_chKey_WeaKey.find(hero);
    return weapon && KeyLists::qualityOf(*weapon) >= quality && (!whyNot || whyNot(*weapon).empty());
  });
}

GuideTarget heroWithDeviceSlot() {
  return heroWho([](const std::string& hero) {
    // While anybody in the team has a free slot, only heroes with a free one match; otherwise
    // having a slot at all is enough.
    const bool isAnyFree = std::ranges::any_of(RosterState::me->inTeamList, hasFreeDeviceSlot);
    return isAnyFree ? hasFreeDeviceSlot(hero) : hasDeviceSlot(hero);
  });
}

GuideTarget heroToChange() {
  return heroWho([](const std::string& hero) {
    const int used = LobbyGuidePoint::me->wantedItem;
    return used > 0 ? needsToChangeClass(hero, used) : canChangeClass(hero);
  });
}

GuideTarget SetClickToTeamBG() {
  return {[] {
    // No second choice here, since the other positions cost gold.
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
    // Three tries: the hero of this row if the item needed is wanted, then whoever needs a wanted
    // item, then anybody who can be pressed.
    const Ref<Object> known = firstOf<UI_ChHead>(
        bar, [&](const UI_ChHead& head) { return head._myDataLine == row && takesIt(head); });
    return known ? known : bestOf<UI_ChHead>(bar, takesIt);
  }};
}

GuideTarget storyLevel(int row) {
  return {[row] {
    // Turns to the level's page before searching for its button, so a search also moves the
    // chapter map.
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
    const int item = LobbyGuidePoint::me->wantedItem, battle = item > 0 ? battleWith(item, difficulty) : -1;
    // A battle already won is pointed at on the map, the next one is left to btn_battle. With 12
    // won, row 7 is shown on the map, while row 12 goes to the button.
    if (battle >= 0 && battle < battlesWon(difficulty)) return storyLevel(battle).seen();
    const std::string id = std::to_string(difficulty) + '|' + std::to_string(last);
    const bool allAreWon = LevelsState::me->dic_levelOpen.contains(id);  // then the button leads further
    return (allAreWon ? storyLevel(last) : GuideTarget("btn_battle")).seen();
  }};
}

GuideTarget weakestInvader() {
  return {[] {
    Ref<UI_JinJiMoWuPoint> weakest;
    for (const auto& invader : UI_JinJiMoWu::me->pointParent->allBelow<UI_JinJiMoWuPoint>(false)) {
      // Of two equally weak invaders the first one found stays.
      const bool isWeaker = !weakest || invader->myData._level < weakest->myData._level;
      if (isWeaker && canBePressed(invader->object())) weakest = invader;
    }
    return weakest ? weakest->object() : Ref<Object>();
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
    // Both the check and the press go to btn_change, not to the whole card.
    return firstOf<UI_UserSkillHead>(
        UI_UserSkillBag::me->grid, [skill](const UI_UserSkillHead& card) { return card._mySkillID == skill; },
        [](const UI_UserSkillHead& card) -> Ref<Object> { return card.btn_change->object(); });
  }};
}

GuideTarget SetClickTalentHomeOneTalent() {
  return {[] {
    // Relies on the mark that the head already shows instead of working out again whether the
    // talent can rise.
    return bestOf<UI_TalentHomeHead>(UI_TalentHome::me->grid_talent, [](const UI_TalentHomeHead& head) {
      return head.im_levelUpMark->active();
    });
  }};
}

GuideTarget geniusToLearn() {
  return {[] {
    return firstOf<UI_GeniusHead>(
        UI_Genius::me->object(), [](const UI_GeniusHead& genius) { return genius.openLight->active(); },
        [](const UI_GeniusHead& genius) -> Ref<Object> { return genius.icon->object(); });
  }};
}

GuideTarget coreToImprove() {
  return {[] {
    return firstOf<UI_TalentPoint>(UI_Left::me->slots, [](const UI_TalentPoint& slot) {
      // The check for an empty text comes first because std::stoi throws on one.
      return !slot.talentID.empty() && canBeImproved(std::stoi(slot.talentID), slot._qualityID);
    });
  }};
}

GuideTarget SetClickToTalentBook(int talentLine) {
  return {[talentLine] {
    // Finds nothing, and turns no page, until the panel is open.
    if (!UI_TalentWash::me->b_Opening) return Ref<Object>();
    UI_TalentBookBag& bag = *UI_TalentWash::me->bag;
    bag.ShowPageOf(talentLine);
    return bestOf<UI_TalentBookItem>(
        bag.grid, [talentLine](const UI_TalentBookItem& core) { return core._talentLine == talentLine; },
        [](const UI_TalentBookItem& core) -> Ref<Object> { return core.button->object(); });
  }};
}

GuideTarget SetClickToWeaponLevelUpItemGrid() {
  return {[] {
    const Ref<Object>& grid = UI_WeaponJingLian::me->grid;
    const auto icons = grid->allBelow<UI_WeaponHead>(false);
    // firstOf would pass over an icon that can't be pressed because it lies outside the visible
    // list. Here it has to be found all the same, so that the list can scroll to it.
    const auto food = std::ranges::find_if(icons, [](const Ref<UI_WeaponHead>& icon) {
      // The key item=12 stands for item 12; keys without that beginning don't reach std::stoi.
      return icon->weaKey.starts_with("item=") && isWanted(std::stoi(icon->weaKey.substr(5)));
    });
    if (food == icons.end()) return Ref<Object>();
    const Ref<Object> icon = (*food)->object();
    if (canBePressed(*icon)) return icon;
    // Measured from the middle of the parent: with the grid at 0, the icon at -500 and the parent
    // 600 high, 500 is more than 300. The grid then moves to 500, which brings the icon to 0. This
    // search still returns nothing; a later one finds the icon once it can be pressed.
    const bool isOutside =
        std::abs(grid->localPosition().y + icon->localPosition().y) > grid->parent()->rectSize().y / 2;
    if (isOutside) grid->setLocalPosition({0, -icon->localPosition().y, 0});  // the list scrolls there
    return Ref<Object>();
  }};
}

GuideTarget weaponToFeed() {
  return {[] {
    return firstOf<UI_WeaponHead>(UI_WeaponBag::me->bagGrid, [](const UI_WeaponHead& weapon) {
      // Heads without a weapon are left out before whyNotFed gets their key.
      return !weapon.weaKey.empty() && whyNotFed(weapon.weaKey).empty();
    });
  }};
}

GuideTarget deviceSlot() {
  return {[] {
    return bestOf<UI_DeviceHead>(LobbyManager::me->ui_WeaponEdit->object(), [](const UI_DeviceHead& slot) {
      return slot.status == DevicePlace::isSlot && !slot.closedSlot->activeSelf();
    });
  }};
}

// The same test as in looseDevice, but on what the open weapon holds. If no device can rise there
// is no target, as neither has a second choice.
GuideTarget fittedDevice() {
  return {[] { return firstOf<UI_DeviceHead>(LobbyManager::me->ui_WeaponEdit->object(), canRise); }};
}

GuideTarget looseDevice() {
  return {[] { return firstOf<UI_DeviceHead>(UI_DeviceBag::me->bagGrid, canRise); }};
}

GuideTarget SetClickToBPrintBag() {
  return {[] {
    return firstOf<UI_Item>(UI_ComonBag::me->bagGrid,
                            [](const UI_Item& item) { return isWanted(item._itemLine); });
  }};
}

GuideTarget caseToOpen() {
  return {[] {
    // The case is recognised by its item, but the button to press is btn_open, which hangs under
    // the same parent.
    return firstOf<UI_Item>(
        UI_ComonBag::me->caseGrid, [](const UI_Item& item) { return isWanted(item._itemLine); },
        [](const UI_Item& item) { return item.object().parent()->child("btn_open"); });
  }};
}

GuideTarget SetClickGem() {
  return {[] { return firstOf<UI_GemHead>(UI_Rune::me->choiceGrid); }};
}

GuideTarget SetClickInRuneOneGem() {
  return {[] {
    // The gem's key leads to its row in the gem table, where its level stands. When no gem below
    // the highest level can be pressed, another one will do.
    return bestOf<UI_GemHead>(UI_Rune::me->tPart1->object(), [](const UI_GemHead& gem) {
      return (*Tables::me->dataGemM)[gemKeyOf(gem.key).row]._level < kHighestGemLevel;
    });
  }};
}

GuideTarget itemInBag(int item) {
  return {[item] {
    return firstOf<UI_Item>(UI_Bag::me->gridGemChild,
                            [item](const UI_Item& cell) { return cell._itemLine == item; });
  }};
}

GuideTarget packPage() {
  return {[] {
    const UI_Store& store = *UI_Store::me;
    const int item = LobbyGuidePoint::me->wantedItem;
    const auto hasIt = [&](int page) {
      return std::ranges::any_of(store.packPages->child(page)->allBelow<UI_StoreHead>(),
                                 [item](const Ref<UI_StoreHead>& pack) { return pack->Sells(item); });
    };
    const int pages = store.packPages->childCount();
    int page = 0;
    while (page < pages && !hasIt(page)) ++page;
    // Buttons and pages must stand in the same order, as one index serves both. With 4 pages and
    // no match the loop ends at 4, and the first button is taken.
    const Ref<Object> button = store.packButtons->child(page < pages ? page : 0);
    return canBePressed(*button) ? button : Ref<Object>();
  }};
}

}  // namespace game
