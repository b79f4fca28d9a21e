/*
 * Fills a hero's attribute sheet from one of two sources: in the lobby from the roster level and
 * heroWorth(), in battle from a unit on the field. Both ways end in showValues(), which finds its
 * rows by name, and in SetAllSkillIcon(). After a lobby call frame() repeats it for the same hero,
 * so that upgrades appear and are marked against before_. A battle call ends this until the next
 * lobby call.
 */
#include "ui/ui_tank_att_show.h"

#include <algorithm>

#include "battle/field/battle_placement.h"
#include "battle/units/tank_ai.h"
#include "battle/units/unit_owner.h"
#include "data/state/roster_state.h"
#include "data/tables.h"
#include "engine/anim/tween.h"
#include "engine/content/description.h"
#include "features/roster/ui_team_edit.h"
#include "rules/key_lists.h"
#include "ui/attribute_bars.h"
#include "ui/lg.h"
#include "ui/lookups.h"

namespace game {

// showHeader() and showKind() each fill parts that the other leaves alone, so a sheet has to bind
// those of the way it is used.
BEHAVIOUR(UI_TankAttShow) {
  FIELD(att_roleName).optional();
  FIELD(att_desc).optional();
  FIELD(att_level).optional();
  FIELD(att_place).optional();
  FIELD(att_weaponType).optional();
  FIELD(att_disposition).optional();
  FIELD(Activation2).optional();
  FIELD(im_tansfer).optional();
  FIELD(headIcon).optional();
  FIELD(Activation1).optional();
  FIELD(tx_cost).optional();
  FIELD(skillIcons);
  FIELD(skillLines).optional();
  FIELD(c_att_roleName).optional();
  FIELD(c_att_level).optional();
  FIELD(btn_nickname).optional();
  FIELD(ts_attMode1).optional();
  FIELD(ts_attMode2).optional();
  ACTION(InBattle_ToMode1);
  ACTION(InBattle_ToMode2);
}

namespace {

constexpr int kFramesBetween = 10;  ///< of the lobby, in which a change of the hero may go unseen
const Color color_normal = Color::hex(0xB8B8B8), color_red = Color::hex(0xD98F76),
            color_green = Color::hex(0x75D9A6);
const Color color_slider_light = Color::hex(0x008EA6), color_slider_normal = Color::hex(0x396490);

void SetBattleAttColor(Label& value, const ShownAttribute& attribute) {
  value.color = attribute.change > 0 ? color_green : attribute.change < 0 ? color_red : color_normal;
}

void SetSliderAtt(Slider& bar, const ShownAttribute& attribute) {
  constexpr float kStrong = 0.65f;
  bar.setSilently(shareOfBest(attribute));
  // On a bar from 0 to 1, a share of 0.7 is drawn light and one of 0.5 normal.
  bar.fillColor = bar.value() > kStrong ? color_slider_light : color_slider_normal;
}

}  // namespace

void UI_TankAttShow::frame() {
  if (!followsHero_ || gameClock().frame() % kFramesBetween != 0) return;
  // A hero that isn't in the roster, such as one on offer, keeps the values of the last explicit
  // call.
  if (RosterState::me->dic_chKey_WeaKey.contains(selectChKey)) SetShowTankAtt_Lobby(selectChKey);
}

void UI_TankAttShow::SetShowTankAtt_Lobby(const std::string& chKey) {
  const bool isOffer = UI_TeamEdit::me->selectHeadType == HeadPlace::inStore;
  const int* const known = RosterState::me->dic_ChKey_Level.find(chKey);
  // An offer is shown at level 1 even if the player has the same hero at a higher one; so is a
  // hero without a stored level.
  const int level = isOffer || !known ? 1 : *known;
  // The first number of the key is the hero's row in the table; a key without numbers makes at()
  // throw.
  const int row = KeyLists::StringToIntList(chKey).at(0);
  const TankDataClass hero = (*Tables::me->dataTankM)[row];
  const HeroWorth worth = heroWorth(chKey, level);
  // Compared before selectChKey is overwritten. Another hero starts without earlier values, so its
  // differences from the last one aren't marked as gains or losses.
  if (selectChKey != chKey) before_.clear();
  selectChKey = chKey;
  followsHero_ = true;

  showHeader(hero, row, level);
  showValues(worth.attributes, false);
  SetAllSkillIcon(
      hero, level,
      {&worth.talents, {}, worth._lobby_UpSkillDmg, worth._lobby_UpSkillZY, worth._lobby_upTriSkillPer});
}

void UI_TankAttShow::SetShowTankAtt_Battle(const TankDataClass& tankData, const Ref<TankAI>& tankAI) {
  if (!tankAI) return;
  const TankAI& unit = *tankAI;
  selectChKey = unit.chKey;
  // Keeps frame() from replacing the unit's battle values with those of the lobby.
  followsHero_ = false;
  showKind(unit);
  showValues(shownAttributes(unit, unit._allhp, unit._weaTypeID), true);
  SetAllSkillIcon(tankData, unit._level,
                  {nullptr, tankAI, unit._upSkillDmgPDZBF + unit._upSkillDmgP, unit._upSkillZY, 0});
}

void UI_TankAttShow::showKind(const TankAI& unit) {
  const TankDataClass& row = unit.receivedTankData;
  const std::vector<int> numbers = KeyLists::StringToIntList(unit.chKey);
  // The second number of the key, held within 0 to 4: a 7 becomes 4, and a key with a single
  // number gives 0.
  const int quality = numbers.size() > 1 ? std::clamp(numbers[1], 0, 4) : 0;
  headIcon->sprite = Lookups::GetHeroSmallSprite(row.headCath);
  headIcon->shape = "card quality " + std::to_string(quality);
  Activation2->sprite = Lookups::GetJobSprite(row._idJob);
  Activation2->shape = Activation1->shape = row.camp == Camp::A ? "tile campA" : "tile campB";
  Activation1->sprite = Lookups::GetCampSprite(BattlePlacement::GetCampID(unit._myLine));
  att_level->text = LG::St("L_level") + std::to_string(unit._level);
  tx_cost->text = std::to_string(unit._popCost);
  SetDispositionIcon();
}

void UI_TankAttShow::InBattle_ToMode1() {
  ts_attMode1->setActive(true);
  ts_attMode2->setActive(false);
}

void UI_TankAttShow::InBattle_ToMode2() {
  ts_attMode1->setActive(false);
  ts_attMode2->setActive(true);
}

void UI_TankAttShow::showHeader(const TankDataClass& hero, int tankLine, int level) {
  const std::string* const nickname = RosterState::me->dic_ChKey_NickName.find(selectChKey);
  att_roleName->text = LG::St(hero.name) + (nickname ? "[" + *nickname + "]" : "");
  att_roleName->color = Lookups::QualityColor(KeyLists::qualityOf(selectChKey));
  att_desc->text = LG::St(hero.dingwei);
  att_level->text = LG::St("L_level") + std::to_string(level);
  att_place->text = PlaceName(hero.place);
  att_weaponType->text = GetWeaponTypeName(hero.weaTypeID, tankLine);
  Activation2->sprite = Lookups::GetJobSprite(hero._idJob);
  c_att_roleName->text = att_roleName->text;
  c_att_roleName->color = att_roleName->color;
  c_att_level->text = att_level->text;
  const Object& name = att_roleName->object();
  // Places the nickname button 8 behind the text, but no further than the label reaches: in a
  // label 200 wide, a text of 120 puts it at 128 and one of 260 at 208. The text has to be set
  // before it is measured.
  const float width = std::min(att_roleName->measured().x, name.rectSize().x);
  btn_nickname->setAnchoredPosition(
      {name.anchoredPosition().x + width + 8, btn_nickname->anchoredPosition().y});
  SetDispositionIcon();
}

void UI_TankAttShow::markChange(const Ref<Label>& value, const ShownAttribute& attribute) {
  const float* const before = before_.find(attribute.name);
  // Also removes a mark that the previous hero may have left on this label.
  if (!before) value->color = Color();  // another hero
  if (!before || *before == attribute.value) return;
  // rateTime is better when it falls: from 1.2 to 1.0 turns green, while another attribute going
  // from 100 to 90 turns red.
  const bool isFaster = std::string(attribute.name) == "rateTime" && attribute.value < *before;
  const bool isMore = std::string(attribute.name) != "rateTime" && attribute.value > *before;
  value->color = isFaster || isMore ? color_green : color_red;
  value->object().setLocalScale(Vec3(1.2f));
  tweenScale(value->object(), Vec3(1), 0.25f, Ease::Out);
  later(1.5f, [value] { value->color = Color(); });
}

void UI_TankAttShow::showValues(const std::vector<ShownAttribute>& attributes, bool inBattle) {
  for (const ShownAttribute& attribute : attributes) {
    // An attribute can have a row under either prefix, or under both; a row that the sheet lacks
    // is skipped.
    for (const char* const sheet : {"att_", "c_att_"}) {
      const Ref<Object> row = object().find(std::string(sheet) + attribute.name);
      if (!row) continue;
      const Ref<Label> value = row->child("value")->get<Label>();
      value->text = attribute.text;
      if (inBattle)
        SetBattleAttColor(*value, attribute);
      else
        markChange(value, attribute);
      if (const Ref<Object> bar = row->child("bar")) SetSliderAtt(*bar->get<Slider>(), attribute);
    }
    // Stored after both rows are done. Inside the inner loop, the second row would be compared
    // with the new value and show no change.
    before_[attribute.name] = attribute.value;
  }
}

}  // namespace game
