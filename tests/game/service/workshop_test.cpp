// What makes weapons and devices better: prices, what is used up, and what comes of it.
#include "backend/calls/workshop.h"

#include "data/records/qualities.h"
#include "rules/item_rows.h"
#include "rules/weapon_entries.h"
#include "service/belongings.h"
#include "service/functions.h"
#include "service/new_players.h"
#include "service/tables.h"
#include "support/service_test.h"

namespace game {
namespace {

// Calls the workshop as the game does and compares gold, items, weapons and devices before and
// after. The fixture adds five weapons to the sample account: three alike in quality for refining,
// and two lesser ones to level up and to be eaten. Refused calls answer with an error text and
// must leave the account as it was; successful ones answer with null or with what was gained.
// Where chance decides, a test repeats the draw a hundred times. Proposals for an entry stay on
// the weapon until they are taken or given up, so they also bear on refining.
class WorkshopTest : public ServiceTest {
 protected:
  WorkshopTest() {
    signIn(sampleAccount());
    for (const char* key : {"43|4|1", "44|4|2", "45|4|3", "14|2|90", "17|2|91"}) {
      // stoi() stops at the first '|' and key[3] is the digit behind it: "43|4|1" gives
      // newWeapon(43, 4). This holds only for keys that begin with two digits.
      account().weapons[key] = newWeapon(std::stoi(key), key[3] - '0');
    }
  }
  // at() throws for a weapon that is gone, where [] would quietly add an empty one.
  OwnedWeapon& weapon(const std::string& key) { return account().weapons.at(key); }
  const std::string best = "43|4|1", fine = "17|2|91", food = "14|2|90";
};

TEST_F(WorkshopTest, WeaponsEatOthers) {
  account().items[kGold] = 1000;
  const float damage = weapon(fine).attributes.at("damageWL");
  EXPECT_EQ(call(calls::WeaponLevelUp{fine, {food}}), nullptr);
  // Eating this one weapon costs 1000 - 820 = 180 gold. It brings one level, with 2 % more damage,
  // and 50 experience towards the next.
  EXPECT_EQ(account().items[kGold], 820);
  EXPECT_EQ(weapon(fine).attributes.at("level"), 2);
  EXPECT_EQ(weapon(fine).attributes.at("heapExp"), 50);
  EXPECT_FLOAT_EQ(weapon(fine).attributes.at("damageWL"), damage * 1.02f);
  EXPECT_FALSE(account().weapons.contains(food));

  account().items = {{kGold, 100'000}, {40, 3}};
  // "item=40|2" means two of item 40. Named twice it still counts once: 3 - 2 = 1 is left, while
  // four would be more than there are.
  EXPECT_EQ(call(calls::WeaponLevelUp{fine, {"item=40|2", "item=40|2"}}), nullptr);
  EXPECT_EQ(account().items[40], 1);
  EXPECT_GE(weapon(fine).attributes.at("level"), 10);
  EXPECT_TRUE(weapon(fine).deviceSlots[0].ends_with("=null")) << "level 10 opens a slot";
}

TEST_F(WorkshopTest, NothingIsUsedUpThatThePlayerKeeps) {
  account().items[kGold] = 100'000;
  const std::string carried = account().heroes.at("13|1|3").weapon;
  weapon("44|4|2").isLocked = true;
  // The slot names the device and the device is marked as fitted; both sides have to agree, as the
  // game keeps them.
  weapon("45|4|3").deviceSlots[1] = "1=0|1|1";
  account().devices.at("0|1|1").isFitted = true;
  const Account before = account();
  // In turn: carried by a hero, locked, the weapon itself, not there, and an item that can't be
  // eaten. The food beside it would be fine, so the whole list must be checked before anything is
  // used up.
  for (const char* key : {carried.c_str(), "44|4|2", fine.c_str(), "9|9|9", "item=1|2"}) {
    EXPECT_NE(call(calls::WeaponLevelUp{fine, {food, key}}), nullptr) << key;
  }
  EXPECT_NE(call(calls::WeaponLevelUp{fine, {food, food}}), nullptr) << "twice the same";
  EXPECT_EQ(account(), before);

  // Unlike the weapons above, one with a fitted device may be eaten. The device isn't lost with it
  // but becomes free.
  EXPECT_EQ(call(calls::WeaponLevelUp{fine, {"45|4|3"}}), nullptr);
  EXPECT_FALSE(account().devices.at("0|1|1").isFitted) << "back in the bag";
}

TEST_F(WorkshopTest, RefiningBringsAnEntry) {
  account().items[kGold] = 2000;
  const std::size_t entries = entriesOf(weapon(best).attributes).size();
  EXPECT_EQ(call(calls::WeaponJingLian{fine, {food}}), kNotPossible) << "not fine enough";
  // One weapon is too few. The next call has the right number, but one of them is of another
  // quality.
  EXPECT_EQ(call(calls::WeaponJingLian{best, {"44|4|2"}}), "L_countnotmath");
  EXPECT_EQ(call(calls::WeaponJingLian{best, {"44|4|2", food}}), "L_jingl_nosameq");
  EXPECT_TRUE(account().weapons.contains("44|4|2"));
  // The answer is the entry as name|value, so the name ends before the '|'.
  const Json entry = call(calls::WeaponJingLian{best, {"44|4|2", "45|4|3"}});
  const std::string name = entry.get<std::string>().substr(0, entry.get<std::string>().find('|'));
  EXPECT_TRUE(weapon(best).attributes.contains(name));
  EXPECT_EQ(entriesOf(weapon(best).attributes).size(), entries + 1);
  EXPECT_EQ(weapon(best).attributes.at("jinglian"), 1);
  // Refining takes 2000 gold, which is all there was; the refused calls above must have cost
  // nothing.
  EXPECT_EQ(account().items[kGold], 0);
}

TEST_F(WorkshopTest, EachLegendaryWeaponCanBeRefinedToTheEnd) {
  const auto weapons = serviceTable(&Tables::dataWeaponM);
  const auto entries = serviceTable<WeaponEntryDataClass>("DataEntry");
  // A fixed seed, so a failure comes again in the next run.
  Random chance(3);
  for (int row = 0; row < weapons->Count(); ++row) {
    const WeaponDataClass& kind = (*weapons)[row];
    if (kind.entrysHigh.empty()) continue;  // beginners' weapons are never so fine
    for (int attempt = 0; attempt < 100; ++attempt) {
      NamedValues owned = attributesOfNewWeapon(kind, kLegendary, *entries, chance);
      // Refines up to the highest level and keeps each new entry, so the room gets smaller with
      // every step. At each step a proposal for the last entry is left open, which narrows the
      // choice further, and still there must be something to draw.
      for (int refined = 0; refined < kHighestRefineLevel; ++refined) {
        // The player may have left another entry undecided
        const std::string replaced = entriesOf(owned).back();
        const NewEntry proposed = drawEntry(
            possibleEntries(kind, kLegendary, owned, kRefinedPlace, replaced, *entries), owned, chance);
        const EntryProposal undecided{replaced, proposed.name, proposed.value};
        const NewEntry entry =
            drawEntry(possibleRefinings(kind, kLegendary, owned, undecided, *entries), owned, chance);
        ASSERT_FALSE(entry.name.empty()) << kind.name << " has no room left after " << refined;
        owned[entry.name] = entry.value;
      }
    }
  }
}

TEST_F(WorkshopTest, AProposalTakesThePlaceOfItsEntryOnly) {
  account().items = {{kGold, 600}, {kInk, 20}};
  const std::vector<std::string> entries = entriesOf(weapon(best).attributes);
  EXPECT_EQ(call(calls::WeaponEntryChange_SetNewEntry{best, entries[1]}), kNotPossible);
  // Asks for another entry in place of the second. It is paid for at once, 600 - 300 = 300 gold,
  // but the weapon keeps its old entries until the proposal is taken.
  const std::string proposal =
      call(calls::WeaponEntryChange_GetOne{best, entries[1], "1"}).get<std::string>();
  EXPECT_EQ(account().items[kGold], 300);
  EXPECT_EQ(entriesOf(weapon(best).attributes), entries) << "not taken yet";
  // The proposal belongs to entries[1] and can't be used for another entry.
  EXPECT_EQ(call(calls::WeaponEntryChange_SetNewEntry{best, entries[0]}), kNotPossible);
  EXPECT_EQ(call(calls::WeaponEntryChange_SetNewEntry{best, entries[1]}), nullptr);
  // The new entry stands at the same index, so the order of the others doesn't change.
  EXPECT_EQ(entriesOf(weapon(best).attributes)[1], proposal.substr(0, proposal.find('|')));
  EXPECT_EQ(call(calls::WeaponEntryChange_SetNewEntry{best, entries[1]}), kNotPossible) << "once";

  call(calls::WeaponEntryChange_GetOne{best, entries[0], "0"});
  call(calls::WeaponEntryChange_KeepOld{best});
  EXPECT_EQ(call(calls::WeaponEntryChange_SetNewEntry{best, entries[0]}), kNotPossible) << "given up";
}

TEST_F(WorkshopTest, RefiningLeavesOutWhatAProposalMayBring) {
  OwnedWeapon before = weapon(best);
  before.attributes.erase("skill+");  // its own, which leaves no room for another
  for (int attempt = 0; attempt < 100; ++attempt) {
    // Refining uses up both weapons and the gold and changes the third, so each attempt sets all
    // of them anew.
    for (const char* key : {"44|4|2", "45|4|3"}) account().weapons[key] = before;
    weapon(best) = before;
    // An open proposal would bring "skill+". Should refining bring a skill as well, taking the
    // proposal would leave the weapon with two.
    weapon(best).proposal = {entriesOf(before.attributes)[0], "skill+", 8};
    account().items[kGold] = 2000;
    const std::string entry = call(calls::WeaponJingLian{best, {"44|4|2", "45|4|3"}}).get<std::string>();
    ASSERT_FALSE(entry.starts_with("skill")) << entry << " in attempt " << attempt;
  }
}

TEST_F(WorkshopTest, AProposalDoublesNoSkill) {
  const std::string replaced = entriesOf(weapon(best).attributes)[0];
  // Otherwise the first case below would already replace the weapon's own skill, which is allowed.
  ASSERT_NE(replaced, "skill+");
  weapon(best).attributes["skill+"] = 8;
  weapon(best).proposal = {replaced, "skill++", 8};
  EXPECT_EQ(call(calls::WeaponEntryChange_SetNewEntry{best, replaced}), "L_entry_twice");
  // Here the old skill goes as the new one comes, so one skill remains.
  weapon(best).proposal = {"skill+", "skill++", 8};
  EXPECT_EQ(call(calls::WeaponEntryChange_SetNewEntry{best, "skill+"}), nullptr) << "its own place";
}

TEST_F(WorkshopTest, DevicesGiveOilBack) {
  account().items = {{kDeviceOil, 0}, {kSlotFile, 1}};
  account().devices.at("0|1|1").attributes["level"] = 3;
  // "false" sets the device back to level 1 and keeps it, "true" breaks it up. The answer tells
  // the gain, not the total: 66 for the levels and later 30 for the device make the 96 at the end.
  EXPECT_EQ(call(calls::DeviceBreakOrReset{"0|1|1", "false"})["items"]["46"], 66);
  EXPECT_EQ(account().devices.at("0|1|1").attributes.at("level"), 1);
  // At level 1 there is nothing left to give back.
  EXPECT_EQ(call(calls::DeviceBreakOrReset{"0|1|1", "false"}), kNotPossible);
  EXPECT_EQ(call(calls::DeviceBreakOrReset{"0|1|1", "true"})["items"]["46"], 30);
  EXPECT_FALSE(account().devices.contains("0|1|1"));
  EXPECT_EQ(account().items[kDeviceOil], 96);

  weapon(best).deviceSlots[0] = "1=null";
  const Json shape = call(calls::WeaponDevWash{best, "0", "1"});
  EXPECT_NE(shape, 1);
  // The number before the '=' is the shape of the slot. The wash must draw another one than the 1
  // it had, and the slot stays empty.
  EXPECT_EQ(weapon(best).deviceSlots[0], std::to_string(shape.get<int>()) + "=null");
  EXPECT_EQ(account().items[kSlotFile], 0);
}

}  // namespace
}  // namespace game
