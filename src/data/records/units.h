// Heroes and other units of the player, the groups they form, and what the player upgrades in battle.
#pragma once

#include <array>
#include <string>

#include "data/enums.h"
#include "engine/content/table.h"
#include "game.h"

namespace game {

struct RoleChatDataClass;

/// The paths along which a hero can change class. Arrays "by path" follow this order.
inline constexpr std::array<const char*, 6> kTransferPaths{"At1", "At2", "At3", "Bt1", "Bt2", "Bt3"};

/// One row for each hero, and for each unit that others summon.
struct TankDataClass {
  std::string name;         ///< term
  std::string description;  ///< term
  std::string dingwei;      ///< term, says in a few words what it is good at
  std::string prefabCath;   ///< model
  std::string headCath;     ///< small head picture
  bool iAmSummon = false;   ///< no hero to collect

  int _idJob = 0;  ///< job id: picks the job's icon and class changes, and counts for groups
  Job job = Job::zhanDun;
  Camp camp = Camp::A;
  std::string inJobLine;     ///< job groups it belongs to, a list of rows
  std::string inMettleLine;  ///< mettle groups it belongs to, a list of rows

  Place place = Place::Table;
  int cost = 0;  ///< population
  float hp = 0;
  float defenWL = 0;                   ///< physical defence
  float defenYS = 0;                   ///< elemental defence
  float _dodge = 0;                    ///< chance, 0 to 1
  float _block = 0;                    ///< chance, 0 to 1
  int atkMeCount = 0;                  ///< how many enemies it holds at the same time
  ZhuDamage zhu = ZhuDamage::WuLi;     ///< the damage that grows by upDmg
  std::string upDmg;                   ///< damage gained per level: below 30, from 30, from 40
  Target target = Target::firstEnemy;  ///< read by no code: a unit aims as its weapon does

  std::string weaTypeID;          ///< list of the weapon types it can use
  int weaponLine = 0;             ///< weapon it comes with
  std::string bulletCath;         ///< read by no code: shots come with the weapon
  std::array<int, 3> triggers{};  ///< skill triggers, 0 for none
  /// By path: a list of the triggers after the class change, "=12" for one of the unit's own; or "0".
  std::array<std::string, kTransferPaths.size()> transferTriggers;

  TableRef<RoleChatDataClass> roleChat;
  std::string recomLines;  ///< talents to recommend, a list of rows

  // Read by no code.
  std::string tip;
  std::string tip_des;
  std::string rating;
  int _buyNeed = 0;
};
using TankDataClassTable = DataTable<TankDataClass>;
using TankDataClassObject = TableObject<TankDataClass>;

/// One level of a job or mettle group: which units must stand on the field together, and what they gain.
struct JobDataClass {
  std::string name;           ///< term
  std::string description;    ///< term
  std::string type;           ///< "group|level"
  std::array<int, 7> jobs{};  ///< job ids that must be there, 0 for none
  int groupPavID = 0;         ///< group skill gained
  std::string tip_des;        ///< read by no code
};
using JobDataClassTable = DataTable<JobDataClass>;
using JobDataClassObject = TableObject<JobDataClass>;

/// What a class change costs.
struct TansferNeedDataClass {
  std::string name;    ///< read by no code
  std::string jobsID;  ///< list of the job ids it holds for
  /// By path: up to five reward codes joined by "=".
  std::array<std::string, kTransferPaths.size()> needs;
};
using TansferNeedDataClassTable = DataTable<TansferNeedDataClass>;
using TansferNeedDataClassObject = TableObject<TansferNeedDataClass>;

/// Upgrades of a unit in battle. Row 0 raises damage, row 1 attack speed, row 2 range.
struct UpAttributesClass {
  std::string name;  ///< read by no code
  std::string tip;   ///< read by no code
  float _cost = 0;   ///< gold for the first step
  // Gained with each step, as a fraction; each row uses its own.
  float _upDamage = 0;
  float _upRatetime = 0;
  float _upRange = 0;
};
using UpAttributesClassTable = DataTable<UpAttributesClass>;
using UpAttributesClassObject = TableObject<UpAttributesClass>;

/// Read by no code.
struct UpgradDataClass {
  std::string UpLevel;
  int selectInt1 = 0;
  int selectInt2 = 0;
  int selectInt3 = 0;
};
using UpgradDataClassTable = DataTable<UpgradDataClass>;
using UpgradDataClassObject = TableObject<UpgradDataClass>;

}  // namespace game
