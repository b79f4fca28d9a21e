// Entering heroes, their positions, and what belongs to the player as a person.
#include <algorithm>

#include "backend/client/enter_lock.h"
#include "backend/client/entered_parts.h"
#include "backend/play_fab_manager.h"
#include "rules/hero_store.h"
#include "rules/talents.h"

namespace game {

namespace {

/// Heroes have something of a kind, or nothing.
template <class Value>
void setOrErase(OrderedMap<std::string, Value>& values, const std::string& hero, const Value& value) {
  // A default value, such as 0 or an empty string, means nothing. Erasing it leaves no empty
  // entries, so that a key in the map stands for something the hero has.
  if (value == Value()) {
    values.erase(hero);
  } else {
    values[hero] = value;
  }
}

/// Whether the player has just put the hero's cores into another order.
bool hasNewOrder(const std::string& hero) {
  // These keys end with "=" and the hero's key. The "=" matters: without it a change for hero
  // "11|2|3|1" would also match hero "1|2|3|1".
  return std::ranges::any_of(PlayFabManager::me->readyDic_ChPointETeamIDEchKey_TalentIDOrPoint,
                             [&](const auto& change) { return change.first.ends_with('=' + hero); });
}

/// Whether the player has just given the hero another weapon.
bool hasNewWeapon(const std::string& hero) {
  // The map leads from weapons to heroes, so the hero has to be sought among its values.
  return std::ranges::any_of(PlayFabManager::me->readyDic_weaKey_chKey,
                             [&](const auto& change) { return change.second == hero; });
}

/// One of the player's heroes.
void LoadServer_HaveRole_Server(SaveManager& player, const std::string& key, const OwnedHero& hero) {
  const PlayFabManager& backend = *PlayFabManager::me;
  player.dic_ChKey_TankLine[key] = hero.row;
  // Cores, rune page, weapon, nickname and lock are each checked for a waiting change of their
  // own; one that waits doesn't hold back the others.
  if (!hasNewOrder(key)) {
    OrderedMap<std::string, int>& cores = player.dic_ChKey_TalentID_QualityID[key];
    // Without this, cores that have left the hero would stay beside the new ones.
    cores.clear();
    // A quality above kFinestCore is cut down to it.
    for (const auto& [row, quality] : hero.talents) cores[row] = std::min(quality, kFinestCore);
  }
  if (!backend.readyDic_chKey_runeID.contains(key)) player.dic_Ch_RuneID[key] = hero.runePage;
  if (!hasNewWeapon(key)) setOrErase(player.dic_chKey_WeaKey, key, hero.weapon);
  setOrErase(player.dic_ChKey_tansfer, key, hero.classChange);
  if (!backend.readyDic_chKey_NickName.contains(key))
    setOrErase(player.dic_ChKey_NickName, key, hero.nickName);
  enterLock(calls::LockType::Hero, key, hero.isLocked, player.dic_chKey_LockStatus);
}
// Clears the seven maps that entering a hero fills; a map added there needs its line here, or a
// removed hero leaves traces.
void removeHero(SaveManager& player, const std::string& key) {
  player.dic_ChKey_TankLine.erase(key);
  player.dic_ChKey_TalentID_QualityID.erase(key);
  player.dic_Ch_RuneID.erase(key);
  player.dic_chKey_WeaKey.erase(key);
  player.dic_ChKey_tansfer.erase(key);
  player.dic_ChKey_NickName.erase(key);
  player.dic_chKey_LockStatus.erase(key);
}
const EnteredPart heroes(&Account::heroes, LoadServer_HaveRole_Server, removeHero);

void enterPosition(SaveManager& player, const int& id, const TeamPosition& position) {
  const PlayFabManager& backend = *PlayFabManager::me;
  const int* raised = backend.readyDic_chPoint_level.find(id);
  player.dic_ChPoint_Level[id] = raised ? *raised : position.level;
  // A price of 0 marks an open position; a closed one shows the gold of its offer.
  player.dic_ChPoint_Price[id] = position.isOpen ? 0 : positionOffer(id).gold;
  // Unsaved changes to the teams keep the service's line-up out as a whole. Level and price don't
  // depend on them, so they are entered above this return.
  if (backend.teamIsEditChge) return;
  for (int team = 1; team <= kTeams; ++team) {
    // Teams count from 1 in the player's map but from 0 in the record: team 1 is heroes[0].
    player.dic_ChPoint_teamIDOrChKey[id][team] = position.heroes[std::size_t(team - 1)];
  }
}
void removePosition(SaveManager& player, const int& id) {
  player.dic_ChPoint_Level.erase(id);
  player.dic_ChPoint_Price.erase(id);
  player.dic_ChPoint_teamIDOrChKey.erase(id);
}
const EnteredPart positions(&Account::positions, enterPosition, removePosition);

void enterProfile(SaveManager& player, const Profile& profile) {
  const PlayFabManager& backend = *PlayFabManager::me;
  // An empty name doesn't wipe out the one that is known.
  if (!profile.name.empty()) PlayFabManager::userName = profile.name;
  if (backend.userSkillIDs.empty()) {
    player._userSkill_ID1 = profile.skills[0];
    // Two zeros together mean that no skills were chosen yet, and the second becomes 1. Any other
    // pair is taken as told: {0, 3} stays 0 and 3.
    const bool isNewGame = profile.skills == std::array{0, 0};
    player._userSkill_ID2 = isNewGame ? 1 : profile.skills[1];
  }
  // An avatar whose choice still waits to be saved is kept, while the list of those the player has
  // is taken from the service in either case.
  if (backend.lordHeadID.empty()) player._lordHeadID = profile.avatar;
  player.list_haveLordHeadIDs = profile.avatars;
}
const EnteredPart profile(&Account::profile, enterProfile);

void enterAttempts(SaveManager& player, const Attempts& attempts) {
  player.hasChallData = {.remainCount = attempts.challenges, .weekCount = attempts.challengesOfWeek};
  player.hasChongTuData = {.remainCount = attempts.clashes, .weekCount = attempts.clashesOfWeek};
}
const EnteredPart attempts(&Account::attempts, enterAttempts);

/// Equal offers differ in the last number of their keys.
void Cloud_LoadHeroStore_OverSet(SaveManager& player, const HeroStore& store) {
  player._heroStoreLevel = store.level;
  player._heroStoreMaxMinutes = heroStoreMinutes(store.level);
  player.saveHeroStoreLocalTime = store.refreshed;
  // The offers are built anew, since the free serials found below depend on which offers are
  // already in the map.
  player.dic_heroStoreLine_NeedItem.clear();
  for (const HeroOffer& offer : store.offers) {
    // Offers have keys of the same form as heroes, "row|quality|disposition|serial". Row 12,
    // quality 3 and disposition 1 give the start "12|3|1|".
    const std::string start = std::to_string(offer.row) + '|' + std::to_string(offer.quality) + '|' +
                              std::to_string(offer.disposition) + '|';
    // Takes the first serial that neither a hero of the player nor an earlier offer has. If the
    // player has "12|3|1|1", the first such offer becomes "12|3|1|2" and an equal one "12|3|1|3".
    // Without the second check, equal offers would overwrite each other.
    int serial = 1;
    while (player.dic_ChKey_TankLine.contains(start + std::to_string(serial)) ||
           player.dic_heroStoreLine_NeedItem.contains(start + std::to_string(serial))) {
      ++serial;
    }
    player.dic_heroStoreLine_NeedItem[start + std::to_string(serial)] = offer.item;
  }
}
const EnteredPart heroStore(&Account::heroStore, Cloud_LoadHeroStore_OverSet);

}  // namespace

}  // namespace game
