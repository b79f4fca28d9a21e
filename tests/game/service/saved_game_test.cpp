// The file of the saved game: damaged, lost, in use, of another version, and its copies.
#include "service/saved_game.h"

#include <algorithm>
#include <filesystem>
#include <fstream>
#include <span>

#include "backend/calls/equipment.h"
#include "backend/calls/levels.h"
#include "backend/calls/load.h"
#include "data/records/mails.h"
#include "engine/io/files.h"
#include "rules/item_rows.h"
#include "service/new_players.h"
#include "service/tables.h"
#include "support/service_test.h"

namespace game {
namespace {

// Spoils, deletes, replaces or ages the file of the saved game and checks what the next start
// tells and what the copies give back. The fixture starts a service on the file, copies it and
// only then signs the sample account in, so that first copy is older than the account. reason()
// does a whole restart; when it returns an empty text, the service is running and account() holds
// what was read from the file. Tests close the service before copies.restore(), so that nothing
// holds the file while it is exchanged. Copies go by the day of the world's clock, which nextDay()
// moves on.
class SavedGameTest : public ServiceTest {
 protected:
  SavedGameTest() {
    service.reset();
    begin();
    signIn(sampleAccount());
  }
  /// As the program does with a player's folder, which is copied at the start and at the end.
  void begin() {
    service.emplace(file, false);
    service->keepCopy();
  }
  /// Why the file can't be used; nothing when it can.
  std::string reason() {
    // Closing comes first, as a second service on the same file is refused with kInUse. An error
    // from signIn() leaves the new service open, so callers reset once more before they touch the
    // file.
    service.reset();
    try {
      begin();
      service->signIn(1);
      return "";
    } catch (const SavedGameError& error) {
      return error.what();
    }
  }
  void change(const std::function<void(std::string& bytes)>& spoil) {
    service.reset();
    std::string bytes = readFile(file).value();
    spoil(bytes);
    writeFile(file, bytes);
  }
  // Ends in a slash, as the names from kept() are appended to it directly.
  std::string folder() { return std::filesystem::path(file).parent_path() / "copies/"; }
  std::vector<std::string> kept() { return listFolder(folder()); }
  void nextDay() { world.clock.setWallClock(world.clock.utcNow().plusSeconds(24 * 3600)); }

  const SavedCopies copies{file};
};

TEST_F(SavedGameTest, EveryTroubleTellsItsReason) {
  EXPECT_EQ(reason(), "");  // and there is a copy now
  service.reset();
  {
    // reason() closes only the fixture's own service, so this one still holds the file. The block
    // ends its life before the next case.
    const GameService other(file);
    EXPECT_EQ(reason(), SavedGameError::kInUse);
  }
  for (const auto& [version, expected] :
       {std::pair("PRAGMA user_version = 4", SavedGameError::kNewer), {"PRAGMA user_version = 1", ""}}) {
    // Both the file and its copy get the version, so neither is of another version than the other.
    for (const std::string& each : {file, folder() + kept()[0]}) Database(each).run(version);
    EXPECT_EQ(reason(), expected);
  }
  // Written through the running service; the unknown member is met only when reason() reads the
  // record again.
  service->database().run(R"(UPDATE record SET value = '{"moon": 1}' WHERE part = 'profile')");
  EXPECT_EQ(reason(), SavedGameError::kNewer) << "a member that this version doesn't know";

  service.reset();
  // Takes the record with the unknown member away. The game must start without a profile record
  // too.
  Database(file).run("DELETE FROM record WHERE part = 'profile'");
  ASSERT_EQ(reason(), "");
  // With the limit at the present number of pages, SQLite can't let the file grow. The 500 codes
  // of 100 characters are 50 000 bytes more, so keep() runs into a full database without a full
  // disk.
  const std::string pages = service->database().run("PRAGMA page_count")[0][0];
  service->database().run(("PRAGMA max_page_count = " + pages).c_str());
  for (int i = 0; i < 500; ++i) account().giftCodes.emplace_back(100, 'x');
  EXPECT_THROW(service->keep(), SavedGameError) << "the disk is full";

  service.reset();
  EXPECT_THROW(Database("/proc/none/service.db"), SavedGameError);
}

/// The game would go on showing it, and all that it is used for would be refused.
TEST_F(SavedGameTest, WhatWasUsedUpIsToldAlsoWhenTheDiskIsFullRightAfterIt) {
  const std::string weapon = account().weapons.begin()[0].first;
  call(calls::GetUserItems{});
  // Empties the list of changes, so that what is taken at the end was noted after this point.
  service->takeChanges();
  account().weapons.erase(weapon);
  service->keep();
  const std::string pages = service->database().run("PRAGMA page_count")[0][0];
  service->database().run(("PRAGMA max_page_count = " + pages).c_str());
  // 200 000 characters don't fit under the limit set above, so this call fails while it saves. The
  // weapon was erased and kept before that, and its removal must still be among the changes, as a
  // null under its key.
  calls::ChangeRuneDetail fills{.rc_posChgeJson = "{}"};
  fills.rc_nameChgeArr.add(0, std::string(200'000, 'x'));
  EXPECT_NE(call(fills), nullptr);
  EXPECT_TRUE(service->takeChanges().at("weapons").at(weapon).is_null());
}

TEST_F(SavedGameTest, DamagesAreFoundAndACopyHelps) {
  // Set after the fixture made its copy, so a restored 5 proves that a later copy was made by the
  // time the service had closed.
  account().items[kGold] = 5;  // on the first evening
  service->keep();
  const std::map<std::string, std::function<void(std::string&)>> damages{
      {"cut", [](std::string& bytes) { bytes.resize(bytes.size() / 2); }},
      {"emptied", [](std::string& bytes) { bytes.clear(); }},
      {"gone", {}},
      {"overwritten", [](std::string& bytes) { bytes.assign(bytes.size(), 'x'); }},
      {"a page of an index is zero",
       [](std::string& bytes) {
         constexpr std::size_t kPage = 4096;
         // Starts at the second page, as the first begins with the header of the database. Only
         // the first index page found is cleared; the tables stay whole, so the damage shows only
         // if the indexes are checked too.
         for (std::size_t at = kPage; at + kPage <= bytes.size(); at += kPage) {
           if (bytes[at] != 10) continue;  // the mark of an index
           std::fill_n(bytes.begin() + std::ptrdiff_t(at), kPage, '\0');
           return;
         }
       }},
  };
  // Each round ends with a restored file and a running service, which the next round needs. The
  // map runs them in the order of their names, not as written above.
  for (const auto& [name, spoil] : damages) {
    SCOPED_TRACE(name);
    if (spoil) {
      change(spoil);
    } else {
      service.reset();
      std::filesystem::remove(file);
    }
    // Also for the file that is gone: with copies beside it, a missing file must not pass for a
    // new game.
    EXPECT_EQ(reason(), SavedGameError::kDamaged);
    service.reset();
    ASSERT_TRUE(copies.newest());
    copies.restore(copies.newest());
    ASSERT_EQ(reason(), "");
    EXPECT_EQ(account().items[kGold], 5) << "all of the evening is there";
  }
}

/// Either the game goes on with all that was won, or there is a copy that has it.
TEST_F(SavedGameTest, NoWrongBitTakesAnythingAway) {
  ASSERT_EQ(reason(), "");  // copies it
  // A copy of its own, as the service is closed and started again many times below.
  const Account won = account();
  const auto players = [this] { return service->database().run("SELECT * FROM player"); };
  const std::vector<Database::Row> known = players();
  service.reset();
  const std::string good = readFile(file).value();
  // The header of an SQLite file has 100 bytes and each of them is tried. After that come the
  // bytes 100, 273, 446 and so on, which keeps the number of restarts bearable.
  constexpr std::size_t kHead = 100, kStep = 173;  // bytes
  int noticed = 0;
  for (std::size_t at = 0; at < good.size(); at += at < kHead ? 1 : kStep) {
    SCOPED_TRACE(at);
    std::string bytes = good;
    // Flips one bit: for byte 10 it is 10 % 8 = 2, so the byte is combined with 1 << 2 = 4. As 173
    // and 8 have no common divisor, the steps behind the header go through all eight bits in turn.
    bytes[at] = char(bytes[at] ^ 1 << at % 8);
    // The stream is a temporary, so it is flushed and closed at the end of this line, before
    // reason() opens the file.
    std::ofstream(file) << bytes;
    const std::string why = reason();
    if (why.empty()) {
      ASSERT_EQ(account(), won);
      ASSERT_EQ(players(), known);
    } else {
      ASSERT_EQ(why, SavedGameError::kDamaged);
      ++noticed;
    }
    service.reset();
  }
  // The header alone can give at most 100, so more means that wrong bits were also noticed behind
  // it.
  EXPECT_GT(noticed, 100);
  copies.restore(copies.newest());
  ASSERT_EQ(reason(), "");
  // Restoring a copy adds a letter to the mails, the one thing in which the account may differ.
  account().mails = won.mails;  // without the apology
  EXPECT_EQ(account(), won);
}

/// After a crash one wrong bit can take away the file, or all that stands beside it.
TEST_F(SavedGameTest, WhatBattlesBringIsInTheFileItselfAndInItsCopy) {
  // Reads both files while the service is still open, so whatever has not reached them yet is
  // lost, as in a crash. Each is then put in place of the file and must bring back the whole
  // account by itself.
  const auto crash = [this] {
    const std::string alone = readFile(file).value(), copy = readFile(folder() + kept().back()).value();
    const Account won = account();
    for (const std::string& left : {alone, copy}) {
      service.reset();
      writeFile(file, left);
      ASSERT_EQ(reason(), "");
      EXPECT_EQ(account(), won);
    }
  };
  const int battle = call(calls::CheckTickets{"0", "1", "0"});
  // No keep() or keepCopy() follows, so this call itself has to bring the file and the copy up to
  // date before crash() looks at them.
  ASSERT_TRUE(call(calls::SaveLevelOpen{battle, "1|0", 3}).contains("items"));
  crash();
  account().items[kGold] = 5;
  // keep() brings the change into the file and keepCopy() into the copy; crash() needs both.
  service->keep();
  service->keepCopy();
  crash();
}

TEST_F(SavedGameTest, EarlierGamesThatHadEverythingTwiceBecomeSmaller) {
  const Account won = account();
  service.reset();
  {
    Database old(file);
    // Builds a file as version 1 had it. An index on value stores every value a second time.
    old.run("DROP INDEX record_sum");
    old.run("CREATE INDEX record_again ON record(value)");
    old.run("PRAGMA user_version = 1");
  }
  ASSERT_EQ(reason(), "");
  EXPECT_EQ(account(), won);
  // SQLite keeps the pages of a dropped index in the file as free ones, so the size is compared
  // with that of the restored copy.
  const auto size = std::filesystem::file_size(file);
  service.reset();
  copies.restore(copies.newest());
  EXPECT_LT(std::filesystem::file_size(file), size);
  EXPECT_EQ(reason(), "");
}

TEST_F(SavedGameTest, ANewGameLeavesTheCopiesOfTheOldOneAlone) {
  account().items[kGold] = 5;
  service->keep();
  service.reset();
  // Restoring nothing begins a new game: the first begin() below finds no player in it.
  copies.restore({});
  // Nine days are more than the seven copies that are kept, so the old game's copies would be gone
  // by now if they counted among those of the new one.
  for (int day = 0; day < 9; ++day) {
    begin();
    if (day == 0) {
      EXPECT_EQ(service->database().run("SELECT * FROM player").size(), 0u);
      signIn(beginnerAccount());
    }
    service.reset();
    nextDay();
  }
  for (const std::string& name : kept()) {
    // Spoils each copy of the new game. newest() then has to pass over them and find the old
    // game's copy with its 5 gold.
    if (!name.ends_with(".before.db")) writeFile(folder() + name, "damaged");
  }
  copies.restore(copies.newest());
  begin();
  service->signIn(1);
  EXPECT_EQ(account().items[kGold], 5);
}

TEST_F(SavedGameTest, TheLastDaysAreKeptWhateverTheClockTells) {
  for (int day = 0; day < 9; ++day) {
    nextDay();
    ASSERT_EQ(reason(), "");
  }
  EXPECT_EQ(kept().size(), 7u);
  const DateTime today = world.clock.utcNow();
  // About 28 years ahead and back. A copy made under the clock that runs behind has an earlier
  // date than the others, yet it must count as the newest and not be thrown away as the oldest.
  for (const double wrong : {9e8, -9e8}) {
    const std::vector<std::string> before = kept();
    world.clock.setWallClock(today.plusSeconds(wrong));
    ASSERT_EQ(reason(), "");
    account().items[kGold] = int(wrong / 1e6);
    service->keep();
    service.reset();
    EXPECT_EQ(kept().size(), 7u);
    // includes() needs both lists sorted. Without its first name, the earlier list must be there
    // in full.
    EXPECT_TRUE(std::ranges::includes(kept(), std::span(before).subspan(1))) << "only the oldest has gone";
    EXPECT_EQ(copies.newest()->day, world.clock.localNow().text().substr(0, 10));
    copies.restore(copies.newest());
    begin();
    service->signIn(1);
    EXPECT_EQ(account().items[kGold], int(wrong / 1e6));
  }
}

TEST_F(SavedGameTest, PlayersOfACopyGetALetter) {
  // Joins the texts of all letters in the order of the mails, so the comparison also notices a
  // letter too many.
  const auto letters = [&] {
    std::string all;
    const auto texts = serviceTable<MailDataClass>("DataMail");
    for (const auto& [id, letter] : account().mails) all += (*texts)[letter.row].content + ' ';
    return all;
  };
  // The second round restores a copy that already has the first letter, so another text is added
  // to it.
  for (const char* expected : {"mail_sorry_0 ", "mail_sorry_0 mail_sorry_1 "}) {
    nextDay();
    ASSERT_EQ(reason(), "");  // copies it
    service.reset();
    copies.restore(copies.newest());
    ASSERT_EQ(reason(), "");
    EXPECT_EQ(letters(), expected);
    // A plain restart without a restored copy must not send the letter again.
    ASSERT_EQ(reason(), "");
    EXPECT_EQ(letters(), expected) << "once";
  }
}

TEST_F(SavedGameTest, WhatWasPlayedAfterTheFileWasDeletedIsInTheCopy) {
  ASSERT_EQ(reason(), "");
  // The service still has the file open, so on Linux it goes on writing to it although the name is
  // gone. Only a copy can save what is kept from here on.
  std::filesystem::remove(file);
  account().items[kGold] = 5;
  service->keep();
  EXPECT_EQ(reason(), SavedGameError::kDamaged);
  service.reset();
  copies.restore(copies.newest());
  ASSERT_EQ(reason(), "");
  EXPECT_EQ(account().items[kGold], 5);
}

TEST_F(SavedGameTest, AnotherFileInItsPlaceTakesNothingAway) {
  account().items[kGold] = 4;
  ASSERT_EQ(reason(), "");
  const std::string first = readFile(file).value();
  // First an older state of the same game is put under the running service, which plays on. Then
  // comes something that is no database, and the service closes right after it. Both times
  // reason() must mend it without a call of restore().
  for (const bool playsOn : {true, false}) {
    SCOPED_TRACE(playsOn);
    const std::string fromElsewhere = playsOn ? first : "broken";
    account().items[kGold] = 5;
    service->keep();
    writeFile(file, fromElsewhere);
    if (playsOn) {
      call(calls::GetUserItems{});
      account().items[kGold] = 6;
      service->keep();
    }
    ASSERT_EQ(reason(), "");
    EXPECT_EQ(account().items[kGold], playsOn ? 6 : 5);
    // The letters add up: one after the first round, two after the second.
    EXPECT_EQ(account().mails.size(), playsOn ? 1u : 2u) << "the player is told";
    EXPECT_EQ(readFile(file + (playsOn ? ".other" : ".other2")), fromElsewhere);
    nextDay();
  }
  // The second foreign file went to a name of its own and didn't overwrite the first.
  EXPECT_EQ(readFile(file + ".other"), first);
}

TEST_F(SavedGameTest, ACopyHasTheRecordThatADiskSpoilt) {
  const Account expected = account();
  ASSERT_EQ(reason(), "");  // copies it
  // Not valid JSON, though the database itself stays whole. The good record was copied just
  // before, and closing the service must not put the spoilt one in its place.
  service->database().run("UPDATE record SET value = '{]' WHERE part = 'heroes' AND key = '13|1|3'");
  EXPECT_EQ(reason(), SavedGameError::kDamaged) << "and the copy of the day is still good";
  service.reset();
  copies.restore(copies.newest());
  ASSERT_EQ(reason(), "");
  EXPECT_EQ(account().heroes, expected.heroes);
}

/// It stays in the file, for whoever can mend it.
TEST_F(SavedGameTest, ABadRecordDoesntShutOutTheRest) {
  Account expected = account();
  // Unlike in the test above, this one makes no copy of the sample account before it spoils the
  // records.
  service->database().run("UPDATE record SET value = '{]' WHERE part = 'heroes' AND key = '13|1|3'");
  // Valid JSON this time, but a text where a number belongs.
  service->database().run("UPDATE record SET value = '\"many\"' WHERE part = 'items' AND key = '1'");
  ASSERT_EQ(reason(), "");
  expected.heroes.erase("13|1|3");
  expected.items.erase(1);
  EXPECT_EQ(account(), expected);
  account().items[kDiamonds] = 3;
  service->keep();
  // Saving another item must leave the unreadable row as it is, not delete or rewrite it.
  EXPECT_EQ(service->database().run("SELECT value FROM record WHERE value = '{]'").size(), 1u);
}

}  // namespace
}  // namespace game
