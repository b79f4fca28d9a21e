// Skills that change how a unit fights, for the rest of the battle.
#include "battle/field/game_manager.h"
#include "battle/field/map_cube.h"
#include "battle/units/passives.h"
#include "engine/base/numbers.h"

namespace game {

namespace {

using Unit = TankAI;
using Effect = PassiveEffect;

// Nothing in these loaders takes a change back. Fields with += therefore grow with each load of
// the row, while flags and fields with = can be loaded again without adding up.
const PassiveKind kOwnKinds[] = {
    // Against some enemies
    {5,
     [](Unit& unit, const Effect& effect) {
       unit.fashiKiler = true;
       // The fraction is dropped at each load, before adding: 5 points and a quarter of 50 make
       // 17.5, which adds 17, and two loads add 34, not 35.
       unit._fashiKlier_addDmg += truncated(effect.damage(unit));
     }},
    {52,
     [](Unit& unit, const Effect& effect) {
       unit.flyKiler = true;
       unit._flyKlier_addDmg += truncated(effect.damage(unit));
     }},
    {64, [](Unit& unit, const Effect&) { unit.tauntFly = true; }},
    {74, [](Unit& unit, const Effect&) { unit.flyBuZhuo = true; }},
    {47, [](Unit& unit, const Effect& effect) { unit._bossKiler_Up += effect.share; }},
    {62, [](Unit& unit, const Effect& effect) { unit._uplingGMarkDeEnmP += effect.share; }},
    {71, [](Unit& unit, const Effect& effect) { unit.buff_stunAddDmg = truncated(effect.damage(unit)); }},
    {110,
     [](Unit& unit, const Effect& effect) {
       // One share feeds both bonuses, so a row cannot set them apart.
       unit._upslowDeEnm += effect.share;
       unit._upBleedDeEnm += effect.share;
     }},

    // Its shots
    {28,
     [](Unit& unit, const Effect& effect) {
       unit.huntHalo = true;
       // Points and share are stored separately, so the unit's damage at loading time is not baked
       // in.
       unit.buff_hunter_damage = effect.points;
       unit.buff_hunter_Per = effect.share;
     }},
    {31,
     [](Unit& unit, const Effect& effect) {
       unit.pingpongTrue = true;
       unit.buff_pingpong_Duration = effect.seconds;
       unit.buff_pingpong_float = effect.share;
     }},
    {105, [](Unit& unit, const Effect&) { unit.atkAddOneTrue = true; }},
    {73, [](Unit& unit, const Effect& effect) { unit._ratetime = effect.share; }},
    {27, [](Unit& unit, const Effect& effect) { unit.ownEffects.gain(speedShotTrue, effect.share, -5); }},
    {49, [](Unit& unit, const Effect&) { unit.duxingTrue = true; }},
    {108,
     [](Unit& unit, const Effect& effect) {
       // The points take the place of the seconds, in hundredths: 250 are passed on as 2.5. The
       // row's own seconds are not used.
       unit.ownEffects.gain(_buff_DaiJiBH_durationPer, effect.share, float(effect.points) / 100);
     }},

    // Life that it takes
    {24,
     [](Unit& unit, const Effect& effect) {
       // Share and points pile up over several loads, but the duration is that of the last one.
       unit._suckPercen += effect.share;
       unit.suckHalo = true;
       unit._suckInt += effect.points;
       unit._suck_Duration = effect.seconds;
     }},
    {25, [](Unit& unit, const Effect& effect) { unit._suckUP += effect.share; }},

    // Critical hits
    {43,
     [](Unit& unit, const Effect& effect) {
       unit.buff_critAdd_Damage = effect.share;
       // The chance is given in hundredths by the points, since the share already holds the
       // damage: 30 points are 0.3.
       unit.buff_critAddTrigger_Per = float(effect.points) / 100;
     }},
    {79,
     [](Unit& unit, const Effect& effect) {
       // Trades critical chance for damage, counted in percent: a share of 0.01 and a chance of
       // 0.2 add 0.01 * 0.2 * 100 = 0.2. This must come before the chance is cleared. Loading the
       // row again adds nothing unless chance has been gained since.
       unit._upDamageP += effect.share * unit._crit * 100;
       unit._crit = unit._upCritP = 0;
       unit.buff_critToDamage_Per = effect.share;
     }},

    // Its skills
    {102, [](Unit& unit, const Effect& effect) { unit._upTriSkillPer += effect.share; }},
    {93,
     [](Unit& unit, const Effect& effect) {
       unit.b_skillTriCallMine = true;
       // Points are a plain number here, without scaling.
       unit._buff_skillTriCallMineCount = effect.points;
       unit._buff_skillTriSlowPer = effect.share;
     }},
    {80, [](Unit& unit, const Effect& effect) { unit.buff_bgcRobotCount = truncated(effect.share); }},
    {87, [](Unit& unit, const Effect& effect) { unit.buff_addLei_count = truncated(effect.share); }},
    {113, [](Unit& unit, const Effect& effect) { unit.buff_xianXGetRateTime_Per = effect.share; }},

    // When it is hit
    {103, [](Unit& unit, const Effect& effect) { unit._dodge += effect.share; }},
    {78, [](Unit& unit, const Effect& effect) { unit.buff_hitWudi_Per = effect.share; }},
    {94, [](Unit& unit, const Effect& effect) { unit.buff_reAtkUpCrit = effect.share; }},
    {111, [](Unit& unit, const Effect& effect) { unit._buff_backAtkOneWeaUpDamage = effect.share; }},
    {112,
     [](Unit& unit, const Effect& effect) {
       // The flag is its own, but the value below is the field that effect 38 also writes, so with
       // both the one loaded last decides for both.
       unit.buff_antiBlockHalo = true;
       unit.buff_antiTrue_Value = effect.share;
     }},

    // By the number of units on the field, or of enemies in range
    {101,
     [](Unit& unit, const Effect& effect) {
       // Such a unit leaves before anything is changed, so it neither gains the effect nor enters
       // the list.
       if (unit.neverCritical()) return;  // nor any faster
       GameManager& battle = *GameManager::gameManager;
       unit.ownEffects.gain(b_youjunzXingTrue, effect.share);
       // Removing the unit first keeps it in the list only once, however often the row is loaded.
       // It moves to the end each time. The battle is told afterwards, when the list already holds
       // the unit.
       std::erase(battle.list_TankHaveToBattlesCount, Ref<TankAI>(unit));
       battle.list_TankHaveToBattlesCount.push_back(unit);
       battle.SetHaveTankInBattleSkill(unit.myMapCube->iAmEbase);
     }},
    {109, [](Unit& unit,
             const Effect& effect) { unit.ownEffects.gain(b_enemyCouUpSkillPer, float(effect.points)); }},
};

}  // namespace

// Loaded last into the map of loadOf(), so a number repeated here would replace the loader of
// another list.
constinit const std::span<const PassiveKind> kOwnPassives = kOwnKinds;

}  // namespace game
