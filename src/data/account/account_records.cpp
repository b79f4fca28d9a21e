// How the records of an account are written. Players' files know them by these names.
#include "data/account/account.h"
#include "engine/content/record.h"

namespace game {

// weapon is a key into the account's weapons, and hero of OwnedWeapon points back. Both ends are
// stored, so a change of one needs the other.
RECORD(OwnedHero) {
  FIELD(row);
  FIELD(weapon);
  FIELD(talents);
  FIELD(runePage);
  FIELD(classChange);
  FIELD(nickName);
  FIELD(isLocked);
}
RECORD(EntryProposal) {
  FIELD(replaces);
  FIELD(name);
  FIELD(value);
}
RECORD(OwnedWeapon) {
  FIELD(attributes);
  FIELD(hero);
  FIELD(deviceSlots);
  FIELD(proposal);
  FIELD(isLocked);
}
// isFitted doesn't tell where: for devices the deviceSlots of weapons do, for gems the rune pages.
RECORD(OwnedDevice) {
  FIELD(attributes);
  FIELD(isFitted);
  FIELD(isLocked);
}
RECORD(OwnedGem) {
  FIELD(experience);
  FIELD(isFitted);
}
RECORD(OwnedRunePage) {
  FIELD(name);
  FIELD(gems);
  FIELD(sets);
}
RECORD(TalentCores) {
  FIELD(count);
  FIELD(isLocked);
}
RECORD(TalentGrowth) {
  FIELD(experience);
  FIELD(level);
}
RECORD(TeamPosition) {
  FIELD(isOpen);
  FIELD(level);
  FIELD(heroes);
}
// Used in three places: the tasks of the account, of a PastDay and of a PastWeek. A change here
// reaches all of them.
RECORD(TaskSteps) {
  FIELD(count);
  FIELD(isDone);
  FIELD(isRewarded);
}
RECORD(Profile) {
  FIELD(name);
  FIELD(skills);
  FIELD(avatar);
  FIELD(avatars);
  FIELD(age);
  FIELD(device);
}
RECORD(Attempts) {
  FIELD(day);
  FIELD(week);
  FIELD(pastDays);
  FIELD(challenges);
  FIELD(clashes);
  FIELD(challengesOfWeek);
  FIELD(clashesOfWeek);
  FIELD(diamondClashes);
  FIELD(goldClashes);
  FIELD(clashPointsToPay);
  FIELD(clashesToRank);
}
// The date is no field, since it is the key in pastDays. kAccountParts marks this part as not
// told, so recordsToJson skips it.
RECORD(PastDay) {
  FIELD(challenges);
  FIELD(clashes);
  FIELD(diamondClashes);
  FIELD(goldClashes);
  FIELD(climbs);
  FIELD(boxes);
  FIELD(huntTickets);
  FIELD(cards);
  FIELD(hasGift);
  FIELD(tasks);
}
RECORD(PastWeek) {
  FIELD(challenges);
  FIELD(clashes);
  FIELD(clashPoints);
  FIELD(claimed);
  FIELD(tasks);
}
// The rewards in ended are written by the fields that rewards.cpp lists.
RECORD(BattleLog) {
  FIELD(last);
  FIELD(open);
  FIELD(hardClash);
  FIELD(ended);
}
RECORD(HeroOffer) {
  FIELD(row);
  FIELD(quality);
  FIELD(disposition);
  FIELD(item);
}
RECORD(HeroStore) {
  FIELD(level);
  FIELD(refreshed);
  FIELD(offers);
}
RECORD(ForgeLine) {
  FIELD(status);
  FIELD(startTime);
  FIELD(makeMinutes);
  FIELD(overKey);
  FIELD(weapon);
}
RECORD(Forge) {
  FIELD(weapon);
  FIELD(device);
  FIELD(sureCount);
  FIELD(madeGems);
}
// The underscores belong to the stored names.
RECORD(Announcement) {
  FIELD(typeID);
  FIELD(userName);
  FIELD(_line);
  FIELD(_qualityID);
}
RECORD(OwnReview) {
  FIELD(hero);
  FIELD(text);
  FIELD(written);
}
RECORD(Social) {
  FIELD(reviews);
  FIELD(votes);
  FIELD(votedAt);
  FIELD(news);
}
RECORD(RandomShop) {
  FIELD(since);
  FIELD(rows);
}
RECORD(Purchases) {
  FIELD(made);
  FIELD(since);
}
RECORD(StoreCard) {
  FIELD(until);
  FIELD(claimed);
}
// A part of the account by itself, unlike GiftBoxes, which is stored inside Shopping.
RECORD(TalentBoxes) {
  FIELD(opened);
  FIELD(day);
  FIELD(openedToday);
  FIELD(sureCount);
  FIELD(sureCore);
}
RECORD(GiftBoxes) {
  FIELD(opened);
  FIELD(since);
}
RECORD(Shopping) {
  FIELD(began);
  FIELD(randomShop);
  FIELD(purchases);
  FIELD(season);
  FIELD(cards);
  FIELD(giftBoxes);
}
RECORD(SignInDays) {
  FIELD(line);
  FIELD(claimed);
  FIELD(canGet);
}
RECORD(Letter) {
  FIELD(row);
  FIELD(date);
  FIELD(status);
}
// place counts from 0, so 0 is the first place and the default of -1 is no place that counts.
RECORD(SeasonEnd) {
  FIELD(floors);
  FIELD(place);
  FIELD(diamonds);
  FIELD(newDevices);
  FIELD(ownDevices);
}
// last is a field even when nothing waits for the player; its floors are 0 then.
RECORD(Season) {
  FIELD(number);
  FIELD(day);
  FIELD(attempts);
  FIELD(isPrepared);
  FIELD(last);
  FIELD(climbs);
}
RECORD(InvaderHit) {
  FIELD(point);
  FIELD(damage);
  FIELD(time);
}
// Serves both invasion and pastInvasions. In the latter the campaign is the key as well as a
// field, and the two have to agree.
RECORD(Invasion) {
  FIELD(campaign);
  FIELD(strength);
  FIELD(since);
  FIELD(hits);
  FIELD(claimedBoxes);
  FIELD(isRewarded);
  FIELD(left);
  FIELD(day);
  FIELD(boughtTickets);
}

}  // namespace game
