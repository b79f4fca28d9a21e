/*
 * Answers what can still be done with a weapon, given its key, and changes nothing. Level,
 * experience and refinements come from WeaponsState, the quality from the key itself, and a
 * pending proposal from what PlayFabManager knows. The checks build on these readers and return
 * the first term that stands in the way.
 */
#include "features/weapons/weapon_growth.h"

#include "backend/play_fab_manager.h"
#include "data/account/account.h"
#include "data/records/qualities.h"
#include "data/state/weapons_state.h"
#include "engine/base/numbers.h"
#include "engine/base/value_in.h"
#include "rules/key_lists.h"
#include "rules/weapon_entries.h"

namespace game {

WeaponExperience experienceOf(const std::string& weaKey) {
  // The weapon has to be known and to have a level, as `at` throws otherwise.
  const AttributeMap& weapon = WeaponsState::me->dic_WeaKey_Att.at(weaKey);
  return {.quality = KeyLists::qualityOf(weaKey),
          .level = truncated(weapon.at("level")),
          .heapExp = truncated(valueIn(weapon, "heapExp"))};
}

EntryProposal undecidedOf(const std::string& weaKey) {
  const OwnedWeapon* const weapon = PlayFabManager::me->known->weapons.find(weaKey);
  return weapon ? weapon->proposal : EntryProposal();
}

std::string whyNotFed(const std::string& weaKey) {
  return experienceOf(weaKey).level >= kHighestWeaponLevel ? "L_levelisfullnotup" : "";
}

std::string whyNotRefined(const std::string& weaKey) {
  const WeaponExperience weapon = experienceOf(weaKey);
  const int refined = valueIn(WeaponsState::me->dic_weaKey_JingLianLevel, weaKey);
  if (canBeRefined(weapon.quality, weapon.level, refined)) return "";
  // canBeRefined has already refused; this only picks the reason, with full refinement named
  // before full level.
  return refined >= kHighestRefineLevel        ? "L_jingl_ismax"
         : weapon.level >= kHighestWeaponLevel ? "L_levelisfullnotup"
                                               : "L_weapon_tooplain";
}

std::string whyNotRewritten(const std::string& weaKey) {
  if (KeyLists::qualityOf(weaKey) < kLegendary) return "L_guide_nowea4";
  // A pending proposal skips the check of the level.
  return undecidedOf(weaKey).name.empty() ? whyNotFed(weaKey) : "";
}

}  // namespace game
