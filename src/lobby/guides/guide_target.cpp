#include "lobby/guides/guide_target.h"

#include "data/state/roster_state.h"
#include "data/tables.h"
#include "engine/base/numbers.h"
#include "engine/base/text.h"
#include "engine/ui/ui.h"
#include "features/bag/ui_bag.h"
#include "features/commands/ui_user_skill_bag.h"
#include "features/forge/ui_item.h"
#include "features/harbour/ui_auto_income.h"
#include "features/invasion/ui_jin_ji_mo_wu.h"
#include "features/invasion/ui_jin_ji_mo_wu_point.h"
#include "features/roster/ui_ch_head_point.h"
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
#include "features/weapons/ui_weapon_head.h"
#include "features/weapons/ui_weapon_jing_lian.h"
#include "lobby/ui_level.h"
#include "lobby/ui_level_btn_select.h"
#include "lobby/ways_to_grow.h"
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
      return weapon && KeyStrings::StringToIntList(*weapon).at(1) >= quality;
    });
  }};
}

GuideTarget heroWithDeviceSlot() {
  return {[] {
    return firstOf<UI_ChHead>(UI_TeamEdit::me->team,
                              [](const UI_ChHead& head) { return hasDeviceSlot(head.chkey); });
  }};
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
  return heroFor([](const UI_ChHead& head) { return canChangeClass(head.chkey); });
}

GuideTarget SetClickToTeamBG() {
  return {[] {
    return firstOf<UI_ChHeadPoint>(UI_TeamEdit::me->team,
                                   [](const UI_ChHeadPoint& place) { return place.openMe; });
  }};
}

GuideTarget SetClickToHeroStoreOneRole(int row) {
  return {[row] {
    return bestOf<UI_ChHead>(UI_HeroStore::me->object(),
                             [row](const UI_ChHead& head) { return head._myDataLine == row; });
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
    return UI_Level::me->_selectDifficulty == difficulty ? GuideTarget("btn_battle").seen() : Ref<Object>();
  }};
}

GuideTarget SetClickToWeaponLevelUpItemGrid() {
  return {[] {
    return firstOf<UI_WeaponHead>(UI_WeaponJingLian::me->grid, [](const UI_WeaponHead& weapon) {
      return weapon.weaKey.find("item") != std::string::npos;
    });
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
  return {[] { return anyOf<UI_GemHead>(UI_Rune::me->tPart1->object()); }};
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
    const Ref<Object> card =
        firstOf<UI_UserSkillHead>(UI_UserSkillBag::me->grid,
                                  [skill](const UI_UserSkillHead& head) { return head._mySkillID == skill; });
    if (!card) return card;
    const Ref<Object> button = card->get<UI_UserSkillHead>()->btn_change->object();
    return canBePressed(*button) ? button : Ref<Object>();
  }};
}

}  // namespace game
