// From the title to the lobby and into battles, whatever goes wrong with the game service on the way.
#include <algorithm>
#include <nlohmann/json.hpp>

#include "app/script/script_player.h"
#include "backend/play_fab_manager.h"
#include "data/save_manager.h"
#include "engine/base/state_part.h"
#include "engine/io/files.h"
#include "engine/io/stores.h"
#include "features/mail/ui_mail.h"
#include "lobby/lobby_manager.h"
#include "rules/invasion.h"
#include "rules/item_rows.h"
#include "service/functions.h"
#include "service/local_cloud.h"
#include "service/saved_game.h"
#include "support/meet_account.h"
#include "support/world_test.h"
#include "ui/ui_pop_com.h"

namespace game {
namespace {

// The constructor has already entered the login scene, so a test can change the account or set
// troubles before reachLobby signs in. The data folder is empty unless a derived fixture passes
// one, as KeptGameTest does.
class SignInTest : public WorldTest {
 protected:
  explicit SignInTest(const std::string& dataFolder = "")
      : WorldTest({.dataFolder = dataFolder, .bundleFolders = {"assets/bundles"}}) {
    player.enter("login");
  }

  LocalCloud& service() { return localCloud(); }
  void reachLobby() { player.play("login sample"); }
  // Leads back to the title and returns once a new PlayFabManager has replaced the old one. Frames
  // also go on while there is none, as the old one may be gone before the new one exists. Nobody
  // is signed in afterwards, so whatever a test puts in the way now meets the next reachLobby.
  void signInAgain() {
    const Ref<PlayFabManager> last = PlayFabManager::me;
    last->ErrorToRetrun(false);
    while (!PlayFabManager::me || PlayFabManager::me == last) world.frame();
  }

  ScriptPlayer player;
};

TEST_F(SignInTest, FillsThePlayersState) {
  // The account is prepared before reachLobby, because the sign-in carries it over into
  // SaveManager. Of these three slots only the first may show up in dic_WeaKey_SlotID_DevKey:
  // "freez" and the empty one stand for no device.
  OwnedWeapon& weapon = service().account().weapons["17|2|14"];
  weapon.deviceSlots = {"0|1|1", "freez", ""};
  weapon.attributes["jinglian"] = 2;
  // It is still expected to read 3.5 below, so its value has to come from somewhere other than the
  // saved attributes.
  weapon.attributes.erase("ratetime");
  service().account().profile.skills = {3, 5};
  service().account().invasion.boughtTickets = 2;
  reachLobby();

  const SaveManager& state = *SaveManager::me;
  EXPECT_EQ(state.dic_HaveItems.at(20), 1260);
  EXPECT_EQ(int(state.dic_HaveItems.size()), state.dataItemM->Count()) << "every item has a count";
  EXPECT_EQ(state.inTeamList.size(), 8u);
  EXPECT_EQ(state.inBagChList.size(), 4u);
  EXPECT_EQ(state.dic_ChKey_Level.at(state.inTeamList[2]), 7) << "the level of its position";
  EXPECT_EQ(state.dic_ChKey_Level.at(state.inBagChList[0]), 1);
  EXPECT_EQ(state.dic_levelOpen.at("1|3"), 2);
  EXPECT_EQ(state.dic_taskMainLine_overCount.at(2), 1);
  EXPECT_EQ(state._userSkill_ID1, 3);
  EXPECT_EQ(state._userSkill_ID2, 5);
  EXPECT_EQ(state.hasInvasionData.boughtTickets, 2);
  EXPECT_EQ(state.jetLagMinutes, kTimeZone);
  // The offset isn't settled for good at sign-in: it moves by 60 minutes while the lobby is open,
  // and a run of 61 must be enough for the state to follow.
  world.clock.setTimeZone(kTimeZone + 60);
  world.run(61);
  EXPECT_EQ(state.jetLagMinutes, kTimeZone + 60) << "summer time has begun";
  EXPECT_TRUE(PlayFabManager::me->dic_postType_content.contains("pub_talentBoxPer"));

  EXPECT_EQ(state.dic_WeaKey_SlotID_DevKey.at("17|2|14"), (OrderedMap<int, std::string>{{0, "0|1|1"}}));
  EXPECT_EQ(state.dic_weaKey_JingLianLevel.at("17|2|14"), 2);
  EXPECT_EQ(state.dic_WeaKey_Att.at("17|2|14").at("ratetime"), 3.5f);
  EXPECT_EQ(state.dic_WeaKey_Att.at("17|2|14").at("damageWL"), 78);
}

TEST_F(SignInTest, GemsAndHandbookCountWithoutTheirPanels) {
  // No panel is opened in this test. The sums are read straight after the sign-in, so they must
  // have been worked out by then.
  Account& account = service().account();
  account.runePages[0] = {.name = "Storm", .gems = {{"father1", "0|2=1_7_11"}}};
  // Rows 0 to 9 are both activated and awakened, and the ten together must give 0.02 of hpUP.
  for (int row = 0; row < 10; ++row) {
    ActiveOne(account.handbook["role"], row, 2);
    awakenHandbook(account.handbook["role"], row, 0);
  }
  reachLobby();
  const SaveManager& state = *SaveManager::me;
  EXPECT_EQ(state.dic_RuneID_AllAtt.at(0).at(state.gemAttNamas[2]), (*state.dataGemM)[2]._damageWL);
  EXPECT_EQ(state.dic_handBookAtt_Float.at("hpUP"), 0.02f);
}

// Each trouble is meant for one call, so a game that asks again gets its answer. The tests below
// run their steps once per entry and use the name in the trace.
const std::vector<std::pair<const char*, LocalCloud::Trouble>> kTroubles{
    {"late", {.frames = 100, .calls = 1}},
    {"refused", {.refuses = true, .calls = 1}},
    {"lost", {.drops = true, .calls = 1}},
};

TEST_F(SignInTest, ReachesTheLobbyThroughEveryTrouble) {
  reachLobby();
  // The state after an undisturbed sign-in is the measure for the twelve disturbed ones, four
  // functions with three troubles each. A sign-in that merely reaches the lobby but leaves
  // something out would fail the comparison.
  const Json before = describeState("player");
  for (const char* function : {"GetPost", "SeasonOverSetData", "GetUserItems", "RefeshHeroStoreList"}) {
    for (const auto& [name, trouble] : kTroubles) {
      SCOPED_TRACE(std::string(function) + " " + name);
      signInAgain();
      // Set after the return to the title, so that the one call it spoils belongs to the new
      // sign-in and not to the session just left.
      service().troubles[function] = trouble;
      reachLobby();
      ASSERT_EQ(describeState("player"), before);
    }
  }
}

TEST_F(SignInTest, WhatTheTitleCanDoWithoutKeepsNobodyThere) {
  for (const char* function : {"SetLocalDeviceID", "GetPost"}) {
    // Unlike the troubles above, this refusal is the same however often the game asks, so asking
    // again can't help and the sign-in has to go on without the answer. The real function is kept
    // to be put back.
    const CloudFunction before = std::exchange(
        cloudFunctions()[function], [](GameService&, const Json&) -> JsonValue { refuse(kNotPossible); });
    expectError("获取");
    reachLobby();
    // Put back before the next pass, so that the second function is tried with the first one
    // working again.
    cloudFunctions()[function] = before;
    signInAgain();
  }
}

TEST_F(SignInTest, TellsThePlayerWhenTheServiceIsGone) {
  reachLobby();
  signInAgain();
  // No login is played here: the title alone has to notice the refusal and open the window within
  // the next 6 of game time.
  service().troubles["GetPost"].refuses = true;
  world.run(6);
  ASSERT_TRUE(UI_PopCom::me->b_iAmOpen);
  const Ref<PlayFabManager> first = PlayFabManager::me;
  UI_PopCom::me->buttonOK->press();
  reachLobby();
  // The Ref reads as empty once its object is gone, which shows that OK led to a new manager and
  // not back to the old one. The test doesn't lift the refusal itself, yet the sign-in above must
  // succeed.
  EXPECT_FALSE(first);
}

TEST_F(SignInTest, ADamagedSavedGameTellsItsReasonAndAWayOn) {
  reachLobby();
  signInAgain();
  // Written while the player is at the title, so the next reading of the file meets 5000 letters
  // in place of a database.
  writeFile(savedGameFile(), std::string(5000, 'x'));
  world.run(3);
  ASSERT_TRUE(UI_PopCom::me->b_iAmOpen);
  EXPECT_EQ(UI_PopCom::me->tx_des->text, LG::St("L_save_nocopy"));
  // The first OK only leads to a second question. The other button goes back to the reason, so two
  // more presses of OK are needed: one to ask again and one to agree.
  UI_PopCom::me->buttonOK->press();
  ASSERT_TRUE(UI_PopCom::me->b_iAmOpen) << "asks again before all is given up";
  UI_PopCom::me->buttonOther->press();
  EXPECT_EQ(UI_PopCom::me->tx_des->text, LG::St("L_save_nocopy"));
  UI_PopCom::me->buttonOK->press();
  UI_PopCom::me->buttonOK->press();
  world.run(3);
  EXPECT_FALSE(UI_PopCom::me->b_iAmOpen);
  reachLobby();
}

/// One hero, one weapon, the whole profile... each in turn.
TEST_F(SignInTest, ABadRecordOfAnyKindDoesntShutThePlayerOut) {
  reachLobby();
  signInAgain();
  // Takes one record of each part, the one with the lowest id. The check for ten parts keeps the
  // loop from passing because the saved game was nearly empty.
  const auto parts = Database(savedGameFile()).run("SELECT part, min(id) FROM record GROUP BY part");
  ASSERT_GE(parts.size(), 10u);
  for (const Database::Row& part : parts) {
    SCOPED_TRACE(part[0]);
    std::string value;
    {
      // The braces end this Database before the game opens the same file. The value is read first,
      // since the record is overwritten with text that isn't JSON.
      Database file(savedGameFile());
      value = file.run("SELECT value FROM record WHERE id = ?", {part[1]})[0][0];
      file.run("UPDATE record SET value = '{]' WHERE id = ?", {part[1]});
    }
    if (part[0] == "weapons") expectError("没有数据，临时用新手武器补充");  // for the hero who carried it
    reachLobby();
    ASSERT_TRUE(LobbyManager::me);
    signInAgain();
    // The old value returns to the same id, so each pass meets a single bad record.
    Database(savedGameFile()).run("UPDATE record SET value = ? WHERE id = ?", {value, part[1]});
  }
}

/// Their rows may be gone from the tables since.
TEST_F(SignInTest, RecordsThatNobodyCanUseDontShutThePlayerOut) {
  reachLobby();
  signInAgain();
  // These values are proper JSON, unlike the broken text in the test above; it is their keys or
  // contents that match nothing. The first two are reported as errors, the third is mended
  // silently.
  const std::tuple<const char*, const char*, const char*> cases[] = {
      {"tasks", "moon|1", R"({"count": 1})"},
      {"claimed", "99", "[1]"},
      {"runePages", "7", R"({"gems": {"father1": "moon"}})"},
  };
  for (const auto& [part, key, value] : cases) {
    Database(savedGameFile())
        .run("INSERT INTO record(player, part, key, value) VALUES(1, ?, ?, ?)", {part, key, value});
    const bool isMended = std::string_view(part) == "runePages";  // its gem leaves the board
    if (!isMended) expectError("can't be used");
  }
  reachLobby();
  ASSERT_TRUE(LobbyManager::me);
  signInAgain();
  // This one does keep the player from the lobby, so a window is expected instead of reachLobby.
  // The records of tasks and claimed are still in the file and are therefore reported a second
  // time.
  Database(savedGameFile())
      .run(R"(UPDATE record SET value = '{"refreshed": "moon"}' WHERE part = 'heroStore')");
  for (const char* error : {"tasks moon|1", "claimed 99", "RefeshHeroStoreList: no time"}) expectError(error);
  world.run(6);
  EXPECT_TRUE(UI_PopCom::me->b_iAmOpen) << "a way on, in place of a loading screen without end";
}

// A base class rather than a member of KeptGameTest: bases are built in the order they are named,
// so the folder exists before SignInTest is given its path, and it is destroyed after SignInTest.
struct KeptFolder {
  Stores kept{""};
};

/// With a folder that outlives the program, as players have it.
class KeptGameTest : private KeptFolder, public SignInTest {
 protected:
  KeptGameTest() : SignInTest(kept.folder()) {}
};

TEST_F(KeptGameTest, ACopyLeadsPastWhatNobodyCanUse) {
  reachLobby();
  const std::vector<std::string> heroes = SaveManager::me->inTeamList;
  signInAgain();
  Database(savedGameFile())
      .run(R"(UPDATE record SET value = '{"refreshed": "moon"}' WHERE part = 'heroStore')");
  expectError("RefeshHeroStoreList: no time");
  // The first pass answers the window caused by the unreadable time, the second the one caused by
  // OpenBox at the end of the first. Both must bring back the same team, and each adds a letter
  // with the next number.
  for (const char* letter : {"sorry 0", "sorry 1"}) {
    player.play("until shown buttonOther within 10\nclick buttonOK\nlogin");
    EXPECT_EQ(SaveManager::me->inTeamList, heroes);
    EXPECT_TRUE(SaveManager::me->dic_newsKey_status.contains(letter));
    // While playing, too
    service().troubles["OpenBox"] = {.refuses = true, .reason = SavedGameError::kDamaged};
    // The damage is reported in the middle of play this time. What it opens after the last pass is
    // left unanswered.
    PlayFabManager::me->SaveToServer_OpenBox(0);
  }
}

TEST_F(SignInTest, WhatWasJustChangedIsKeptThroughASignOut) {
  reachLobby();
  const std::string hero = SaveManager::me->inBagChList[0];
  // The lock is only noted as a change still to be sent; the test sends nothing itself. It can be
  // there after the next sign-in only if the sign-out passed it on first.
  PlayFabManager::me->readyDic_typeID_KeyOrLockStatus[0][hero] = 1;
  PlayFabManager::me->b_lockChge = true;
  LobbyManager::me->PointerGoLogin();
  world.run(1);
  reachLobby();
  EXPECT_TRUE(SaveManager::me->dic_chKey_LockStatus.contains(hero));
}

TEST_F(SignInTest, WhoseLettersAreOnTheirWayIsNotAskedToChooseOne) {
  // The delay is long enough to last beyond reachLobby, so the mail panel opens while the letters
  // are still on their way. The run of 11 then has to outlast what remains of it.
  service().troubles["GetTitleNews"] = {.frames = 600};
  reachLobby();
  UI_Mail::me->BtnOpenSet();
  EXPECT_EQ(UI_Mail::me->tx_des->text, "L_jinxing");
  world.run(11);
  EXPECT_EQ(UI_Mail::me->tx_des->text, "L_qingxuanyoujian");
}

TEST_F(SignInTest, ASignOutWaitsForTheLastChoiceWhileSavesFail) {
  reachLobby();
  const auto choose = [](const char* skills) {
    PlayFabManager::me->userSkillIDs = skills;
    PlayFabManager::me->sendUnsaved();
  };
  // Three calls fail while two choices are made and a sign-out is asked for. The title may appear
  // only once the later choice, 1 and 2, has reached the account; the earlier one must not
  // overwrite it.
  service().troubles["ChangeUserSkillID"] = {.refuses = true, .calls = 3};
  choose("0|1");
  choose("1|2");
  LobbyManager::me->PointerGoLogin();
  player.play("until scene login");
  EXPECT_EQ(service().account().profile.skills, (std::array{1, 2}));
}

/// The lobby's panels go on until the title is there.
TEST_F(SignInTest, NobodyMissesThePlayersStateOnTheWayBack) {
  reachLobby();
  LobbyManager::me->PointerGoLogin();
  const Ref<LobbyManager> lobby = LobbyManager::me;
  // Checks after every frame, not just at the end, because a gap of a single frame is enough for a
  // panel to reach for a state that is gone. The Ref turns empty with the lobby and ends the loop.
  for (; lobby; world.frame()) ASSERT_TRUE(PlayFabManager::me && SaveManager::me);
}

/// A battle is paid once, whatever happens to the question.
TEST_F(SignInTest, EntriesArePaidOnceThroughEveryTrouble) {
  reachLobby();
  for (const auto& [name, trouble] : kTroubles) {
    SCOPED_TRACE(name);
    Account& account = service().account();
    // An empty log makes the battle number 1 in each pass, and the stamina starts from 100 again.
    // One entry costs 5, so a second payment would leave 90 instead of 95.
    account.battleLog = {};
    account.items[kStamina] = 100;
    service().troubles["CheckTickets"] = trouble;
    bool isIn = false;
    PlayFabManager::me->CheckTickets(LevelMode::Normal, 1, 6, SaveManager::me, [&isIn] { isIn = true; });
    world.run(11);
    EXPECT_TRUE(isIn);
    EXPECT_EQ(account.battleLog.open, (OrderedMap<int, std::string>{{1, "1|6"}}));
    EXPECT_EQ(SaveManager::me->dic_HaveItems.at(kStamina), 95);
  }
}

/// Begins the present campaign anew and returns an invader that can be fought.
int approachingInvader(Account& account) {
  const DateTime now = gameClock().utcNow();
  account.invasion = {.campaign = campaignAt(now)};
  const auto [plan, state] = campaignOf(account.invasion, now);
  const auto approaching = std::ranges::find_if(state.invaders, &InvaderFate::isOnItsWay);
  // Plan and state list the invaders in the same order, so the position found in one is used in
  // the other. If none is on its way, the position is one past the end and at() throws.
  return plan.invaders.at(std::size_t(approaching - state.invaders.begin())).point;
}

/// Each is paid, won, and told to the service while it is in trouble.
TEST_F(SignInTest, ResultsAreSavedAndRewardedOnceThroughEveryTrouble) {
  struct Battle {
    const char* function;
    LevelMode mode;
    int difficulty, line;
    const char* level;
  };
  // The level saved isn't always made of the two numbers paid for: Normal enters with 1 and 6 and
  // saves "1|6", while XunHuan enters with 1 and 0 and saves "1|40000".
  constexpr Battle kBattles[] = {
      {"SaveLevelOpen", LevelMode::Normal, 1, 6, "1|6"},
      {"SaveLevelChongTu", LevelMode::ChongTu, 0, 0, "0|0"},
      {"SaveLevelXunHuan", LevelMode::XunHuan, 1, 0, "1|40000"},
      {"SaveLevelSeason", LevelMode::Season, 1, 50000, "1|50000"},
      {"SaveLevelPata", LevelMode::PaTa, 1, 0, "1|20000"},
      {"SaveLevelJinJi", LevelMode::JinJi, 1, 0, "1|60000"},
  };
  reachLobby();
  PlayFabManager& backend = *PlayFabManager::me;
  SaveManager& save = *SaveManager::me;
  Account& account = service().account();
  save._jinjiMode_EnemyPointID = -1;  // nobody's companions
  for (const Battle& battle : kBattles) {
    for (const auto& [name, trouble] : kTroubles) {
      SCOPED_TRACE(std::string(battle.function) + " " + name);
      // Everything an entry may need is renewed in each of the 18 passes, so that none fails for
      // want of tickets, attempts or an invader.
      for (const int item : {kHuntTickets, kTowerTickets, kStamina}) account.items[item] = 1000;
      account.attempts.clashes = 3;
      account.season.isPrepared = true;
      save._jinjiMode_EnemyPointID = approachingInvader(account);
      // Without this, the stars of the pass before would satisfy the check below even if the
      // present result got lost.
      account.levelStars.erase(battle.level);
      save.levelMode = battle.mode;
      bool isIn = false;
      backend.CheckTickets(battle.mode, battle.difficulty, battle.line, save, [&isIn] { isIn = true; });
      world.run(0.1);
      ASSERT_TRUE(isIn);

      // Set only after the entry has been paid, so that the trouble meets the result and not the
      // ticket.
      service().troubles[battle.function] = trouble;
      backend.SaveLevelToData(battle.level, 3, 0);
      world.run(12);
      EXPECT_FALSE(backend.saveLevelDataDoing());
      EXPECT_TRUE(account.levelStars.contains(battle.level));
      EXPECT_FALSE(save.serverBackLevelItemArr.items.empty());
      // A reward that was counted on one side only, or twice on one side, shows up as a difference
      // between the account and what the player sees.
      for (const auto& [item, count] : account.items) {
        EXPECT_EQ(save.dic_HaveItems.at(item), count) << "of item " << item;
      }
    }
  }

  // This json type sorts the keys of its objects, so two states with the same contents are equal
  // even if their entries were added in a different order.
  const auto now = [] { return nlohmann::json::parse(describeState("player").dump()); };  // in any order
  const nlohmann::json before = now();
  signInAgain();
  reachLobby();
  EXPECT_EQ(now(), before) << "what changes tell is what a sign-in tells";
}

TEST_F(SignInTest, AResultThatNobodyHeardIsToldAfterTheNextSignIn) {
  reachLobby();
  SaveManager& save = *SaveManager::me;
  save.levelMode = LevelMode::Normal;
  PlayFabManager::me->CheckTickets(LevelMode::Normal, 1, 6, save, [] {});
  world.run(0.1);
  // The entry has gone through by now, so the battle is open in the account and only its result is
  // refused. It has to outlive the manager that tried to send it.
  service().troubles["SaveLevelOpen"].refuses = true;
  PlayFabManager::me->SaveLevelToData("1|6", 2, 0);
  world.run(1);
  signInAgain();
  reachLobby();
  world.run(0.1);
  EXPECT_FALSE(PlayFabManager::me->saveLevelDataDoing());
  EXPECT_EQ(service().account().levelStars.at("1|6"), 2);
  EXPECT_EQ(SaveManager::me->dic_levelOpen.at("1|6"), 2);
}

TEST_F(SignInTest, ALateVictoryStillCountsOnTheLeaderboard) {
  reachLobby();
  service().account().attempts.clashes = 3;
  SaveManager::me->levelMode = LevelMode::ChongTu;
  PlayFabManager::me->CheckTickets(LevelMode::ChongTu, 1, 0, SaveManager::me, [] {});
  world.run(0.1);
  for (const char* function : {"SaveLevelChongTu", "SaveChongTuRank"})
    service().troubles[function].refuses = true;
  PlayFabManager::me->SaveLevelToData("0|0", 0, 0);
  // Both the result and its rank are refused, so the next sign-in has to make up for both: the
  // clash entry must appear without another call to SaveRank_ChongTu.
  PlayFabManager::me->SaveRank_ChongTu("true");
  world.run(1);
  signInAgain();
  reachLobby();
  world.run(0.1);
  EXPECT_EQ(service().account().bestResults["clash"], 5);

  // These two results are written straight into the store, without a battle. They carry the
  // present player's ID, since results of others are passed over, and the wave of 12 must become
  // the best loop.
  const std::string from = R"({"player": ")" + PlayFabManager::playfabID + R"(", )";
  world.stores().saveFile.set(
      "waitingResults", '[' + from + R"("mode": "XunHuan", "level": "1|40000", "loopWave": 12}, )" + from +
                            R"("mode": "Season", "level": "1|50000"}])");
  signInAgain();
  reachLobby();
  world.run(0.1);
  EXPECT_EQ(service().account().bestResults["loop"], 12);
  EXPECT_EQ(service().account().bestResults["season"], 1);
}

TEST_F(SignInTest, ResultsOfOtherPlayersHoldUpNobody) {
  // Stored before the first sign-in, under another player's name. If it were taken up, the manager
  // would still be busy with it here.
  world.stores().saveFile.set("waitingResults", R"([{"player": "another", "battle": 3, "level": "1|0"}])");
  reachLobby();
  EXPECT_FALSE(PlayFabManager::me->saveLevelDataDoing());
}

TEST_F(SignInTest, ResultsThatCantBeReadDontKeepThePlayerOut) {
  // The first text is JSON without the fields a result has, the second isn't JSON at all. Both
  // have to be got over during a sign-in.
  for (const char* stored : {R"([{"moon": 1}])", "[{]"}) {
    world.stores().saveFile.set("waitingResults", stored);
    reachLobby();
    signInAgain();
  }
}

}  // namespace
}  // namespace game
