// The sign-in by hand, and what the player reads when it fails.
#include <filesystem>
#include <nlohmann/json.hpp>

#include "app/script/script_player.h"
#include "backend/login_check.h"
#include "backend/login_data_manager.h"
#include "backend/play_fab_manager.h"
#include "content/bundle_manager.h"
#include "data/save_manager.h"
#include "engine/io/files.h"
#include "engine/io/stores.h"
#include "engine/ui/ui.h"
#include "lobby/lobby_manager.h"
#include "rules/item_rows.h"
#include "service/local_cloud.h"
#include "service/new_players.h"
#include "service/provider_proofs.h"
#include "service/saved_game.h"
#include "support/file_server.h"
#include "support/meet_account.h"
#include "support/world_test.h"
#include "ui/key_strings.h"
#include "ui/lg.h"
#include "ui/ui_manager.h"
#include "ui/ui_pop_com.h"

namespace game {
namespace {

class LoginFormsTest : public WorldTest {
 protected:
  LoginFormsTest() : WorldTest({.bundleFolders = {"assets/bundles"}}) {
    // Stored before the scene is entered, so that it is already there when the sign-in starts.
    world.stores().preferences.set("frmSignOut", 1);
    player.enter("login");
    world.run(0.5);
  }

  LocalCloud& service() { return localCloud(); }
  void play(const std::string& script) { player.play(script); }
  /// What the player has been told since the last look.
  std::string told() {
    // Reads the toasts first, then the open box, and clears both on the way, so the next call
    // returns only what is new. The texts are joined, so a test that compares the result with a
    // single term also proves that nothing else was shown.
    std::string text;
    for (const Ref<Canvas>& canvas : world.ui().canvases()) {
      for (int i = 0; i < canvas->object().childCount(); ++i) {
        const Ref<Object> toast = canvas->object().child(i);
        if (!toast->name().starts_with("promptPanel(")) continue;
        text += toast->getBelow<Label>()->text;
        toast->destroy();
      }
    }
    if (UI_PopCom::me->b_iAmOpen) {
      text += UI_PopCom::me->tx_des->text;
      // The press also sets off whatever hangs on the button, such as another attempt or the way
      // back to the sign-in. Tests that go on after told() count on that.
      UI_PopCom::me->buttonOK->press();
    }
    world.run(0.1);
    return text;
  }
  std::string text(const char* term) { return LG::St(term); }

  ScriptPlayer player;
};

TEST_F(LoginFormsTest, WrongEntriesAreExplained) {
  play("click btn_email\nwait 0.3");
  // The last two cases differ only in the length of the password: five characters end in one
  // message, six get past that check and meet the next.
  const struct {
    std::string email, password;
    const char* term;
  } cases[] = {
      {"", "lantern", "L_lgn_zh"},
      {"mara@harbour", "", "L_lgn_mm"},
      {"mara", "12345", "L_lgn_cder"},
      {"mara", "123456", "L_lgn_nomm"},
  };
  for (const auto& [email, password, term] : cases) {
    LoginCheck::me->email_id->set(email);
    LoginCheck::me->email_password->set(password);
    play("click btn_login\nwait 0.3");
    EXPECT_EQ(told(), text(term)) << email << ", " << password;
  }
  play("click btn_register\nwait 0.3");
  // The address typed for the sign-in is carried over to the registration, here mara from the last
  // case.
  EXPECT_EQ(LoginCheck::me->email_regId->text(), "mara");
  play("type email_regPassword lantern\nclick btn_goRegister");
  EXPECT_EQ(told(), text("L_lgn_maer"));
  // Each Escape goes back by one form: from registration to sign-in, and from there to the first
  // choice of buttons.
  play("key Escape\nwait 0.3\nexpect shown btn_login\nkey Escape\nwait 0.3\nexpect shown btn_email");
}

TEST_F(LoginFormsTest, AnAccountIsMadeLeftAndFoundAgain) {
  play(R"(
    click btn_email
    click btn_register
    type email_regId "mara@harbour.net"
    type email_regPassword "lantern"
    click btn_goRegister
    login
  )");
  const std::string mara = PlayFabManager::playfabID;
  EXPECT_FALSE(PlayFabManager::me->anonymousMode);
  // What is stored for the next start must not hold the password in readable form.
  EXPECT_EQ(world.stores().credentials.get("session", "").find("lantern"), std::string::npos);

  // The next start needs no password, but a sign-out takes that away
  PlayFabManager::playfabID.clear();
  // With false the sign-in goes on by itself, with true it stops until a button is pressed. The ID
  // was emptied first, so the comparison below can only hold if the remembered session brought it
  // back.
  PlayFabManager::me->ErrorToRetrun(false);
  play("until scene login\nuntil scene Lobby within 20");  // nor does it show the notice again
  EXPECT_EQ(PlayFabManager::playfabID, mara);
  play("login");
  LobbyManager::me->PointerGoLogin();
  play("until shown btn_login\nwait 0.5");
  // A sign-out keeps the address in the form but asks for the password again.
  EXPECT_EQ(LoginCheck::me->email_id->text(), "mara@harbour.net");

  // Six wrong entries use up the day's attempts, so that the right password is refused as well on
  // the seventh.
  for (int i = 0; i < 6; ++i) {
    play("type email_password wrongword\nclick btn_login\nwait 0.3");
    EXPECT_EQ(told(), text("L_lgn_nomc"));
  }
  play("type email_password lantern\nclick btn_login\nwait 0.1");
  EXPECT_EQ(told(), text("L_todayismax"));

  // A letter brings a new password
  play("click btn_reback\nwait 0.3");
  EXPECT_EQ(told(), text("L_lgn_mimachongz"));
  const std::string folder = world.stores().folder() + "mail/";
  const std::string letter = readFile(folder + listFolder(folder).at(0)).value();
  // The password is the last word of the letter, with one character behind it. For "Use abc123"
  // and a line end, the size is 11 and the last space is at 3, so 11 - 3 - 2 = 6 characters are
  // taken from index 4.
  const std::string password = letter.substr(letter.rfind(' ') + 1, letter.size() - letter.rfind(' ') - 2);
  play("type email_password \"" + password + "\"\nclick btn_login\nlogin");
  // The new password opens the account although the day's attempts were used up.
  EXPECT_EQ(PlayFabManager::playfabID, mara);
}

/// Nobody is led into another account because this computer has forgotten who plays.
TEST_F(LoginFormsTest, WithNothingRememberedTheGameWaits) {
  play(R"(
    click btn_email
    click btn_register
    type email_regId "mara@harbour.net"
    type email_regPassword "lantern"
    click btn_goRegister
    login
  )");
  const std::string mara = PlayFabManager::playfabID;
  world.stores().credentials.clear();
  // The same call signed the player in unattended in the test before. With the credentials gone it
  // has to stop at the buttons, and the five seconds of waiting show that it doesn't go on by
  // itself later.
  PlayFabManager::me->ErrorToRetrun(false);
  play(R"(
    until shown btn_anonymous within 20
    wait 5
    expect hidden btn_clear
    click btn_email
    type email_id "mara@harbour.net"
    type email_password "lantern"
    click btn_login
    until scene Lobby within 20
  )");
  EXPECT_EQ(PlayFabManager::playfabID, mara);
}

TEST_F(LoginFormsTest, WithoutAConnectionThePlayerIsToldAndTriesAgain) {
  // Stays in force until the troubles are cleared, so any further attempt within the five seconds
  // fails as well.
  service().troubles["LoginWithDeviceID"].refuses = true;
  play("click btn_anonymous\nwait 5");
  EXPECT_EQ(told(), text("L_er_network"));
  service().troubles.clear();
  play("login");

  for (const char* function : {"GetPost", "SetLocalDeviceID"}) {
    SCOPED_TRACE(function);
    // With true the sign-in stops at btn_canEmptyLogin, which leaves time to set the trouble
    // before the player goes on. After each round the login must work again, or the next one
    // couldn't start from the lobby.
    PlayFabManager::me->ErrorToRetrun(true);
    play("until shown btn_canEmptyLogin\nwait 0.5");
    service().troubles[function].refuses = true;
    play("click btn_canEmptyLogin\nwait 6");
    EXPECT_EQ(told(), text("L_tip_networker"));
    play("login");
  }
}

TEST_F(LoginFormsTest, AnUpdateThatTheGameCantWorkWithIsDropped) {
  const std::string update = world.stores().folder() + "AssetBundles";
  writeFile(update + "/com/data", "of another version");
  // Listed as part of the update, though its content is plain text. The same refusal and click
  // lead to L_er_network when there is no update; here the player has to read L_er_update, and the
  // folder has to go.
  BundleManager::list_inUpdateDirectoryFiles = {"com/data"};
  service().troubles["LoginWithDeviceID"].refuses = true;
  play("click btn_anonymous\nwait 5");
  EXPECT_EQ(told(), text("L_er_update"));
  EXPECT_FALSE(std::filesystem::exists(update));
  play("login");
}

TEST_F(LoginFormsTest, ANewPlayerGoesOnOnceTheDiskHasRoom) {
  service().troubles["LoginWithDeviceID"] = {
      .refuses = true, .reason = SavedGameError::kDiskFull, .calls = 1};
  play("click btn_anonymous\nwait 1");
  EXPECT_EQ(told(), KeyStrings::ReplaceF1(text("L_save_full"), world.stores().folder()));
  // Nothing is clicked here: the OK that told() pressed starts the next attempt, and calls = 1
  // lets it through.
  play("until shown btn_agree within 10");
}

/// A retry must not open the account of this computer instead.
TEST_F(LoginFormsTest, AfterTroubleWithTheSavedGameTheTypedAddressIsAskedForAgain) {
  // Without a number of calls the refusal lasts, so a repeated attempt with the address could not
  // succeed either.
  service().troubles["LoginWithEmailAddress"] = {.refuses = true, .reason = SavedGameError::kDiskFull};
  play(
      "click btn_email\nwait 0.3\ntype email_id mara@harbour.net\ntype email_password lantern\nclick "
      "btn_login\n"
      "wait 1");
  EXPECT_EQ(told(), KeyStrings::ReplaceF1(text("L_save_full"), world.stores().folder()));
  // told() has pressed OK by now. The two seconds would be enough for a sign-in by device to show
  // itself in startToLobby.
  world.run(2);
  EXPECT_FALSE(LoginCheck::me->startToLobby);
  EXPECT_EQ(LoginCheck::me->email_id->text(), "mara@harbour.net");
  play("expect shown btn_login");
}

TEST_F(LoginFormsTest, ACopyTakesThePlaceOfAGameThatIsDamagedWhilePlaying) {
  play("login");
  // Yesterday's game is built as a service of its own, in another folder, and then kept as a dated
  // copy of the real saved game.
  GameService yesterday(world.stores().folder() + "yesterday/service.db");
  yesterday.addPlayer(sampleAccount());
  // The sample account is put under this computer's device ID, so that the sign-in finds it once
  // the copy has taken over.
  yesterday.database().run("UPDATE player SET device = ?", {SignInState::GetDeviceID()});
  SavedCopies(savedGameFile()).keep(yesterday.database(), "2026-03-01");
  // The game only learns of the damage from the answer to a call, so one is made while the player
  // is in the lobby.
  service().troubles["OpenBox"] = {.refuses = true, .reason = SavedGameError::kDamaged};
  PlayFabManager::me->SaveToServer_OpenBox(0);
  // The box offers a second button besides OK; OK is the choice that takes the copy.
  play("until shown buttonOther\nclick buttonOK\nlogin");
  EXPECT_EQ(SaveManager::me->dic_HaveItems[kGold], sampleAccount().items.at(kGold));
  EXPECT_TRUE(SaveManager::me->dic_newsKey_status.contains("sorry 0"));
  // Changed behind the game's back: the new amount can only show up if the service now answers
  // from this very account.
  service().account().items[kGold] = 54321;
  play("click btn_mail\nwait 0.5");
  EXPECT_EQ(SaveManager::me->dic_HaveItems[kGold], 54321) << "the service goes on with the copy";
}

TEST_F(LoginFormsTest, TheServiceCanKeepPlayersOut) {
  LoginCheck::me->b_limitRegister = true;
  // A prepared answer takes the place of the function's own. Zero places left keeps a new player
  // out.
  service().troubles["GetSetLimitRegisterRemain"].answers = Json(0);
  play("click btn_anonymous\nwait 1");
  EXPECT_EQ(told(), text("L_lgn_noroom"));

  play("until shown btn_anonymous\nwait 0.5");
  // The reason is the key and the end of the ban the first entry of its list. The message turns
  // them round, with the end before the reason.
  const Json ban{{"Sold his anchor", {"2030-01-01 00:00:00"}}};
  service().troubles["LoginWithDeviceID"].answers = Json{{"playerID", "x"}, {"ban", ban}};
  play("click btn_anonymous\nwait 1");
  EXPECT_EQ(told(), text("L_ban_des") + text("L_ban_maxday") + "2030-01-01 00:00:00" + text("L_ban_reson") +
                        "Sold his anchor");

  play("until shown btn_anonymous\nwait 0.5");
  // With severType 0 the notice comes without its OK button, so the player can read it but not
  // pass.
  service().troubles["GetPost"].answers = Json{{"severType", 0}, {"postContent", {{"English", "Closed"}}}};
  play(
      "click btn_anonymous\nuntil shown btn_agree\nwait 0.5\nclick btn_agree\nuntil text tx_long "
      "Closed\nwait 0.5\nexpect hidden btn_postOK");

  PlayFabManager::me->ErrorToRetrun(false);
  play("wait 1\nlogin");
  // The service names a device other than this one, which means the account is in use elsewhere.
  // The check is called directly, so the test needn't wait for it.
  service().troubles["GetLocalDeviceID"].answers = Json{{"cloudDeviceID", "another"}, {"severType", 1}};
  PlayFabManager::me->CheckLocalDeviceID();
  world.run(0.1);
  EXPECT_EQ(told(), text("L_tip_samedevicein"));
  play("until shown btn_canEmptyLogin");
}

TEST_F(LoginFormsTest, ARepairForgetsThePlayerButNotTheAccount) {
  play("login");
  const std::string first = PlayFabManager::playfabID;
  Store& settings = world.stores().preferences;
  // Any setting would do: its absence afterwards shows that the repair has emptied the
  // preferences.
  settings.set("gameSpeed", 2);
  PlayFabManager::me->ErrorToRetrun(true);
  play(R"(
    until shown btn_other
    wait 0.5
    click btn_other
    click btn_fix
    wait 0.5
    click buttonOK
    until shown btn_anonymous
    wait 1
  )");
  EXPECT_FALSE(settings.has("gameSpeed"));
  play("login");
  // The same ID comes back with nothing typed, so the account itself has outlived the repair.
  EXPECT_EQ(PlayFabManager::playfabID, first);
}

TEST_F(LoginFormsTest, ADayBeginsAnewOnlyAfterItsLimit) {
  const auto isOver = [] { return LoginCheck::ToDayCountOver("Count", "Day", 3); };
  // Counts the calls that still return false. The one that returns true ends the loop and isn't
  // counted.
  const auto untilReached = [&] {
    int times = 0;
    while (!isOver()) ++times;
    return times;
  };
  const auto waitADay = [&] { world.clock.setWallClock(world.clock.utcNow().plusSeconds(86400)); };
  // From noon, steps of 86400 seconds land on noon again, so each moves the date by exactly one.
  world.clock.setWallClock(DateTime::of({2030, 1, 1, 12, 0, 0}));
  EXPECT_EQ(untilReached(), 3);
  waitADay();
  // Once the limit has been reached, the first call on a new date only starts the count again,
  // which makes 1 + 3 = 4.
  EXPECT_EQ(untilReached(), 4) << "the first doesn't count";
  waitADay();
  // These two are the uncounted first call and the first counted one. The limit isn't reached, so
  // the next date doesn't start the count again and leaves 4 - 2 = 2.
  isOver();
  isOver();
  waitADay();
  EXPECT_EQ(untilReached(), 2) << "what was left of the day before";
}

TEST_F(LoginFormsTest, WhereTheAgeCountsItIsAskedForAndConfirmed) {
  // Digits 7 to 14 are the birth date, 20000101, and the last is a check digit: the weighted sum
  // of the other seventeen is 63, 63 mod 11 is 8, and remainder 8 stands for 4. The last case
  // below ends in 5 and is therefore wrong.
  const std::string number = "110105200001010024", name = "张小海";
  const std::string check = "release/eid/check";
  FileServer gateway;
  Store settings(world.stores().folder() + "identity_gateway.json");
  LoginCheck& login = *LoginCheck::me;
  login.b_needIDCard = true;
  play("click btn_anonymous\nuntil shown btn_agree\nwait 0.5\nclick btn_agree\nuntil shown InputName");
  const auto enter = [&](const std::string& who, const std::string& id) {
    login.InputName->set(who);
    login.inputID->set(id);
    play("wait 0.5\nclick btn_goIdCardCheck\nwait 0.5");
    return told();
  };
  const std::tuple<std::string, std::string, const char*> cases[] = {
      {"", number, "L_id_noname"},
      {"Mara", number, "L_id_notchinese"},
      {name, "", "L_id_nonumber"},
      {name, "12345", "L_id_length"},
      {name, "110105200001010025", "L_id_wrong"}};
  for (const auto& [who, id, term] : cases) EXPECT_EQ(enter(who, id), text(term)) << who << id;

  const auto refused = [&](int code) {
    return KeyStrings::ReplaceF1(text("L_id_refused"), std::to_string(code));
  };
  EXPECT_EQ(enter(name, number), refused(501)) << "none is shipped";
  // A refusal empties the form, so enter() has to fill in both fields each time.
  EXPECT_EQ(login.InputName->text(), "");
  // Set only after the attempt without a gateway, whose refusal carries the code 501.
  settings.set("address", gateway.address().substr(0, gateway.address().size() - 1));
  gateway.serve(check, {.bytes = R"({"res":"2"})"});
  // The request itself succeeds, so the code shown is 200; it is the res in the body that refuses.
  EXPECT_EQ(enter(name, number), refused(200));
  gateway.serve(check, {.bytes = R"({"res":"1"})"});
  enter(name, number);
  // The three characters of the name travel as nine percent-encoded UTF-8 bytes.
  EXPECT_EQ(gateway.requests().back(),
            "GET " + check + "?idcard=" + number + "&name=%E5%BC%A0%E5%B0%8F%E6%B5%B7");
  play("login");
  // The age is the difference of the years. For a birthday on 1 January that is right on any day.
  EXPECT_EQ(service().account().profile.age, world.clock.utcNow().parts().year - 2000);
}

TEST_F(LoginFormsTest, MinorsPlayOnSomeEvenings) {
  Account child = beginnerAccount();
  // The age is already in the account, so no card has to be asked for and only the time decides.
  child.profile.age = 12;
  service().setAccount(child);
  const auto enter = [&](int day, const std::string& button) {
    world.clock.setWallClock(DateTime::of({2026, 2, day, 12, 30, 0}));  // half past eight in Beijing
    play("until shown " + button + "\nwait 0.5");
    LoginCheck::me->b_needIDCard = true;
    play("click " + button + "\nwait 1");
  };
  enter(26, "btn_anonymous");  // a Thursday
  EXPECT_EQ(told(), text("L_id_curfew"));
  // A Saturday at the same hour, so only the day of the week differs from the attempt that was
  // turned away.
  enter(28, "btn_canEmptyLogin");
  play("click Btn_ok\nlogin");
}

TEST_F(LoginFormsTest, OtherServicesThatKnowThePlayerHaveButtons) {
  // The provider's lambda holds this by reference, so each assignment below changes what the next
  // click gets: nothing is a failure, an empty text means that the player gave up, and "light" is
  // a proof.
  std::optional<std::string> proof;
  LoginDataManager::providers["lighthouse"] = {.button = "L_login_email",
                                               .signIn = [&](const auto& over) { over(proof); }};
  // The service's side of it: a proof is turned into the name of the player there, and an empty
  // name rejects it.
  providerProofs["lighthouse"] = [](const std::string& shown) { return shown == "light" ? "Mara" : ""; };
  const auto again = [&](bool waitsForPlayer) {
    PlayFabManager::me->ErrorToRetrun(waitsForPlayer);
    play("wait 1");
  };
  again(true);
  play("click btn_provider(Clone)\nwait 0.5");
  EXPECT_EQ(told(), text("L_tip_googlelogin_error"));
  proof = "";
  play("click btn_provider(Clone)\nwait 0.5");
  EXPECT_EQ(told(), "") << "the player left";
  proof = "light";
  play("click btn_provider(Clone)\nlogin");
  const std::string mara = PlayFabManager::playfabID;
  EXPECT_FALSE(PlayFabManager::me->anonymousMode);

  again(false);
  play("login");
  EXPECT_EQ(PlayFabManager::playfabID, mara) << "remembered";
  LobbyManager::me->PointerGoLogin();
  play("until shown btn_anonymous\nwait 0.5\nlogin");
  EXPECT_NE(PlayFabManager::playfabID, mara) << "signed out";
  // A result left here before the sign-in starts is used in place of what is remembered, which by
  // now is the other account. It has to be used up, or it would decide later sign-ins too.
  LoginDataManager::loginResult = {"lighthouse", "light"};  // as from the settings in the lobby
  again(false);
  play("login");
  EXPECT_EQ(PlayFabManager::playfabID, mara);
  EXPECT_FALSE(LoginDataManager::loginResult);
  // Both tables outlive the test, and the lambda in the first refers to the local proof, so
  // neither may keep its entry.
  LoginDataManager::providers = {};
  providerProofs = {};
}

TEST(MinorsPlayTime, IsOnThreeEvenings) {
  const struct {
    const char* utc;
    // True means that playing is not allowed. 12:30 UTC is 20:30 in Beijing; 12:57:00 is still
    // inside and 12:57:01 no longer. 2024-02-29 20:30 is already Friday there, but half past four
    // in the morning. Slashes are read like dashes, and a text that is no time counts as inside.
    bool isOutside;
  } cases[] = {
      {"2024-03-01 12:30:00", false}, {"2024-03-01 12:58:00", true},
      {"2024-02-29 12:30:00", true},  {"2024-02-29 20:30:00", true},
      {"2024/03/02 12:03:00", false}, {"2024-03-02 12:57:00", false},
      {"2024-03-03 12:57:01", true},  {"soon", false},
  };
  for (const auto& [utc, isOutside] : cases)
    EXPECT_EQ(SignInState::IsBetweenAge18Time(utc), isOutside) << utc;
}

}  // namespace
}  // namespace game
