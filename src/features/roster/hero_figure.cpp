/*
 * Places a hero's model with his weapons in the scene. A hero key is resolved to a hero row and a
 * weapon row, then the row version empties the place, copies the model and arms it. poseFigure
 * builds on that and adjusts the stance for some classes. If there is no prefab the result is
 * empty, but the place has been cleared by then.
 */
#include "features/roster/hero_figure.h"

#include "battle/units/held_weapon.h"
#include "data/state/roster_state.h"
#include "data/tables.h"
#include "engine/anim/animator.h"
#include "engine/content/assets.h"
#include "engine/look/look.h"
#include "rules/key_lists.h"
#include "ui/lookups.h"

namespace game {

void clearPlace(const Object& place) {
  // Counting down keeps the remaining indices valid even if a child leaves the list at once.
  for (int i = place.childCount() - 1; i >= 0; --i) {
    const Ref<Object> old = place.child(i);
    old->setActive(false);
    old->destroy();
  }
}

namespace {
void Show3DWeapon(const Object& figure, int weaponLine) {
  const WeaponDataClass& weapon = (*Tables::me->dataWeaponM)[weaponLine];
  holdWeapon(weapon.maHandCath, figure.find("maHandPoint"), "weapon");
  // "0" stands for nothing in the off hand.
  if (weapon.offHandCath != "0") holdWeapon(weapon.offHandCath, figure.find("offHandPoint"), "offWeapon");
}
}  // namespace

Ref<Object> showFigure(int tankLine, int weaponLine, const Ref<Object>& place) {
  clearPlace(*place);
  const Ref<Object> unit = Lookups::GetRolePrefab((*Tables::me->dataTankM)[tankLine].prefabCath);
  if (!unit) return {};
  // Only the "model" child is copied, not the whole unit.
  const Ref<Object> figure = world().copy(unit->child("model"), place);
  Show3DWeapon(*figure, weaponLine);
  for (const Ref<Model>& model : figure->allBelow<Model>())
    model->castsShadow = false;  // not on his own face
  return figure;
}

Ref<Object> showFigure(const std::string& chKey, const Ref<Object>& place) {
  // The first number in a hero's key is his row in the hero table; weapon keys begin with their
  // row in the same way.
  const int row = KeyLists::StringToIntList(chKey).at(0);
  const std::string* const weapon = RosterState::me->dic_chKey_WeaKey.find(chKey);
  // Without an equipped weapon he holds the one named in his table row.
  const int weaponLine =
      weapon ? KeyLists::StringToIntList(*weapon).at(0) : (*Tables::me->dataTankM)[row].weaponLine;
  return showFigure(row, weaponLine, place);
}

Ref<Object> poseFigure(const std::string& chKey, const Ref<Object>& place) {
  constexpr float kTurn = 45;
  const Ref<Object> figure = showFigure(chKey, place);
  const Job job = (*Tables::me->dataTankM)[KeyLists::StringToIntList(chKey).at(0)].job;
  if (figure && (job == Job::zhanJian || job == Job::sheJu))
    figure->setLocalRotation(rotationBy({0, kTurn, 0}) * figure->localRotation());
  if (figure && job == Job::zhanDun)
    figure->get<Animator>()->controller = world().assets().controller("shield_shown");
  return figure;
}

}  // namespace game
