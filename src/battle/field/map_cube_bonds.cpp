// What a unit adds to the bonds between classes and between camps. A bond has one or two steps, each a row of
// the table of groups; the battle knows which step holds, and tells the units (BattleLineUp::SpreadBonds).
#include "battle/field/game_manager.h"
#include "battle/field/map_cube.h"
#include "battle/hud/ui_group_job_mettle.h"
#include "data/tables.h"
#include "rules/bonds.h"
#include "rules/key_lists.h"
#include "ui/key_strings.h"
#include "ui/lookups.h"

namespace game {

namespace {

// An empty list gives no rows, and both methods of MapCube below stop at once on that.
std::vector<int> rowsOf(const std::string& list) {
  return list.empty() ? std::vector<int>() : KeyLists::StringToIntList(list);
}

/// The bonds of one unit, as they stand with all that is on the field.
class UnitBonds {
 public:
  // Any type other than "job" is read as camps. `running` refers to the battle's own dictionary,
  // so what is written through this short-lived object changes the battle, and the GameManager
  // must exist before one is made.
  UnitBonds(const JobDataClassObject& groups, const std::string& type, const TankDataClass& unit)
      : rows(rowsOf(type == "job" ? unit.inJobLine : unit.inMettleLine)),
        running(type == "job" ? battle().idJobIndexDic : battle().idMettleIndexDic),
        groups_(groups),
        present_(type == "job" ? battle().idJobList : battle().idMettleList),
        isOfClasses_(type == "job") {}

  const std::vector<int> rows;    ///< the steps, lowest first
  OrderedMap<int, int>& running;  ///< bonds that hold: group to step

  int group(int row) const { return typeOf(row).at(0); }
  int step(int row) const { return typeOf(row).at(1); }
  int needed(int row) const { return int(KeyStrings::GetSelectedJobId(groups_, row).size()); }
  int present(int row) const { return CompareLists(KeyStrings::GetSelectedJobId(groups_, row), present_); }
  bool isMet(int row) const { return present(row) == needed(row); }
  SpriteRef picture(int row) const {
    const int member = groups_[row].jobs[0];
    return isOfClasses_ ? Lookups::GetJobSprite(member) : Lookups::GetCampSprite(member);
  }

 private:
  static GameManager& battle() { return *GameManager::gameManager; }
  // Entry 0 of the list is the group, entry 1 the step. The text is parsed on each call, and at()
  // throws if an entry is missing.
  std::vector<int> typeOf(int row) const { return KeyLists::StringToIntList(groups_[row].type); }

  const JobDataClassObject& groups_;
  const std::vector<int>& present_;  ///< classes or camps on the field, one entry for each unit
  bool isOfClasses_;
};

}  // namespace

// Walks the steps upwards and raises the bond as far as the field allows. With steps 0 and 1 both
// met and nothing held, the first row stores 0 and sets lights to 1; the second finds that 0,
// stores 1 and sets lights to 2. If only step 0 is met, the second row still shows 1, as lights is
// carried from row to row.
void MapCube::SetJobAndMettleCombine(const JobDataClassObject& dataGroup, const std::string& typeString) {
  const UnitBonds bonds(dataGroup, typeString, (*Tables::me->dataTankM)[_tankLine]);
  if (bonds.rows.empty()) return;
  const int first = bonds.rows.front(), last = bonds.rows.back(), top = bonds.step(last);
  int lights = 0;
  for (const int row : bonds.rows) {
    const int group = bonds.group(row), step = bonds.step(row);
    int* const now = bonds.running.find(group);
    // Taken before the dictionary is written: a bond that this very row begins still shows the
    // need of the first step.
    const bool heldBefore = now != nullptr;
    bool holds = heldBefore;
    if (bonds.isMet(row)) {
      holds = true;
      // At the top step nothing can rise, so the icon stays as it is. A bond whose only step is 0
      // ends here if it is met and already held.
      if (now && *now >= top) return;
      if (now && *now >= step) {
        lights = 1;
      } else if (now) {
        *now = step;
        lights = 2;
      } else {
        bonds.running[group] = step;
        lights = top == 0 ? 2 : 1;
      }
    }
    const int present = bonds.present(row);
    // The dictionary has been changed by now even for a cell with iAmEbase; only its icon is left
    // out.
    if (iAmEbase || present == 0) continue;
    UI_GroupJobMettle::me->SetIcon(typeString,
                                   {.row = row,
                                    .group = group,
                                    .needed = bonds.needed(heldBefore ? row : first),
                                    .present = present,
                                    .lights = lights,
                                    .holds = holds},
                                   bonds.picture(row));
  }
}

// Lowers a held bond by one step at a row that is no longer met, and erases it if it stood at 0
// and the first step fails, too. Falling from step 1 to 0 leaves lights at 1.
void MapCube::RemoveJobAndMettleCombine(const JobDataClassObject& dataGroup, const std::string& typeString) {
  const UnitBonds bonds(dataGroup, typeString, (*Tables::me->dataTankM)[_tankLine]);
  if (bonds.rows.empty()) return;
  const int first = bonds.rows.front(), last = bonds.rows.back();
  int lights = 0;
  for (const int row : bonds.rows) {
    const int group = bonds.group(row);
    int* const now = bonds.running.find(group);
    UI_GroupJobMettle::Bond bond{.row = row,
                                 .group = group,
                                 .needed = bonds.needed(now ? row : first),
                                 .present = bonds.present(row),
                                 .holds = now != nullptr};
    if (now && !bonds.isMet(row)) {
      const bool endsTop = *now >= 1;
      if (!endsTop && !bonds.isMet(first)) {
        // `now` points into the dictionary and must not be read after this, so the rest is filled
        // in from other values and the walk ends.
        bonds.running.erase(group);
        bond.needed = bonds.needed(first);
        bond.lights = lights;
        bond.holds = false;
        return UI_GroupJobMettle::me->ResetIcon(typeString, bond);
      }
      if (endsTop) --*now;
      lights = 1;
    } else if (now && bonds.present(row) == bonds.needed(last)) {
      lights = 2;
    }
    bond.lights = lights;
    UI_GroupJobMettle::me->ResetIcon(typeString, bond);
  }
}

}  // namespace game
