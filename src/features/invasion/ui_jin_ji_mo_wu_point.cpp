/*
 * Turns one invader's record into its marker on the map. ResetMe keeps a copy of the record and
 * fills the widgets from it, and BtnSet then places the marker for the zoom of the map. The place
 * depends on the minutes in the record, so ResetMe has to come before BtnSet. UI_JinJiPane reads
 * the finished texts, the sorted hunters and the deadbox from here instead of working them out
 * again.
 */
#include "features/invasion/ui_jin_ji_mo_wu_point.h"

#include <algorithm>
#include <nlohmann/json.hpp>

#include "data/strict_reader.h"
#include "data/tables.h"
#include "engine/anim/tween.h"
#include "engine/base/numbers.h"
#include "engine/content/description.h"
#include "features/invasion/ui_jin_ji_mo_wu.h"
#include "features/rankings/ui_rank_user_content.h"
#include "rules/invasion.h"
#include "ui/item_cell.h"
#include "ui/key_strings.h"
#include "ui/lg.h"
#include "ui/lookups.h"

namespace game {

namespace {

constexpr float kUnit = 12;                ///< in canvas units
// The way is measured against fourteen days, 20160 minutes. The share isn't clamped, so an invader
// with more time left lands farther out still.
constexpr float kFarthest = 14 * 24 * 60;  ///< minutes
constexpr float kUsualHead = 90, kGreatHead = 114;

/// By quality; the fill of the bar and the frame.
constexpr std::pair<std::uint32_t, const char*> kLooks[] = {{0x3E96FF, "cell quality 2"},
                                                            {0x3E96FF, "cell quality 2"},
                                                            {0xE858FD, "cell quality 3"},
                                                            {0xFF7B3A, "cell quality 4"},
                                                            {0xCF0505, "cell quality 4"}};

/// Of a JSON text that a document holds.
template <class Value>
Value valueIn(const std::string& text) {
  // An empty text and "0" both give an empty value. The first can't be parsed, and the second is a
  // number where an object is expected.
  Value value{};
  if (text.empty() || text == "0") return value;
  StrictReader reader;
  kindOf<Value>().read(Json::parse(text), &value, reader);
  return value;
}

}  // namespace

BEHAVIOUR(UI_JinJiMoWuPoint) {
  FIELD(im_mosterHead);
  FIELD(im_quality);
  FIELD(frame);
  FIELD(tx_level);
  FIELD(tx_myPointID);
  FIELD(tx_remainHP);
  FIELD(slider_hp);
  FIELD(obj_rankTop);
  FIELD(tx_rankTop_Per);
  FIELD(tx_rankTop_Name);
}

// A great invader gets 4 whatever its level. Otherwise 29 gives 1, 30 gives 2, 59 gives 2 and 60
// gives 3. The result indexes kLooks directly, which is why that table has a row 0.
int GetQualitySp(int point, int level) {
  return B_isBigMonster(point) ? 4 : level < 30 ? 1 : level < 60 ? 2 : 3;
}

void UI_JinJiMoWuPoint::ResetMe(const calls::InvaderRecord& data) {
  myData = data;
  const int quality = GetQualitySp(data._point, data._level);
  const float size = quality == 4 ? kGreatHead : kUsualHead;
  object().setRectSize({size, size});
  frame->shape = kLooks[quality].second;
  im_quality->sprite = Lookups::GetJinjiMoWuSprite(quality);
  im_mosterHead->sprite = Lookups::GetMonsterSprite((*Tables::me->dataEnemyM)[data._headID].icon);
  slider_hp->fillColor = Color::hex(kLooks[quality].first);
  // The floor of 1 keeps a record without health from dividing by zero.
  slider_hp->set(float(data._remainHp) / float(std::max(1, data._allHp)));
  tx_remainHP->text = groupedDigits(std::to_string(data._remainHp));
  tx_level->text = LG::St("L_level") + std::to_string(data._level);
  tx_myPointID->text = std::to_string(data._point);
  // Must come before ShowRankTopName, which takes the first of the sorted hunters.
  SetRankData(data.rank);
  deadbox = valueIn<OrderedMap<int, int>>(data.deadbox);
  ShowRankTopName();
}

void UI_JinJiMoWuPoint::SetRankData(const std::string& rank) {
  rank_userIDs.clear();
  for (const auto& [id, hunter] : valueIn<OrderedMap<std::string, calls::InvaderHunter>>(rank)) {
    rank_userIDs.emplace_back(id, hunter);
  }
  // Hunters with equal damage keep the order in which the map gave them.
  std::ranges::stable_sort(rank_userIDs, std::greater(),
                           [](const auto& hunter) { return hunter.second.allDamage; });
}

/// Who has hit it most.
void UI_JinJiMoWuPoint::ShowRankTopName() {
  obj_rankTop->setActive(!rank_userIDs.empty());
  if (rank_userIDs.empty()) return;
  const calls::InvaderHunter& first = rank_userIDs.front().second;
  tx_rankTop_Per->text = percentOf(first.allDamage);
  tx_rankTop_Name->text = UI_RankUserContent::ShownName(first.username);
  constexpr float kBeside = 72, kWidest = 224;  // a longer name gets smaller letters
  obj_rankTop->setRectSize({std::min(kBeside + tx_rankTop_Name->measured().x, kWidest), 28});
}

void UI_JinJiMoWuPoint::BtnSet(int size) {
  _size = size;
  SetPosition();
}

void UI_JinJiMoWuPoint::SetPosition() {
  // Only the direction from the parent to the base is used; the floor of 1 covers a parent that
  // stands on the base. Sizes are negative, so the marker moves away from the base: with 10080
  // minutes left the share is 0.5, and size -12 gives 0.5 * -12 * 12 = -72 units. At -24 it is
  // -144.
  const Vec2 way = Vec2(UI_JinJiMoWu::me->homePoint->position()) - Vec2(object().parent()->position());
  const float share = float(myData._remainMinutes) / kFarthest;
  object().setAnchoredPosition(way / std::max(1.f, std::hypot(way.x, way.y)) * share * float(_size) * kUnit);
}

std::string UI_JinJiMoWuPoint::GetTip() const {
  const std::string tip = KeyStrings::ReplaceF1(LG::St("L_jinji_kechfyz"), groupedDigits(myData._damage));
  if (!B_isBigMonster(myData._point)) return tip;
  return tip + ' ' + KeyStrings::ReplaceF1(LG::St("L_jinji_cgjitf1"), std::to_string(kSlayerDiamonds));
}

std::string UI_JinJiMoWuPoint::percentOf(int damage) const {
  // 375 of 1000 is 37.5 and becomes "38%".
  return std::to_string(roundHalfEven(float(damage) / float(std::max(1, myData._allHp)) * 100)) + '%';
}

void UI_JinJiMoWuPoint::pointerEntered(const Pointer&) {
  constexpr float kGrown = 1.06f;
  // Raises the parent above its siblings, so that neighbours don't cover the grown marker. It
  // stays on top after the pointer has left.
  object().parent()->setLastSibling();
  tweenScale(object(), Vec3(kGrown), 0.1f);
}

void UI_JinJiMoWuPoint::pointerLeft(const Pointer&) {
  tweenScale(object(), Vec3(1), 0.1f);
}

}  // namespace game
