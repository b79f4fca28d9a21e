// Enumerations that tables and the game's code share. Table cells hold their names.
#pragma once

namespace game {

// ---- Battle

enum class LevelMode { Normal, TuYang, Challenge, ChongTu, PaTa, XunHuan, Season, JinJi };

/// Class of a fighter: shield, blade, gunner, sniper, cannon, frost, medic, engineer. The first two are melee
/// classes, the others fight at range.
enum class Job { zhanDun, zhanJian, sheQiang, sheJu, teHuo, teBing, zhiYi, zhiBu };

enum class Camp { A, B };

/// Cells on which a unit may stand: raised ones, ground, both.
enum class Place { Table, Ground, All };

/// Physical, elemental, both.
enum class ZhuDamage { WuLi, YuanSu, All };

enum class RunMode { Ground, Fly, LongGround };

enum class Target {
  firstEnemy,
  longDisEnemy,
  nearDisEnemy,
  me,
  partnerMinHp,
  weaponTarget,  ///< as the weapon says
  partnerNeedHelp,
};

enum class AttackMode {
  one,
  myRange,
  targetRange,
  inLine,
  sectorRange,
  followDelayRange,
  weaponMode,  ///< as the weapon says
  pingPong,
};

/// When a skill trigger fires.
enum class TriggerIs {
  attacking,  ///< by chance at an attack
  heroHp_1P,
  attackingAlwaysBuff,
  atkEvery,   ///< every so many attacks
  timeEvery,  ///< every so many seconds
  always,
  attackingAlwaysAtk,
  myHP_EveryDownPer,
  tablePartnerHPIsMin,
};

/// Whom a group skill or season attribute reaches. `yuancheng` are the ranged classes, `jinzhan` the melee
/// ones.
enum class GroTarget {
  All,
  AllEnemy,
  All_A,
  All_B,
  A_yuancheng,
  B_yuancheng,
  All_yuancheng,
  A_jinzhan,
  B_jinzhan,
  All_jinzhan,
  A_zhanDun,
  A_zhanJian,
  A_sheQiang,
  A_sheJu,
  A_teHuo,
  A_teBing,
  A_zhiYi,
  A_zhiBu,
  B_zhanDun,
  B_zhanJian,
  B_sheQiang,
  B_sheJu,
  B_teHuo,
  B_teBing,
  B_zhiYi,
  B_zhiBu,
};

/// The moment at which a hero says something.
enum class RoleChatTrigger { WaveStart, WaveOver, HPMin, AtkStart, SkillStart, InBattle };

/// What a choice in battle improves: the population, a commander skill, the heroes.
enum class AlterType { Pop, UserSkill, HeroUp };

// ---- Equipment

/// The attribute that a weapon entry raises. An entry is known by the enumerator's name.
enum class WeaponEntry {
  damageWL,
  damageYS,
  rangeP,
  ratetimeP,
  hp,
  defenWL,
  defenYS,
  critP,
  critDamageP,
  blockP,
  dodgeP,
  hitRateP,
  penetWLP,
  penetYSP,
  dianciConver,
  dianciAddTo,
  dianciUp,
  dianciPenet,
  renengConver,
  renengAddTo,
  renengUp,
  renengPenet,
  skill,
};

// ---- Items, store and tasks

enum class ItemType {
  exp,
  gold,
  gemChip,  ///< rune gems are built from it
  weaponChip,
  bprint,
  bprintHigh,
  other,
  randomBox,
  moreBox,
  timeBox,
  timeOverBox,
  weaponDog,  ///< a weapon that only serves for refining
  weaponBox,
};

enum class ItemQuality { Q1_Wh, Q2_Gr, Q3_Bl, Q4_Va, Q5_Or, Q6_Red };

enum class StoreItemType { item, weapon, talent };

enum class GfitPackType {
  no,
  foreverPack,
  dayPack,
  weekPack,
  offer136Pack,
  monthPack,
  firstPayPack,
  linkagePack,
};

/// What a task asks the player to do.
enum class TaskType {
  assignLevelOver,  ///< win a certain level
  typeLevelOver,    ///< win levels of a mode
  roleToTeam,
  teamHaveRole,
  roleLevelTo,
  weaponLevelTo,
  userLevelTo,
  deviceLevelTo,
  setTalent,
  setGenius,
  setTech,
  buildWeapon,
  buildDevice,
  buildRune,
  buyRole,
  buyWeapon,
  buyItem,
  buyTalentNorBox,
  buyTalentGodBox,
  runeUpLevelCount,
  weaponJingLianCount,
  roleUpLevelCount,
  weaponUpLevelCount,
  deviceUpLevelCount,
  talentUpLevelCount,
  weaponToTeam,
  setRuneToTeam,
  setDeviceToTeam,
  changeTalent,
  tansferRole,
  scroreRole,
  weaponFuMoCount,
};

// ---- Only in records that no code reads

enum class ChoiceType { ch, people, gold };
enum class ShapeOpen { Ba_Jin, Min_Ping, Ba_Ping, Ba_Min, Jin_Ping, Jin_Min, All };

}  // namespace game
