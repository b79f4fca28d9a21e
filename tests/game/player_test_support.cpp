// Apart from its header, so that a new member of accounts doesn't compile every test anew.
#include "data/account/account.h"
#include "rules/positions.h"
#include "service/new_players.h"
#include "support/player.h"
#include "ui/lg.h"

namespace game {

PlayerTest::PlayerTest() : WorldTest({.dataFolder = "", .bundleFolders = {"assets/bundles"}}) {
  world.run(0.1);  // until the first answers are there
  save.dic_HaveItems = sampleAccount().items;
  for (int position = 0; position < kPositions; ++position) {
    save.dic_ChPoint_Price[position] = positionOffer(position).gold;
    save.dic_ChPoint_Level[position] = 1;
    for (int team = 1; team <= kTeams; ++team) save.dic_ChPoint_teamIDOrChKey[position][team] = "";
  }
  for (const char* hero : {"13|1", "0|1", "9|1"}) addHero(hero);
  for (const char* hero : {"16|2", "26|3"}) addSpareHero(hero);
  save.list_BagHaveWeapons = {"17|2|2"};
  save.dic_WeaKey_Att["17|2|2"] = save.GetNewWeaAttDic(17);
  for (int level = 0; level < 6; ++level) save.dic_levelOpen["1|" + std::to_string(level)] = 3;
}

PlayerTest::~PlayerTest() {
  LG::SetLanguage("English");  // it outlives the world
}

}  // namespace game
