// The season: four weeks, and what chance brings to each try. Floors are counted from 0.
#pragma once

#include <functional>
#include <vector>

#include "data/records/skills.h"
#include "engine/base/ordered_map.h"
#include "engine/base/random.h"
#include "engine/scene/clock.h"

namespace game {

struct TalentDataClass;

inline constexpr char kSeasonOpens[] = "1|16";  ///< with this victory, as its mask in the lobby says
inline constexpr int kSeasonDays = 28;
inline constexpr int kSeasonAttempts = 3;  ///< a day

/// The season of a time: 1 for the first one, and those before it.
int seasonOf(eng::DateTime utc);
eng::DateTime seasonOverTime(int season);
/// Whether it is another season than the one that was known. After a clock that was wrong it can be an
/// earlier one.
bool seasonHasBegun(int known, eng::DateTime utc);

/// What a season changes in each try, up to three rules of the table. `_typeID` 1: hero `_float` takes
/// `_float2` less population; 2: monsters have their gain `_float` too.
inline constexpr int kCheaperHero = 1, kMonstersGain = 2;
std::vector<GroupSkillDataClass> seasonRules(const GroupSkillDataClassObject& table, int season);
/// Hero rows to what they cost more to place.
OrderedMap<int, int> costsByRules(const std::vector<GroupSkillDataClass>& rules);
/// Adds what monsters have in every try to what was drawn for this one.
void addGainsByRules(const std::vector<GroupSkillDataClass>& rules, std::vector<int>& drawn);

/// The row of the level whose monsters come, by the next floor to win. Never `previous`.
int GetEnemyLine(int nextFloor, int previous, eng::Random& luck);
/// Rows of what they gain: one, deeper down two.
std::vector<int> drawMonsterGains(int nextFloor, const GroupSkillDataClassObject& table, eng::Random& luck);
/// Rows of the four strengths to choose from. Most are of use to the team, as `fits` tells.
std::vector<int> drawStrengths(const GroupSkillDataClassObject& table, const std::function<bool(int)>& fits,
                               eng::Random& luck);

/// What a strength adds to its talent: levels of it, as an epic core has them.
float talentOfStrength(const GroupSkillDataClass& strength, const TalentDataClass& talent);

/// Legendary devices for the floors that were won.
constexpr int devicesForFloors(int floors) {
  return floors / 20;
}
/// Percent of all players who did worse, roughly, by luck. `place` as in SeasonEnd.
int GetHighUserPerDes(int floors, int place, eng::Random& luck);

}  // namespace game
