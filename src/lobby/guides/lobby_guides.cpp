/*
 * Holds the table of the ways through the lobby and picks the one that suits the player.
 * `findGuide` takes the first row of a number whose `isFor` agrees, and `stepsOf` then gives a
 * copy of its steps, with the steward's words if the guide is forced. The table is built at the
 * first call of `lobbyGuides` and stays as it is, while the conditions in its rows are asked anew
 * at each search. The same number can therefore lead another way later, and the order of rows that
 * share a number decides which one wins.
 */
#include "lobby/guides/lobby_guides.h"

#include <algorithm>

#include "content/bundle_manager.h"
#include "data/records/qualities.h"
#include "data/state/items_state.h"
#include "features/weapons/weapon_growth.h"
#include "lobby/guides/guide_finders.h"
#include "lobby/guides/guide_needs.h"
#include "lobby/ways_to_grow.h"

namespace game {

namespace {

// Both the condition of guide 33 and its step in the bag use this row. They have to name the same
// item, or the guide would send the player to look for something he may not own.
constexpr int kLogbook = 25;  ///< row of the item
// Guides 37 and `kToWeapons` go to her by this number, where others take whichever hero fits a
// condition.
constexpr int kMara = 16;     ///< the first hero; the first weapon that is won is for her

// Chooses between the two rows of guide 33. With at least one logbook the way has eight steps and
// starts in the bag; with none, `findGuide` goes on to the second row, whose three steps start at
// the team and which can tell that experience is lacking.
bool hasLogbook() {
  return owned(kLogbook) > 0;
}

}  // namespace

// Rows of one number have to go from the particular to the general, because a row without `isFor`
// takes everybody and hides those behind it. Guide 7 shows the order: first a device in a weapon
// of the team, then a loose one, and at last just "btn_devices" for whoever has neither. When
// adding a row, put it before the one without a condition.
const std::vector<LobbyGuide>& lobbyGuides() {
  // Guides 47 and 65 share this way for a weapon that a hero of the team carries. It has to stand
  // before `guides`, whose rows copy it while they are built, so a change here reaches both
  // numbers.
  static const std::vector<GuideTarget> toFeeding{"btn_team",
                                                  SetClickToTeamRole_HaveWeaponQualityIs(0, whyNotFed),
                                                  "myWeapon", "ui_WeaponEdit/btn_levelup"};
  // The way for everybody whom `teamCanBeFed` turns down: it starts at the weapons instead of the
  // team and so needs no hero. Its rows have no `isFor` and must stay the last of their numbers.
  static const std::vector<GuideTarget> toFeedingSpare{"btn_weapons", weaponToFeed(),
                                                       "ui_WeaponEdit/btn_levelup"};
  // A way that ends too early only needs its next steps.
  static const std::vector<LobbyGuide> guides{
      // Battles
      {.id = 1, .name = "1-2", .steps = {storyLevel(1)}},
      {.id = kToAdventure,
       .name = "L_maoxian",
       .steps = {"btn_diffNormal", nextBattleOn(1), "level_pop/btn_goBattle"},
       .isForced = true},
      {.id = 64, .steps = {"btn_battle", "level_pop/btn_goBattle"}},
      {.id = kToHard, .name = "L_kunnan", .steps = {"btn_diffHard", nextBattleOn(2)}},
      {.id = kToNightmare, .name = "L_emeng", .steps = {"btn_diffMare", nextBattleOn(3)}},
      {.id = kToLightspire, .name = "L_guanghuixlc", .steps = {"btn_tower"}},
      {.id = 27, .name = "L_juedouchang", .steps = {"btn_clash"}},
      {.id = 46, .steps = {"btn_clash", "normal/fight"}, .isForced = true},
      {.id = 45,
       .steps = {"btn_harbour", "btn_goKaiTuo", "harbour_levels/level_0"},
       .isForced = true,
       .lacks = lacksChallenge},
      {.id = 62, .steps = {"btn_loop"}},
      {.id = kToTheDeep, .name = "L_mijing", .steps = {"btn_season"}},
      {.id = 57,
       .steps = {"btn_invasion", weakestInvader(), "invader_pop/btn_goBattle"},
       .isForced = true,
       .lacks = lacksInvader},

      // The harbour, tasks and news
      {.id = kToHarbour, .name = "L_hanghai", .steps = {"btn_harbour"}},
      {.id = 43, .steps = {"btn_harbour", harbourCargo()}, .isForced = true},
      {.id = kToTasks, .name = "L_renwu", .steps = {"btn_tasks"}},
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
       .lacks = lacksHeroToJoin},
      {.id = 8, .steps = {"btn_team", SetClickToTeamRole()}},
      {.id = 11, .steps = {"btn_heroes"}},
      {.id = 63, .steps = {"btn_team", SetClickToTeamRole(), "btn_reviews"}},
      {.id = kToRaiseAHero,
       .steps = {"btn_team", heroWho(canBeRaised), "UI_RoleSet/btn_levelUp"},
       .helps = canRaiseSomebody},
      {.id = 33,
       .steps = {"btn_bag", itemInBag(kLogbook), "pop_com/buttonOK",
                 GuideTarget("pop_show_item/buttonOK", 10), "bag/btn_close", "btn_team", heroWho(canBeRaised),
                 "UI_RoleSet/btn_levelUp"},
       .isFor = hasLogbook,
       .isForced = true},
      {.id = 33,
       .steps = {"btn_team", heroWho(canBeRaised), "UI_RoleSet/btn_levelUp"},
       .isForced = true,
       .lacks = lacksExperience},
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
       .steps = {"btn_team", heroWho(canGetATalent), "talentPannel/btn_talents"},
       .helps = canGiveATalent},
      {.id = 66,
       .steps = {"btn_team", heroWho(hasCoreToImprove), coreToImprove(), "btn_go3"},
       .lacks = lacksCore},

      // Weapons and devices
      {.id = 7,
       .steps = {"btn_team", heroWho(hasDeviceToRaise), "myWeapon", fittedDevice(),
                 "device_edit/btn_levelup"},
       .isFor = teamHasDeviceToRaise},
      {.id = 7,
       .steps = {"btn_devices", looseDevice(), "device_edit/btn_levelup"},
       .isFor = hasLooseDeviceToRaise},
      {.id = 7, .steps = {"btn_devices"}},
      {.id = kToWeapons,
       .steps = {"btn_team", SetClickToTeamRole(kMara), "myWeapon", "ui_WeaponEdit/btn_change"}},
      {.id = kToArmAHero, .steps = {"btn_team", heroWho(hasFinerWeapon), "myWeapon"}, .helps = hasSpareArms},
      {.id = 15,
       .steps = {"btn_team", SetClickToTeamRole_HaveWeaponQualityIs(kLegendary), "myWeapon"},
       .lacks = [] { return lacksWeapon(kLegendary); }},
      {.id = kToEntries,
       .steps = {"btn_team", SetClickToTeamRole_HaveWeaponQualityIs(kLegendary, whyNotRewritten), "myWeapon",
                 "ui_WeaponEdit/btn_entryChange"},
       .isForced = true,
       .lacks = [] { return lacksWeapon(kLegendary, whyNotRewritten); }},
      {.id = 19,
       .steps = {"btn_team", SetClickToTeamRole_HaveWeaponQualityIs(kEpic, whyNotRefined), "myWeapon",
                 "ui_WeaponEdit/btn_jingLian"},
       .lacks = [] { return lacksWeapon(kEpic, whyNotRefined); }},
      {.id = kToDeviceSlots,
       .steps = {"btn_team", heroWithDeviceSlot(), "myWeapon", deviceSlot()},
       .isForced = true,
       .lacks = lacksDeviceSlot},
      {.id = 47,
       .steps = {"btn_team", SetClickToTeamRole_HaveWeaponQualityIs(0, whyNotFed), "myWeapon",
                 "ui_WeaponEdit/btn_levelup", SetClickToWeaponLevelUpItemGrid(),
                 "weapon_jing_lian/btn_levelUp"},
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
      {.id = kToMarket, .name = "L_suijidh", .steps = {"btn_store", "btn_pageInput"}},
      {.id = kToCoreBoxes,
       .name = "L_hexinbaox",
       .steps = {"btn_store", "btn_pageCores"},
       .helps = hasCoreKey},
      {.id = kToSupplies, .name = "L_zuanshidh", .steps = {"btn_store", "btn_pageDiamond"}},
      {.id = kToGifts, .name = "L_StoreGiftPack_00", .steps = {"btn_store", "btn_pageGifts", packPage()}},
      {.id = 67, .steps = {"btn_store", "btn_pageGifts", "btn_packWeek"}},
      {.id = 35, .name = "L_store_free_diamonds", .steps = {"btn_store", "btn_pageMoney"}},
      {.id = kToSeasonStore, .name = "L_mijingsd", .steps = {"btn_store", "btn_pageSeason"}},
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

// Guide 47 has three rows: with food for the team it is the forced way of six steps, else with a
// weapon of the team that can be fed the four steps of `toFeeding`, else the three of
// `toFeedingSpare`. Neither `helps` nor `lacks` is asked here, so a guide is also found when it is
// of no use at the moment. Keep the result for a whole tour, as a second search may give another
// row.
const LobbyGuide* findGuide(int id) {
  const auto& guides = lobbyGuides();
  // The number is compared first, so conditions of other guides don't run, and a missing `isFor`
  // is never called.
  const auto guide = std::ranges::find_if(
      guides, [id](const LobbyGuide& each) { return each.id == id && (!each.isFor || each.isFor()); });
  // Points into the static table, which doesn't change any more, so the caller may keep it and
  // must not delete it. nullptr also comes when the number exists but each of its rows has a
  // condition that fails.
  return guide == guides.end() ? nullptr : &*guide;
}

std::vector<GuideTarget> stepsOf(const LobbyGuide& guide) {
  // A copy, so that the words go only to this tour and the shared table stays without them.
  std::vector<GuideTarget> steps = guide.steps;
  if (!guide.isForced) return steps;
  // Rows of the same number share one table of words: both ways of guide 33 read "des_guide33".
  const auto forceTipStrings = BundleManager::me->GetStringStringData("des_guide" + std::to_string(guide.id));
  if (!forceTipStrings) return steps;  // then he only points
  // How many rows at the start belong only to a longer way. If "des_guide33" has eight rows, the
  // long way skips 8 - 8 = 0, and the short one skips 8 - 3 = 5 and reads rows 5, 6 and 7, which
  // speak of its own three steps. The table needs at least as many rows as the guide has steps, or
  // the first index would be negative. Whoever adds a step to the longest way has to add its row,
  // too.
  const int rest = forceTipStrings->Count() - int(steps.size());
  for (int i = 0; i < int(steps.size()); ++i)
    steps[std::size_t(i)].says = (*forceTipStrings)[rest + i].string0;
  return steps;
}

}  // namespace game
