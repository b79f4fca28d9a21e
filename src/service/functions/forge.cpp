// The forge makes weapons of blueprints, and opens cases with devices. Its clock is the service's, in UTC.
#include "backend/calls/forge.h"

#include <algorithm>

#include "data/records/items.h"
#include "data/records/weapons.h"
#include "engine/base/random.h"
#include "rules/item_rows.h"
#include "rules/store.h"
#include "rules/times.h"
#include "service/belongings.h"
#include "service/functions.h"
#include "service/grants.h"
#include "service/lists.h"
#include "service/tables.h"

namespace game {

namespace {

// Runs the lines of the forge, which go from locked to open, making, over and back to open. No
// timer ends a job: each call fetches its line through benchOf, which first brings the stored
// status up to date with the clock and with the levels won. What a weapon line makes is settled
// and stored when the job begins, while a case is only unpacked when it is taken. Reels shorten a
// job by moving its start, and reels and diamonds can end it at once.
constexpr char kDevices[] = "device";

/// 0 unless something is being made.
float secondsLeft(const ForgeLine& line) {
  if (line.status != ForgeStatus::making) return 0;
  return forgeSecondsLeft(line.startTime, line.makeMinutes, gameClock().utcNow());
}

// The line is a reference into the account, so what a function writes to it is kept there.
struct Bench {
  bool isDevice;
  int number;
  ForgeLine& line;  ///< as it is now
};

Bench benchOf(Account& account, const std::string& type, const std::string& number) {
  const bool isDevice = type == kDevices;
  const int at = numberIn(number);
  if (at < 0 || at >= kForgeLines) refuse(kNotPossible);
  ForgeLine& line = (isDevice ? account.forge.device : account.forge.weapon)[std::size_t(at)];
  const bool isWon = account.levelStars.contains(forgeLock(isDevice, at).unlockLevelID);
  // The seconds are worked out from the old status before the new one is stored, so a job whose
  // time has run out can turn to over here.
  line.status = forgeStatus(line.status, isWon, secondsLeft(line));
  return {isDevice, at, line};
}

/// Weapons that the handbook still lacks at this quality come first: it would take years else.
int rowToForge(const Account& account, int quality) {
  const auto weapons = serviceTable(&Tables::dataWeaponM);
  const HandbookRows* const known = account.handbook.find("weapon");
  std::vector<int> all, unknown;
  for (int row = 0; row < weapons->Count(); ++row) {
    // Rows with a qualityID of 0 are not to be forged.
    if ((*weapons)[row].qualityID == 0) continue;
    all.push_back(row);
    // This has the form of overKey: row 12 at quality 3 is "12|3".
    const std::string made = std::to_string(row) + '|' + std::to_string(quality);
    // A weapon that another line is making isn't in the handbook yet, but would no longer be new
    // when this one is done.
    const bool isUnderWay = std::ranges::count(account.forge.weapon, made, &ForgeLine::overKey) > 0;
    if (!isUnderWay && (!known || isNewInHandbook(*known, row, quality))) unknown.push_back(row);
  }
  // Once nothing new is left at this quality, any row can come.
  const std::vector<int>& choice = unknown.empty() ? all : unknown;
  return choice.at(std::size_t(chance().whole(0, int(choice.size()))));
}

/// What the player's cards leave of a job's time.
int minutesWithCards(const Account& account, int minutes) {
  const auto runs = [&account](int card) { return cardRuns(card, account.shopping, gameClock().utcNow()); };
  // With a cut of 25, 60 minutes become 45 and 10 become 7. Multiplying before dividing keeps the
  // rounding down to less than a minute.
  return minutes * (100 - forgeTimeCut(runs(0), runs(1), runs(2))) / 100;
}

/// Tasks of the story wait for the first weapon.
bool storyWaits(const Account& account) {
  const auto tasks = serviceTable(&Tables::dataTaskMainM);
  int row = 0;
  while (row < tasks->Count() && (*tasks)[row].type != TaskType::buildWeapon) ++row;
  const TaskSteps* const steps = account.tasks.find("main|" + std::to_string(row));
  // A task without stored steps counts as not done.
  return !steps || !steps->isDone;
}

void beginWeapon(Account& account, ForgeLine& line, int blueprint, int alloy) {
  const auto items = serviceTable(&Tables::dataItemM);
  const ItemDataClass& item = (*items)[blueprint];
  const bool isMaster = item.type == ItemType::bprintHigh;
  // The item must be one of the two kinds of blueprint and the alloy within its limits before
  // anything is paid, or a negative amount would reach pay().
  if ((!isMaster && item.type != ItemType::bprint) || alloy < 0 || alloy > _needYunTCHJ_max)
    refuse(kNotPossible);
  pay(account, kGold, _needGoldCount);
  pay(account, kAlloy, alloy);
  const SureWeapon sure = countForge(account.forge.sureCount, alloy);
  account.forge.sureCount = sure.count;
  const int luckyOne = forgedQuality(forgeChances(alloy, isMaster), chance().between(0, 100));
  // A sure forging gives quality 4 whatever the draw says. The quality has to be known before the
  // row, because the handbook is searched at that quality.
  const int quality = sure.isSure ? 4 : luckyOne, row = rowToForge(account, quality);
  line.overKey = std::to_string(row) + '|' + std::to_string(quality);
  // The weapon is finished now and waits in the line, so TakeBuildItem hands over this very one
  // and draws nothing again.
  line.weapon = newWeapon(row, quality);
  // While the story waits, the job takes one minute whatever the blueprint says. Otherwise the
  // item's id holds the minutes.
  line.makeMinutes = storyWaits(account) ? 1 : minutesWithCards(account, numberIn(item.id));
  SaveUseLocalCount(account, "buildCount");
}

void beginDevice(Account& account, ForgeLine& line, int box) {
  const auto items = serviceTable(&Tables::dataItemM);
  if ((*items)[box].type != ItemType::timeBox) refuse(kNotPossible);
  // The id names the case and the minutes: "40|120" opens row 40 after 120 minutes, less what the
  // cards take off.
  const std::vector<std::string> caseAndMinutes = partsOf((*items)[box].id, 2, '|');
  line.overKey = caseAndMinutes[0];
  line.makeMinutes = minutesWithCards(account, numberIn(caseAndMinutes[1]));
  SaveUseLocalCount(account, "openTimeBoxCount");
}

}  // namespace

CLOUD_FUNCTION(Build) {
  const std::vector<std::string> key = partsOf(call.rc_buildKey, 5, '|');
  const Bench bench = benchOf(account, call.rc_type, key[0]);
  if (bench.line.status != ForgeStatus::open) refuse(kNotPossible);
  // Of the five parts the first is the line and the fourth the item, unless that is "null" and the
  // fifth names it.
  const int item = numberIn(key[3] == "null" ? key[4] : key[3]);
  if (item < 0 || item >= serviceTable(&Tables::dataItemM)->Count()) refuse(kNotPossible);
  if (bench.isDevice) {
    beginDevice(account, bench.line, item);
  } else {
    beginWeapon(account, bench.line, item, numberIn(call.rc_inputCHJ));
  }
  // The blueprint or case itself is taken last, after the begin functions have made sure that it
  // is of the right type.
  pay(account, item, 1);
  bench.line.status = ForgeStatus::making;
  bench.line.startTime = gameClock().utcNow().text();
}

CLOUD_FUNCTION(BuildFinish) {
  const Bench bench = benchOf(account, call.rc_type, call.rc_buiLineID);
  // If the time ran out meanwhile, benchOf has already set the line to over, so the call ends
  // without a price and without a refusal.
  if (bench.line.status != ForgeStatus::making || call.rc_btnOver != "true") return;
  const FinishPrice price = OverMakeCheckSet(secondsLeft(bench.line), account.items[kTimeReels]);
  pay(account, kTimeReels, price._useTimeReel);
  spend(account, kDiamonds, price._useDiamond);
  bench.line.status = ForgeStatus::over;
}

CLOUD_FUNCTION(BuildTimeUp) {
  const Bench bench = benchOf(account, call.rc_type, call.rc_makeLineS);
  // Reels beyond what the remaining time needs are neither used nor paid.
  const int reels = std::min(numberIn(call.rc_inputCount), RefereshNeedDiamond(secondsLeft(bench.line)));
  if (reels < 1) refuse(kNotPossible);
  pay(account, kTimeReels, reels);
  // Only the start is moved back, by kReelSeconds for each reel; makeMinutes stays, and
  // secondsLeft comes out smaller by itself.
  bench.line.startTime = timeOf(bench.line.startTime).plusSeconds(-kReelSeconds * reels).text();
}

CLOUD_FUNCTION(TakeBuildItem) {
  const Bench bench = benchOf(account, call.rc_type, call.rc_buiLineID);
  if (bench.line.status != ForgeStatus::over) refuse("L_tip_budtakeerr");
  Rewards taken;
  if (bench.isDevice) {
    unpack(account, (*serviceTable(&Tables::dataItemM))[numberIn(bench.line.overKey)], taken);
  } else {
    const auto isSpare = [](const auto& weapon) { return weapon.second.hero.empty(); };
    // Only weapons that no hero carries count. At exactly kMostSpareWeapons one more can still be
    // taken.
    if (std::ranges::count_if(account.weapons, isSpare) > kMostSpareWeapons) refuse("L_tip_bagfull");
    const std::vector<std::string> made = partsOf(bench.line.overKey, 2, '|');
    taken.weapons = {addWeapon(account, numberIn(made[0]), numberIn(made[1]), bench.line.weapon)};
  }
  // Clearing the whole line also empties overKey, so rowToForge no longer takes the weapon for one
  // under way.
  bench.line = {.status = ForgeStatus::open};
  return taken;
}

CLOUD_FUNCTION(UnlockBuildLine) {
  const Bench bench = benchOf(account, call.rc_type, call.rc_buiLineID);
  const int price = forgeLock(bench.isDevice, bench.number)._unlockDiamond;
  // A price of 0 marks a line that diamonds can't open. One that a won level has opened is no
  // longer locked after benchOf and isn't sold either.
  if (price == 0 || bench.line.status != ForgeStatus::lock) refuse(kNotPossible);
  pay(account, kDiamonds, price);
  bench.line.status = ForgeStatus::open;
}

}  // namespace game
