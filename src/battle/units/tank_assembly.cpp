// What a unit can do when it is built.
#include "battle/field/game_manager.h"
#include "battle/field/map_cube.h"
#include "battle/field/ty_mode_data_manager.h"
#include "battle/units/tank_ai.h"
#include "data/save_manager.h"
#include "engine/base/log.h"
#include "engine/base/numbers.h"
#include "rules/general_rows.h"
#include "rules/skills.h"
#include "rules/unit_assembly.h"
#include "ui/key_strings.h"

namespace game {

namespace {

using Opponent = TYMode_DataManager;

/// What a hero or its things have: a unit of an opposing base looks into the opponent's team first.
struct Owner {
  bool isOpponent;

  template <class Key, class Value>
  Value get(OrderedMap<Key, Value> Opponent::*theirs, const OrderedMap<Key, Value>& mine,
            const std::type_identity_t<Key>& key, Value otherwise) const {
    const Value* found = isOpponent && Opponent::me ? ((*Opponent::me).*theirs).find(key) : nullptr;
    if (!found) found = mine.find(key);
    return found ? *found : otherwise;
  }
};

/// A weapon that nobody knows gets the attributes of the one that the hero comes with.
NamedValues weaponAttributes(const Owner& owner, const std::string& weaKey, int usualWeapon) {
  SaveManager& save = *SaveManager::me;
  const NamedValues known = owner.get(&Opponent::dic_WeaKey_Att, save.dic_WeaKey_Att, weaKey, {});
  if (!known.empty()) return known;
  log::error(weaKey + "没有数据，临时用新手武器补充");
  return save.dic_WeaKey_Att[weaKey] = save.GetNewWeaAttDic(usualWeapon);
}

/// The hero's rune page; with a single page all heroes use it.
std::array<float, kRuneAttributes> runesOf(const std::string& chKey) {
  const SaveManager& save = *SaveManager::me;
  const int* const own = save.dic_RuneID_AllAtt.size() == 1 ? nullptr : save.dic_Ch_RuneID.find(chKey);
  const NamedValues* const page = save.dic_RuneID_AllAtt.find(own ? *own : 0);
  return runeValues(page ? *page : NamedValues(), save.gemAttNamas);
}

}  // namespace

void TankAI::GetSetAtt() {
  const SaveManager& save = *SaveManager::me;
  const Owner owner{myMapCube->iAmEbase};
  const TankDataClass& hero = receivedTankData;
  weaKey =
      owner.get(&Opponent::dic_chKey_WeaKey, save.dic_chKey_WeaKey, chKey, std::to_string(hero.weaponLine));
  _weaLine = KeyStrings::StringToIntList(weaKey).at(0);
  const WeaponDataClass& weapon = (*save.dataWeaponM)[_weaLine];
  const std::vector<int> numbers = KeyStrings::StringToIntList(chKey);
  TalentSums talents = talentSums(
      owner.get(&Opponent::dic_ChKey_TalentID_QualityID, save.dic_ChKey_TalentID_QualityID, chKey, {}),
      owner.isOpponent ? Opponent::me->dic_TalentLine_Level : save.dic_TalentLine_Level, *save.dataTalent);
  if (save.levelMode == LevelMode::Season) {
    talents.values = GameManager::GetSeasonTalent(*this, talents.values);
    talents.points = GameManager::GetSeasonTalentLevel(*this, talents.points);
  }

  const NamedValues attributes = weaponAttributes(owner, weaKey, hero.weaponLine);
  std::ranges::transform(weaponSkills(attributes), slots.begin() + kOwnSlots,
                         [](int line) { return SkillSlot{.line = line}; });

  UnitSources from{
      .hero = hero,
      .heroLine = _myLine,
      .weapon = weapon,
      .weaponAttributes = withEntries(attributes),
      .level = owner.get(&Opponent::dic_ChKey_Level, save.dic_ChKey_Level, chKey, 1),
      .talents = talents.values,
      .talentPoints = talents.points,
      .runes = runesOf(chKey),
      .devices = deviceSums(
          owner.get(&Opponent::dic_WeaKey_SlotID_DevKey, save.dic_WeaKey_SlotID_DevKey, weaKey, {}),
          owner.isOpponent ? Opponent::me->dic_DevKey_Att : save.dic_DevKey_Att, *save.dataDeviceM),
      .geniuses = owner.isOpponent ? GameManager::geniusDic_Ebase : GameManager::geniusDic,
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
