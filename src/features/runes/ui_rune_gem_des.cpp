/*
 * Shows one gem with its level, gains and sets, and gives the same facts to other panels as text
 * or as filled lines. SetAndOpenGemDesPannel stores the pressed icon and its key, and the buttons
 * and RessetDesc work from these two. The icon's status, "inTeam" or not, decides which buttons
 * appear and whether the panel closes before levelling up.
 */
#include "features/runes/ui_rune_gem_des.h"

#include <algorithm>

#include "data/tables.h"
#include "engine/content/description.h"
#include "features/bag/ui_bag.h"
#include "features/runes/ui_gem_head.h"
#include "features/runes/ui_rune_level_up.h"
#include "features/runes/ui_rune_t_part.h"
#include "rules/gems.h"
#include "ui/filled_list.h"
#include "ui/lg.h"
#include "ui/ui_description.h"
#include "ui/ui_manager.h"

namespace game {

namespace {

constexpr std::string_view kColon = ": ";  ///< between an attribute and its gain
const Color kAwake = Color::hex(0xA5FFA0), kAsleep = Color::hex(0x8FA3BC);

/// "3 Stingray": a set is woken by three, four or five gems, which have it in that order.
std::string setName(int set) {
  const auto& kinds = *Tables::me->dataGemAddSetM;
  for (int kind = 0; kind < kinds.Count(); ++kind) {
    // Level 1 of each kind is enough to look up which sets it has. The place in the list gives the
    // number: index 0 means 3 gems, index 1 means 4.
    const auto sets = gemKeyOf(GetGemAddSetDataGemLvID(kinds, kind, 1)).sets;
    const auto place = std::ranges::find(sets, set);
    // Row 0 stands for no set and may fill places in the list, so it must not match and get a
    // number.
    if (set > 0 && place != sets.end())
      return std::to_string(3 + (place - sets.begin())) + " " + LG::St((*Tables::me->dataSetM)[set].name);
  }
  return LG::St((*Tables::me->dataSetM)[set].name);
}

}  // namespace

BEHAVIOUR(UI_Rune_GemDes) {
  FIELD(setIcon);
  FIELD(tx_gemName);
  FIELD(tx_gemLevel);
  FIELD(attGrid);
  FIELD(setGrid);
  FIELD(btn_Down);
  FIELD(btn_LevelUp);
  FIELD(obj_levelIsFull);
  ACTION(BtnCloseMe);
  ACTION(CallLevelUp);
}

void UI_Rune_GemDes::SetAndOpenGemDesPannel(const Ref<UI_GemHead>& gem) {
  selectGem = gem;
  gemKey = gem->key;
  const GemKey key = gemKeyOf(gemKey);
  const Rune_GemDataClass& row = (*Tables::me->dataGemM)[key.row];
  setIcon->sprite = row.icon;
  tx_gemName->text = LG::St((*Tables::me->dataGemAddSetM)[key.kind].name);
  tx_gemLevel->text =
      LG::St("L_level") + std::to_string(row._level) + " / " + std::to_string(kHighestGemLevel);
  RessetDesc();
  btn_Down->object().setActive(gem->status == "inTeam");
  ShowHideLevelUpBtn(row._level >= kHighestGemLevel);
}

void UI_Rune_GemDes::ShowHideLevelUpBtn(bool isHighest) {
  const bool isOnBoard = selectGem->status == "inTeam";
  const bool isOwned = RunesState::me->dic_GemKey_Exp.contains(gemKey);
  obj_levelIsFull->setActive(isHighest);
  // Only a gem with an entry in dic_GemKey_Exp can rise, as UI_Rune_LevelUp looks its experience
  // up there. Off the board the button also needs an open bag; UI_Bag::me is tested first because
  // it may be null.
  btn_LevelUp->object().setActive(!isHighest && isOwned &&
                                  (isOnBoard || (UI_Bag::me && UI_Bag::me->iAmOpen)));
}

std::string UI_Rune_GemDes::Describe(const std::string& gemKey) {
  const GemKey gem = gemKeyOf(gemKey);
  const AttributeMap& gains = RunesState::me->dataGemDic.at(gem.row);
  const std::string title = LG::St((*Tables::me->dataGemAddSetM)[gem.kind].name) + " " + LG::St("L_level") +
                            std::to_string((*Tables::me->dataGemM)[gem.row]._level);
  std::string text;
  for (const auto& [name, value] : gains) {
    if (value == 0) continue;
    std::string gain = RunesState::me->GetGemDes(name, gains);
    // Relies on GetGemDes putting kColon into its text: without it find gives npos and replace
    // throws.
    text += gain.replace(gain.find(kColon), kColon.size(), LG::St("L_list_colon")) + "<br>";
  }
  for (const int row : gem.sets) {
    const Rune_SetDataClass& set = (*Tables::me->dataSetM)[row];
    if (row > 0) text += "<br><#FFEC4A>" + setName(row) + "<#B5D1FF> " + LG::St(set.description);
  }
  // Still empty when no gain differs from 0 and no set is above row 0; then the description of row
  // 0 stands in.
  if (text.empty()) text = LG::St((*Tables::me->dataSetM)[0].description);  // food for other gems
  return titled(title, text);
}

std::string UI_Rune_GemDes::DescribeSet(int set) {
  return "<b>" + setName(set) + "</b>  " + LG::St((*Tables::me->dataSetM)[set].description);
}

void UI_Rune_GemDes::RessetDesc() {
  const GemKey gem = gemKeyOf(gemKey);
  GemsShow(attGrid, RunesState::me->dataGemDic.at(gem.row));
  std::vector<int> sets(gem.sets.begin(), gem.sets.end());
  // A gem without sets is food, and says so once
  if (std::ranges::all_of(sets, [](int set) { return set == 0; })) sets.resize(1);
  // Null when the icon doesn't sit in a position of the board, as in a list. All lines then get
  // the asleep colour.
  const Ref<UI_Rune_GemFather> place = selectGem->object().getAbove<UI_Rune_GemFather>();
  fillList(setGrid, setGrid->child(0), sets.size(), [&](const Object& line, std::size_t i) {
    const Rune_SetDataClass& set = (*Tables::me->dataSetM)[sets[i]];
    // _awakedSetID is 0 when nothing is awake, so without the test for sets above 0 the line of
    // row 0 would be coloured as awake.
    const Color color = place && sets[i] > 0 && place->_awakedSetID == sets[i] ? kAwake : kAsleep;
    line.find("im_mark")->get<Image>()->sprite = set.icon;
    line.find("im_mark")->get<Image>()->tint = color;
    const Ref<Label> text = line.find("tx_des")->get<Label>();
    text->text = DescribeSet(sets[i]);
    text->color = color;
  });
}

void UI_Rune_GemDes::GemsShow(const Ref<Object>& grid, const AttributeMap& gains) {
  std::vector<std::string> names;
  for (const auto& [name, value] : gains) {
    // Names are gathered before the list is filled, since fillList needs the final count and zero
    // gains take no line.
    if (value != 0) names.push_back(name);
  }
  fillList(grid, grid->child(0), names.size(), [&](const Object& line, std::size_t i) {
    const std::string text = RunesState::me->GetGemDes(names[i], gains);
    // Splits the text at the first kColon: "Armor: 12" has it at 5, so the name is "Armor" and the
    // value starts at 7 with "12".
    const std::size_t end = text.find(kColon);
    line.find("name")->get<Label>()->text = text.substr(0, end);
    line.find("value")->get<Label>()->text = text.substr(end + kColon.size());
  });
}

void UI_Rune_GemDes::BtnCloseMe() {
  UIManager::uiManager->SetClosePannel(object());
}

void UI_Rune_GemDes::CallLevelUp() {
  // Copied before the panel closes, so the call doesn't depend on what closing does to the member.
  // Beside the board, with status "inTeam", the details stay open.
  const std::string key = gemKey;
  if (selectGem->status != "inTeam") BtnCloseMe();
  UI_Rune_LevelUp::me->CallMe(key);
}

}  // namespace game
