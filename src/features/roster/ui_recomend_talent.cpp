/*
 * Lists the talents recommended for a hero and how many cores of them the player holds.
 * BtnCallMe() takes the hero's table row from his key, reads the recommended lines from it and
 * hands each to a UI_RecomendChild, which counts the matching cores in TalentsState. HasFor()
 * follows the same path but only answers whether one of those cores is in the bag.
 */
#include "features/roster/ui_recomend_talent.h"

#include <algorithm>

#include "data/state/talents_state.h"
#include "data/tables.h"
#include "engine/content/description.h"
#include "features/talents/core_icon.h"
#include "lobby/lobby_guide_point.h"
#include "rules/key_lists.h"
#include "ui/key_strings.h"
#include "ui/lg.h"
#include "ui/lookups.h"
#include "ui/ui_description.h"

namespace game {

BEHAVIOUR(UI_RecomendChild) {
  FIELD(im_talentIcon);
  FIELD(im_talentQuality);
  FIELD(tx_name);
  FIELD(tx_des);
  FIELD(tx_haveCount);
  FIELD(btn_toGetWay);
}
BEHAVIOUR(UI_RecomendTalent) {
  FIELD(dataRecommend);
  FIELD(tx_title);
  FIELD(rows);
}

void UI_RecomendTalent::BtnCallMe(const std::string& hero) {
  // The first number in the hero's key is his row in the table; a key without numbers makes at()
  // throw.
  const TankDataClass row = (*Tables::me->dataTankM)[KeyLists::StringToIntList(hero).at(0)];
  const std::vector<int> recommendLines = KeyLists::StringToIntList(row.recomLines);
  tx_title->text = KeyStrings::ReplaceF1(LG::St("L_core_suits"), LG::St(row.name));
  for (std::size_t i = 0; i < rows.size(); ++i) {
    // Rows without a recommendation are hidden, and recommendations beyond the last row are not
    // shown.
    rows[i]->object().setActive(i < recommendLines.size());
    if (i >= recommendLines.size()) continue;
    const RecommTalentDataClass& talent = (*dataRecommend)[recommendLines[i]];
    rows[i]->SetMe(talent._talentLine, LG::St(talent.des));
  }
}

bool UI_RecomendTalent::HasFor(const std::string& hero) {
  const TankDataClass row = (*Tables::me->dataTankM)[KeyLists::StringToIntList(hero).at(0)];
  const std::vector<int> recommendLines = KeyLists::StringToIntList(row.recomLines);
  return std::ranges::any_of(TalentsState::me->dic_HaveTalentBook, [&recommendLines](const auto& core) {
    const auto isIt = [&](int line) {
      return (*me->dataRecommend)[line]._talentLine == std::stoi(core.first);
    };
    // An entry alone is not enough, because its count may be zero.
    return core.second > 0 && std::ranges::any_of(recommendLines, isIt);
  });
}

void UI_RecomendChild::SetTalentCountAndQuality(int talentLine) {
  _haveCount = 0;
  _haveMaxQuality = 2;
  for (const auto& [key, count] : TalentsState::me->dic_HaveTalentBook) {
    const int quality = GetTalentQuality(key);
    if (std::stoi(key) != talentLine || quality < _haveMaxQuality) continue;
    // A better quality starts the count anew, an equal one adds to it. Entries of 2 cores at
    // quality 3, 1 at quality 4 and 5 at quality 4 give quality 4 and a count of 6. Qualities
    // below 2 are passed over, and without a match the row shows quality 2 and "x0".
    if (quality > _haveMaxQuality) _haveCount = 0;
    _haveMaxQuality = quality;
    _haveCount += count;
  }
}

void UI_RecomendChild::SetMe(int talentLine, const std::string& des) {
  const TalentDataClass& talent = (*Tables::me->dataTalent)[talentLine];
  SetTalentCountAndQuality(talentLine);
  im_talentIcon->sprite = talent.icon;
  im_talentQuality->sprite = Lookups::GetTalentQualityBG(_haveMaxQuality);
  tx_name->text = LG::St(talent.name);
  tx_des->text = des;
  tx_haveCount->text = "x" + std::to_string(_haveCount);
  UI_Description& description = *im_talentQuality->object().get<UI_Description>();
  description.SetTalentDes(talentLine, 1, _haveMaxQuality, "", nullptr);
  constexpr int kOfTypes = 50;  // the guides of the first two types lead elsewhere
  // Type 3 leads to guide 53, while types 0 and 1 share kToCoreBoxes.
  const int guide = talent._typeID > 1 ? kOfTypes + talent._typeID : kToCoreBoxes;
  btn_toGetWay->onClick.set(*this, [guide] { LobbyGuidePoint::me->ShowGuide(guide); });
}

}  // namespace game
