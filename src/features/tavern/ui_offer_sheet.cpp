/*
 * Fills the sheet for one hero on offer, with portrait, name, cost, weapon types, seven bars,
 * skills and talent slots. Show reads the hero's row, quality and disposition from one key. It
 * fills best_ from the whole hero table when that is still empty, and then draws each bar as a
 * share of that best. Both the comparison and the hero himself go through valuesOf, so they are
 * measured and rounded alike.
 */
#include "features/tavern/ui_offer_sheet.h"

#include "content/bundle_manager.h"
#include "data/tables.h"
#include "engine/base/numbers.h"
#include "engine/base/text.h"
#include "engine/content/description.h"
#include "features/tavern/ui_hero_offer.h"
#include "rules/general_rows.h"
#include "rules/unit_assembly.h"
#include "rules/weapon_attributes.h"
#include "ui/lg.h"
#include "ui/ui_manager.h"

namespace game {

namespace {
constexpr std::size_t kInterval = 3;  ///< the only value that is better when it is lower
}  // namespace

BEHAVIOUR(UI_OfferSheet) {
  FIELD(im_job);
  FIELD(tx_name);
  FIELD(tx_dingwei);
  FIELD(tx_weapons);
  FIELD(tx_cost);
  FIELD(c_att);
  FIELD(skills);
  FIELD(tx_price_talent);
  FIELD(talentMarks);
}

UI_OfferSheet::Values UI_OfferSheet::valuesOf(int row, int disposition) {
  const Tables& save = *Tables::me;
  const TankDataClass& hero = (*save.dataTankM)[row];
  const WeaponDataClass& weapon = (*save.dataWeaponM)[hero.weaponLine];
  UnitSources from{.hero = hero,
                   .heroLine = row,
                   .weapon = weapon,
                   .weaponAttributes = newWeaponAttributes(weapon, 0),
                   .disposition = disposition};
  // Growth is set after the initializer because it reads from.level, which isn't given above and
  // so keeps its default.
  from.growth = heroGrowth(hero, from.level, (*save.dataMyM)[kDefencePerLevel]._count);
  UnitNumbers unit;
  const float health = assembleUnit(unit, from);
  // Halves go to the even neighbour: 2.5 becomes 2 and 3.5 becomes 4.
  const auto whole = [](float value) { return float(roundHalfEven(value)); };
  return {whole(health),
          std::max(1.f, whole(unit._damageWL)),
          std::max(1.f, whole(unit._damageYS)),
          roundTo(shownAttackInterval(weapon.typeID, unit._ratetime, unit._upRatetimeP), 2),
          whole(unit._defenWL),
          whole(unit._defenYS),
          float(unit._attackMeCountSave)};
}

void UI_OfferSheet::Show(const std::string& chKey) {
  const Tables& save = *Tables::me;
  // The key holds the hero's row, his quality and his disposition, in this order. `at` throws on a
  // shorter key.
  const std::vector<int> numbers = UIManager::StringToIntList(chKey);
  const TankDataClass& hero = (*save.dataTankM)[numbers.at(0)];
  im_job->sprite = UIManager::GetJobSprite(hero._idJob);
  tx_name->text = LG::St(hero.name);
  tx_name->color = UIManager::QualityColor(numbers.at(1));
  tx_dingwei->text = LG::St(hero.dingwei);
  tx_cost->text = std::to_string(hero.cost + (*save.dataWeaponM)[hero.weaponLine].cost);
  std::string weapons;
  for (const int type : UIManager::StringToIntList(hero.weaTypeID)) {
    weapons += (weapons.empty() ? "" : " · ") + UIManager::WeaponTypeName(type);
  }
  tx_weapons->text = weapons;

  // A best health of 0 means that nothing has been compared yet. Later calls reuse the result.
  if (best_[0] == 0) {
    for (int row = 0; row < save.dataTankM->Count(); ++row) {
      if ((*save.dataTankM)[row].iAmSummon) continue;
      // All rows are compared with disposition -1, while the hero shown gets the one from his key,
      // so nothing here keeps a share at or below 1.
      const Values values = valuesOf(row, -1);
      for (std::size_t i = 0; i < best_.size(); ++i) {
        const bool isBetter = i == kInterval ? values[i] < best_[i] : values[i] > best_[i];
        // 0 stands for "not set yet". Without this test the interval would stay 0, as 1.2 is not
        // lower than 0; with it 1.2 is taken, and a later 0.9 replaces it.
        if (isBetter || best_[i] == 0) best_[i] = values[i];
      }
    }
  }
  const Values values = valuesOf(numbers[0], numbers.at(2));
  for (std::size_t i = 0; i < std::min(values.size(), c_att.size()); ++i) {
    // The interval is turned round so that a longer bar is better everywhere: 1.6 seconds against
    // a best of 0.8 gives 0.5, as does 300 health against 600.
    const float share = i == kInterval ? best_[i] / values[i] : values[i] / best_[i];
    const Ref<Slider> bar = c_att[i]->getBelow<Slider>();
    bar->set(share);
    bar->fillColor = Color::hex(share > 0.65f ? 0x2FA99E : 0x4F7FA8);
    c_att[i]->child("value")->get<Label>()->text = numberText(values[i]);
  }
  showSkills(hero.triggers);
  tx_price_talent->text = std::to_string(showTalentSlots(talentMarks, chKey));
  // Copies the colour of the name, which therefore has to be set first.
  tx_price_talent->color = tx_name->color;
}

void UI_OfferSheet::showSkills(const std::array<int, 3>& rows) {
  const auto count = std::ranges::count_if(rows, [](int row) { return row > 0; });
  for (int i = 0; i < int(rows.size()); ++i) {
    const Ref<Object> line = skills->child(i);
    const int row = rows[std::size_t(i)];
    line->setActive(row > 0);
    if (row <= 0) continue;
    // The used rows share the full height: of 300, two skills get 150 each. The count is at least
    // 1 here, because rows without a skill were skipped above.
    line->setRectSize({line->rectSize().x, skills->rectSize().y / float(count)});
    const SkillTriggerDataClass& skill = (*Tables::me->dataSkillTriggerM)[row];
    line->find("icon")->get<Image>()->sprite =
        BundleManager::me->LoadHeadSpriteAB("icon/icon_skill", skill.icon);
    line->find("name")->get<Label>()->text = LG::St(skill.name);
    line->find("des")->get<Label>()->text =
        UIManager::GetFixedSkillDes(LG::St(skill.description), skill, 1, nullptr, 0, 0, {}, 0);
  }
}

}  // namespace game
