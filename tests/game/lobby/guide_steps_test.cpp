// Guides name the buttons of all panels: whoever renames one finds out here.
#include <set>

#include "app/script/script_player.h"
#include "data/tables.h"
#include "engine/ui/input.h"
#include "engine/ui/ui.h"
#include "features/forge/ui_build_set.h"
#include "features/forge/ui_item.h"
#include "features/store/ui_store.h"
#include "lobby/guides/guide_finders.h"
#include "lobby/guides/lobby_guides.h"
#include "lobby/lobby_guide_point.h"
#include "rules/item_rows.h"
#include "rules/tasks.h"
#include "rules/weapon_levels.h"
#include "service/belongings.h"
#include "service/local_cloud.h"
#include "service/tables.h"
#include "support/meet_account.h"
#include "support/world_test.h"
#include "ui/info_image_tip.h"
#include "ui/ui_manager.h"
#include "ui/ui_pop_com.h"

namespace game {
namespace {

// Plays guides the way a player does: an account is prepared at the service, the login brings it
// into the lobby, and follow() presses one marked widget after another until the button is reached
// at which the guide should end. The expected ends are written down below, by task and by item.
class GuideStepsTest : public testing::Test {
 protected:
  GuideStepsTest() {
    player.enter("login");
    gameClock().setWallClock(DateTime::of({2024, 1, 3, 12, 0, 0}));  // a day of challenges
  }

  // Gives the account something for every guide to point at. All of it has to be written before
  // signIn(), since the lobby works with what the login brings.
  void haveEverything() {
    Account& account = keptAccount();
    for (int item = 1; item < 84; ++item) account.items[item] = 500;
    account.items[kGold] = 1'000'000;
    account.talents[0].experience = 500;
    account.profile.skills = {0, 1};
    // The first gem is put on a rune page. The page and the gem's own isFitted both record this,
    // so they are changed together; the account must own at least one gem.
    auto& [gem, owned] = *account.gems.begin();
    account.runePages[0].gems["father1"] = gem;
    owned.isFitted = true;
    account.heroes.begin()->second.talents["0"] = 2;
    // Walks along the heroes: the first two get the new weapons, and the iterator is left at the
    // third, who keeps the old weapon and gets a device in it further down. So the account needs
    // three heroes.
    auto carrier = account.heroes.begin();
    for (const char* key : {"43|4|901", "30|3|902"}) {  // a legendary weapon, and an epic one
      // Hero and weapon name each other. The old weapon has to let go before the new one is tied
      // to the hero, or two weapons would claim the same carrier.
      account.weapons.at(carrier->second.weapon).hero.clear();
      addWeapon(account, key);
      account.weapons.at(key).hero = carrier->first;
      carrier++->second.weapon = key;
    }
    // Level 10 is where the first device slot opens. "0=null" is an open slot with nothing in it,
    // which leaves room for guides that fit a device.
    for (auto& [key, weapon] : account.weapons) {
      LevelUpAndToAttData(weapon.attributes, 10);
      weapon.deviceSlots[0] = "0=null";
    }
    account.weapons.at(carrier->second.weapon).deviceSlots[0] = "0=0|1|1";
    account.devices.at("0|1|1").isFitted = true;
    account.shopping.cards[0] = {.until = gameClock().utcNow().plusSeconds(86400).text()};
    // Ten hours away, so that there is something to collect for the time since.
    account.savedTime = gameClock().utcNow().plusSeconds(-36000).text();
    signIn();
  }
  void haveNothing() {
    Account& account = keptAccount();
    account.items = {{kStamina, 500}, {kTowerTickets, 500}, {kHuntTickets, 500}};  // battles can be fought
    account.devices.clear();
    account.gems.clear();
    account.talents.clear();
    account.weapons.clear();
    for (auto& [key, hero] : account.heroes) {
      // The new key ends in the last part of the hero's key: "13|1" gets "13|0|1". Every hero
      // needs a weapon again here, as all the old ones were removed above.
      hero.weapon = "13|0|" + key.substr(key.rfind('|') + 1);
      addWeapon(account, hero.weapon);
      account.weapons.at(hero.weapon).hero = key;
      hero.talents.clear();
    }
    signIn();
  }
  void signIn() {
    player.play("login sample 1|38\nwait 3\nreads no");
    // Following this guide once uses up the rules of the day, which would otherwise stand in the
    // way of a later guide to the same place.
    follow(kToTheDeep, "btn_start");  // there the rules come first, once a day
  }

  /// Presses what a guide marks, up to the end that it should lead to. Tells what is wrong.
  std::string follow(int number, const GuideTarget& end, int item = 0) {
    LobbyGuidePoint& guide = *LobbyGuidePoint::me;
    guide.ShowGuide(number, item);
    // The way collects the names of the pressed widgets for the message. The result stays empty
    // when the guide ended well; "nothing after ..." means that the end was not to be seen, "grey
    // after ..." that the ring lies on it but it is switched off.
    std::string way = "after", wrong;
    while (true) {
      const Ref<Object> marked = nextMark(end), there = end.seen();
      // Either no ring is left or it lies on the final button, which is not pressed: that would
      // start a battle or a purchase.
      if (!marked || marked == there) {
        const Ref<Image> look = there ? there->get<Image>() : Ref<Image>();
        if (!there) wrong = "nothing " + way;
        if (marked && look && look->shape == "button off") wrong = "grey " + way;
        break;
      }
      way += ' ' + marked->name();
      EXPECT_FALSE(guide.isForcing() && isUnderSteward(*marked)) << number << ' ' << way;
      // The press goes through the pointer at the widget's place on the screen, not through the
      // button itself, so anything that covers the widget catches it as it would for a player.
      Vec2 point{0, 0};
      world.ui().screenPointOf(*marked, point);
      world.input().movePointer(point);
      world.input().pressButton(0, true);
      world.input().pressButton(0, false);
      player.play("wait 0.5");
    }
    // What the guide said instead of leading on: the text of a dialogue, or else the name of the
    // button that leads to ways of getting an item. It is read before the dialogue is closed.
    const Ref<Object> whereToGet = GuideTarget("btn_notHaveToGetWay").seen();
    told = UI_PopCom::me->b_iAmOpen ? UI_PopCom::me->tx_des->text : whereToGet ? whereToGet->name() : "";
    if (UI_PopCom::me->b_iAmOpen) UI_PopCom::me->BtnCloseSet();
    // Ends the guide and closes all panels, so that the next call of follow() begins in the bare
    // lobby.
    guide.End();
    UIManager::uiManager->SetAllPannelClose();
    player.play("wait 0.5");
    return wrong;
  }
  /// Any corner of a widget.
  bool isUnderSteward(const Object& widget) {
    // Looks at the four corners: a widget of 200 by 80 around (500, 300) is tried from (400, 260)
    // to (600, 340). Just the topmost hit counts, as that one would take the press.
    Vec2 middle{0, 0};
    world.ui().screenPointOf(widget, middle);
    return std::ranges::any_of(std::initializer_list<Vec2>{{-1, -1}, {-1, 1}, {1, -1}, {1, 1}}, [&](Vec2 to) {
      const std::vector<Ref<Object>> hits = world.ui().hits(middle + to * widget.rectSize() / 2.f);
      return !hits.empty() && hits.front()->isBelow(*LobbyGuidePoint::me->forciGuanJiaTip);
    });
  }
  /// Where a guide has put its ring; absent when it has come to its end.
  Ref<Object> nextMark(const GuideTarget& end) {
    LobbyGuidePoint& guide = *LobbyGuidePoint::me;
    // Each round plays 0.1 s, but a forced guide uses up only 0.01 of the 3: it gets about 300
    // rounds, or 30 s, and an unforced one about 30 rounds, or 3 s.
    for (float left = 3; left > 0; left -= guide.isForcing() ? 0.01f : 0.1f) {
      player.play("wait 0.1");
      // Pictures that explain something would lie over the next widget, so they are closed as soon
      // as they appear.
      if (const Ref<InfoImageTip> pictures = UIManager::uiManager->infoImageTip) pictures->BtnClose();
      for (const Ref<Object>& ring : guide.clickSave) {
        if (ring && ring->active()) return ring->parent();
      }
      // An unforced guide may end without a ring on the last button; it is enough that the button
      // can be seen.
      if (!guide.isForcing() && end.seen()) break;
    }
    return {};
  }

  World world{{.dataFolder = "", .bundleFolders = {"assets/bundles"}}};
  ScriptPlayer player;
  std::string told;  ///< by the last guide, instead of leading on
};

TEST_F(GuideStepsTest, AreThereForWhoeverHasEverything) {
  haveEverything();
  for (const LobbyGuide& guide : lobbyGuides()) {
    // Skips an entry that findGuide does not return for its own number, since ShowGuide could not
    // be told to show it.
    if (findGuide(guide.id) != &guide) continue;
    const std::vector<GuideTarget> steps = stepsOf(guide);
    EXPECT_TRUE(!guide.isForced || !steps.front().says.empty()) << guide.id << " needs words of the steward";
    EXPECT_EQ(follow(guide.id, steps.back()), "") << guide.id;
  }
}

/// What the player wants to do, and the button that does it.
template <class What>
using Ends = std::vector<std::pair<std::vector<What>, GuideTarget>>;

// The first list that holds the value gives the button. A value in none of them fails the test, so
// a new task or item has to be entered here; "btn_battle" is returned only to let the run go on.
template <class What>
GuideTarget endOf(const Ends<What>& ends, What what) {
  for (const auto& [all, button] : ends) {
    if (std::ranges::count(all, what) > 0) return button;
  }
  ADD_FAILURE() << "nothing is said about " << int(what);
  return "btn_battle";
}

constexpr char kBattle[] = "level_pop/btn_goBattle", kFeeding[] = "weapon_jing_lian/btn_levelUp",
               kDevice[] = "device_edit/btn_levelup", kLevelOfGem[] = "gem_level_up/btn_levelUp";

// Tasks about finished levels share one type and differ in the number in their id, which picks the
// mode: 20000 leads to the tower. The others are told apart by type.
GuideTarget endOf(const TaskDataClass& task) {
  static const Ends<int> kModes{{{1, 2, 3, 10000}, kBattle},
                                {{20000}, "tower_pop/btn_goBattle"},
                                {{30000}, "normal/fight"},
                                {{40000}, "loop_pop/btn_goBattle"},
                                {{50000}, "btn_start"}};
  using enum TaskType;
  static const Ends<TaskType> kDeeds{{{assignLevelOver, userLevelTo}, kBattle},
                                     {{teamHaveRole}, "btn_selectRoleToTeam"},
                                     {{roleLevelTo}, "UI_RoleSet/btn_levelUp"},
                                     {{weaponLevelTo, weaponUpLevelCount}, kFeeding},
                                     {{weaponJingLianCount}, "group_JingLian/btn_goChange"},
                                     {{weaponFuMoCount}, "weapon_entry_change/btn_goChange"},
                                     {{deviceLevelTo, deviceUpLevelCount}, kDevice},
                                     {{setDeviceToTeam}, looseDevice()},
                                     {{setRuneToTeam}, SetClickGem()},
                                     {{runeUpLevelCount}, kLevelOfGem},
                                     {{buildRune}, "gem_bench/startButton"},
                                     {{buildWeapon}, "btn_startMake"},
                                     {{buildDevice}, "caseGrid/btn_open"},
                                     {{buyTalentGodBox}, "box_2/btn_buy"},
                                     {{talentUpLevelCount}, "talent_home/btnTs_levelUp"},
                                     {{setGenius}, "actions/btn_go"},
                                     {{buyRole}, "btn_BuyHero"},
                                     {{tansferRole}, "left_tansfer/btn_active"},
                                     {{scroreRole}, "hero_reviews/btn_close"},
                                     {{buyItem}, "goods/btn_buy"}};
  return task.type == typeLevelOver ? endOf(kModes, std::stoi(task.id)) : endOf(kDeeds, task.type);
}

/// The button that opens a case.
GuideTarget openerOf(int item) {
  // The search runs each time the target is asked for, not when it is made: endOf() is called
  // before the guide has opened the bag.
  return {[item] {
    for (const Ref<UI_Item>& cell : UI_ComonBag::me->caseGrid->allBelow<UI_Item>(false)) {
      if (cell->_itemLine == item) return cell->object().parent()->child("btn_open");
    }
    return Ref<Object>();
  }};
}

GuideTarget offerFor(int item) {
  // Finds an offer that is paid with the item and can be pressed at that moment. A head without a
  // button or with an empty typeName is passed over before its offer is asked for.
  return {[item]() -> Ref<Object> {
    for (const Ref<UI_StoreHead>& offer : UI_Store::me->object().allBelow<UI_StoreHead>(false)) {
      const Ref<Object> button = offer->btn_buy ? offer->btn_buy->object() : Ref<Object>();
      if (button && !offer->typeName.empty() && offer->offer()._needItem == item && canBePressed(*button))
        return button;
    }
    return {};
  }};
}

GuideTarget endOf(int item) {
  static const Ends<int> kUses{{{kExperience}, "UI_RoleSet/btn_levelUp"},
                               {{3}, kLevelOfGem},
                               {{6, 11, 83}, "gem_bench/startButton"},
                               {{kRuneEssence}, "gem_merge/btn_merge"},
                               {{kInk}, "weapon_entry_change/btn_goChange"},
                               {{kAlloy, 13, 14, kTimeReels}, "btn_startMake"},
                               {{kSlotFile}, "device_bag/btn_wash"},
                               {{kMarketBell}, "btn_refresh"},
                               {{kHuntTickets}, "invader_pop/btn_goBattle"},
                               {{kTowerTickets}, "tower_pop/btn_goBattle"},
                               {{27}, openerOf(27)},
                               {{28}, openerOf(28)},
                               {{29}, openerOf(29)},
                               {{kCoreKeys}, "box_2/btn_buy"},
                               {{37, 38, 39, 40, 41, 42}, kFeeding},
                               {{kDeviceOil}, kDevice},
                               {{kStamina}, kBattle},
                               {{kCoreEssence}, "talent_level_up/btn_goLevelUp"},
                               {{50, 51, 52}, "btn_BuyHero"},
                               {{kTavernBell}, "hero_store/btn_referesh"},
                               {{55, 56, 57, 58, 59, 60, 61, 62, 63, 64, 65}, "left_tansfer/btn_active"}};
  // These are spent in the store. Their button depends on what is on offer, so it is searched for
  // instead of named.
  static const std::set<int> kSwapped{4, 5, 8, 9, 20, 45, 48, 66};
  return kSwapped.contains(item) ? offerFor(item) : endOf(kUses, item);
}

TEST_F(GuideStepsTest, GoAndUseEndWhereItIsDone) {
  haveEverything();
  const auto& items = *Tables::me->dataItemM;
  for (int item = 0; item < items.Count(); ++item) {
    // No guide belongs to an item whose way is 0.
    if (items[item]._useWay == 0) continue;
    EXPECT_EQ(follow(items[item]._useWay, endOf(item), item), "") << items[item].name;
  }
  for (const TaskList& list : kTaskLists) {
    for (const TaskDataClass& task : serviceTable(list.table)->Table.Rows)
      EXPECT_EQ(follow(task._guideID, endOf(task)), "") << task.des;
  }
}

TEST_F(GuideStepsTest, GoTellsWhatIsMissing) {
  haveNothing();
  for (const TaskList& list : kTaskLists) {
    for (const TaskDataClass& task : serviceTable(list.table)->Table.Rows) {
      const std::string wrong = follow(task._guideID, endOf(task));
      // With empty hands a guide may stop short, but then follow() must have found a dialogue or a
      // way to get the missing item.
      EXPECT_TRUE(wrong.empty() || !told.empty()) << task.des << ": " << wrong;
    }
  }
}

}  // namespace
}  // namespace game
