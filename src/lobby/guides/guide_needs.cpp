/*
 * Tells guides whether a step can be taken, where an item can be won, and what the player is
 * missing. The functions that return text share one convention: an empty text means that nothing
 * is missing, anything else is the reason in the player's language. Most of them get there through
 * unless, which turns a yes or no into such a text. The questions about battles work on rows of
 * the level tables and on the record of won levels, and battleWith builds on battlesWon.
 */
#include "lobby/guides/guide_needs.h"

#include <algorithm>

#include "data/records/qualities.h"
#include "data/state/items_state.h"
#include "data/state/levels_state.h"
#include "data/state/roster_state.h"
#include "data/state/runes_state.h"
#include "data/state/store_state.h"
#include "data/state/tasks_state.h"
#include "data/state/time_state.h"
#include "data/state/weapons_state.h"
#include "data/tables.h"
#include "features/forge/ui_build.h"
#include "features/roster/ui_team_edit.h"
#include "features/runes/ui_diamond_build.h"
#include "features/talents/talent_texts.h"
#include "features/weapons/weapon_growth.h"
#include "lobby/ways_to_grow.h"
#include "rules/challenge.h"
#include "rules/invasion.h"
#include "rules/key_lists.h"
#include "rules/level_rewards.h"
#include "rules/levels.h"
#include "rules/modes.h"
#include "rules/rewards.h"
#include "rules/store.h"
#include "rules/talent_growth.h"
#include "rules/weapon_levels.h"
#include "ui/key_strings.h"
#include "ui/lg.h"

namespace game {

namespace {

std::string unless(bool isThere, const char* missing) {
  return isThere ? "" : LG::St(missing);
}

bool isAnyOfTeam(bool (*fits)(const std::string& hero)) {
  return std::ranges::any_of(RosterState::me->inTeamList, fits);
}

bool talentCanRise(int talent) {
  const int next = talentLevel(talent) + 1;
  // The limit is tested first, so no cost is asked for a level beyond the highest.
  return next <= _maxTalentLevel && talentFragments(talent) >= LevelUpTalentNeedEXP(next);
}

bool gives(const LevelDataClass& level, const RewardTerms& terms, int item) {
  return std::ranges::any_of(levelRewards(level, terms),
                             [item](const LevelReward& reward) { return reward.item == item; });
}

}  // namespace

bool teamCanBeFed() {
  // Quality 0 is the lowest bar, which leaves the decision to whyNotFed; one weapon that it has
  // nothing against is enough.
  return lacksWeapon(0, whyNotFed).empty();
}

bool hasFoodForTeam() {
  return hasTrainingArms() && teamCanBeFed();
}

bool teamHasDeviceToRaise() {
  return isAnyOfTeam(hasDeviceToRaise);
}

int battlesWon(int difficulty) {
  // Rows count from 0, so with row 11 the highest one won this gives 12, which is also the row of
  // the next battle.
  return highestLayer(LevelsState::me->dic_levelOpen, kCampaign, difficulty) + 1;
}

// Prefers the next battle, then the latest one already won. If only later battles give the item,
// the next one is still the way there. With 12 as the next: an item in rows 5 and 9 gives 9, one
// only in row 20 gives 12, and one in no row gives -1.
int battleWith(int item, int difficulty) {
  const LevelDataClassObject& levels = *((*Tables::me).*storyTable(difficulty));
  const int next = battlesWon(difficulty);
  const auto hasIt = [&](int row) { return gives(levels[row], {.wonBefore = row < next}, item); };
  if (next < levels.Count() && hasIt(next)) return next;
  // When all are won, next equals the count, and the search starts at the last row.
  for (int row = std::min(next, levels.Count()) - 1; row >= 0; --row) {
    if (hasIt(row)) return row;
  }
  for (int row = next + 1; row < levels.Count(); ++row) {
    if (hasIt(row)) return next;
  }
  return -1;
}

bool lightspireGives(int item) {
  const LevelDataClassObject& floors = *Tables::me->dataLevelPataM;
  const int next = highestLayer(LevelsState::me->dic_levelOpen, kTower) + 1;
  for (int row = 0; row < floors.Count(); ++row) {
    if (gives(floors[row], {.mode = LevelMode::PaTa, .wonBefore = row < next}, item)) return true;
  }
  return false;
}

bool tasksGive(int item) {
  return std::ranges::any_of(taskKinds(), [item](const TaskKind& kind) {
    for (int row = 0; row < kind.table.Count(); ++row) {
      const bool* const waits = kind.done.find(row);
      // A single task is closed once its entry is false; without an entry, or with true, its
      // reward still counts. Other tasks count whatever their entry says.
      const bool isOver = kind.isSingle() && waits && !*waits;
      if (!isOver && haveItem(rewardsIn(kind.table[row].items), item)) return true;
    }
    return false;
  });
}

bool hasLooseDeviceToRaise() {
  return std::ranges::any_of(WeaponsState::me->list_HaveDevice, deviceCanRise);
}

int heroesInTeam() {
  return int(RosterState::me->inTeamList.size());
}

std::string lacksWeapon(int quality, std::string (*whyNot)(const std::string&)) {
  // Stays if nobody carries a weapon of this quality. Otherwise the reason against the last such
  // weapon replaces it, while the first weapon without a reason ends the search with an empty
  // text.
  std::string why = quality == kLegendary ? "L_guide_nowea4" : "L_guide_nowea3";
  for (const std::string& hero : RosterState::me->inTeamList) {
    const std::string* const weapon = RosterState::me->dic_chKey_WeaKey.find(hero);
    if (!weapon || KeyLists::qualityOf(*weapon) < quality) continue;
    why = whyNot ? whyNot(*weapon) : "";
    if (why.empty()) return "";
  }
  return LG::St(why);
}

std::string lacksFood() {
  return unless(hasSpareArms(), "L_weapon_nofood");
}

std::string lacksExperience() {
  return unless(canRaiseSomebody(), "L_noexp");
}

std::string lacksDeviceSlot() {
  return KeyStrings::ReplaceF1(unless(isAnyOfTeam(hasDeviceSlot), "L_guide_noslot"),
                               std::to_string(levelOfSlot(0)));
}

std::string lacksLeadershipPoint() {
  return unless(hasLeadershipPoint(), "L_guide_nopoint");
}

std::string lacksRecruit() {
  return unless(!StoreState::me->dic_heroStoreLine_NeedItem.empty(), "L_herst_norole");
}

std::string lacksHeroToJoin() {
  if (aHeroCouldJoin()) return "";
  // With heroes waiting in the bag, what is in the way is the team itself, so the team screen
  // words the reason.
  return RosterState::me->inBagChList.empty() ? LG::St("L_guide_nohero") : UI_TeamEdit::WhyFull();
}

std::string lacksTalentToRaise() {
  int talent = 0;
  while (talent < Tables::me->dataTalent->Count() && !talentCanRise(talent)) ++talent;
  return unless(talent < Tables::me->dataTalent->Count(), "L_guide_notalentexp");
}

std::string lacksCore() {
  return unless(isAnyOfTeam(hasCoreToImprove), "L_guide_nocore");
}

std::string lacksChips() {
  return unless(chipsForAGem() > 0, "L_gem_nochips");
}

std::string lacksFreeGem() {
  // The value beside a gem's key tells whether it is in use; one unused gem is enough.
  const auto isFree = [](const auto& gem) { return !gem.second; };
  return unless(std::ranges::any_of(RunesState::me->dic_GemKey_InTeam, isFree), "L_rune_nogems");
}

std::string lacksGemOnPage() {
  const auto hasGems = [](const auto& page) { return !page.second.empty(); };
  return unless(std::ranges::any_of(RunesState::me->dic_RuneID_Pos, hasGems), "L_guide_nogemonpage");
}

std::string lacksCase() {
  const auto& items = Tables::me->dataItemM->Table.Rows;
  for (int row = 0; row < int(items.size()); ++row) {
    // Owning a case isn't enough: the answer then depends on whether a bench for devices is free.
    if (items[std::size_t(row)].type == ItemType::timeBox && owned(row) > 0)
      return UI_Build::me->whyNoneIsFree(ForgeTab::buildDevice);
  }
  return LG::St("L_guide_nocase");
}

std::string lacksBench() {
  return UI_Build::me->whyNoneIsFree(ForgeTab::buildWeapon);
}

std::string lacksChallenge() {
  return unless(isChallengeDay(gameClock().utcNow()), "L_notopentoday");
}

std::string lacksInvader() {
  const DateTime now = gameClock().utcNow();
  // A copy, so putting in the current campaign below leaves the saved one as it is.
  Invasion own = LevelsState::me->hasInvasionData;
  if (own.campaign != campaignAt(now))
    own = {.campaign = campaignAt(now), .since = now.text()};  // not seen yet
  if (!campaignOf(own, now).state.isOver()) return "";
  // The time shown runs from now to the beginning of the following campaign.
  return LG::St("L_zhanyijieshu") + "<br>" + LG::St("L_jinji_julixiaci") + " " +
         TimeState::GetDifferTimeStringNotMinutes(now.text(), campaignBegin(own.campaign + 1).text());
}

std::string lacksCard() {
  return unless(anyCardRuns(StoreState::me->shopping, gameClock().utcNow()), "L_store_nocard");
}

}  // namespace game
