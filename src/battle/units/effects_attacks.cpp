// Effects of units that act with their attacks: as these begin, aim, leave, hit and kill.
#include "battle/around.h"
#include "battle/enemies/enemy_ai.h"
#include "battle/field/dashboard.h"
#include "battle/units/effects.h"
#include "battle/units/tank_ai.h"
#include "engine/base/numbers.h"
#include "rules/chance.h"
#include "ui/lg.h"

namespace game {

namespace {

using Unit = TankAI;
using Own = UnitEffect;
using What = Happening;

const EffectEntry kEntries[] = {
    // ---- A plain attack begins, in this order
    {skill(91), Moment::AttackBegins,  // damage for each enemy in range
     [](Unit& unit, Own& own, const What&) {
       const float share = own.value * float(unit.enemylist.size());
       unit.Call_Buff_UpDamage(share, unit.NextAtkTime() * 0.3f, "normalUp");
     }},
    {skill(72), Moment::AttackBegins,  // skill chance until a skill begins
     [](Unit& unit, Own& own, const What&) {
       own.state += own.value;
       unit._addTriSkillPer += own.value;
     }},

    // ---- Its shot left
    {skill(108), Moment::AttackLeft,  // takes less damage for a while
     [](Unit& unit, Own& own, const What&) {
       if (own.value > 0) unit.Call_Buff_OffsetDefen(own.value2, unit.NextAtkTime() * own.value, "DaiJiBH");
     }},

    // ---- A skill begins
    {skill(90), Moment::SkillIsDue,  // critical chance for each enemy in range
     [](Unit& unit, Own& own, const What&) {
       const float chance = own.value * float(unit.enemylist.size());
       unit.Call_Buff_UpCrit(chance, unit.NextAtkTime() * 0.3f, "skllUp");
     }},
    {skill(72), Moment::SkillBegan,
     [](Unit& unit, Own& own, const What&) {
       unit._addTriSkillPer = std::max(unit._addTriSkillPer - own.state, 0.f);
       own.state = 0;
     }},

    // ---- It aims
    {device(58), Moment::Aims,  // a second target by chance
     [](Unit& unit, Own& own, const What& what) {
       if (unit.weaAtkMode != AttackMode::one) return;
       if (growChance(own.state, own.value * unit.NextAtkTime(), what.roll))
         unit.shootList.push_back((*what.targets)[1]);
     }},

    // ---- A critical hit
    {skill(76), Moment::Critical,  // damage
     [](Unit& unit, Own& own, const What&) { unit.Call_Buff_UpDamage(own.value, 3, "critToDmgUp"); }},
    {talent(52), Moment::Critical,  // heals by chance
     [](Unit& unit, Own& own, const What& what) {
       if (!growChance(own.state, own.value, what.roll)) return;
       const float heal = (unit._allhp + what.amount) * 0.05f;
       unit.SetDamage(heal, true, 0, false);
       Dashboard::SaveStatData_Heal(unit, int(heal));
       unit.TextAniTalent(LG::St("L_b_xuexingbf") + std::to_string(int(heal)));
     }},
    {skill(106), Moment::Critical,  // shoots once more, at the farthest one; each time less critical
     [](Unit& unit, Own& own, const What&) {
       if (own.value <= 0 || own.state >= std::trunc(1 / own.value)) {
         own.state = 0;
         return;
       }
       const float less = own.value * ++own.state;
       unit.b_damageWL = unit._damageWL;
       unit.b_damageYS = unit._damageYS;
       unit._crit -= less;
       unit.SetDataToBullet(0, farthest(unit.targetlist(), unit.object().position()), ShotKind::Plain);
       unit._crit += less;
     }},
};

}  // namespace

constinit const std::span<const EffectEntry> kAttackEffects = kEntries;

}  // namespace game
