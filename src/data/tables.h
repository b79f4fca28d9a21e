// All tables that are loaded at the start and stay for the whole run. docs/content.md tells what each is for.
#pragma once

#include "data/records/enemies.h"
#include "data/records/general.h"
#include "data/records/items.h"
#include "data/records/levels.h"
#include "data/records/runes.h"
#include "data/records/skills.h"
#include "data/records/talents.h"
#include "data/records/tasks.h"
#include "data/records/units.h"
#include "data/records/weapons.h"
#include "data/state/players_part.h"

namespace game {

// Holds a typed reference for each table and pairs it with the asset it comes from. Rows are
// reached through `Tables::me` by dereferencing a member first, as in
// `(*Tables::me->dataWeaponM)[row]`. `forEachTable` ties members to asset names, and `assetOf`
// searches the same list to find the name for a member. A new member therefore needs its own
// `visit` call: without one, walks over the tables pass it by and `assetOf` returns an empty name.
struct Tables {
  inline static constexpr PlayersPart<Tables> me{};

  // Heroes, weapons and devices are known by keys that begin with a row number, so a weapon key
  // beginning with 12 means row 12. Moving or inserting rows would make existing keys point to
  // something else; new rows belong at the end.
  TableRef<TankDataClass> dataTankM;
  TableRef<WeaponDataClass> dataWeaponM;
  TableRef<DeviceDataClass> dataDeviceM;
  TableRef<MyDataClass> dataDevicePassive;
  TableRef<MyDataClass> dataMyM;
  TableRef<EnemyDataClass> dataEnemyM;

  TableRef<SkillDataClass> dataSkillM;
  TableRef<JobDataClass> dataJobGroupM;
  TableRef<JobDataClass> dataMettleGroupM;
  TableRef<PassiveSkillDataClass> dataEnemySkillM;
  TableRef<PassiveSkillDataClass> dataPassiveSkillM;
  TableRef<SkillTriggerDataClass> dataSkillTriggerM;
  TableRef<SkillTriggerDataClass> dataSkillTriggerWeaponM;
  TableRef<SkillTriggerDataClass> dataSkillTriggerTansfer;
  TableRef<UpAttributesClass> upAttributesDataM;
  // `RunesState` copies the values of gems and sets into maps by row number. Later changes to the
  // rows reach the rune pages only after those maps and the page totals are worked out again.
  TableRef<Rune_GemDataClass> dataGemM;
  TableRef<Rune_SetDataClass> dataSetM;
  TableRef<Rune_GemAddSetDataClass> dataGemAddSetM;
  TableRef<GroupSkillDataClass> dataGroupSkillM;

  // The level tables share one row type, so the compiler can't notice when one is used in place of
  // another.
  TableRef<LevelDataClass> dataLevelM;
  TableRef<LevelDataClass> dataLevelHardM;
  TableRef<LevelDataClass> dataLevelMareM;
  TableRef<LevelDataClass> dataLevelChallengeM;
  TableRef<LevelDataClass> dataLevelPataM;
  TableRef<LevelDataClass> dataLevelChongTuM;
  TableRef<LevelDataClass> dataLevelXunHuanM;
  TableRef<LevelDataClass> dataLevelJinJiMoWuM;
  TableRef<LevelDataClass> dataLevelSeasonM;
  TableRef<TuYangEnemysDataClass> dataTuYangEnemysM;

  TableRef<ItemDataClass> dataItemM;
  TableRef<ItemDataClass> dataPackM;  ///< what is in gift packs and daily gifts
  TableRef<StoreItemDataClass> dataStoreM, dataStoreDiamondM, dataStoreMoneyM, dataStoreTalentChipM,
      dataStoreSeasonM, dataStoreVIPCardM, dataStoreGiftPackM;
  TableRef<LevelStageRewardDataClass> dataLevelStageRewardM;
  TableRef<TalentDataClass> dataTalent;
  TableRef<MyDataClass> dataLevelUpNeed;  ///< fragments for each level of a talent
  // For main and branch tasks the row order is the order in which they are shown, as the first row
  // whose reward wasn't taken comes up. Counts and done marks are kept by row number as well, so
  // moving a row would hand its progress to another task.
  TableRef<TaskDataClass> dataTaskMainM;
  TableRef<TaskDataClass> dataTaskBranchM;
  TableRef<TaskDataClass> dataTaskDailyM;
  TableRef<TaskDataClass> dataTaskWeekM;
  TableRef<GeniusDataClass> dataGeniusM;
  TableRef<GroupSkillDataClass> dataSeasonAtt_Enemy;
  TableRef<GroupSkillDataClass> dataSeasonAtt_Role;

  TableRef<LevelStageRewardDataClass> dataJiJinReward;
  TableRef<LevelStageRewardDataClass> dataJinJiMoWu_DeadBoxReward;
  TableRef<LevelStageRewardDataClass> dataBuildCountReward;
  TableRef<LevelStageRewardDataClass> dataOpenBoxReward;
  TableRef<LevelStageRewardDataClass> dataUseMoneyReward;
  TableRef<LevelStageRewardDataClass> dataTalentUpReward;
  TableRef<LevelStageRewardDataClass> dataTalentWashReward;
  TableRef<LevelStageRewardDataClass> dataRuneUpReward;
  TableRef<LevelStageRewardDataClass> dataUseDiamondReward;
  TableRef<StringStringDataClass> dataJinJiAtt_Map;
};

/// Calls `visit(table, "asset name")` for every table, in the order they are loaded.
template <class Visit>
void forEachTable(Tables& tables, const Visit& visit) {
  // The calls follow the order of the members above. Row types differ from table to table, so
  // `visit` has to be generic, such as a lambda with an `auto` parameter.
  visit(tables.dataTankM, "DataTank(RO)(Cloud)");
  visit(tables.dataWeaponM, "DataWeapon(Cloud)");
  visit(tables.dataDeviceM, "DataDevice(Cloud)");
  // The name is passed on as it stands, so its spelling has to match the asset, even where it
  // differs from the member's.
  visit(tables.dataDevicePassive, "DataDevice_Passvie(Cloud)");
  visit(tables.dataMyM, "DataMy");
  visit(tables.dataEnemyM, "DataEnemy(RO)");
  visit(tables.dataSkillM, "DataAlterSkill");
  visit(tables.dataJobGroupM, "DataGroup_Job");
  visit(tables.dataMettleGroupM, "DataGroup_Mettle");
  visit(tables.dataEnemySkillM, "DataEnemySkill");
  visit(tables.dataPassiveSkillM, "DataSkill_Passvie");
  visit(tables.dataSkillTriggerM, "DataSkill_Trigger");
  visit(tables.dataSkillTriggerWeaponM, "DataSkill_TriggerWeapon");
  visit(tables.dataSkillTriggerTansfer, "DataSkill_TriggerTransfer");
  visit(tables.upAttributesDataM, "DataUpAttributes");
  visit(tables.dataGemM, "DataRune_Gem(Cloud)");
  visit(tables.dataSetM, "DataRune_Set");
  visit(tables.dataGemAddSetM, "DataRune_GemAddSet(Cloud)");
  visit(tables.dataGroupSkillM, "DataGroup_GrouPavSkill");
  // Among tables of one row type, only the text on each line decides which rows a member gets. Two
  // swapped names would still compile.
  visit(tables.dataLevelM, "DataLevel(Cloud)");
  visit(tables.dataLevelHardM, "DataLevel_Hard(Cloud)");
  visit(tables.dataLevelMareM, "DataLevel_Mare(Cloud)");
  visit(tables.dataLevelChallengeM, "DataLevelChall(Cloud)");
  visit(tables.dataLevelPataM, "DataLevelPaTa(Cloud)");
  visit(tables.dataLevelChongTuM, "DataChongTu(Cloud)");
  visit(tables.dataLevelXunHuanM, "DataLevelXunHuan(Cloud)");
  visit(tables.dataLevelJinJiMoWuM, "DataLevelJinJiMoWu(Cloud)");
  visit(tables.dataLevelSeasonM, "DataLevelSeason(Cloud)");
  // Member and asset have different names here, so neither can be derived from the other.
  visit(tables.dataTuYangEnemysM, "DataChongTuEnemy(Cloud)");
  visit(tables.dataItemM, "DataItem(Cloud)");
  visit(tables.dataPackM, "DataPack");
  visit(tables.dataStoreM, "DataStore");
  visit(tables.dataStoreDiamondM, "DataStoreDiamond");
  visit(tables.dataStoreMoneyM, "DataStoreMoney");
  visit(tables.dataStoreTalentChipM, "DataStoreTalentChip");
  visit(tables.dataStoreSeasonM, "DataStoreSeason");
  visit(tables.dataStoreVIPCardM, "DataStoreVIPCard");
  visit(tables.dataStoreGiftPackM, "DataStoreGiftPack");
  visit(tables.dataLevelStageRewardM, "DataLevelStageReward(Cloud)");
  visit(tables.dataTalent, "DataTalent(Cloud)");
  visit(tables.dataLevelUpNeed, "DataLevelUpNeed");
  visit(tables.dataTaskMainM, "DataTaskMain(Cloud)");
  visit(tables.dataTaskBranchM, "DataTaskBranch(Cloud)");
  visit(tables.dataTaskDailyM, "DataTaskDaily(Cloud)");
  visit(tables.dataTaskWeekM, "DataTaskWeek(Cloud)");
  visit(tables.dataGeniusM, "DataGenius");
  visit(tables.dataSeasonAtt_Enemy, "DataSeasonAtt_Enemy");
  visit(tables.dataSeasonAtt_Role, "DataSeasonAtt_Role");
  visit(tables.dataJiJinReward, "DataJiJinReward(Cloud)");
  visit(tables.dataJinJiMoWu_DeadBoxReward, "DataJinJiMoWu_DeadBoxReward(Cloud)");
  visit(tables.dataBuildCountReward, "DataBuildCountReward(Cloud)");
  visit(tables.dataOpenBoxReward, "DataOpenBoxReward(Cloud)");
  visit(tables.dataUseMoneyReward, "DataUseMoneyReward(Cloud)");
  visit(tables.dataTalentUpReward, "DataTalentUpReward(Cloud)");
  visit(tables.dataTalentWashReward, "DataTalentWashReward(Cloud)");
  visit(tables.dataRuneUpReward, "DataRuneUpReward(Cloud)");
  visit(tables.dataUseDiamondReward, "DataUseDiamondReward(Cloud)");
  visit(tables.dataJinJiAtt_Map, "DataJinJiAtt_Map");
}

/// The asset that a table is loaded from.
template <class Row>
std::string assetOf(TableRef<Row> Tables::*which) {
  // Serves only to give the members addresses; its rows are never read. Each call builds a whole
  // set of references and walks through all of them, which makes this a poor fit for code that
  // runs often.
  Tables tables;
  std::string asset;
  forEachTable(tables, [&](const auto& table, const char* name) {
    // The member pointer is applied to the same object that is being walked, so equal addresses
    // mean the same member. Comparing as `const void*` is needed because the tables have different
    // types. For `&Tables::dataGemM` the match gives "DataRune_Gem(Cloud)".
    if (static_cast<const void*>(&table) == &(tables.*which)) asset = name;
  });
  // Still empty when no visited table matched.
  return asset;
}

}  // namespace game
