// Heroes: where they stand, how far they have come, and what they are called.
#include "backend/calls/roster.h"

#include <algorithm>
#include <set>

#include "data/records/general.h"
#include "data/records/skills.h"
#include "data/records/talents.h"
#include "engine/base/numbers.h"
#include "engine/base/text.h"
#include "rules/avatars.h"
#include "rules/first_choices.h"
#include "rules/general_rows.h"
#include "rules/item_rows.h"
#include "rules/levels.h"
#include "rules/names.h"
#include "service/belongings.h"
#include "service/functions.h"
#include "service/lists.h"
#include "service/tables.h"

namespace game {

namespace {

/// Whether a hero stands on two positions of a team.
bool standsTwice(const OrderedMap<int, TeamPosition>& positions) {
  // The teams are checked one by one, since a hero may stand in several teams, though not twice in
  // the same one. Empty places don't count.
  for (std::size_t team = 0; team < kTeams; ++team) {
    std::set<std::string> standing;
    for (const auto& [id, position] : positions) {
      const std::string& hero = position.heroes[team];
      if (!hero.empty() && !standing.insert(hero).second) return true;
    }
  }
  return false;
}

}  // namespace

CLOUD_FUNCTION(ChangeRoleLocation) {
  for (const std::string& item : call.rc_inTeamArray) {
    // An item names the position, the hero and the team, with teams counted from 1 and stored from
    // 0.
    const std::vector<std::string> place = partsOf(item, 3);
    TeamPosition* position = account.positions.find(numberIn(place[0]));
    // Who was dismissed meanwhile leaves the place empty.
    const std::string hero = account.heroes.contains(place[1]) ? place[1] : "";
    const int team = numberIn(place[2]);
    if (!position || team < 1 || team > kTeams) throw std::invalid_argument("no such place: " + item);
    // A closed position can be emptied but not filled.
    if (!hero.empty() && !position->isOpen) refuse(kNotPossible);
    position->heroes[std::size_t(team - 1)] = hero;
  }
  // This is checked after all items, not after each: when two heroes swap places, one of them
  // stands twice until the second item is applied.
  if (standsTwice(account.positions)) refuse(kNotPossible);
}

CLOUD_FUNCTION(ChangeRoleLevels) {
  const auto general = serviceTable(&Tables::dataMyM);
  PositionLevels from, to;
  // The present levels of all positions go into the comparison, while the new ones cover just the
  // positions named in the call.
  for (const auto& [id, position] : account.positions) from[id] = position.level;
  for (const std::string& item : call.rc_newLevels) {
    const std::vector<std::string> level = partsOf(item, 2);
    to[numberIn(level[0])] = numberIn(level[1]);
  }
  const auto price = experienceToRaise(from, to, truncated((*general)[kHighestHeroLevel]._count));
  // No price means that experienceToRaise didn't accept the change. It has to be tested before it
  // is read for the payment.
  if (!account.levelStars.contains(kClearedToRaise) || !price) refuse(kNotPossible);
  pay(account, kExperience, *price);
  for (const auto& [id, level] : to) account.positions[id].level = level;
}

CLOUD_FUNCTION(BuyPosition) {
  TeamPosition* position = account.positions.find(call.rc_chPoint);
  // An unknown position gets an empty offer, so the next line has something to work with; the
  // refusal follows after it.
  const PositionOffer offer = position ? positionOffer(call.rc_chPoint) : PositionOffer{};
  // Positions come on offer with progress in the story: a storyLevel of 20 asks for "1|20" among
  // the cleared levels.
  const bool isOnOffer = account.levelStars.contains("1|" + std::to_string(offer.storyLevel));
  if (!position || position->isOpen || !isOnOffer) refuse(kNotPossible);
  pay(account, kGold, offer.gold);
  position->isOpen = true;
}

CLOUD_FUNCTION(SetRoleNickName) {
  for (const std::string& item : call.rc_nickArray) {
    const std::vector<std::string> heroAndName = partsOf(item, 2);
    const std::string& name = heroAndName[1];
    // The length is counted in UTF-16 units, so a character outside the basic plane, such as most
    // emoji, counts as two.
    const bool isLong = eng::utf16Length(name) > nameLimits("English").most;
    // An empty name passes without these checks and takes the nickname away.
    if (!name.empty() && (isLong || B_InputNameNot(name, "English"))) refuse(kNotPossible);
    // A hero who is no longer there is passed over, and the other names still apply.
    if (OwnedHero* hero = account.heroes.find(heroAndName[0])) hero->nickName = name;
  }
}

CLOUD_FUNCTION(SetLockStatus) {
  const auto lock = [](auto& owned, const std::string& key, bool isLocked) {
    if (auto* record = owned.find(key)) record->isLocked = isLocked;  // else it was given away meanwhile
  };
  for (const std::string& item : call.rc_lockArray) {
    // An item has the form type=key=locked. The key is what lies between the first and the last
    // equals sign, so it may contain some itself: in "2=a=b=1" it is "a=b".
    const std::size_t first = item.find('='), last = item.rfind('=');
    // Both searches give the same result when there is one equals sign or none, and then there is
    // no key to cut out.
    if (first == last) throw std::invalid_argument("no lock: " + item);
    const std::string key = item.substr(first + 1, last - first - 1);
    const bool isLocked = numberIn(item.substr(last + 1)) == 1;
    switch (calls::LockType(numberIn(item.substr(0, first)))) {
      case calls::LockType::Hero:
        lock(account.heroes, key, isLocked);
        break;
      case calls::LockType::Weapon:
        lock(account.weapons, key, isLocked);
        break;
      case calls::LockType::Talent:
        lock(account.talentBooks, key, isLocked);
        break;
      case calls::LockType::Device:
        lock(account.devices, key, isLocked);
        break;
      default:
        throw std::invalid_argument("no such lock: " + item);
    }
  }
}

/// Brings a hero's talents into another order. Getting others has functions of its own.
CLOUD_FUNCTION(ChangeRoleTalent) {
  // The two arrays belong together by index, so the loop below relies on their having the same
  // length.
  if (call.rc_mainArray.size() != call.rc_talentPointUseArray.size()) {
    throw std::invalid_argument("not as many heroes as lists of talents");
  }
  for (std::size_t i = 0; i < call.rc_mainArray.size(); ++i) {
    // The hero's key is the third part of the entry.
    OwnedHero* hero = account.heroes.find(partsOf(call.rc_mainArray[i], 3)[2]);
    if (!hero) refuse(kNotPossible);
    OrderedMap<std::string, int> talents;
    for (const std::string& item : call.rc_talentPointUseArray[i]) {
      const std::string talent = partsOf(item, 2, '|')[0];
      if (!hero->talents.contains(talent)) refuse(kNotPossible);
      // The value comes from the hero, not from the call, whose second part is ignored. So the
      // order can change but no talent can be raised.
      talents[talent] = hero->talents.at(talent);
    }
    // A talent named twice takes one place in the map. Of three talents, a list that repeats one
    // and omits another leaves two, and is refused.
    if (talents.size() != hero->talents.size()) refuse(kNotPossible);
    hero->talents = talents;
  }
}

CLOUD_FUNCTION(ChangeRoleRuneID) {
  for (const std::string& item : call.rc_newRuneIDs) {
    const std::vector<std::string> heroAndPage = partsOf(item, 2);
    const int page = numberIn(heroAndPage[1]);
    // Page 0 stands for none and is accepted without being looked up.
    if (page != 0 && !account.runePages.contains(page)) refuse(kNotPossible);
    if (OwnedHero* hero = account.heroes.find(heroAndPage[0])) hero->runePage = page;
  }
}

CLOUD_FUNCTION(ChangeUserSkillID) {
  const auto skills = serviceTable(&Tables::dataSkillM);
  std::array<int, 2> chosen;
  const std::vector<std::string> ids = partsOf(call.rc_newIDs, chosen.size(), '|');
  for (std::size_t i = 0; i < chosen.size(); ++i) {
    chosen[i] = numberIn(ids[i]);
    const int level = (*skills)[chosen[i]]._needLevelOpen;
    // Skills with a level of 0 are open from the start; others need that level cleared, so 12 asks
    // for "1|12".
    if (level > 0 && !account.levelStars.contains("1|" + std::to_string(level))) refuse(kNotPossible);
  }
  // The profile is written after both skills have passed, and the same skill can't fill both
  // places.
  if (chosen[0] == chosen[1]) refuse(kNotPossible);
  account.profile.skills = chosen;
}

CLOUD_FUNCTION(ChangeLordHead) {
  const int avatar = numberIn(call.rc_newID);
  const int level = playerLevel(account.levelStars);
  if (!hasAvatar(avatar, account.profile.avatars, level)) refuse(kNotPossible);
  account.profile.avatar = avatar;
}

CLOUD_FUNCTION(NewGameSelectTalent) {
  constexpr std::size_t kChoices = 2;
  constexpr int kGift = 30;
  const auto talents = serviceTable(&Tables::dataTalent);
  OwnedHero* hero = account.heroes.find(kFirstHero);
  // Talents can be chosen until the level "1|0" is cleared.
  const bool isNewGame = !account.levelStars.contains("1|0");
  if (!hero || !isNewGame || call.rc_talents.size() > kChoices) refuse(kNotPossible);
  // This is settled before the loop, because the first gift already fills account.talents and the
  // second talent would go without. A later choice replaces the hero's talents but brings no more
  // experience.
  const bool isFirstChoice = account.talents.empty();  // whoever loses the first battle chooses again
  hero->talents.clear();
  for (const std::string& talent : call.rc_talents) {
    const int row = numberIn(talent);
    // The row is used as a key in the handbook and in the talents, so it must exist in the table.
    if (row < 0 || row >= talents->Count()) throw std::invalid_argument("no talent: " + talent);
    hero->talents[talent] = kChosenCoreQuality;
    ActiveOne(account.handbook["talent"], row, kChosenCoreQuality);
    if (isFirstChoice) account.talents[row].experience += kGift;
  }
}

}  // namespace game
