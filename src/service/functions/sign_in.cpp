// Who the player is.
#include "backend/calls/sign_in.h"

#include <algorithm>
#include <nlohmann/json.hpp>

#include "engine/base/log.h"
#include "engine/base/numbers.h"
#include "engine/io/digests.h"
#include "engine/io/files.h"
#include "engine/io/stores.h"
#include "rules/device_levels.h"
#include "rules/gems.h"
#include "rules/item_rows.h"
#include "rules/key_lists.h"
#include "rules/names.h"
#include "rules/times.h"
#include "rules/weapon_attributes.h"
#include "service/belongings.h"
#include "service/functions.h"
#include "service/new_players.h"
#include "service/other_players.h"
#include "service/provider_proofs.h"
#include "service/saved_game.h"
#include "service/shared_values.h"
#include "service/tables.h"
#include "service/task_steps.h"

namespace game {

namespace {

/// Empty when the player may play now.
calls::Ban banOf(GameService& service, const std::string& playerID) {
  // The shared value "bans" maps a public player id to the reasons for his ban, each with a list
  // of end times.
  const JsonValue bans = sharedValue(service.database(), "bans");
  const auto ban = bans->find(playerID);
  if (ban == bans->end()) return {};
  StrictReader reader;
  calls::Ban inForce;
  kindOf<calls::Ban>().read(*ban, &inForce, reader);
  // Ends and now are compared as text, so both must be written in the same form, one in which
  // later times also sort later.
  const std::string now = gameClock().utcNow().text();
  // The loop walks a copy because erasing from inForce would upset a walk over inForce itself.
  for (const auto& [reason, ends] : calls::Ban(inForce)) {
    // The latest end decides: with one end past and another still to come the reason stays, and at
    // the very moment of the last end it is gone. A reason without any end never runs out.
    if (!ends.empty() && std::ranges::max(ends) <= now) inForce.erase(reason);
  }
  return inForce;
}

/// Older content than what the player has used lacks heroes, weapons or others of his. Whatever needs them
/// would fail without a word.
void requireContentOf(const Account& account) {
  // The row is what stands before the first '|', so "12|3" asks for row 12, and a key without a
  // '|' is taken whole. Text that is no number counts as newer content just like a row beyond the
  // table's end.
  const auto require = [](const std::string& key, const auto& table) {
    int row = -1;
    const bool isRow = parseNumber(key.substr(0, key.find('|')), row);
    if (!isRow || row < 0 || row >= table->Count()) throw SavedGameError(SavedGameError::kNewer);
  };
  const auto heroes = serviceTable(&Tables::dataTankM);
  const auto weapons = serviceTable(&Tables::dataWeaponM);
  const auto devices = serviceTable(&Tables::dataDeviceM);
  const auto talents = serviceTable(&Tables::dataTalent);
  const auto gems = serviceTable(&Tables::dataGemM);
  for (const auto& [key, hero] : account.heroes) {
    require(key, heroes);
    for (const auto& [talent, quality] : hero.talents) require(talent, talents);
  }
  for (const auto& [key, cores] : account.talentBooks) require(key, talents);
  for (const auto& [key, device] : account.devices) require(key, devices);
  for (const auto& [key, weapon] : account.weapons) require(key, weapons);
  // Gem keys have a form of their own, so gemKeyOf finds the row, which is made text again for the
  // shared check.
  for (const auto& [key, gem] : account.gems) require(std::to_string(gemKeyOf(key).row), gems);
  // A forge line with an empty key names no weapon. Without the test the empty text would be no
  // row, and the whole account would be turned away.
  for (const ForgeLine& line : account.forge.weapon) {
    if (!line.overKey.empty()) require(line.overKey, weapons);
  }
}

/// Levels made some devices worse once. What was paid for them now counts.
void mendDevices(Account& account) {
  const auto table = serviceTable(&Tables::dataDeviceM);
  for (auto& [key, device] : account.devices) {
    // The row goes into the table without a check here, so requireContentOf must have passed the
    // account before.
    NamedValues mended = newDevice((*table)[KeyLists::rowOf(key)], KeyLists::qualityOf(key));
    const float* const step = device.attributes.find("_oneFloat1Att");
    // A device is rebuilt only when its old step is above 0 while a fresh one of the same row and
    // quality has none above 0. Devices that lack the attribute stay as they are.
    if (!step || *step <= 0 || mended.at("_oneFloat1Att") > 0) continue;
    // The fresh attributes are brought to the level the old device had, so the player keeps the
    // levels he paid for.
    setDeviceLevel(mended, int(device.attributes.at("level")));
    device.attributes = mended;
  }
}

/// Weapons that strike twice in an interval had half of it once.
void mendWeapons(Account& account) {
  const auto table = serviceTable(&Tables::dataWeaponM);
  // Attributes without "ratetime" return before the key is read, so a forge line that holds none
  // needs no valid key.
  const auto mend = [&table](const std::string& key, NamedValues& attributes) {
    if (!attributes.contains("ratetime")) return;
    const WeaponDataClass& row = (*table)[KeyLists::rowOf(key)];
    // The value is copied from a new weapon, not multiplied, so doing it again at every sign-in
    // changes nothing more.
    attributes["ratetime"] = newWeaponAttributes(row, KeyLists::qualityOf(key)).at("ratetime");
  };
  for (auto& [key, weapon] : account.weapons) mend(key, weapon.attributes);
  for (ForgeLine& line : account.forge.weapon) mend(line.overKey, line.weapon.attributes);
}

// Every way of signing in ends here, and the order matters. A banned player gets his id and the
// ban before any account is opened. After that requireContentOf must come before the two mends,
// which look up table rows by the keys it has checked. The session stays empty; callers that give
// one fill it in afterwards.
calls::SignedIn signedIn(GameService& service, std::int64_t player, bool isNew) {
  calls::SignedIn answer{.playerID = publicID(player), .newlyCreated = isNew};
  answer.ban = banOf(service, answer.playerID);
  if (!answer.ban.empty()) return answer;
  service.signIn(player);
  requireContentOf(service.account());
  mendDevices(service.account());
  mendWeapons(service.account());
  finishReachedTasks(service.account());
  return answer;
}

// Reads the first column of the first row. 0 stands for "nobody", which callers test as false, so
// no player may have the id 0.
std::int64_t idIn(const std::vector<Database::Row>& found) {
  return found.empty() ? 0 : std::stoll(found[0][0]);
}

// The 0 for an unknown address means "free" to setEmail and "no account" to SendRecoveryEmail.
std::int64_t playerWithEmail(GameService& service, const std::string& email) {
  return idIn(service.database().run("SELECT id FROM player WHERE email = ?", {email}));
}

/// The file holds the players of one computer. When that is known by another name than before, as it is new
/// or has other network devices, its player is found again: the one who has come furthest.
std::int64_t playerOfThisComputer(GameService& service, const std::string& device) {
  // Progress is measured by the number of rows a player has in record: of two players with 12 and
  // 30 rows, the second is taken. Players without a device are left out, so they can't be opened
  // merely by starting the game on this computer.
  const std::int64_t player = idIn(
      service.database().run("SELECT id FROM player AS known WHERE device IS NOT NULL "
                             "ORDER BY (SELECT count(*) FROM record WHERE player = known.id) DESC LIMIT 1"));
  // With the new name stored, the next LoginWithDeviceID finds the player by its first query and
  // doesn't come here.
  if (player) service.database().run("UPDATE player SET device = ? WHERE id = ?", {device, player});
  return player;
}

/// A text that opens the account; the last one of that kind no longer does.
void setSecret(GameService& service, std::int64_t player, const std::string& kind,
               const std::string& secret) {
  // The table gets only the sha256 digest. playerWithSecret hashes what it is given and compares
  // digests, so the text itself can't be read back later.
  service.database().run("INSERT OR REPLACE INTO secret(player, kind, digest) VALUES(?, ?, ?)",
                         {player, kind, sha256(secret)});
}

// The size is in random bytes before base64: 32 bytes become 44 characters, 9 become 12. The
// caller must hand on the returned text, as only its digest is stored.
std::string newSecret(GameService& service, std::int64_t player, const char* kind, int bytes) {
  std::string secret = base64(randomBytes(bytes));
  setSecret(service, player, kind, secret);
  return secret;
}

/// Whose secret that is; 0 when it is nobody's.
std::int64_t playerWithSecret(GameService& service, const std::string& kind, const std::string& secret) {
  // The kind is part of the search, so a recovery text can't pass as a session, nor the other way
  // round.
  return idIn(service.database().run("SELECT player FROM secret WHERE kind = ? AND digest = ?",
                                     {kind, sha256(secret)}));
}

// The session is made only after signedIn has returned; when that throws, the earlier session is
// not replaced.
calls::SignedIn signedInByPassword(GameService& service, std::int64_t player, bool isNew) {
  calls::SignedIn answer = signedIn(service, player, isNew);
  answer.session = newSecret(service, player, "session", 32);
  return answer;
}

/// Salt and hash, as the database keeps them.
std::string lockedPassword(const std::string& password, const std::string& salt) {
  // Base64 has no spaces, so the first space always parts salt from hash. The same password and
  // salt give the same text, which is how LoginWithEmailAddress checks a password without ever
  // knowing the stored one.
  return base64(salt) + ' ' + base64(passwordHash(password, salt));
}

void setPassword(GameService& service, std::int64_t player, const std::string& password) {
  // Each password gets 16 new random bytes as salt, so equal passwords of two players look
  // different in the table.
  service.database().run("UPDATE player SET password = ? WHERE id = ?",
                         {lockedPassword(password, randomBytes(16)), player});
  // A new password ends the old session and any open recovery, while the secrets of providers
  // stay. Callers must therefore make a new session after this, not before.
  service.database().run("DELETE FROM secret WHERE player = ? AND kind IN ('session', 'recovery')", {player});
}

void setEmail(GameService& service, std::int64_t player, const std::string& email,
              const std::string& password) {
  constexpr std::size_t kLeastLetters = 6;
  const bool isAddress = email.find('@') != email.npos;
  // The length counts bytes, so five plain letters are too few and a letter beyond ASCII counts
  // more than once. A text without '@' gets the same answer as a short password.
  if (!isAddress || password.size() < kLeastLetters) refuse(calls::kWrongPassword);
  if (playerWithEmail(service, email)) refuse(calls::kAddressTaken);
  service.database().run("UPDATE player SET email = ? WHERE id = ?", {email, player});
  setPassword(service, player, password);
}

}  // namespace

SERVICE_FUNCTION(LoginWithDeviceID) {
  // An empty id would be stored like any other and then match the next caller who sends none.
  if (call.deviceID.empty()) throw std::invalid_argument("no device");
  const std::int64_t known =
      idIn(service.database().run("SELECT id FROM player WHERE device = ?", {call.deviceID}));
  if (known) return signedIn(service, known, false);
  // Any player with a device is taken over here, so the lines below run only when the file has no
  // such player at all.
  if (const std::int64_t moved = playerOfThisComputer(service, call.deviceID)) {
    return signedIn(service, moved, false);
  }
  // With createAccount off, a caller can ask whether there is a player without making one.
  if (!call.createAccount) refuse(calls::kNoAccount);
  const std::int64_t player = service.addPlayer(beginnerAccount());
  service.database().run("UPDATE player SET device = ? WHERE id = ?", {call.deviceID, player});
  return signedIn(service, player, true);
}

SERVICE_FUNCTION(LoginWithSession) {
  const std::int64_t player = playerWithSecret(service, "session", call.session);
  if (!player) refuse(calls::kNoSession);
  calls::SignedIn answer = signedIn(service, player, false);
  // signedIn leaves the session empty, so the caller's own is handed back. It isn't renewed and
  // serves for the next start too.
  answer.session = call.session;
  return answer;
}

SERVICE_FUNCTION(LoginWithEmailAddress) {
  const auto found = service.database().run("SELECT id, password FROM player WHERE email = ?", {call.email});
  if (found.empty()) refuse(calls::kNoAccount);
  const std::int64_t player = idIn(found);
  const std::string& password = found[0][1];
  // The salt must be the stored one, as a new one would give another hash. Text that isn't base64
  // makes value() throw.
  const std::string salt = fromBase64(password.substr(0, password.find(' '))).value();
  // A recovery text typed in place of the password becomes the new password, and setPassword
  // deletes it as a recovery text. Comparing with the player keeps a text sent to somebody else
  // from opening this account.
  if (playerWithSecret(service, "recovery", call.password) == player) {
    setPassword(service, player, call.password);
  } else if (lockedPassword(call.password, salt) != password) {
    refuse(calls::kWrongPassword);
  }
  return signedInByPassword(service, player, false);
}

SERVICE_FUNCTION(RegisterUser) {
  const std::int64_t player = service.addPlayer(beginnerAccount());
  // This has to come before the sign-in: setPassword deletes sessions and would take away the one
  // just made.
  setEmail(service, player, call.email, call.password);
  return signedInByPassword(service, player, true);
}

SERVICE_FUNCTION(LoginWithProvider) {
  const auto* const whoIs = providerProofs.find(call.provider);
  // An unknown provider and a proof that yields no identity both end as empty text, and so get the
  // same refusal.
  const std::string identity = whoIs ? (*whoIs)(call.proof) : "";
  if (identity.empty()) refuse(calls::kNoAccount);
  // The provider's name is part of the kind, so the same identity at two providers means two
  // players. The prefix keeps the kind apart from "session" and "recovery".
  const std::string kind = "provider " + call.provider;
  if (const std::int64_t known = playerWithSecret(service, kind, identity)) {
    return signedInByPassword(service, known, false);
  }
  const std::int64_t player = service.addPlayer(beginnerAccount());
  setSecret(service, player, kind, identity);
  return signedInByPassword(service, player, true);
}

SERVICE_FUNCTION(AddEmailAddress) {
  service.account();  // refuses when nobody is signed in
  const auto own = service.database().run("SELECT email FROM player WHERE id = ?", {service.player()});
  if (!own[0][0].empty()) refuse(calls::kHasAddress);
  setEmail(service, service.player(), call.email, call.password);
  // setEmail has just deleted the session the player came with, so the caller must go on with this
  // one.
  return newSecret(service, service.player(), "session", 32);
}

/// This service has no post: the letter lies in the folder "mail" beside the saved games.
SERVICE_FUNCTION(SendRecoveryEmail) {
  const std::int64_t player = playerWithEmail(service, call.email);
  if (!player) refuse(calls::kNoAccount);
  // The old password stays valid until the recovery text is used. Asking again replaces that text,
  // so only the newest letter works.
  const std::string letter =
      "To: " + call.email + "\nYour new password for Saltwind: " + newSecret(service, player, "recovery", 9) +
      "\n";
  // Octal: the owner may read and write, all others nothing.
  constexpr unsigned kOnlyForOwner = 0600;
  const std::string file = world().stores().folder() + "mail/" + publicID(player) + ".txt";
  if (!writeFile(file, letter, kOnlyForOwner)) throw std::runtime_error("the mail can't be written");
}

/// So many new players a day, in UTC. Whether that holds the sign-in's scene decides.
SERVICE_FUNCTION(GetSetLimitRegisterRemain) {
  constexpr int kMostADay = 99;
  const std::string today = dayOf(gameClock().utcNow());
  const JsonValue before = sharedValue(service.database(), "newPlayers");
  // A day without an entry counts as 0, so the count starts anew at midnight UTC.
  int count = before->is_object() ? before->value(today, 0) : 0;
  // The object written holds today alone, so earlier days don't pile up. Any other rc_type only
  // reads.
  if (call.rc_type == "minus") setSharedValue(service.database(), "newPlayers", {{today, ++count}});
  // After 40 new players 59 remain, and a "minus" then answers 58. Beyond 99 the answer stays 0.
  return std::max(0, kMostADay - count);
}

CLOUD_FUNCTION(SetLocalDeviceID) {
  account.profile.device = call.rc_deviceID;
  return "";  // no patch
}

CLOUD_FUNCTION(GetLocalDeviceID) {
  return {.nowTime = gameClock().utcNow().text(), .cloudDeviceID = account.profile.device};
}

CLOUD_FUNCTION(SetLocalVersion) {
  log::info("Played with " + call.rc_version);
}

SERVICE_FUNCTION(SetUserName) {
  Account& account = service.account();
  if (B_LengthNot(call.rc_name, call.rc_language) || B_InputNameNot(call.rc_name, call.rc_language)) {
    refuse("L_tip_haveerst");
  }
  if (call.rc_name == account.profile.name) refuse("L_tip_nameisown");
  // json_extract fails on broken JSON, so such records give NULL instead, which equals no name.
  const auto others = service.database().run(
      "SELECT player FROM record WHERE part = 'profile' "
      "AND CASE WHEN json_valid(value) THEN json_extract(value, '$.name') END = ?",
      {call.rc_name});
  if (!others.empty()) refuse("L_tip_nametaken");
  // The first name is free. Payment comes after all the checks, so a refused name costs nothing.
  if (!account.profile.name.empty()) pay(account, kDiamonds, kRenamePrice);
  account.profile.name = call.rc_name;
}

}  // namespace game
