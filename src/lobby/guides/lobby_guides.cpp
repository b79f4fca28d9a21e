#include "lobby/guides/lobby_guides.h"

#include <algorithm>
#include <iterator>

#include "content/bundle_manager.h"
#include "data/state/items_state.h"
#include "data/state/roster_state.h"
#include "data/state/runes_state.h"
#include "data/state/store_state.h"
#include "data/state/weapons_state.h"
#include "data/tables.h"
#include "features/forge/ui_build.h"
#include "features/roster/ui_team_edit.h"
#include "features/runes/ui_diamond_build.h"
#include "features/talents/talent_texts.h"
#include "features/weapons/weapon_growth.h"
#include "lobby/ways_to_grow.h"
#include "rules/challenge.h"
#include "rules/item_rows.h"
#include "rules/key_lists.h"
#include "rules/store.h"
#include "rules/talent_growth.h"
#include "rules/weapon_levels.h"
#include "ui/key_strings.h"
#include "ui/lg.h"

namespace game {

namespace {

constexpr int kLogbook = 25;  ///< row of the item
constexpr int kMara = 16;     ///< the first hero; the first weapon that is won is for her

/// For a weapon of the team, of this quality at least, for which `whyNot` has no reason.
std::string lacksWeapon(int quality, std::string (*whyNot)(const std::string& weaKey) = nullptr) {
  std::string why = quality == 4 ? "L_guide_nowea4" : "L_guide_nowea3";
  for (const std::string& hero : RosterState::me->inTeamList) {
    const std::string* const weapon = RosterState::me->dic_chKey_WeaKey.find(hero);
    if (!weapon || KeyLists::qualityOf(*weapon) < quality) continue;
    why = whyNot ? whyNot(*weapon) : "";
    if (why.empty()) return "";
  }
  return LG::St(why);
}

std::string lacksFood() {
  return hasSpareArms() ? "" : LG::St("L_weapon_nofood");
}

bool teamCanBeFed() {
  return lacksWeapon(0, whyNotFed).empty();
}

bool hasFoodForTeam() {
  return hasTrainingArms() && teamCanBeFed();
}

std::string lacksDeviceSlot() {
  if (std::ranges::any_of(RosterState::me->inTeamList, hasDeviceSlot)) return "";
  return KeyStrings::ReplaceF1(LG::St("L_guide_noslot"), std::to_string(levelOfSlot(0)));
}

std::string lacksLeadershipPoint() {
  return hasLeadershipPoint() ? "" : LG::St("L_guide_nopoint");
}

std::string lacksRecruit() {
  return StoreState::me->dic_heroStoreLine_NeedItem.empty() ? LG::St("L_herst_norole") : "";
}

std::string lacksChips() {
  return chipsForAGem() > 0 ? "" : LG::St("L_gem_nochips");
}

std::string lacksChallenge() {
  return isChallengeDay(gameClock().utcNow()) ? "" : LG::St("L_notopentoday");
}

std::string lacksTalentToRaise() {
  for (int talent = 0; talent < Tables::me->dataTalent->Count(); ++talent) {
    const int next = talentLevel(talent) + 1;
    if (next <= _maxTalentLevel && talentFragments(talent) >= LevelUpTalentNeedEXP(next)) return "";
  }
  return LG::St("L_guide_notalentexp");
}

std::string lacksCore() {
  const bool isThere = std::ranges::any_of(RosterState::me->inTeamList, hasCoreToImprove);
  return isThere ? "" : LG::St("L_guide_nocore");
}

std::string lacksGemOnPage() {
  const bool isThere = std::ranges::any_of(RunesState::me->dic_RuneID_Pos,
                                           [](const auto& page) { return !page.second.empty(); });
  return isThere ? "" : LG::St("L_guide_nogemonpage");
}

std::string lacksFreeGem() {
  const bool isThere =
      std::ranges::any_of(RunesState::me->dic_GemKey_InTeam, [](const auto& gem) { return !gem.second; });
  return isThere ? "" : LG::St("L_rune_nogems");
}

std::string lacksHeroToJoin() {
  if (aHeroCouldJoin()) return "";
  return RosterState::me->inBagChList.empty() ? LG::St("L_guide_nohero") : UI_TeamEdit::WhyFull();
}

int heroesInTeam() {
  return int(RosterState::me->inTeamList.size());
}

std::string lacksCase() {
  const auto& items = Tables::me->dataItemM->Table.Rows;
  for (int row = 0; row < int(items.size()); ++row) {
    if (items[std::size_t(row)].type == ItemType::timeBox && owned(row) > 0)
      return UI_Build::me->whyNoneIsFree(ForgeTab::buildDevice);
  }
  return LG::St("L_guide_nocase");
}

bool hasLooseDeviceToRaise() {
  return std::ranges::any_of(WeaponsState::me->list_HaveDevice, deviceCanRise);
}

bool teamHasDeviceToRaise() {
  return std::ranges::any_of(RosterState::me->inTeamList, hasDeviceToRaise);
}

bool hasLogbook() {
  return owned(kLogbook) > 0;
}

std::string lacksBench() {
  return UI_Build::me->whyNoneIsFree(ForgeTab::buildWeapon);
}

/// The chest is only there while a card runs.
std::string lacksCard() {
  return anyCardRuns(StoreState::me->shopping, gameClock().utcNow()) ? "" : LG::St("L_store_nocard");
}

}  // namespace

const std::vector<LobbyGuide>& lobbyGuides() {
  static const std::vector<GuideTarget> toFeeding{"btn_team", heroWithWeapon(whyNotFed), "myWeapon",
                                                  "ui_WeaponEdit/btn_levelup"};
  static const std::vector<GuideTarget> toFeedingSpare{"btn_weapons", weaponToFeed(),
                                                       "ui_WeaponEdit/btn_levelup"};
  // One entry each. A way that ends too early only needs its next steps.
  static const std::vector<LobbyGuide> guides{
      // Battles
      {.id = 1, .name = "1-2", .steps = {storyLevel(1)}},
      {.id = 2,
       .name = "L_maoxian",
       .steps = {"btn_diffNormal", nextBattleOn(1), "level_pop/btn_goBattle"},
       .isForced = true},
      {.id = 64, .steps = {"btn_battle", "level_pop/btn_goBattle"}},
      {.id = 41, .name = "L_kunnan", .steps = {"btn_diffHard", nextBattleOn(2)}},
      {.id = 42, .name = "L_emeng", .steps = {"btn_diffMare", nextBattleOn(3)}},
      {.id = 25, .name = "L_guanghuixlc", .steps = {"btn_tower"}},
      {.id = 27, .name = "L_juedouchang", .steps = {"btn_clash"}},
      {.id = 46, .steps = {"btn_clash", "normal/fight"}, .isForced = true},
      {.id = 45,
       .steps = {"btn_harbour", "btn_goKaiTuo", "harbour_levels/level_0"},
       .isForced = true,
       .lacks = lacksChallenge},
      {.id = 62, .steps = {"btn_loop"}},
      {.id = kToTheDeep, .name = "L_mijing", .steps = {"btn_season"}},
      {.id = 57, .steps = {"btn_invasion", weakestInvader(), "invader_pop/btn_goBattle"}, .isForced = true},

      // The harbour, tasks and news
      {.id = kToHarbour, .name = "L_hanghai", .steps = {"btn_harbour"}},
      {.id = 43, .steps = {"btn_harbour", harbourCargo()}, .isForced = true},
      {.id = 3, .name = "L_renwu", .steps = {"btn_tasks"}},
      {.id = 26, .name = "L_TaskDY_09", .steps = {"btn_tasks", "btn_daily"}},
      {.id = 21, .steps = {"btn_mail"}},
      {.id = 31, .steps = {"btn_ranking"}},

      // Heroes
      {.id = kToTavern, .name = "L_jiuguan", .steps = {"btn_tavern"}, .helps = canRecruit},
      {.id = 38,
       .steps = {"btn_tavern", SetClickToHeroStoreOneRole(20), "btn_BuyHero", "btn_buyOverToTeam"},
       .isForced = true,
       .lacks = lacksRecruit},
      {.id = kToAPosition, .steps = {"btn_team", SetClickToTeamBG()}, .done = heroesInTeam},
      {.id = kToAFreePosition,
       .steps = {"btn_team", SetClickToTeamBG(), "btn_selectRoleToTeam"},
       .helps = aHeroCouldJoin,
       .lacks = lacksHeroToJoin,
       .done = heroesInTeam},
      {.id = 8, .steps = {"btn_team", SetClickToTeamRole()}},
      {.id = 11, .steps = {"btn_heroes"}},
      {.id = 63, .steps = {"btn_team", SetClickToTeamRole(), "btn_reviews"}},
      {.id = kToRaiseAHero,
       .steps = {"btn_team", heroToRaise(), "UI_RoleSet/btn_levelUp"},
       .helps = canRaiseSomebody},
      {.id = 33,
       .steps = {"btn_team", heroToRaise(), "UI_RoleSet/btn_levelUp"},
       .detour = {"btn_bag", itemInBag(kLogbook), "pop_com/buttonOK",
                  GuideTarget("pop_show_item/buttonOK", 10), "bag/btn_close"},
       .takesDetour = hasLogbook,
       .isForced = true},
      {.id = kToDecoy,
       .steps = {"btn_team", "command_0/btn_change", SetClickToUserSkill(2)},
       .isForced = true},
      {.id = kToAClassChange, .steps = {"btn_team", heroToChange(), "btn_class"}, .helps = canChangeSomebody},
      {.id = kToLeadership,
       .steps = {"btn_leadership", geniusToLearn(), "actions/btn_go"},
       .isForced = true,
       .helps = hasLeadershipPoint,
       .lacks = lacksLeadershipPoint},

      // Talents
      {.id = 22, .steps = {"btn_talents", SetClickTalentHomeOneTalent(), "talent_home/btnTs_levelUp"}},
      {.id = 37,
       .steps = {"btn_talents", SetClickTalentHomeOneTalent(), "talent_home/btnTs_levelUp",
                 "talent_home/btn_close", "btn_team", SetClickToTeamRole(kMara), "talentPannel/btn_talents"},
       .isForced = true,
       .lacks = lacksTalentToRaise},
      {.id = kToGiveATalent,
       .steps = {"btn_team", heroForATalent(), "talentPannel/btn_talents"},
       .helps = canGiveATalent},
      {.id = 66, .steps = {"btn_team", heroWithCore(), coreToImprove(), "btn_go3"}, .lacks = lacksCore},

      // Weapons and devices
      {.id = 7,
       .steps = {"btn_team", heroWithDevice(), "myWeapon", fittedDevice(), "device_edit/btn_levelup"},
       .isFor = teamHasDeviceToRaise},
      {.id = 7,
       .steps = {"btn_devices", looseDevice(), "device_edit/btn_levelup"},
       .isFor = hasLooseDeviceToRaise},
      {.id = 7, .steps = {"btn_devices"}},
      {.id = kToWeapons,
       .steps = {"btn_team", SetClickToTeamRole(kMara), "myWeapon", "ui_WeaponEdit/btn_change"}},
      {.id = kToArmAHero, .steps = {"btn_team", heroToArm(), "myWeapon"}, .helps = hasSpareArms},
      {.id = 15,
       .steps = {"btn_team", SetClickToTeamRole_HaveWeaponQualityIs(4), "myWeapon"},
       .lacks = [] { return lacksWeapon(4); }},
      {.id = kToEntries,
       .steps = {"btn_team", heroWithWeapon(whyNotRewritten), "myWeapon", "ui_WeaponEdit/btn_entryChange"},
       .isForced = true,
       .lacks = [] { return lacksWeapon(4, whyNotRewritten); }},
      {.id = 19,
       .steps = {"btn_team", heroWithWeapon(whyNotRefined), "myWeapon", "ui_WeaponEdit/btn_jingLian"},
       .lacks = [] { return lacksWeapon(3, whyNotRefined); }},
      {.id = kToDeviceSlots,
       .steps = {"btn_team", heroWithDeviceSlot(), "myWeapon", deviceSlot()},
       .isForced = true,
       .lacks = lacksDeviceSlot},
      {.id = 47,
       .steps = {"btn_team", heroWithWeapon(whyNotFed), "myWeapon", "ui_WeaponEdit/btn_levelup",
                 SetClickToWeaponLevelUpItemGrid(), "weapon_jing_lian/btn_levelUp"},
       .isFor = hasFoodForTeam,
       .isForced = true},
      {.id = 47, .steps = toFeeding, .isFor = teamCanBeFed, .lacks = lacksFood},
      {.id = 47, .steps = toFeedingSpare, .lacks = lacksFood},
      {.id = 65, .steps = toFeeding, .isFor = teamCanBeFed, .lacks = lacksFood},
      {.id = 65, .steps = toFeedingSpare, .lacks = lacksFood},

      // Forge
      {.id = 13, .name = "L_dazao", .steps = {"btn_forge", "forge/tab_0"}},
      {.id = 14, .name = "L_tip_budopenbox", .steps = {"btn_forge", "forge/tab_1"}},
      {.id = 32,
       .steps = {"btn_runes", "btn_bench", "gem_bench/startButton", GuideTarget("takeAllButton", 20),
                 GuideTarget("pop_show_item/buttonOK", 20), "gem_bench/btn_close", "board/slot",
                 SetClickGem()},
       .isForced = true,
       .lacks = lacksChips},
      {.id = 40,
       .steps = {"btn_forge", "forge/tab_0", "weaBuild/btn_callSet", SetClickToBPrintBag(), "btn_startMake"},
       .isForced = true,
       .lacks = lacksBench},
      {.id = 50,
       .steps = {"btn_forge", "forge/tab_1", "devBuild/btn_callSet", caseToOpen()},
       .isForced = true,
       .lacks = lacksCase},

      // Gems
      {.id = 20, .steps = {"btn_runes", SetClickInRuneOneGem()}},
      {.id = 24, .steps = {"btn_team", SetClickToTeamRole(), "rune_DropCom"}},
      {.id = 61, .steps = {"btn_runes", "totals/btn_merge"}},
      {.id = 48,
       .steps = {"btn_runes", "board/slot", SetClickGem(), "UI_Rune/btn_close", "btn_team",
                 SetClickToTeamRole(), "rune_DropCom"},
       .isForced = true,
       .lacks = lacksFreeGem},
      {.id = 49,
       .steps = {"btn_runes", SetClickInRuneOneGem(), "btn_LevelUp"},
       .isForced = true,
       .lacks = lacksGemOnPage},

      // Bag and store
      {.id = kToBag, .steps = {"btn_bag"}, .helps = hasBoxes},
      {.id = kToDailyItems, .steps = {"btn_canGetVipCardItems"}, .lacks = lacksCard},
      {.id = 17, .name = "L_suijidh", .steps = {"btn_store", "btn_pageInput"}},
      {.id = kToCoreBoxes,
       .name = "L_hexinbaox",
       .steps = {"btn_store", "btn_pageCores"},
       .helps = hasCoreKey},
      {.id = 30, .name = "L_zuanshidh", .steps = {"btn_store", "btn_pageDiamond"}},
      {.id = 34, .name = "L_StoreGiftPack_00", .steps = {"btn_store", "btn_pageGifts"}},
      {.id = 67, .steps = {"btn_store", "btn_pageGifts", "btn_packWeek"}},
      {.id = 35, .name = "L_store_free_diamonds", .steps = {"btn_store", "btn_pageMoney"}},
      {.id = 59, .name = "L_mijingsd", .steps = {"btn_store", "btn_pageSeason"}},
      {.id = 36, .steps = {"btn_store", "btn_pageCores", "box_2/btn_buy"}, .isForced = true},
      {.id = 39,
       .steps = {"btn_store", "btn_pageCores", "box_2/btn_buy", "btn_openAll",
                 GuideTarget("talentShow/btn_close", 10), "store/btn_close", "btn_team",
                 SetClickToTeamRole(26), "talentPannel/btn_talents", SetClickToTalentBook(12)},
       .isForced = true},
      {.id = 52, .steps = {"btn_store", "btn_pageCores"}},
      {.id = 53, .steps = {"btn_store", "btn_pageCores"}},
      {.id = 54, .steps = {"btn_store", "btn_pageCores"}},
  };
  return guides;
}

const LobbyGuide* findGuide(int id) {
  const auto& guides = lobbyGuides();
  const auto guide = std::ranges::find_if(
      guides, [id](const LobbyGuide& each) { return each.id == id && (!each.isFor || each.isFor()); });
  return guide == guides.end() ? nullptr : &*guide;
}

std::vector<GuideTarget> stepsNow(const LobbyGuide& guide) {
  std::vector<GuideTarget> steps = guide.detour;
  std::ranges::copy(guide.steps, std::back_inserter(steps));
  if (guide.isForced) {
    const auto forceTipStrings =
        BundleManager::me->GetStringStringData("des_guide" + std::to_string(guide.id));
    for (int i = 0; i < std::min(forceTipStrings->Count(), int(steps.size())); ++i)
      steps[std::size_t(i)].says = (*forceTipStrings)[i].string0;
  }
  if (guide.takesDetour && !guide.takesDetour())
    steps.erase(steps.begin(), steps.begin() + std::ptrdiff_t(guide.detour.size()));
  return steps;
}

}  // namespace game
