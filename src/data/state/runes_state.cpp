/*
 * Turns gem and set rows into maps from translated attribute name to value, adds them up for each
 * rune page, and writes single values as text. `gemAttNamas` runs parallel to `kAttributes`, so an
 * index found in one is used in the other. The names therefore have to be made first, then the gem
 * and set maps, and only then the page totals, which read both maps. Apart from that, a routine
 * reveals freshly forged gems one by one through members that others can watch.
 */
#include "data/state/runes_state.h"

#include "data/save_manager.h"
#include "data/tables.h"
#include "engine/base/log.h"
#include "engine/base/numbers.h"
#include "rules/rune_board.h"
#include "ui/lg.h"

namespace game {

namespace {

enum class Written { Whole, Percent, TwoDecimals };

struct GemAttribute {
  LocalizedString name;
  bool isShare;  ///< of two attributes with one name, the one that adds a share
  // Pointer to the member of `RuneGains` that holds the value, so one loop can read all attributes
  // of a row.
  float RuneGains::*value;
  Written written;
};
using Gains = RuneGains;

// The order is that of `gemAttNamas`; both are read with the same index. Percent values are stored
// as shares, so 0.125 stands for 12.5%.
constexpr std::array<GemAttribute, 17> kAttributes{{
    {LG::L_att_critdmg, false, &Gains::_critDamage_P, Written::Percent},
    {LG::L_att_crit, false, &Gains::_crit_P, Written::Percent},
    {LG::L_att_damagewl, false, &Gains::_damageWL, Written::Whole},
    {LG::L_att_damagewl, true, &Gains::_damageWL_P, Written::Percent},
    {LG::L_att_defenwl, false, &Gains::_defenWL, Written::Whole},
    {LG::L_att_defenwl, true, &Gains::_defenWL_P, Written::Percent},
    {LG::L_att_damageys, false, &Gains::_damageYS, Written::Whole},
    {LG::L_att_damageys, true, &Gains::_damageYS_P, Written::Percent},
    {LG::L_att_defenys, false, &Gains::_defenYS, Written::Whole},
    {LG::L_att_defenys, true, &Gains::_defenYS_P, Written::Percent},
    {LG::L_att_hp, false, &Gains::_hp, Written::Whole},
    {LG::L_att_hp, true, &Gains::_hp_P, Written::Percent},
    {LG::L_att_range, false, &Gains::_range, Written::TwoDecimals},
    {LG::L_att_range, true, &Gains::_range_P, Written::Percent},
    {LG::L_att_ratetimeP, false, &Gains::_rateTime, Written::Percent},
    {LG::L_att_ratetimeP, true, &Gains::_rateTime_P, Written::Percent},
    {LG::L_att_dodge, false, &Gains::_dodge, Written::TwoDecimals},
}};

template <class Row>
OrderedMap<int, AttributeMap> attributesByRow(const TableObject<Row>& table,
                                              const std::vector<std::string>& names) {
  OrderedMap<int, AttributeMap> byRow;
  for (int row = 0; row < table.Count(); ++row) {
    AttributeMap& attributes = byRow[row];
    const RuneGains& gains = table.Table.Rows[std::size_t(row)];
    // Relies on `names` being no longer than `kAttributes`. With names not yet made, each row
    // would get an empty map.
    for (std::size_t i = 0; i < names.size(); ++i) attributes[names[i]] = gains.*kAttributes[i].value;
  }
  return byRow;
}

}  // namespace

void RunesState::AwakeGetGemAttNames() {
  gemAttNamas.clear();
  for (const GemAttribute& attribute : kAttributes) {
    // A plain attribute and its share have one translated name, and the trailing space keeps them
    // apart as keys.
    std::string name = std::string(attribute.name) + (attribute.isShare ? " " : "");
    // The names are map keys, so a repeated one would make two attributes overwrite each other.
    // Spaces are added until the name is unique.
    if (std::ranges::count(gemAttNamas, name)) {
      log::error("Two attributes of runes have the same name in this language: " + name);
      while (std::ranges::count(gemAttNamas, name)) name += " ";
    }
    gemAttNamas.push_back(name);
  }
}

void RunesState::AwakeGemList() {
  dataGemDic = attributesByRow(*Tables::me->dataGemM, gemAttNamas);
}

void RunesState::AwakeSetList() {
  dataSetDic = attributesByRow(*Tables::me->dataSetM, gemAttNamas);
}

// Overwrites values that are already there, so it has to run before the real ones are entered.
void RunesState::AddNullValue(AttributeMap& attributes) const {
  for (const std::string& name : gemAttNamas) attributes[name] = 0;
}

void RunesState::NewGameRune0Set() {
  AddNullValue(dic_RuneID_AllAtt[0] = {});
}

// Goes by the named pages; a page without an entry in `dic_RuneID_Name` isn't worked out.
void RunesState::AwakeGetGemAttAndAllAtt() {
  for (const auto& [page, name] : dic_RuneID_Name) Replace_SetAtt_GemAtt(page);
}

void RunesState::Replace_SetAtt_GemAtt(int page) {
  const RunePageTotals totals =
      runePageTotals(dic_RuneID_Pos[page], dic_RuneID_AwakeSets[page], dataGemDic, dataSetDic);
  dic_RuneID_GemAtt[page] = totals.gems;
  // The old totals are dropped and zeros entered first, so attributes that the page doesn't raise
  // can still be looked up.
  AddNullValue(dic_RuneID_AllAtt[page] = {});
  for (const auto& [attribute, value] : totals.all) dic_RuneID_AllAtt[page][attribute] = value;
}

std::string RunesState::GetGemDes(const std::string& name, const AttributeMap& attributes) const {
  const float value = attributes.at(name);
  // An unknown name gives the index past the end, and `at` below then throws std::out_of_range.
  const auto index = std::size_t(std::ranges::find(gemAttNamas, name) - gemAttNamas.begin());
  const GemAttribute& attribute = kAttributes.at(index);
  // The name that is the key can be in another language by now
  const std::string text = std::string(attribute.name) + ": +";
  switch (attribute.written) {
    case Written::Whole:
      return text + std::to_string(truncated(value));
    case Written::Percent:
      return text + LG::Number(roundTo(value * 100, 1)) + "%";
    case Written::TwoDecimals:
      break;
  }
  return text + LG::Number(roundTo(value, 2));
}

void RunesState::StartMakingDiamond() {
  making_ = SaveManager::me->start(MakingDiamond());
}

Routine RunesState::MakingDiamond() {
  // The list is a member and can change during the wait, hence the index and the size read anew on
  // each pass. Ten gems at 0.13 seconds take 1.3 seconds.
  for (std::size_t i = 0; i < list_CanMakeGemSave.size(); ++i) {
    co_await seconds(_biuldDiaTime);
    makingGem = true;
    makingGemKey = list_CanMakeGemSave[i];
  }
  // Reached only when the run wasn't stopped. An empty list gets here at once, without a wait.
  list_CanMakeGemSave.clear();
  makingEnd = true;
}

// Leaves the list and the flags as they are; listeners of `makingStopped` learn that the reveal
// ended early.
void RunesState::StopMakingDiamond() {
  making_.stop();
  makingStopped();
}

}  // namespace game
