/*
 * Fills a panel with somebody's team: a name, a head and a card per hero with weapon, devices and
 * talent cores. Both CallMe overloads clear the panel through open() first; one then asks the
 * service and shows the answer when it arrives, the other shows a team it is given. Either way
 * ShowRole sorts the heroes and hands them to the cards, which turn keys into table rows and
 * sprites. asked_ ties an answer to the latest request, so one for a player no longer awaited is
 * dropped.
 */
#include "features/rankings/ui_rank_user_content.h"

#include <algorithm>

#include "backend/ask.h"
#include "backend/play_fab_manager.h"
#include "data/state/owned_weapons.h"
#include "data/tables.h"
#include "engine/content/description.h"
#include "engine/text/text_layout.h"
#include "features/weapons/ui_weapon_edit.h"
#include "lobby/lobby_manager.h"
#include "rules/rankings.h"
#include "rules/talents.h"
#include "ui/lg.h"
#include "ui/lookups.h"
#include "ui/ui_description.h"
#include "ui/ui_manager.h"

namespace game {

BEHAVIOUR(UI_ChildRankRole) {
  FIELD(tx_roleLv);
  FIELD(tx_weaLevel);
  FIELD(im_roleIcon);
  FIELD(im_weaIcon);
  FIELD(im_weaQ);
  FIELD(im_tansfer);
  FIELD(talentHeads);
  FIELD(devHeads);
}

BEHAVIOUR(UI_RankUserContent) {
  FIELD(panel);
  FIELD(tx_userName);
  FIELD(tx_count);
  FIELD(im_lordHead);
  FIELD(uI_ChildRankRoles);
  ACTION(BtnCloseMe);
}

namespace {

// The bands are tested from below, so each test names only its upper end: 10 is still white, 11
// gets the next colour, 16 to 19 the one after, and 20 and above that of quality 4.
Color levelColor(int level) {
  constexpr int kHighest = 20;
  if (level <= 1) return Color::bytes(150, 165, 185);
  if (level <= 10) return Lookups::color_white;
  if (level <= 15) return Color::bytes(131, 254, 255);
  return level < kHighest ? Color::bytes(217, 168, 255) : Lookups::QualityColor(4);
}

/// The attributes of a team's devices.
OrderedMap<std::string, AttributeMap> GetDevDic(const calls::PlayerTeam& team) {
  OrderedMap<std::string, AttributeMap> attributes;
  for (const auto& [device, record] : team.devData) attributes[device] = record.attributes;
  return attributes;
}

}  // namespace

void UI_ChildRankRole::SetOneRole(const std::string& key, const calls::FieldedHero& hero,
                                  const calls::PlayerTeam& team) {
  // The key alone gives the row in the hero table and the quality; level, talents and weapon come
  // from the hero's record.
  const int line = KeyStrings::GetTankLine(key);
  im_roleIcon->sprite = Lookups::GetHeroSmallSprite((*Tables::me->dataTankM)[line].headCath);
  // The quality background is the direct parent of the icon, so moving the icon elsewhere in the
  // scene would colour the wrong image or find none.
  im_roleIcon->object().parent()->get<Image>()->sprite =
      Lookups::GetRoleQualityBGSprite(KeyLists::qualityOf(key));
  UIManager::HeroHeadScriptsCanClickDes(im_roleIcon, line, 0);
  tx_roleLv->text = LG::St("L_level") + std::to_string(hero.level);
  im_tansfer->object().setActive(!hero.tansferID.empty());
  if (!hero.tansferID.empty()) im_tansfer->sprite = Lookups::GetTansferImage(hero.tansferID);
  showWeapon(hero.weaponKey, team);
  ShowTalents(talentHeads, hero.talent);
}

// The key's first two numbers are the row in the weapon table and the quality: 12 and 3 show the
// picture of row 12 on "cell quality 3". A key with fewer than two numbers throws at at().
void UI_ChildRankRole::showWeapon(const std::string& key, const calls::PlayerTeam& team) {
  const std::vector<int> rowAndQuality = KeyLists::StringToIntList(key);
  im_weaIcon->sprite = Lookups::GetWeaponSprite((*Tables::me->dataWeaponM)[rowAndQuality.at(0)].headCath);
  im_weaQ->shape = "cell quality " + std::to_string(rowAndQuality.at(1));
  // Cards are used again for other teams, so the level and devices of the earlier one have to go
  // before the early return below.
  tx_weaLevel->text.clear();
  for (const Ref<Object>& head : devHeads) head->setActive(false);
  Button& button = *im_weaQ->object().get<Button>();
  const OwnedWeapon* const owned = team.weaData.find(key);
  button.clickable = owned != nullptr;
  // Without a record of the weapon in the team, its picture and quality stay visible, but there is
  // no level, no device and nothing to press.
  if (!owned) return;

  const AttributeMap weapon = GetDataToSetWeaAtt(*owned);
  const OrderedMap<int, std::string> slots = GetSlotIDSlotKey(*owned);
  const OrderedMap<std::string, AttributeMap> fitted = GetDevDic(team);
  tx_weaLevel->text = LG::St("L_level") + std::to_string(int(weapon.at("level")));
  // The handler runs long after this call, when the team it was given may be gone, so it captures
  // copies and no reference to it.
  button.onClick.set(*this, [key, weapon, fitted, slots] {
    LobbyManager::me->ui_WeaponEdit->CallAndResetWeaponEdit_InputData(key, weapon, fitted, slots);
  });
  SetDevIcon(slots);
}

/// Of the devices in a weapon.
void UI_ChildRankRole::SetDevIcon(const OrderedMap<int, std::string>& slots) {
  for (const auto& [slot, text] : slots) {
    // Only text with a '|' describes a device. For other slots the head stays hidden, as
    // showWeapon left it.
    if (text.find('|') == text.npos) continue;
    // What follows the '=' is parsed. Without one, find gives npos, and adding 1 wraps to 0, so
    // the whole text is taken. If the numbers are 7 and 2, the icon comes from row 7 of the device
    // table and the shape is "cell quality 2".
    const std::vector<int> device = KeyLists::StringToIntList(text.substr(text.find('=') + 1));
    // Slots count from 0 here. One without a head, or a negative one, which becomes a huge index,
    // throws.
    const Ref<Object> head = devHeads.at(std::size_t(slot));
    head->setActive(true);
    head->get<Image>()->shape = "cell quality " + std::to_string(device.at(1));
    head->child("icon")->get<Image>()->sprite =
        Lookups::GetDeviceSprite((*Tables::me->dataDeviceM)[device.at(0)].icon);
  }
}

// The heads set the pace: with four heads and two talents, the first two are filled and the others
// hidden, while talents beyond the last head are ignored.
void UI_ChildRankRole::ShowTalents(const std::vector<Ref<Object>>& heads,
                                   const std::vector<std::string>& talents) {
  for (std::size_t i = 0; i < heads.size(); ++i) {
    Object& head = *heads[i];
    head.setActive(i < talents.size());
    if (i >= talents.size()) continue;
    const FieldedCore core = fieldedCore(talents[i]);
    head.find("head")->get<Image>()->sprite = (*Tables::me->dataTalent)[core.row].icon;
    head.get<Image>()->sprite = Lookups::GetTalentQualityBG(core.quality);
    const Ref<Label> point = head.find("tx_point")->get<Label>();
    point->text = std::to_string(core.level);
    point->color = levelColor(core.level);
    head.get<UI_Description>()->SetTalentDes(core.row, core.level, core.quality, "", {});
  }
}

// Sorts by level, and heroes of equal level keep the order of the map because the sort is stable.
// With a at 5, b at 9 and c at 5, in that order, the result is b, a, c.
std::vector<std::string> UI_RankUserContent::HighestFirst(
    const OrderedMap<std::string, calls::FieldedHero>& heroes) {
  std::vector<std::string> keys;
  for (const auto& [key, hero] : heroes) keys.push_back(key);
  std::ranges::stable_sort(keys, std::ranges::greater(),
                           [&](const auto& key) { return heroes.at(key).level; });
  return keys;
}

SpriteRef UI_RankUserContent::AvatarSprite(int avatar) {
  return Lookups::GetLordHeadSprite("lordHead_" + std::to_string(avatar));
}

// A name that begins with kOtherName is a text key, not something typed. With "|2" at its end, the
// part before the bar is translated and then put into the text "player_name_again_2"; without a
// bar, the translation is the result.
std::string UI_RankUserContent::ShownName(const std::string& userName) {
  if (userName.starts_with(kOtherName)) {
    const std::size_t end = userName.find('|');
    const std::string name = LG::St(userName.substr(0, end));
    if (end == userName.npos) return name;
    return KeyStrings::ReplaceF1(LG::St("player_name_again_" + userName.substr(end + 1)), name);
  }
  const std::string& name = userName.empty() ? PlayFabManager::userName : userName;
  // A name that is only the beginning of the player's ID counts as none. That covers an empty one
  // too, since every string starts with the empty string, so "L_wanjia" is shown while the player
  // has no name.
  const bool isNameless = PlayFabManager::playfabID.starts_with(name);
  return isNameless ? LG::St("L_wanjia") : plainText(name);
}

// Brings the panel up with just the name. Everything else is emptied, so the team shown before
// can't be seen under the new name while an answer is awaited.
void UI_RankUserContent::open(const std::string& userName) {
  UIManager::uiManager->SetOpenPannel_LastSibling(object());
  tx_userName->text = userName;
  tx_count->text.clear();
  im_lordHead->sprite = nullptr;
  for (const Ref<UI_ChildRankRole>& card : uI_ChildRankRoles) card->object().setActive(false);
}

void UI_RankUserContent::CallMe(const std::string& playerID, const std::string& userName) {
  open(userName);
  asked_ = playerID;
  // Asking for A and then for B leaves asked_ at B, so a late answer for A fails the comparison
  // and can't overwrite B's team.
  ask(calls::GetPlayerTeamData{playerID, "rank"}, *this, [this, playerID](const calls::PlayerTeam& team) {
    if (asked_ == playerID) ShowRole(team);
  });
}

void UI_RankUserContent::CallMe(const calls::PlayerTeam& team, const std::string& userName) {
  open(userName);
  // Forgets a request still under way; its answer would otherwise replace the team that is given
  // here.
  asked_.clear();
  ShowRole(team);
}

void UI_RankUserContent::BtnCloseMe() {
  // An answer that arrives after closing then no longer matches and leaves the panel alone.
  asked_.clear();
  UIManager::uiManager->SetClosePannel(object());
}

void UI_RankUserContent::ShowRole(const calls::PlayerTeam& team) {
  const std::vector<std::string> heroes = HighestFirst(team.teamData);
  // Heroes beyond the number of cards are left out, the lowest levels first, while tx_count below
  // still tells the full number. Cards left over were already hidden by open().
  const std::size_t shown = std::min(heroes.size(), uI_ChildRankRoles.size());
  for (std::size_t i = 0; i < shown; ++i) {
    uI_ChildRankRoles[i]->object().setActive(true);
    uI_ChildRankRoles[i]->SetOneRole(heroes[i], team.teamData.at(heroes[i]), team);
  }
  // A hero alone, of somebody who has written about it, leaves room for what was written
  constexpr Vec2 kAll{874, 948}, kOne{666, 300};
  panel->setRectSize(heroes.size() == 1 ? kOne : kAll);
  tx_count->text =
      heroes.size() == 1 ? "" : KeyStrings::ReplaceF1(LG::St("L_rank_teamof"), std::to_string(heroes.size()));
  im_lordHead->sprite = AvatarSprite(team.lordHead);
}

}  // namespace game
