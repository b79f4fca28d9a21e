// The tables at the start, and single assets by bundle and name. What is missing is reported and left out.
#include "content/bundle_manager.h"
#include "data/save_manager.h"
#include "engine/base/log.h"

namespace game {

// Opens the icon bundles, which then stay in dic_bundle, and fills the tables of the save manager.
// The flag at the end tells that the pass is over, not that everything was found.
void BundleManager::GetLocalData() {
  for (const char* name : {"icon/icon_itemcom", "icon/icon_skill", "icon/icon_talent", "icon/icon_rune",
                           "icon/icon_dev", "icon/icon_userskill"}) {
    LoadOneAB(name);
  }
  forEachTable(*SaveManager::me, [this](auto& table, const char* name) { LoadTable(table, name); });
  b_getlocalDataOver = true;
}

// Without the bundle the table keeps what it had. If the bundle is there but the table isn't, the
// reference is overwritten with an empty one and the name is logged.
template <class Row>
void BundleManager::LoadTable(TableRef<Row>& table, const std::string& name) {
  const auto data = GetCheckAB("com/data");
  if (!data) return;  // that is reported already
  table = world().assets().table<Row>(*data, name);
  if (!table) log::error("the table " + name + " is missing");
}

// Starts from an empty reference, so whatever goes wrong in LoadTable leaves the result empty, and
// callers have to check it.
template <class Row>
TableRef<Row> BundleManager::LoadedTable(const std::string& name) {
  TableRef<Row> table;
  LoadTable(table, name);
  return table;
}

TableRef<AlterChoiceDataClass> BundleManager::GetAletrChoicesData() {
  return LoadedTable<AlterChoiceDataClass>("DataAlterChoice");
}
TableRef<LevelDataClass> BundleManager::GetChongtuRewardData() {
  // The suffix belongs to the name by which the table is looked up.
  return LoadedTable<LevelDataClass>("DataChongTuLevelReward(Cloud)");
}
TableRef<RecommTalentDataClass> BundleManager::GetRecommendData() {
  return LoadedTable<RecommTalentDataClass>("DataRecommendTalent");
}
TableRef<TansferNeedDataClass> BundleManager::GetTansferNeedData() {
  return LoadedTable<TansferNeedDataClass>("DataTansferNeed");
}
TableRef<AutoIncomeDataClass> BundleManager::GetDataSeasonAtt_Map() {
  return LoadedTable<AutoIncomeDataClass>("DataSeasonAtt_Map(Cloud)");
}
TableRef<DialogueDataClass> BundleManager::GetDialogueData(const std::string& dataName) {
  return LoadedTable<DialogueDataClass>(dataName);
}
TableRef<StringStringDataClass> BundleManager::GetStringStringData(const std::string& dataName) {
  return LoadedTable<StringStringDataClass>(dataName);
}

Ref<Object> BundleManager::LoadPrefabAB(const std::string& bundle, const std::string& asset,
                                        float _unloadDelay) {
  // This reference keeps the bundle open until the prefab is read. The release below may already
  // drop it from dic_bundle, at once if the delay is 0.
  const auto opened = GetCheckAB(bundle);
  // 99 means that the bundle isn't released here; another value is the delay in seconds.
  if (_unloadDelay != 99) BreakAB_Path(bundle, _unloadDelay);
  const Ref<Object> loaded = opened ? world().assets().objectTemplate(*opened, asset) : Ref<Object>();
  if (!loaded) log::error("prefab == null :" + asset);
  return loaded;
}

void BundleManager::CheckTest() const {
  const ItemDataClassObject& items = *SaveManager::me->dataItemM;
  // Starts at row 1, so row 0 may lack an icon without a report. The item table has to be loaded
  // before.
  for (int row = 1; row < items.Count(); ++row) {
    if (!items[row].icon) log::error("itemSp.texture == null: " + std::to_string(row));
  }
}

SpriteRef BundleManager::LoadHeadSpriteAB(const std::string& bundle, const std::string& asset) {
  // The same lookup as below with a warning on top; where a sprite may well be absent, the other
  // one stays quieter.
  const SpriteRef sprite = LoadHeadSpriteAB_PackingOver(bundle, asset);
  if (!sprite)
    log::warning("texture2D == null:" + asset +
                 ", 也可能是读取的是打包了的图集中图标，需要调用LoadHeadSpriteAB_PackingOver");
  return sprite;
}

SpriteRef BundleManager::LoadHeadSpriteAB_PackingOver(const std::string& bundle, const std::string& asset) {
  const auto opened = GetCheckAB(bundle);
  // Gives null if either the bundle or the sprite is missing, and adds no message of its own about
  // the sprite.
  return opened ? world().assets().sprite(*opened, asset) : nullptr;
}

std::shared_ptr<const AnimatorController> BundleManager::LoadAnimator(const std::string& bundle,
                                                                      const std::string& asset) {
  const auto opened = GetCheckAB(bundle);
  // A missing bundle and a missing controller end alike: one error here and null for the caller.
  const auto controller = opened ? world().assets().controller(*opened, asset) : nullptr;
  if (!controller) log::error("animator == null:");
  return controller;
}

TableRef<WaveDataClass> BundleManager::LoadLevelWaveAB(const std::string& bundle, const std::string& asset) {
  const auto opened = GetCheckAB(bundle);
  // The bundle is held by opened while the table is read from it. The result is null if either is
  // missing, so it has to be checked before waves are taken from it.
  const auto waves = opened ? world().assets().table<WaveDataClass>(*opened, asset) : nullptr;
  if (!waves) log::error("wave == null :" + asset);
  return waves;
}

}  // namespace game
