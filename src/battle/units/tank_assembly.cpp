// What a unit can do when it is built.
#include "battle/field/game_manager.h"
#include "battle/units/tank_ai.h"
#include "data/save_manager.h"
#include "engine/base/log.h"
#include "engine/base/numbers.h"
#include "rules/unit_assembly.h"
#include "ui/key_strings.h"

namespace game {

namespace {

constexpr int kDefencePerLevel = 12;  ///< of the general constants

template <class Key, class Value>
Value valueOr(const OrderedMap<Key, Value>& map, const std::type_identity_t<Key>& key, Value otherwise) {
  const Value* const value = map.find(key);
  return value ? *value : otherwise;
}

/// A weapon that the player's state doesn't know gets the attributes of the one that the hero comes with.
const NamedValues& weaponAttributes(const std::string& weaKey, int usualWeapon) {
  SaveManager& save = *SaveManager::me;
  if (!save.dic_WeaKey_Att.contains(weaKey)) {
    log::error(weaKey + "没有数据，临时用新手武器补充");
    save.dic_WeaKey_Att[weaKey] = save.GetNewWeaAttDic(usualWeapon);
  }
  return save.dic_WeaKey_Att.at(weaKey);
}

/// The hero's rune page; with a single page all heroes use it.
std::array<float, kRuneAttributes> runesOf(const std::string& chKey) {
  const SaveManager& save = *SaveManager::me;
  const int page = save.dic_RuneID_AllAtt.size() == 1 ? 0 : valueOr(save.dic_Ch_RuneID, chKey, 0);
  return runeValues(valueOr(save.dic_RuneID_AllAtt, page, {}), save.gemAttNamas);
}

}  // namespace

void TankAI::GetSetAtt() {
  const SaveManager& save = *SaveManager::me;
  const TankDataClass& hero = receivedTankData;
  weaKey = valueOr(save.dic_chKey_WeaKey, chKey, std::to_string(hero.weaponLine));
  _weaLine = KeyStrings::StringToIntList(weaKey).at(0);
  const WeaponDataClass& weapon = (*save.dataWeaponM)[_weaLine];
  const std::vector<int> numbers = KeyStrings::StringToIntList(chKey);
  const TalentSums talents = talentSums(valueOr(save.dic_ChKey_TalentID_QualityID, chKey, {}),
                                        save.dic_TalentLine_Level, *save.dataTalent);

  UnitSources from{.hero = hero,
                   .heroLine = _myLine,
                   .weapon = weapon,
                   .weaponAttributes = withEntries(weaponAttributes(weaKey, hero.weaponLine)),
                   .level = valueOr(save.dic_ChKey_Level, chKey, 1),
                   .talents = talents.values,
                   .talentPoints = talents.points,
                   .runes = runesOf(chKey),
                   .devices = deviceSums(valueOr(save.dic_WeaKey_SlotID_DevKey, weaKey, {}),
                                         save.dic_DevKey_Att, *save.dataDeviceM),
                   .geniuses = GameManager::geniusDic,
                   .disposition = numbers.size() > 2 ? numbers[2] : 3,
                   .battleWide = GameManager::dic_foreverAtt_Float};
  from.growth = heroGrowth(hero, from.level, (*save.dataMyM)[kDefencePerLevel]._count);
  if (const int* const change = save.list_DownPopRoles.find(_myLine)) from.costChange = *change;
  _hp = _allhp = assembleUnit(*this, from);

  iAmSumon = hero.iAmSummon;
  _weaTypeID = weapon.typeID;
  weaTarget = weapon.target;
  weaAtkMode = weapon.atkMode;
  targetLong = weaTarget == Target::longDisEnemy;
  targetNear = weaTarget == Target::nearDisEnemy;
  range = object().get<SphereCollider>();
  range->radius = _radiusSave;
  SaveRawAttData();
}

void TankAI::SaveRawAttData() {
  const float interval = shownAttackInterval(_weaTypeID, _ratetime, _upRatetimeP);
  dicSaveRaw_attName_att = {{"_hp", _hp},
                            {"_damageWL", float(roundHalfEven(_damageWL))},
                            {"_damageYS", float(roundHalfEven(_damageYS))},
                            {"_defenWL", float(roundHalfEven(_defenWL))},
                            {"_defenYS", float(roundHalfEven(_defenYS))},
                            {"_ratetime", roundTo(interval, 2)},
                            {"_range", _radiusSave},
                            {"_dodge", _dodge},
                            {"_hitRate", _hitRate},
                            {"_attackMeCount", float(_attackMeCountSave)},
                            {"_crit", _crit},
                            {"_critDamageP", _critDamageP},
                            {"penetWLP", _penetWLP},
                            {"penetYSP", _penetYSP},
                            {"_block", _block},
                            {"_upSkillDmg", _upSkillDmgPDZBF + _upSkillDmgP},
                            {"_upSkillZY", _upSkillZY},
                            {"_upSkillEFP", _upSkillEFP + _upSkillEFPJianHua + _upSkillEFPXiaoLv}};
}

}  // namespace game
