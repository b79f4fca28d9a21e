// Whatever the game service gives, it gives once: when its answer is lost, when the player presses again, and
// after a restart. And what it answers, which the player is shown, is what came.
#include <nlohmann/json.hpp>

#include "backend/calls/days.h"
#include "backend/calls/forge.h"
#include "backend/calls/gems.h"
#include "backend/calls/hero_store.h"
#include "backend/calls/heroes.h"
#include "backend/calls/invasion.h"
#include "backend/calls/items.h"
#include "backend/calls/levels.h"
#include "backend/calls/season.h"
#include "backend/calls/store.h"
#include "backend/calls/talent_boxes.h"
#include "backend/calls/talents.h"
#include "backend/calls/workshop.h"
#include "engine/io/stores.h"
#include "engine/scene/object.h"
#include "rules/invasion.h"
#include "rules/item_rows.h"
#include "service/belongings.h"
#include "service/grants.h"
#include "service/letters.h"
#include "service/local_cloud.h"
#include "service/new_players.h"
#include "service/tables.h"
#include "support/world_test.h"

namespace game {
namespace {

// The player's invasion and the clock of the fixture both use this number and have to agree, or
// the campaign would not be over when its reward is asked for.
constexpr int kCampaign = 60;

/// A player for whom everything is ready.
Account playerWhoWaits() {
  // The times below count from the game clock, so the fixture must have set it before this is
  // called.
  const DateTime now = gameClock().utcNow();
  Account player = sampleAccount();
  for (int item = 1; item < 87; ++item) player.items[item] = 50;
  // Has to follow the loop above, which would otherwise set 48 back to 50.
  for (const int money : {kGold, kDiamonds, kSeasonPearls, 48}) player.items[money] = 100'000;
  for (int level = 0; level < 40; ++level) {
    for (const char* difficulty : {"1|", "2|", "3|"})
      player.levelStars[difficulty + std::to_string(level)] = 3;
  }
  player.levelStars["1|20000"] = 3;
  // The numbers of the open battles and their levels are the ones that the calls SaveLevelOpen,
  // SaveLevelChongTu and SaveLevelPata name in gifts(). Change them together.
  player.battleLog = {.last = 3, .open = {{1, "1|39"}, {2, "0|0"}, {3, "1|20001"}}};
  player.uses = {{"useMoney", 8}, {"buildCount", 8}};
  player.savedTime = now.plusSeconds(-3600).text();
  player.signInDays = {.claimed = 6, .canGet = true};
  player.season.last = {.floors = 40, .place = 3, .diamonds = 300, .newDevices = 2};
  player.shopping.began = now.plusSeconds(-86'400).text();
  // Row 3 is the one that BuyRandomStoreItem asks for.
  player.shopping.randomShop = {.since = now.text(), .rows = {3, 4}};
  player.shopping.cards[0].until = now.plusSeconds(86'400).text();
  player.shopping.giftBoxes = {.opened = 4, .since = now.text()};
  player.talentBoxes.opened["freeQ1"] = now.plusSeconds(-86'400).text();
  // BuyRole names this offer by its row, quality and disposition, "2|1|0", and takes its weapon
  // line from the same row of the table.
  player.heroStore.offers = {{.row = 2, .quality = 1, .disposition = 0, .item = 50}};
  player.forge.weapon[0] = {.status = ForgeStatus::over, .overKey = "14|2", .weapon = newWeapon(14, 2)};
  player.forge.device[0] = {.status = ForgeStatus::over, .overKey = "31"};
  player.forge.madeGems = {freeGemKey(player, 1, 2), freeGemKey(player, 4, 1)};
  // DeviceSynthetic uses up five devices of the same row.
  for (int device = 0; device < 5; ++device) addDevice(player, 1);
  player.heroes.at("21|0|9").classChange = "At2";
  deliverLetter(player, "mail_welcome", "welcome");
  player.bestResults = {{"hunt 1", 150}};
  player.invasion = {.campaign = kCampaign, .strength = 30};
  // Every invader has taken a hit as large as its health, so the whole campaign is beaten. The
  // strength must be the 30 from above, or the healths would differ.
  for (const Invader& invader : makeCampaign(kCampaign, 30).invaders)
    player.invasion.hits.push_back({invader.point, invader.health, campaignBegin(kCampaign).text()});
  return player;
}

// Each press makes a new CloudCall, as when the player presses the button again. Sending one
// CloudCall twice is something else: the same request, repeated.
struct Gift {
  std::function<CloudCall()> press;
  std::string name;
};
template <class Call>
Gift gift(const Call& call) {
  // The record is captured by value, since the caller passes a temporary that is gone when press
  // is called. The name holds function and arguments, which tells calls to the same function apart
  // in a failure.
  return {[call] { return CloudCall(call); },
          CloudCall(call).function() + ' ' + CloudCall(call).arguments().dump()};
}

// Takes keys of mails and devices from the player, so it needs one from playerWhoWaits(). With
// fewer than five devices of row 1, same.at() throws.
std::vector<Gift> gifts(const Account& player) {
  const std::string firstDevice = player.devices.begin()->first;
  const std::string weaponOfHero = std::to_string((*serviceTable(&Tables::dataTankM))[2].weaponLine);
  CloudList same;
  for (const auto& [key, device] : player.devices) {
    if (key.find("|1|") != key.npos) same.push_back(key);
  }
  return {
      gift(calls::GetDailyPackage{}),
      gift(calls::MailItemTake{player.mails.begin()->first}),
      gift(calls::GetLevelStarReward{"1", "3"}),
      gift(calls::GetLevelStageReward{"3"}),
      gift(calls::OverTaskMain{"1", "main"}),
      gift(calls::GetAllAutoItem{}),
      gift(calls::GetVIPCardItems{}),
      gift(calls::SeasonOverGetAndReturnItem{}),
      gift(calls::GetJinJiEndReward{}),
      gift(calls::JinJiGetMonsterDeadBoxReward{}),
      gift(calls::GMGetGiftPackage{"salt@gift"}),
      gift(calls::BuyADBox{"ADBox_1"}),
      gift(calls::OpenBox{"21"}),
      gift(calls::OpenBox{"79"}),
      gift(calls::OpenBox{"999"}),
      gift(calls::BuyRandomStoreItem{{"3", "1"}}),
      gift(calls::BuyDiamondStoreItem{{"3", "3"}}),
      gift(calls::BuySeasonStoreItem{{"0", "1"}}),
      gift(calls::BuyTalentChipStoreItem{{"8", "2"}}),
      gift(calls::MoneyBuyDiamond{{"0", "1"}}),
      gift(calls::MoneyBuyPack{{"0", "1"}}),
      gift(calls::MoneyBuyPack{{"18", "1"}}),
      gift(calls::MoneyBuyPack{{"41", "1"}}),
      gift(calls::BuyVIPCard{{"1", "1"}}),
      gift(calls::BuyTalentBox{"freeQ1", "1"}),
      gift(calls::BuyTalentBox{"key5", "5"}),
      gift(calls::BuyRole{"2|1|0|77", weaponOfHero + "|0|77"}),
      gift(calls::BuyJinJiCount{}),
      gift(calls::TakeBuildItem{"weapon", "0"}),
      gift(calls::TakeBuildItem{"device", "0"}),
      gift(calls::GetAllMakedGems{}),
      gift(calls::DeviceSynthetic{same.at(0), same.at(1), same.at(2), same.at(3), same.at(4)}),
      gift(calls::WeaponBreakMore{{"2"}}),
      gift(calls::DeviceBreakMore{{"1"}}),
      gift(calls::DeviceBreakOrReset{firstDevice, "true"}),
      gift(calls::TalentSynthetic{"0|2", "0|2", "9|2"}),
      gift(calls::TansferReset{"21|0|9"}),
      gift(calls::TalentDeportation{"21|0|9", "0"}),
      gift(calls::SaveLevelOpen{1, "1|39", 3}),
      gift(calls::SaveLevelChongTu{2, "0|0"}),
      gift(calls::SaveLevelPata{.rc_battle = 3, .rc_saveLevel = "1|20001", .rc_saoDang = "0"}),
      gift(calls::SaveLevelPata{.rc_saveLevel = "1|20000", .rc_saoDang = "2"}),
  };
}

/// How many there are of each thing, by its name.
using Wealth = std::map<std::string, int>;

// Items go by their bare number and the other kinds by a prefix, so that keys of different kinds
// can't collide. toldIn() must use the same names, because the two maps are compared.
Wealth wealthOf(const Account& player) {
  Wealth wealth;
  for (const auto& [item, count] : player.items) wealth[std::to_string(item)] = count;
  for (const auto& [core, owned] : player.talentBooks) wealth["core " + core] = owned.count;
  for (const auto& [key, weapon] : player.weapons) {
    if (weapon.hero.empty()) wealth["weapon " + key] = 1;  // else it belongs to the hero
  }
  for (const auto& [key, device] : player.devices) wealth["device " + key] = 1;
  for (const auto& [key, gem] : player.gems) wealth["gem " + key] = 1;
  for (const auto& [key, hero] : player.heroes) wealth["hero " + key] = 1;
  return wealth;
}
/// What came, or else what went.
Wealth gained(const Account& before, const Account& after) {
  // Starts with everything there is afterwards and takes off what was there before: 50 and then 53
  // leaves 3. A thing that is gone altogether gets a negative count here and is dropped below.
  Wealth gain = wealthOf(after);
  for (const auto& [thing, count] : wealthOf(before)) gain[thing] -= count;
  // Walks over a copy, because erasing from the map that is being walked would invalidate the
  // iterator.
  for (const auto& [thing, count] : Wealth(gain)) {
    if (count <= 0) gain.erase(thing);
  }
  return gain;
}

/// What an answer tells the player, in the same words.
Wealth toldIn(const Json& answer) {
  Wealth told;
  // Some answers carry the rewards under "given", beside other data, and some are the rewards
  // themselves.
  const Json& rewards = answer.contains("given") ? answer["given"] : answer;
  for (const auto& [item, count] : rewards["items"].items()) told[item] = count;
  for (const auto& [list, kind] :
       {std::pair{"weapons", "weapon "}, std::pair{"devices", "device "}, std::pair{"cores", "core "},
        std::pair{"gems", "gem "}, std::pair{"heroes", "hero "}}) {
    // Counted up and not set to 1, since a key may be listed more than once. A missing list counts
    // as empty.
    for (const Json& key : rewards.value(list, Json::array())) ++told[kind + key.get<std::string>()];
  }
  return told;
}

class GivenOnceTest : public WorldTest {
 protected:
  GivenOnceTest() : WorldTest({.bundleFolders = {"assets/bundles"}}) {
    world.clock.setWallClock(campaignBegin(kCampaign).plusSeconds(12 * 86'400.0));  // it is over
  }

  /// Nothing when the answer was lost.
  std::optional<CloudReply> send(const CloudCall& call) {
    // The callbacks write to these locals, so the function may not return before one of them was
    // called; the loop sees to that.
    std::optional<CloudReply> reply;
    bool isOver = false;
    cloud->call(
        call, owner,
        [&](const CloudReply& heard) {
          reply = heard;
          isOver = true;
        },
        [&](const std::string&) { isOver = true; });
    while (!isOver) {
      world.frame();
      cloud->frame();
    }
    return reply;
  }

  // Optional so that the test can replace the service by a new one, which then has just the saved
  // account to go by.
  std::optional<LocalCloud> cloud{std::in_place};
  Ref<Object> owner = world.create("panel");
};

// Each gift starts from the same account, so none depends on those before it. First the same call
// is sent twice, the first time with its answer lost; then the button is pressed anew, before and
// after a restart.
TEST_F(GivenOnceTest, WhateverFails) {
  const Account before = playerWhoWaits();
  for (const Gift& gift : gifts(before)) {
    SCOPED_TRACE(gift.name);
    cloud->setAccount(before);
    const CloudCall call = gift.press();
    // The service does its work and just the answer is lost, for one call; the next one gets
    // through.
    cloud->troubles[call.function()] = {.drops = true, .calls = 1};
    EXPECT_FALSE(send(call));
    const Account after = cloud->account();
    // The very same call again: it must get its answer without a second gift.
    const std::optional<CloudReply> reply = send(call);
    ASSERT_TRUE(reply);
    EXPECT_EQ(reply->refusal, "");
    EXPECT_EQ(cloud->account(), after) << "sent again, and given again";
    // Without this, a call that does nothing at all would pass the comparison above.
    EXPECT_NE(after, before);
    const Json& answer = *reply->answer;
    if (answer.contains("items") || answer.contains("given")) {
      Wealth told = toldIn(answer);
      // gained() sees the balance: 100 paid and 30 given is a loss and is left out there, though
      // the answer tells of the 30.
      if (after.items.at(kDiamonds) < before.items.at(kDiamonds)) told.erase("20");  // less than the price
      EXPECT_EQ(gained(before, after), told);
    }

    for (const bool isAnew : {false, true}) {
      // The old service is destroyed before the new one is made, and the account is read after
      // that, so that it is the one which was loaded.
      if (isAnew) cloud.emplace();
      const Account now = cloud->account();
      // The reply doesn't matter, be it a refusal or an answer; what counts is the account.
      send(gift.press());
      // With the arguments swapped, gained() tells what was lost. A new press may bring something
      // if it took something else in exchange, as a purchase does, but nothing for free.
      const bool isPaid = !gained(cloud->account(), now).empty();
      EXPECT_TRUE(isPaid || gained(now, cloud->account()).empty())
          << (isAnew ? "given after a restart" : "given to whoever presses twice");
    }
  }
}

}  // namespace
}  // namespace game
