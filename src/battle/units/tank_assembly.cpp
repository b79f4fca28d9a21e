// What a unit can do when it is built.
#include "battle/field/game_manager.h"
#include "battle/field/map_cube.h"
#include "battle/units/tank_ai.h"
#include "battle/units/unit_owner.h"
#include "data/save_manager.h"
#include "engine/base/numbers.h"
#include "rules/key_lists.h"
#include "rules/skills.h"
#include "rules/unit_assembly.h"

namespace game {

// Gathers what a unit's numbers are made from (hero row, weapon, talents, geniuses, gains of the
// whole battle), lets assembleUnit() combine them and keeps a copy by name. Cell, hero key and
// hero record must be set before, as every lookup starts from them. It also fetches the collider
// that started() switches off, so it has to run first.
void TankAI::GetSetAtt() {
  const SaveManager& save = *SaveManager::me;
  const UnitOwner owner{myMapCube->iAmEbase};
  const TankDataClass& hero = receivedTankData;
  weaKey = owner.GetWeaKey(chKey, hero);
  _weaLine = KeyLists::StringToIntList(weaKey).at(0);
  const WeaponDataClass& weapon = (*save.dataWeaponM)[_weaLine];
  const NamedValues attributes = owner.GetWeaAtt(weaKey, hero.weaponLine);
  // Weapon skills go behind the first kOwnSlots slots, which stay untouched here.
  std::ranges::transform(weaponSkills(attributes), slots.begin() + kOwnSlots,
                         [](int line) { return SkillSlot{.line = line}; });

  UnitSources from = owner.sourcesOf(chKey, hero, weapon, weaKey, attributes);
  from.heroLine = _myLine;
  if (save.levelMode == LevelMode::Season)
    from.talents = BattleBonuses::GetSeasonTalent(receivedTankData, from.talents);
  from.geniuses = owner.isOpponent ? GameManager::geniusDic_Ebase : GameManager::geniusDic;
  from.battleWide = GameManager::dic_foreverAtt_Float;
  // Only rows found in the list get a changed cost; the others keep what the sources came with.
  if (const int* const change = save.list_DownPopRoles.find(_myLine)) from.costChange = *change;
  _hp = _allhp = assembleUnit(*this, from);

  iAmSumon = hero.iAmSummon;
  // Must be set before SaveRawAttData(), whose attack interval depends on the weapon type.
  _weaTypeID = weapon.typeID;
  weaTarget = weapon.target;
  weaAtkMode = weapon.atkMode;
  targetLong = weaTarget == Target::longDisEnemy;
  targetNear = weaTarget == Target::nearDisEnemy;
  range = object().get<SphereCollider>();
  range->radius = _radiusSave;
  SaveRawAttData();
}

void TankAI::AWGetWeaponZhuDamage() {
  // The stronger kind of damage counts, not the sum: 120 and 80 give 120.
  _zhuDamage = std::max(_damageWL, _damageYS);
}

void TankAI::SaveRawAttData() {
  // A snapshot that later gains don't change. Damage and defence are rounded to whole numbers,
  // halves to the even one: 12.5 becomes 12 and 13.5 becomes 14.
  dicSaveRaw_attName_att = {{"_hp", _hp},
                            {"_damageWL", float(roundHalfEven(_damageWL))},
                            {"_damageYS", float(roundHalfEven(_damageYS))},
                            {"_defenWL", float(roundHalfEven(_defenWL))},
                            {"_defenYS", float(roundHalfEven(_defenYS))},
                            {"_ratetime", roundTo(RateTimeFormula(), 2)},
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
                            {"_upSkillEFP", intervalReduction()}};
}

}  // namespace game
