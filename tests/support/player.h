// The ground of tests that need the player's state: the game's own tables, and something to own.
#pragma once

#include "backend/play_fab_manager.h"
#include "battle/field/ty_mode_data_manager.h"
#include "content/bundle_manager.h"
#include "data/save_manager.h"
#include "service/local_cloud.h"
#include "support/meet_account.h"
#include "support/world_test.h"
#include "ui/ui_manager.h"

namespace game {

/// A headless world with the game's content, its service, and a player some days into the game:
///
///   class BagTest : public PlayerTest {};
///   TEST_F(BagTest, Sells) { save.SetItemToLocal(...); }
class PlayerTest : public WorldTest {
 protected:
  PlayerTest();
  ~PlayerTest() override;

  /// To the selected team, on the next position, with the weapon it comes with.
  void addHero(const std::string& key) {
    const int position = int(save.inTeamList.size());
    save.inTeamList.push_back(key);
    save.dic_ChPoint_teamIDOrChKey[position][save._selectTeamID] = key;
    save.dic_ChPoint_Level[position] = save.dic_ChKey_Level[key] = 10;
    equip(key);
  }
  void addSpareHero(const std::string& key) {
    save.inBagChList.push_back(key);
    save.dic_ChKey_Level[key] = 1;
    equip(key);
  }

  PlayFabManager& backend = world.create("PlayFabManager")->add<PlayFabManager>();
  SaveManager& save = makeState();

 private:
  void equip(const std::string& hero) {
    const int row = save.dic_ChKey_TankLine[hero] = KeyLists::StringToIntList(hero).at(0);
    save.SavedHeroStoreWeaponData(hero, std::to_string((*save.dataTankM)[row].weaponLine) + "|0|" + hero);
  }
  SaveManager& makeState() {
    SaveManager::gamePause = UIManager::openWait = UIManager::toServing = false;  // of earlier tests
    BundleManager::operation = nullptr;
    BundleManager::b_getInUpdateDirectoryFilesOver = true;
    BundleManager::b_getlocalDataOver = false;
    world.create("BundleManager")->add<BundleManager>();
    dynamic_cast<LocalCloud&>(backend.cloud()).account();  // signed in
    world.create("TYMode_DataManager")->add<TYMode_DataManager>();
    return world.create("SaveManager")->add<SaveManager>();
  }
};

}  // namespace game
