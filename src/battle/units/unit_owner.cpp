/*
 * Gathers what a hero and his things bring into battle, from the player's save or the opponent's
 * data. The weapon's key is found first, then its attributes, and sourcesOf joins them with level,
 * growth, talents, runes and devices. heroWorth follows this path for a hero of the player, adds
 * the bonuses that count for the whole battle, and assembles a temporary unit to read the numbers
 * from it. SaveManager::me has to exist throughout.
 */
#include "battle/units/unit_owner.h"

#include "battle/field/battle_bonuses.h"
#include "battle/field/ty_mode_data_manager.h"
#include "data/save_manager.h"
#include "engine/base/log.h"
#include "engine/base/value_in.h"
#include "rules/commands.h"
#include "rules/key_lists.h"
#include "rules/numbers/unit_numbers.h"
#include "rules/unit_assembly.h"
#include "rules/weapon_attributes.h"

namespace game {

namespace {

using Opponent = TYMode_DataManager;

// Looks into the opponent's table, then the player's, then takes the given value. An opposing hero
// without a level of his own thus gets the player's level for the same key, or 1 if that is
// unknown too.
template <class Key, class Value>
Value find(bool isOpponent, OrderedMap<Key, Value> Opponent::*theirs, const OrderedMap<Key, Value>& mine,
           const std::type_identity_t<Key>& key, Value otherwise) {
  const Value* found = isOpponent && Opponent::me ? ((*Opponent::me).*theirs).find(key) : nullptr;
  if (!found) found = mine.find(key);
  return found ? *found : otherwise;
}

/// Heroes without a rune page of their own, or whose page is gone, use the first one.
std::array<float, kRuneAttributes> AWGetRuneDic(const std::string& chKey) {
  const SaveManager& save = *SaveManager::me;
  const NamedValues* page = save.dic_RuneID_AllAtt.find(valueIn(save.dic_Ch_RuneID, chKey));
  if (!page) page = save.dic_RuneID_AllAtt.find(0);
  if (!page && save.dic_RuneID_Name.size() == 1) log::info("CanvasFalse 被关闭，请打开它");
  // Without any page the runes are worked out from an empty set instead of failing.
  return runeValues(page ? *page : NamedValues(), save.gemAttNamas);
}

NamedValues AddNuLLAtt(const std::string& weaKey, int usualWeapon) {
  SaveManager& save = *SaveManager::me;
  log::error(weaKey + "没有数据，临时用新手武器补充");
  // The substitute is stored in the player's save under this key, so the next lookup finds it and
  // doesn't report again.
  return save.dic_WeaKey_Att[weaKey] = save.GetNewWeaAttDic(usualWeapon);
}

}  // namespace

std::string UnitOwner::GetWeaKey(const std::string& chKey, const TankDataClass& hero) const {
  // Without an entry the key is just the row of the hero's usual weapon, such as "7" for row 7;
  // heroWorth reads the row back from the key's first number.
  return find(isOpponent, &Opponent::dic_chKey_WeaKey, SaveManager::me->dic_chKey_WeaKey, chKey,
              std::to_string(hero.weaponLine));
}

NamedValues UnitOwner::GetWeaAtt(const std::string& weaKey, int usualWeapon) const {
  const auto& mine = SaveManager::me->dic_WeaKey_Att;
  const NamedValues known = find(isOpponent, &Opponent::dic_WeaKey_Att, mine, weaKey, {});
  // A set that is present but empty counts as unknown as well.
  return known.empty() ? AddNuLLAtt(weaKey, usualWeapon) : known;
}

UnitSources UnitOwner::sourcesOf(const std::string& chKey, const TankDataClass& hero,
                                 const WeaponDataClass& weapon, const std::string& weaKey,
                                 const NamedValues& attributes) const {
  const SaveManager& save = *SaveManager::me;
  // The first number is the hero's row and the third his disposition: 12, 0, 5 give row 12 and
  // disposition 5, while a shorter key gives disposition 3.
  const std::vector<int> numbers = KeyLists::StringToIntList(chKey);
  const CoreQualities cores =
      find(isOpponent, &Opponent::dic_ChKey_TalentID_QualityID, save.dic_ChKey_TalentID_QualityID, chKey, {});
  // Taken whole from one side, without falling back to the player's. For an opponent, Opponent::me
  // must exist here.
  const TalentLevels& talentLevels =
      isOpponent ? Opponent::me->dic_TalentLine_Level : save.dic_TalentLine_Level;
  const int level = find(isOpponent, &Opponent::dic_ChKey_Level, save.dic_ChKey_Level, chKey, 1);
  return {
      .hero = hero,
      .heroLine = numbers.empty() ? 0 : numbers[0],
      .weapon = weapon,
      .weaponAttributes = SetWeaEntry(attributes),
      .level = level,
      .growth = save.AWGetLevelUpAtt(hero, level),
      .talents = AWGetTalentDic(cores, talentLevels, *save.dataTalent),
      .runes = AWGetRuneDic(chKey),
      .devices = AWGetDeviceDic(
          find(isOpponent, &Opponent::dic_WeaKey_SlotID_DevKey, save.dic_WeaKey_SlotID_DevKey, weaKey, {}),
          isOpponent ? Opponent::me->dic_DevKey_Att : save.dic_DevKey_Att, *save.dataDeviceM),
      .disposition = numbers.size() > 2 ? numbers[2] : 3,
  };
}

NamedValues commandBonuses() {
  const SaveManager& save = *SaveManager::me;
  NamedValues bonuses;
  for (const char* name : {"damage", "defen", "rateTimeP", "hpUP", "critDamageP", "crit"}) bonuses[name] = 0;
  for (const int skill : {save._userSkill_ID1, save._userSkill_ID2}) {
    // Read before the skill is known to matter, so both rows need at least one number.
    const float gain = (*save.dataSkillM)[skill].floats[0];
    if (skill == commands::kDrill) bonuses["damage"] = gain;
    if (skill == commands::kPlating) bonuses["defen"] = gain;
  }
  return bonuses;
}

HeroWorth heroWorth(const std::string& chKey, int level) {
  const SaveManager& save = *SaveManager::me;
  const UnitOwner player;
  // Throws for a key without numbers, where sourcesOf would go on with row 0.
  const int row = KeyLists::StringToIntList(chKey).at(0);
  const TankDataClass hero = (*save.dataTankM)[row];
  const std::string weaKey = player.GetWeaKey(chKey, hero);
  const WeaponDataClass weapon = (*save.dataWeaponM)[KeyLists::StringToIntList(weaKey).at(0)];
  const bool isOwned = save.dic_chKey_WeaKey.contains(chKey);  // else he waits in the tavern
  // A hero who isn't owned gets fresh attributes, because GetWeaAtt would write an unknown weapon
  // into the save.
  const NamedValues attributes =
      isOwned ? player.GetWeaAtt(weaKey, hero.weaponLine) : newWeaponAttributes(weapon, 0);
  UnitSources from = player.sourcesOf(chKey, hero, weapon, weaKey, attributes);
  from.level = level;
  // sourcesOf used the saved level, so growth has to be computed again for the one asked for;
  // otherwise level and growth would disagree.
  from.growth = save.AWGetLevelUpAtt(hero, level);
  from.geniuses = BattleBonuses::AWGetGeniusDic(false);
  from.battleWide = commandBonuses();
  // Added on top of the commander's share: 0.1 and 0.05 for the same attribute make 0.15.
  for (const auto& [name, gain] : save.dic_handBookAtt_Float) from.battleWide[name] += gain;

  UnitNumbers unit;
  const float hp = assembleUnit(unit, from);
  return {.attributes = shownAttributes(unit, hp, weapon.typeID),
          .population = unit._popCost,
          .talents = std::move(from.talents),
          ._lobby_UpSkillDmg = unit._upSkillDmgPDZBF + unit._upSkillDmgP,
          ._lobby_UpSkillZY = unit._upSkillZY,
          ._lobby_upTriSkillPer = unit._upTriSkillPer};
}

}  // namespace game
