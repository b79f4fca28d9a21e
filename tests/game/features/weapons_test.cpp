// Weapons and devices: the player looks at them, gives them to heroes, and makes them better.
#include "features/roster/ui_role_set.h"
#include "features/roster/ui_team_edit.h"
#include "features/weapons/device_texts.h"
#include "features/weapons/ui_device_bag.h"
#include "features/weapons/ui_device_edit.h"
#include "features/weapons/ui_device_head.h"
#include "features/weapons/ui_weapon_bag.h"
#include "features/weapons/ui_weapon_edit.h"
#include "features/weapons/ui_weapon_entry_change.h"
#include "features/weapons/ui_weapon_head.h"
#include "features/weapons/ui_weapon_jing_lian.h"
#include "features/weapons/weapon_texts.h"
#include "lobby/lobby_manager.h"
#include "lobby/ways_to_grow.h"
#include "rules/item_rows.h"
#include "rules/weapon_levels.h"
#include "service/belongings.h"
#include "support/lobby_test.h"
#include "support/meet_account.h"
#include "support/panel_samples.h"
#include "ui/ui_gold_exp_pannel.h"
#include "ui/ui_manager.h"
#include "ui/ui_pop_com.h"

namespace game {
namespace {

/// A bag of everything. The weapon of hero 13, a crossbow or rifle, has devices.
void fillBags() {
  SaveManager& save = *SaveManager::me;
  // Keys are also appended to lists below, so a second call would put each weapon and device into
  // the bags twice.
  if (save.dic_WeaKey_Att.contains("43|4|1")) return;
  for (const char* key : {"43|4|1", "30|3|2", "18|2|3", "17|1|4", "4|0|5", "14|2|6", "41|4|7", "40|4|8"}) {
    // A key is made of row, quality and a running number, and `std::stoi` stops at the first bar:
    // "43|4|1" gives row 43. The reference is to the stored entry, so the lines after it change
    // the save itself.
    AttributeMap& weapon = save.dic_WeaKey_Att[key] = save.GetNewWeaAttDic(std::stoi(key));
    weapon["critP+"] = 0.06f;
    save.list_BagHaveWeapons.push_back(key);
  }
  save.dic_WeaKey_Att.at("43|4|1")["skill+"] = 10;
  save.dic_WeaKey_Att.at("43|4|1")["level"] = 20;
  // What follows the equals sign is the key of the device in the slot, or null while it is empty.
  save.dic_WeaKey_SlotID_DevKey["43|4|1"] = {{0, "0=null"}, {1, "1=null"}};
  save.dic_weaKey_JingLianLevel["43|4|1"] = 2;
  save.dic_weaKey_LockStatus["30|3|2"] = 1;
  for (const char* key : {"0|1|1", "3|2|2", "1|4|3", "5|0|4", "6|3|5"}) {
    // The values are those of level 1. Each rise adds `_oneFloat1Att` to `_float1`, so 0.12
    // becomes 0.13 at level 2.
    save.dic_DevKey_Att[key] = {
        {"_float1", 0.12f}, {"_float2", 0.05f}, {"_oneFloat1Att", 0.01f}, {"level", 1}};
    save.list_HaveDevice.push_back(key);
  }
  const std::string& carried = save.dic_chKey_WeaKey.at("13|1");
  // Lower than the 20 of weapon "43|4|1", so that the comparison of the two has a better level to
  // show.
  save.dic_WeaKey_Att.at(carried)["level"] = 12;
  save.dic_WeaKey_SlotID_DevKey[carried] = {{0, "0=null"}};
}

UI_WeaponEdit& weaponDetail() {
  return *LobbyManager::me->ui_WeaponEdit;
}

void lookAtWeaponOf(const std::string& hero) {
  // `myWeapon` belongs to the hero who was pressed last, so the order is fixed: the team opens,
  // the hero is pressed, and only then the weapon.
  UI_RoleSet::me->BtnCloseSet();
  UI_TeamEdit::me->BtnOpenSet();
  UI_TeamEdit::me->chHeadDic.at(hero)->DownPointer();
  UI_TeamEdit::me->myWeapon->OnClick();
}

Ref<UI_WeaponHead> inBag(const std::string& key) {
  // Hidden icons stay in the grid and may still carry a key, so only an active one counts. The
  // result is null when the bag doesn't show the weapon, and callers that use it at once rely on
  // the key being there.
  for (const Ref<UI_WeaponHead>& icon : UI_WeaponBag::me->bagGrid->allBelow<UI_WeaponHead>()) {
    if (icon->weaKey == key && icon->object().activeSelf()) return icon;
  }
  return nullptr;
}
Ref<UI_DeviceHead> deviceInBag(const std::string& key) {
  for (const Ref<UI_DeviceHead>& icon : UI_DeviceBag::me->bagGrid->allBelow<UI_DeviceHead>()) {
    if (icon->devKey == key && icon->object().activeSelf()) return icon;
  }
  return nullptr;
}

}  // namespace

PANEL(weapon_of_a_hero) {
  fillBags();
  lookAtWeaponOf("13|1");
}
PANEL(weapon_change) {
  fillBags();
  lookAtWeaponOf("13|1");
  weaponDetail().BtnChangeWeapon();
  // The bag is sorted with the finest first, so child 0 is the best that can be offered.
  UI_WeaponBag::me->bagGrid->child(0)->get<UI_WeaponHead>()->OnClick();
}
PANEL(weapon_bag) {
  fillBags();
  UI_WeaponBag::me->BtnOpenSet();
  inBag("40|4|8")->OnClick();
}
PANEL(weapon_of_a_task) {
  fillBags();
  UI_WeaponBag::me->CreatOneWeapon("43|4|1", true);
}
PANEL(device_bag) {
  fillBags();
  UI_DeviceBag::me->BtnOpenSet();
}
PANEL(device_in_detail) {
  fillBags();
  SaveManager::me->dic_HaveItems[kDeviceOil] = 500;
  UI_DeviceBag::me->BtnOpenSet();
  deviceInBag("3|2|2")->OnClick();
}

PANEL(weapon_feeding) {
  fillBags();
  SaveManager::me->dic_HaveItems[38] = 20;
  UI_WeaponBag::me->BtnOpenSet();
  weaponDetail().BtnLevelUp();
  UI_WeaponJingLian::me->grid->child(0)->get<UI_WeaponHead>()->OnClick();
}
PANEL(weapon_refining) {
  fillBags();
  UI_WeaponBag::me->BtnOpenSet();
  weaponDetail().BtnJingLian();
}
PANEL(weapon_rewriting) {
  fillBags();
  UI_WeaponBag::me->BtnOpenSet();
  weaponDetail().BtnEntryChange();
}

namespace {

/// A legendary weapon with everything, what can be used up for it, and devices.
void fillService() {
  // Unlike `fillBags`, which writes into the save alone, this fills the account of the service, so
  // that calls which the service decides can succeed.
  meetAccount([](Account& account) {
    account.items = {{kGold, 50'000}, {kInk, 100}, {kSlotFile, 2}, {kDeviceOil, 300}, {42, 3}};
    // The items above are refilled on each call, but weapons and devices are added once. Otherwise
    // each call would bring five more devices.
    if (account.weapons.contains("43|4|1")) return;
    for (const char* key : {"43|4|1", "44|4|2", "45|4|3", "86|4|4"}) {
      account.weapons[key] = newWeapon(std::stoi(key), 4);
    }
    OwnedWeapon& best = account.weapons.at("43|4|1");
    LevelUpAndToAttData(best.attributes, 20);
    best.deviceSlots = {"0=null", "1=null", ""};
    for (int quality = 0; quality < 5; ++quality) addDevice(account, quality);
  });
  UI_WeaponBag::me->BtnOpenSet();
  // Several weapons share the highest quality, so the one with level and slots is picked by its
  // key. Callers rely on the detail showing it afterwards.
  inBag("43|4|1")->OnClick();
}

}  // namespace

PANEL(device_choice) {
  fillService();
  weaponDetail().devSlots[0]->OnClick();
}
PANEL(weapon_proposal) {
  fillService();
  weaponDetail().BtnEntryChange();
  UI_WeaponEntryChange::me->Btn_Cloud_GetNewEntry();
}
PANEL(weapon_possible_entries) {
  fillService();
  weaponDetail().BtnJingLian();
  UI_WeaponJingLian::me->BtnShowCanGet();
}
PANEL(weapon_risen) {
  // The service gives out the key, so it is kept here for the press on the icon after the account
  // has been handed over.
  std::string young;
  meetAccount([&](Account& account) {
    account.items[kGold] = 50'000;
    young = addWeapon(account, 43, 4);
    addWeapon(account, 44, 4);
  });
  UI_WeaponBag::me->BtnOpenSet();
  inBag(young)->OnClick();
  weaponDetail().BtnLevelUp();
  UI_WeaponJingLian::me->SetWeaChoicePannelPage(99);  // the finest first
  UI_WeaponJingLian::me->grid->child(0)->get<UI_WeaponHead>()->OnClick();
  UI_WeaponJingLian::me->Btn_Cloud_LevelUp();
  // Feeding a fine weapon brings up a question first, and the weapon rises only after the OK.
  if (UI_PopCom::me->b_iAmOpen) UI_PopCom::me->buttonOK->press();
}

namespace {

class WeaponsTest : public LobbyTest {
 protected:
  WeaponsTest() { fillBags(); }
  Account& account() { return keptAccount(); }
  const std::string hero = "13|1";
  // A copy, so that it still names the first weapon after an exchange. Members are set in the
  // order they are declared and before `fillBags` runs, so `hero` must stand above, and `fillBags`
  // must not give the hero another weapon.
  const std::string old = save.dic_chKey_WeaKey.at(hero);
};

TEST_F(WeaponsTest, TheHeroChoosesFromWhatCanBeCarried) {
  lookAtWeaponOf(hero);
  EXPECT_TRUE(weaponDetail().btn_change->object().activeSelf());
  // The button is hidden by a scale of zero and stays active, so `activeSelf` would not tell.
  const auto canBeClosed = [] { return weaponDetail().btn_close->localScale().x > 0; };
  EXPECT_TRUE(canBeClosed());
  weaponDetail().BtnChangeWeapon();
  EXPECT_FALSE(canBeClosed()) << "it would leave a hole beside the bag";
  const Ref<UI_WeaponHead> bow = inBag("43|4|1"), sword = inBag("14|2|6");
  EXPECT_EQ(bow->object().siblingIndex(), 0) << "the finest first";
  EXPECT_TRUE(sword->b_lockMe);
  // Hero 13 can't carry this weapon, and a press on its icon must leave the detail as it was.
  sword->OnClick();
  EXPECT_NE(weaponDetail().selectWeaKey, sword->weaKey);

  bow->OnClick();
  EXPECT_TRUE(weaponDetail().levelBetter->activeSelf());
  EXPECT_EQ(weaponDetail().tx_owner->text, "From the bag") << "not for whom else it would be";
  weaponDetail().ChangeMeToTeam();
  EXPECT_EQ(save.dic_chKey_WeaKey.at(hero), "43|4|1");
  // An exchange has to keep four things in step: the old weapon enters the bag once, the new one
  // leaves it, and the service is to hear of both, with "null" for the weapon that no longer has a
  // carrier.
  EXPECT_EQ(std::ranges::count(save.list_BagHaveWeapons, old), 1);
  EXPECT_EQ(std::ranges::count(save.list_BagHaveWeapons, "43|4|1"), 0);
  EXPECT_EQ(backend.readyDic_weaKey_chKey.at("43|4|1"), hero);
  EXPECT_EQ(backend.readyDic_weaKey_chKey.at(old), "null");
}

TEST_F(WeaponsTest, AFinerWeaponIsPointedOutOnlyWhileItIsInTheBag) {
  lookAtWeaponOf(hero);
  const Ref<Object> mark = UI_TeamEdit::me->myWeapon->finer;
  EXPECT_TRUE(mark->activeSelf());
  weaponDetail().BtnChangeWeapon();
  // The list is emptied without telling any panel, so closing the bag has to work out the mark
  // again.
  save.list_BagHaveWeapons.clear();  // broken up
  UI_WeaponBag::me->CloseMe();
  EXPECT_FALSE(mark->activeSelf());
}

TEST_F(WeaponsTest, TheHeroShowsItsExperienceAgainAfterTheBagOfWeapons) {
  lookAtWeaponOf(hero);
  const UI_GoldExpPannel& bar = *LobbyManager::me->goldExpCom;
  const std::vector<Ref<Object>> before = bar.shownBoxes();
  weaponDetail().BtnChangeWeapon();
  EXPECT_NE(bar.shownBoxes(), before);
  UI_WeaponBag::me->CloseMe();
  EXPECT_EQ(bar.shownBoxes(), before);
}

TEST_F(WeaponsTest, AFinerWeaponThatDealsLessIsNotPointedOut) {
  constexpr int kJuno = 13, kRustyPair = 3, kPopguns = 55, kHarpoonBow = 56;
  const auto weapon = [&](int row, int quality) {
    // The running number 9 keeps these keys apart from those of `fillBags`, which end at 8.
    const std::string key = std::to_string(row) + "|" + std::to_string(quality) + "|9";
    save.dic_WeaKey_Att[key] = save.GetNewWeaAttDic(row);
    return key;
  };
  const std::string juno = std::to_string(kJuno) + "|0|9";
  save.dic_ChKey_TankLine[juno] = kJuno;
  save.dic_ChKey_Level[juno] = 20;
  save.dic_chKey_WeaKey[juno] = weapon(kRustyPair, 0);
  // Both weapons offered have quality 1 against the 0 of the one carried, so quality can't decide
  // between them. The first deals less and isn't pointed out; once the second is in the bag as
  // well, the answer turns to yes.
  save.list_BagHaveWeapons = {weapon(kHarpoonBow, 1)};
  EXPECT_FALSE(hasFinerWeapon(juno));
  save.list_BagHaveWeapons.push_back(weapon(kPopguns, 1));
  EXPECT_TRUE(hasFinerWeapon(juno));
}

TEST_F(WeaponsTest, AHeroKeepsTheWeaponWhenTheServiceRefusesAnother) {
  lookAtWeaponOf(hero);
  weaponDetail().BtnChangeWeapon();
  inBag("43|4|1")->OnClick();
  weaponDetail().ChangeMeToTeam();
  // The save has already exchanged the weapons when this account arrives. The account names the
  // old one on both sides, at the hero and at the weapon, and lacks the new one, so the service
  // must refuse what is sent next.
  meetAccount([&](Account& account) {  // who doesn't have the weapon
    account.heroes[hero] = {.row = 13, .weapon = old};
    account.weapons[old] = newWeapon(std::stoi(old), 0);
    account.weapons.at(old).hero = hero;
  });
  UI_TeamEdit::SendChanges();
  world.run(1);
  EXPECT_EQ(save.dic_chKey_WeaKey.at(hero), old);
  // Taking the exchange back also has to remove the old weapon from the bag, or it would be
  // carried and lie there at once.
  EXPECT_EQ(std::ranges::count(save.list_BagHaveWeapons, old), 0);
}

TEST_F(WeaponsTest, DevicesGoIntoTheirSlotsAndRise) {
  save.dic_HaveItems[kDeviceOil] = 100;
  lookAtWeaponOf(hero);
  weaponDetail().devSlots[0]->OnClick();
  EXPECT_FALSE(deviceInBag("1|4|3")->object().get<Button>()->clickable) << "another shape";
  EXPECT_EQ(UI_DeviceBag::me->btn_wash->object().get<Image>()->shape, "button off") << "there is no file";
  deviceInBag("0|1|1")->OnClick();
  EXPECT_EQ(save.dic_WeaKey_SlotID_DevKey.at(old).at(0), "0=0|1|1");
  EXPECT_EQ(std::ranges::count(save.list_HaveDevice, "0|1|1"), 0);

  // The same press that opened the bag for the empty slot now leads to the device in it.
  weaponDetail().devSlots[0]->OnClick();
  UI_DeviceEdit::me->LevelUp();
  EXPECT_EQ(save.dic_DevKey_Att.at("0|1|1").at("level"), 2);
  EXPECT_FLOAT_EQ(save.dic_DevKey_Att.at("0|1|1").at("_float1"), 0.13f);
  // The step from level 1 to 2 took 42 of the 100.
  EXPECT_EQ(save.dic_HaveItems[kDeviceOil], 58);

  UI_DeviceEdit::me->BtnDown();
  EXPECT_EQ(save.dic_WeaKey_SlotID_DevKey.at(old).at(0), "0=null");
  EXPECT_EQ(std::ranges::count(save.list_HaveDevice, "0|1|1"), 1);
}

TEST_F(WeaponsTest, SlotsBelongToTheWeaponThatShowsThem) {
  lookAtWeaponOf(hero);
  weaponDetail().BtnChangeWeapon();
  inBag("43|4|1")->OnClick();
  const auto slotOf = [&](const std::string& weapon) {
    return save.dic_WeaKey_SlotID_DevKey.at(weapon).at(0);
  };
  // While a weapon is being changed, two details stand side by side: this one shows the weapon
  // carried, and `weaponDetail` the one offered. Both weapons have an empty slot 0, so a mix-up
  // would show in `slotOf`.
  const UI_WeaponEdit& carried = *LobbyManager::me->ui_WeaponEditContrast;
  carried.devSlots[0]->OnClick();
  deviceInBag("0|1|1")->OnClick();
  EXPECT_EQ(slotOf(old), "0=0|1|1");
  EXPECT_EQ(slotOf("43|4|1"), "0=null");
  carried.devSlots[0]->OnClick();
  UI_DeviceEdit::me->BtnDown();
  EXPECT_EQ(slotOf(old), "0=null");
}

TEST_F(WeaponsTest, ASlotThatIsNewStaysTrueInTheResult) {
  lookAtWeaponOf(hero);
  const Ref<UI_DeviceHead> icon = UI_WeaponJingLian::me->devSlostHeads[0];
  // The result page gets an empty slot by hand. Putting a device in must then update this very
  // icon, not just the save.
  icon->SetSlotDataAndShow("0=null", {});
  icon->OnClick();
  deviceInBag("0|1|1")->OnClick();
  EXPECT_EQ(icon->devKey, "0|1|1") << "the next press leads to the device";
}

TEST_F(WeaponsTest, SlotsAreCoveredWhileASaveTakesLong) {
  lookAtWeaponOf(hero);
  weaponDetail().devSlots[0]->OnClick();
  deviceInBag("0|1|1")->OnClick();
  // Holds back the next answer to this call for 60 frames. The covers must still be off after 0.1
  // seconds, lie over all three slots at 0.6, and be gone at 1.6.
  localCloud().troubles["ChangeDeviceLvAndLocation"] = {.frames = 60, .calls = 1};
  UI_TeamEdit::SendChanges();
  const auto covers = [] {
    return std::ranges::count_if(weaponDetail().mask_slots,
                                 [](const auto& mask) { return mask->activeSelf(); });
  };
  world.run(0.1);
  EXPECT_EQ(covers(), 0) << "it would flash";
  world.run(0.5);
  EXPECT_EQ(covers(), 3);
  world.run(1);
  EXPECT_EQ(covers(), 0);
}

TEST_F(WeaponsTest, AFinerWeaponIsFedOnlyAfterAQuestion) {
  fillService();
  const std::string plain = "4|0|90", fine = "44|4|2";
  meetAccount([&](Account& account) { account.weapons[plain] = newWeapon(4, 0); });
  UI_WeaponBag::me->BtnOpenSet();
  inBag(plain)->OnClick();
  weaponDetail().BtnLevelUp();
  // Asks for refining, which a weapon of quality 0 doesn't get, so the page stays with feeding and
  // its grid can be used below.
  UI_WeaponJingLian::me->btn_modes.at(1)->press();
  EXPECT_FALSE(UI_WeaponJingLian::me->group_JingLian->activeSelf()) << "it is too plain to be refined";
  for (const Ref<UI_WeaponHead>& food : UI_WeaponJingLian::me->grid->allBelow<UI_WeaponHead>()) {
    if (food->weaKey == fine) food->OnClick();
  }
  const Account& account = keptAccount();
  // The first press only asks. The weapon must still be in the account a second later, and go only
  // after the OK.
  UI_WeaponJingLian::me->Btn_Cloud_LevelUp();
  world.run(1);
  EXPECT_TRUE(account.weapons.contains(fine));
  UI_PopCom::me->buttonOK->press();
  world.run(1);
  EXPECT_FALSE(account.weapons.contains(fine));
}

TEST_F(WeaponsTest, AnEntryThatWasPaidForWaitsForItsDecision) {
  fillService();
  UI_WeaponEntryChange& page = *UI_WeaponEntryChange::me;
  // Closes the page and opens it again, then looks whether the panel with the proposal has come to
  // the middle, at x = 0. So it tells what survives a closing, not what is still on the screen.
  const auto offers = [&] {
    page.BtnCleseMe();
    weaponDetail().BtnEntryChange();
    return page.checkPannel->anchoredPosition().x == 0;
  };
  EXPECT_FALSE(offers());
  page.Btn_Cloud_GetNewEntry();
  world.run(0.5);
  const std::string proposed = page.tx_checkedEntry->text;
  // Wiped, so that the text can only be right again if the page writes it anew.
  page.tx_checkedEntry->text = "";
  EXPECT_TRUE(offers());
  EXPECT_EQ(page.tx_checkedEntry->text, proposed);
  page.BtnPopCancleNewEntry();
  UI_PopCom::me->buttonOK->press();
  world.run(0.5);
  EXPECT_FALSE(offers());

  // The highest level ends all rewriting, but takes nothing that was paid for
  page.Btn_Cloud_GetNewEntry();
  world.run(0.5);
  meetAccount([](Account& account) {
    LevelUpAndToAttData(account.weapons.at("43|4|1").attributes, kHighestWeaponLevel);
  });
  // Presses the icon again each time, because the detail must be drawn anew to show whether the
  // button remains.
  const auto canRewrite = [] {
    inBag("43|4|1")->OnClick();
    return weaponDetail().btn_entryChange->object().activeSelf();
  };
  // At the highest level the button is kept only for the proposal still open. Once that is
  // accepted, the button goes.
  EXPECT_TRUE(canRewrite());
  EXPECT_TRUE(offers());
  page.Btn_Cloud_ChangeNewEntry();
  world.run(0.5);
  EXPECT_FALSE(canRewrite());
}

TEST_F(WeaponsTest, EntriesAreComparedByWhatTheyRaise) {
  const AttributeMap carried{{"damageWL++", 6}, {"critP+", 0.02f}, {"critP++", 0.02f}, {"skill+", 3}};
  const AttributeMap offered{{"damageWL+", 14}, {"critP+", 0.03f}, {"hp+", 40}, {"skill+", 9}};
  std::vector<int> compared;
  for (const WeaponLine& line : WeaponTexts::SetWeaATT(offered, 1, &carried))
    compared.push_back(line.compared);
  // Entries are matched without regard to the number of pluses, and equal ones are added up.
  // Damage 14 beats 6; critical chance 0.03 loses to 0.02 + 0.02; health has no counterpart and
  // counts as better. Two skills can't be ranked by their numbers, so 3 against 9 gives 0.
  EXPECT_EQ(compared, (std::vector<int>{1, -1, 1, 0}));
  const AttributeMap plain;
  EXPECT_EQ(WeaponTexts::SetWeaATT({{"skill+", 9}}, 1, &plain).at(0).compared, 1) << "the other has no skill";
}

TEST_F(WeaponsTest, ADeviceThatHasJustRisenCanBeReset) {
  std::string device;
  meetAccount([&](Account& account) {
    account.items[kDeviceOil] = 500;
    device = addDevice(account, 0);
  });
  UI_DeviceBag::me->BtnOpenSet();
  deviceInBag(device)->OnClick();
  UI_DeviceEdit::me->LevelUp();
  UI_DeviceEdit::me->LevelUp();
  UI_DeviceEdit::me->CallResetPop();
  UI_PopCom::me->buttonOK->press();
  world.run(1);
  // 500 less the 94 spent on two rises is 406, and 47 of them come back. The account of the
  // service has the same sum, so it must have learned of both rises before it worked out the
  // reset.
  EXPECT_EQ(account().items.at(kDeviceOil), 453) << "half of 94 came back";
  EXPECT_EQ(save.dic_HaveItems[kDeviceOil], 453);
  EXPECT_EQ(save.dic_DevKey_Att.at(device).at("level"), 1);
  EXPECT_EQ(deviceInBag(device)->_myLevel, 1);
}

TEST_F(WeaponsTest, ALockedDeviceIsKeptWithoutAQuestion) {
  save.dic_devKey_LockStatus["0|1|1"] = 1;
  UI_DeviceBag::me->BtnOpenSet();
  deviceInBag("0|1|1")->OnClick();
  UI_DeviceEdit::me->CallBreakPop();
  EXPECT_FALSE(UI_PopCom::me->b_iAmOpen);
  // The same press asks once the lock is gone, which proves that the lock alone had kept the
  // question away.
  save.dic_devKey_LockStatus.clear();
  UI_DeviceEdit::me->CallBreakPop();
  EXPECT_TRUE(UI_PopCom::me->b_iAmOpen);
}

TEST_F(WeaponsTest, TheNextLevelOfADeviceIsToldWhereItReadsDifferently) {
  const AttributeMap device{{"_float1", 1}, {"_oneFloat1Att", 0.1f}, {"level", 1}};
  // A value of 1 becomes 1.1 at the next level. Where only whole ones count both read as 1, so no
  // arrow is shown; the other device shows the fraction and gets one.
  constexpr const char* kWholeOnesCount = "12|1|1";
  EXPECT_EQ(DeviceTexts::DevDesBR(device, kWholeOnesCount, true).find("→"), std::string::npos);
  EXPECT_NE(DeviceTexts::DevDesBR(device, "0|1|1", true).find("→"), std::string::npos);
}

TEST_F(WeaponsTest, SkillsAreAsStrongAsForTheirCarrier) {
  constexpr float kSteadyAim = 11;
  AttributeMap& weapon = save.dic_WeaKey_Att.at(save.dic_chKey_WeaKey.at("13|1"));
  // Replaces all attributes, so that the skill is the only line left and stands at child 0. The
  // level of the hero is set as well before the detail is opened, since the text is worked out for
  // the carrier.
  weapon = {{"level", 1}, {"skill+", kSteadyAim}};
  save.dic_ChKey_Level["13|1"] = 21;
  lookAtWeaponOf("13|1");
  EXPECT_EQ(weaponDetail().attGrid->child(0)->get<Label>()->text,
            "Critical damage +30%, damage against bosses +10%.");
}

TEST_F(WeaponsTest, ValuesAreReadAsThePlayerKnowsThem) {
  EXPECT_EQ(WeaponTexts::FloatFix("critP", 0.125f), "12%") << "halves to even";
  EXPECT_EQ(WeaponTexts::FloatFix("hp", 234.6f), "235");
  // For 3 the interval is halved, 1.5 / 2 = 0.75, and for 2 it stays as it is.
  EXPECT_EQ(WeaponTexts::FixRateTimeShow("ratetime", 3, 1.5f), 0.75f);
  EXPECT_EQ(WeaponTexts::FixRateTimeShow("ratetime", 2, 1.5f), 1.5f);
  const AttributeMap weapon{{"damageWL", 50}, {"ratetime", 2}, {"hp", 0}, {"level", 3}, {"critP+", 0.05f}};
  const AttributeMap other{{"damageWL", 60}, {"ratetime", 3}};
  const auto lines = WeaponTexts::SetWeaATT(weapon, 0, &other);
  // Five attributes give three lines: a value of zero and the level are left out. The assertion
  // also keeps the lines below from reading past the end.
  ASSERT_EQ(lines.size(), 3u);
  EXPECT_EQ(lines[0].compared, -1);
  EXPECT_EQ(lines[1].compared, 1) << "a shorter interval is better";
  EXPECT_EQ(lines[2].compared, 1);
  // An interval of 3 looks worse than 2, but two strikes make it 1.5, and that is shorter.
  EXPECT_EQ(WeaponTexts::SetWeaATT({{"ratetime", 3}}, 1, &weapon, 0)[0].compared, 1) << "it strikes twice";
}

}  // namespace
}  // namespace game
