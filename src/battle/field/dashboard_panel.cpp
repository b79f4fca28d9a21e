// The three best, on the small panel.
#include <algorithm>

#include "battle/field/battle_money.h"
#include "battle/field/battle_placement.h"
#include "battle/field/dashboard.h"
#include "data/state/levels_state.h"
#include "data/tables.h"
#include "engine/io/stores.h"
#include "ui/key_strings.h"
#include "ui/lg.h"
#include "ui/lookups.h"

namespace game {

BEHAVIOUR(Dashboard) {
  FIELD(panel);
  FIELD(btn_on);
  FIELD(tx_typeName);
  FIELD(tx_name);
  FIELD(tx_level);
  FIELD(tx_vaule);
  FIELD(im_head);
  ACTION(BtnONDashBoard);
  ACTION(BtnOFFDashBoard);
  ACTION(BtnPage_Previous);
  ACTION(BtnPage_Next);
}

namespace {

constexpr const char* kSavedSwitch = "BattleDashbord";
// At 60 frames a second the panel is refreshed about 7 times a second.
constexpr int kEvery = 8;  ///< frames

struct Page {
  const Dashboard::Tally* tally;
  const char* name;
  Color values;
};
const Color co_red = Color::bytes(251, 38, 38), co_blue = Color::bytes(94, 196, 255),
            co_green = Color::bytes(130, 236, 130);
// _typeID is an index into this list. The pointers lead to the live tallies, so a refresh needs no
// copying; kills are counted but have no page here.
const Page kPages[] = {{&Dashboard::dicStatData_chKey_Damage, "L_shanghai", co_red},
                       {&Dashboard::dicStatData_chKey_Bear, "L_cengshou", co_blue},
                       {&Dashboard::dicStatData_chKey_Heal, "L_zhiliao", co_green}};
constexpr int kPageCount = int(std::size(kPages));

}  // namespace

void Dashboard::started() {
  panel->setActive(false);
  StartOnOff();
}

// The cases go by rank. A saved "ON" opens the panel in whatever level; otherwise the button is
// hidden until "1|5" is in dic_levelOpen; after that, level "1|12" opens the panel even if "OFF"
// was saved.
void Dashboard::StartOnOff() {
  const LevelsState& save = *LevelsState::me;
  if (world().stores().preferences.get<std::string>(kSavedSwitch) == "ON") return BtnONDashBoard();
  if (!save.dic_levelOpen.contains("1|5")) {
    btn_on->object().setActive(false);
    return BtnOFFDashBoard();
  }
  if (save._getLevelID == "1|12") BtnONDashBoard();
}

void Dashboard::BtnONDashBoard() {
  if (iAmON) return BtnOFFDashBoard();
  turn(true);
  // Fills the panel at once instead of at the next refresh.
  ShowDashbord();
}

void Dashboard::BtnOFFDashBoard() {
  turn(false);
}

void Dashboard::turn(bool on) {
  iAmON = on;
  // Saved at every switch, those made by StartOnOff included.
  world().stores().preferences.set(kSavedSwitch, on ? "ON" : "OFF");
  panel->setActive(on);
  btn_on->object().get<Image>()->shape = on ? "button secondary on" : "button secondary";
}

void Dashboard::BtnPage_Previous() {
  // Adding kPageCount - 1 steps back without going below zero, where % would give a negative
  // index: from page 0, (0 + 2) % 3 is 2.
  turnPage(_typeID + kPageCount - 1);
}

void Dashboard::BtnPage_Next() {
  turnPage(_typeID + 1);
}

void Dashboard::turnPage(int to) {
  _typeID = to % kPageCount;
  ShowDashbord();
}

void Dashboard::frame() {
  if (iAmON && ++frames_ % kEvery == 0) ShowDashbord();
}

void Dashboard::ShowDashbord() {
  const Page& page = kPages[_typeID];
  tx_typeName->text = page.name;
  // Must come before the loop, which reads the ranks that this fills.
  GetThreeDic(*page.tally);
  for (std::size_t i = 0; i < kRanks; ++i) {
    ShowHead_Level_Name(i);
    tx_vaule[i]->text = ranks_[i].chkey.empty() ? "" : BattleMoney::ToThousand(ranks_[i]._vauleRank);
    tx_vaule[i]->color = page.values;
  }
}

// Keeps a falling list of at most kRanks entries, putting each hero before the first value that
// isn't greater. From A 50, B 80, C 80, D 20 it makes A; B A; C B A; and D is cut off again. On a
// tie the later one in the tally thus ranks higher. Ranks left over are emptied.
void Dashboard::GetThreeDic(const Tally& tally) {
  std::vector<std::pair<int, std::string>> best;
  for (const auto& [hero, value] : tally) {
    if (hero.empty() || value <= 0) continue;
    const auto worse = [value](const auto& other) { return other.first <= value; };
    best.emplace(std::ranges::find_if(best, worse), value, hero);
    best.resize(std::min(best.size(), kRanks));
  }
  for (std::size_t i = 0; i < kRanks; ++i) {
    ranks_[i]._vauleRank = i < best.size() ? best[i].first : 0;
    ranks_[i].chkey = i < best.size() ? best[i].second : "";
  }
}

SpriteRef Dashboard::GetHeadSprite(const std::string& chKey) {
  return Lookups::GetHeroSmallSprite((*Tables::me->dataTankM)[KeyStrings::GetTankLine(chKey)].headCath);
}

std::string Dashboard::ShowLevel(const std::string& chKey) {
  return LG::St("L_level") + std::to_string(BattlePlacement::GetChKeyLevel(chKey));
}

void Dashboard::ShowHead_Level_Name(std::size_t rank) {
  Rank& is = ranks_[rank];
  im_head[rank]->object().setActive(!is.chkey.empty());
  // Sprite, level and name are looked up only when another hero takes the rank; the value is
  // written by ShowDashbord at every refresh.
  if (is.chkey == is.save_chkey) return;
  is.save_chkey = is.chkey;
  if (is.chkey.empty()) {
    tx_level[rank]->text = tx_name[rank]->text = "";
    return;
  }
  im_head[rank]->sprite = GetHeadSprite(is.chkey);
  tx_level[rank]->text = ShowLevel(is.chkey);
  tx_name[rank]->text = BattlePlacement::GetChName(is.chkey, -1);
}

}  // namespace game
