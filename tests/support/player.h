// The ground of tests that need the player's state: the game's own tables, and something to own.
#pragma once

#include "backend/play_fab_manager.h"
#include "battle/field/ty_mode_data_manager.h"
#include "content/bundle_manager.h"
#include "data/save_manager.h"
#include "service/account.h"
#include "support/world_test.h"
#include "ui/key_strings.h"

namespace game {

/// A headless world with the game's content, its service, and a player some days into the game:
///
///   class BagTest : public PlayerTest {};
///   TEST_F(BagTest, Sells) { save.SetItemToLocal(...); }
class PlayerTest : public WorldTest {
 protected:
  PlayerTest() : WorldTest({.dataFolder = "", .bundleFolders = {"assets/bundles"}}) {
    world.run(0.1);  // until the first answers are there
    save.dic_HaveItems = Account::sample().items;
    for (const char* hero : {"13|1", "0|1", "9|1"}) addHero(hero);
    save.list_BagHaveWeapons = {"17|2|2"};
    save.dic_WeaKey_Att["17|2|2"] = save.GetNewWeaAttDic(17);
    for (int level = 0; level < 6; ++level) save.dic_levelOpen["1|" + std::to_string(level)] = 3;
  }

  /// To the selected team, on the next position, with the weapon it comes with.
  void addHero(const std::string& key) {
    const int position = int(save.inTeamList.size()), row = KeyStrings::StringToIntList(key).at(0);
    save.dic_ChKey_TankLine[key] = row;
    save.inTeamList.push_back(key);
    save.dic_ChPoint_teamIDOrChKey[position][save._selectTeamID] = key;
    save.dic_ChPoint_Level[position] = save.dic_ChKey_Level[key] = 10;
    save.SavedHeroStoreWeaponData(key, std::to_string((*save.dataTankM)[row].weaponLine) + "|0|" + key);
  }

  PlayFabManager& backend = world.create("PlayFabManager")->add<PlayFabManager>();
  SaveManager& save = makeState();

 private:
  SaveManager& makeState() {
    BundleManager::b_getInUpdateDirectoryFilesOver = true;
    BundleManager::b_getlocalDataOver = false;
    world.create("BundleManager")->add<BundleManager>();
    world.create("TYMode_DataManager")->add<TYMode_DataManager>();
    return world.create("SaveManager")->add<SaveManager>();
  }
};

}  // namespace game
