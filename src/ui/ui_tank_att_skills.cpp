// Skills, place, weapons and disposition on the sheet of a hero.
#include <algorithm>

#include "data/state/roster_state.h"
#include "data/tables.h"
#include "engine/base/log.h"
#include "ui/lg.h"
#include "ui/skill_cards.h"
#include "ui/ui_description.h"
#include "ui/ui_manager.h"
#include "ui/ui_tank_att_show.h"

namespace game {

namespace {

constexpr int kOnlyMelee = 33, kOnlyRanged = 34;  ///< heroes who take any weapon of a kind
constexpr const char* kDispositions[] = {"yonggan", "jianren", "jinshen", "ziwo"};

// A number outside 0 to 2 gets the last name: 3, -1 and 7 give "ziwo", so the array isn't read
// past its ends.
const char* dispositionName(int disposition) {
  return kDispositions[disposition >= 0 && disposition < 3 ? disposition : 3];
}

/// Lines are as high as their number allows, for texts that can be read.
void shareRoom(const std::vector<Ref<Object>>& lines) {
  // The room is divided by the lines that are shown, but at least by two: four get 67.5 each,
  // three get 90, and a single one gets 135 instead of the whole 270. With none shown this also
  // avoids a division by zero.
  constexpr float kRoom = 270;
  const auto shown = std::ranges::count_if(lines, [](const Ref<Object>& line) { return line->activeSelf(); });
  for (const Ref<Object>& line : lines)
    line->setRectSize({line->rectSize().x, kRoom / std::max(2.f, float(shown))});
}

/// Four cards get smaller, so that they have room where three usually stand.
void fitCards(const std::vector<Ref<Object>>& cards) {
  // The scale is set on the parent of the first card and so reaches its siblings. front() needs a
  // list that isn't empty.
  constexpr float kFour = 0.745f;
  const bool isFour = std::ranges::all_of(cards, [](const Ref<Object>& card) { return card->activeSelf(); });
  cards.front()->parent()->setLocalScale(Vec3(isFour ? kFour : 1));
}

}  // namespace

// A hero whose change has a list takes his skills from there. Where that list is empty, the error
// is logged and his own `triggers` are shown instead, as for an unchanged hero.
void UI_TankAttShow::SetAllSkillIcon(const TankDataClass& hero, int level, const SkillBonuses& bonuses) {
  std::vector<std::string> ids;
  const std::string* const change = RosterState::me->dic_ChKey_tansfer.find(selectChKey);
  if (change) ids = RosterState::me->GetTansferList(selectChKey, *change);
  const bool isChanged = !ids.empty();
  if (change && !isChanged) log::error("该角色转职过，但该角色对应转职表格中无数据");
  if (!isChanged) {
    for (const int line : hero.triggers) ids.push_back(std::to_string(line));
  }

  // The loop walks over the slots and not over the ids: a slot without an id counts as "0" and is
  // switched off, which removes what an earlier hero left in it.
  for (std::size_t i = 0; i < skillIcons.size(); ++i) {
    std::string id = i < ids.size() ? ids[i] : "0";
    // Spaces go first, or " 0" would be shown and " =12" wouldn't be known by its sign.
    std::erase(id, ' ');
    skillIcons[i]->setActive(!id.empty() && id != "0");
    if (i < skillLines.size()) skillLines[i]->setActive(skillIcons[i]->activeSelf());
    if (!skillIcons[i]->activeSelf()) continue;
    const bool isOwn = id.starts_with('=');  // one that the hero had before the change
    if (isOwn) id.erase(0, 1);
    // After a change "12" is row 12 of dataSkillTriggerTansfer, but "=12" is row 12 of
    // dataSkillTriggerM. std::stoi throws on what doesn't begin with a number, so the sign must be
    // gone by now.
    const auto& table =
        isChanged && !isOwn ? Tables::me->dataSkillTriggerTansfer : Tables::me->dataSkillTriggerM;
    SetSkillIcon(*skillIcons[i], (*table)[std::stoi(id)], level, bonuses);
    if (i < skillLines.size()) SetSkillIcon(*skillLines[i], (*table)[std::stoi(id)], level, bonuses);
  }
  if (skillLines.empty()) return;
  shareRoom(skillLines);
  fitCards(skillIcons);
}

void UI_TankAttShow::SetSkillIcon(const Object& icon, const SkillTriggerDataClass& skill, int level,
                                  const SkillBonuses& bonuses) {
  showSkill(icon, skill,
            UIManager::GetFixedSkillDes(LG::St(skill.description), skill, level, bonuses.talents,
                                        bonuses.damage, bonuses.effect, bonuses.unit, bonuses.trigger));
}

// The third number in the hero's key is his disposition; a key with fewer numbers counts as 3. The
// mark's picture is set only for a changed hero, as `change` is null for others.
void UI_TankAttShow::SetDispositionIcon() {
  const std::vector<int> numbers = KeyLists::StringToIntList(selectChKey);
  const int disposition = numbers.size() > 2 ? numbers[2] : 3;
  att_disposition->text = GetDisPosName(disposition);
  if (const auto description = att_disposition->object().parent()->get<UI_Description>())
    description->des = GetDisPosDes(disposition);
  const std::string* const change = RosterState::me->dic_ChKey_tansfer.find(selectChKey);
  im_tansfer->object().setActive(change);
  if (change) im_tansfer->sprite = Lookups::GetTansferImage(*change);
}

std::string UI_TankAttShow::PlaceName(Place place) {
  if (place == Place::Table) return LG::St("L_b_gaodi");
  return LG::St(place == Place::Ground ? "L_b_lumian" : "L_b_luorgao");
}

std::string UI_TankAttShow::GetWeaponTypeName(const std::string& weaType, int tankLine) {
  if (tankLine == kOnlyRanged) return LG::St("L_b_cgyuanchengwea");
  if (tankLine == kOnlyMelee) return LG::St("L_b_cgjinzhanwea");
  std::string names;
  for (const int type : KeyLists::StringToIntList(weaType)) {
    names += (names.empty() ? "" : LG::St("L_list_comma")) + Lookups::WeaponTypeName(type);
  }
  return names;
}

std::string UI_TankAttShow::GetDisPosName(int disposition) {
  return LG::St(std::string("L_name_") + dispositionName(disposition));
}
std::string UI_TankAttShow::GetDisPosDes(int disposition) {
  return LG::St(std::string("L_des_") + dispositionName(disposition));
}

}  // namespace game
