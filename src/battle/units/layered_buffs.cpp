// Strength of a unit that grows in layers.
#include <algorithm>
#include <array>

#include "battle/units/tank_ai.h"
#include "data/tables.h"
#include "engine/ui/widgets.h"

namespace game {

namespace {

// These are positions in kCounters: 2 is _shengLiLayer, 3 _lingNgLayer, 5 _jiFZTLayer and 6
// _huiMZTLayer. Moving an entry there means changing the number here.
constexpr int kSpeedLayers = 2, kDamageLayers = 3, kGaleLayers = 5, kRuinLayers = 6;
constexpr int kMostLayers = 20;
constexpr int kAwakes = 4;  ///< layers at which gale and ruin begin to act

// The position also names the mark under the hit point bar, so entry 3 is shown by "buff_3".
// Positions 0 and 1 are cleared by number from the passive effects 57 and 58.
constexpr std::array kCounters{&TankBuffs::_chuNuLayer,  &TankBuffs::_zhenFenLayer, &TankBuffs::_shengLiLayer,
                               &TankBuffs::_lingNgLayer, &TankBuffs::_fengKZSLayer, &TankBuffs::_jiFZTLayer,
                               &TankBuffs::_huiMZTLayer};

}  // namespace

// A kind outside 0 to 6 throws from at(), a negative one too, since the cast makes it huge.
void TimedEffects::AddBuffLayer(int kind) {
  ++(unit().*kCounters.at(std::size_t(kind)));
  showLayers();
}

// Takes off the whole stack at once, not one layer.
void TimedEffects::RemoveBuffLayer(int kind) {
  unit().*kCounters.at(std::size_t(kind)) = 0;
  showLayers();
}

// Without a bar nothing is drawn, but the counters have already changed by then.
void TimedEffects::showLayers() {
  const TankAI& tank = unit();
  if (!tank.hpSlider) return;
  for (std::size_t kind = 0; kind < kCounters.size(); ++kind) {
    const Ref<Object> mark = tank.hpSlider->object().find("buff_" + std::to_string(kind));
    const int layers = tank.*kCounters[kind];
    if (!mark) continue;
    mark->setActive(layers > 0);
    if (layers > 0) mark->getBelow<Label>()->text = std::to_string(layers);
  }
}

// Ends the running buff and starts the count one higher. The count is read first, because the
// buff's end callback clears the counter. Capping it at 19 keeps the result at 20 or less: 3
// layers become 4, and 20 become 19 and then 20 again.
float TimedEffects::nextLayer(int kind, const std::string& key) {
  TankAI& tank = unit();
  int& layers = tank.*kCounters.at(std::size_t(kind));
  const int before = std::min(layers, kMostLayers - 1);
  tank.buffList.end(key);
  layers = before;
  AddBuffLayer(kind);
  return float(layers);
}

void TimedEffects::Call_LayerBuff_CritRate(float speed, float chance, float damage, float seconds) {
  TankAI& tank = unit();
  const float layers = nextLayer(kSpeedLayers, "layers of speed");
  const float crit = chance * layers, faster = tank.neverCritical() ? 0 : speed * layers;
  // Amounts are for the whole stack, so 3 layers at a speed of 0.01 add 0.03. They are captured by
  // value, so the end subtracts exactly what the start added, whatever the counter says by then.
  const auto change = [=, &tank](float sign) {
    tank.gainCrit(sign * crit);
    tank._upRatetimeP += sign * faster;
    tank._critDamageP += sign * damage * layers;
  };
  const auto end = [&tank, change] {
    change(-1);
    tank.RemoveBuffLayer(kSpeedLayers);
  };
  tank.buffList.run(
      tank, "layers of speed", TimedBuffs::endable(seconds), [&] { change(1); }, end);
}

void TimedEffects::Call_LayerBuff_SuckDmg(float damage, float skills, float hitRate, float seconds) {
  TankAI& tank = unit();
  const float layers = nextLayer(kDamageLayers, "layers of damage");
  const auto change = [=, &tank](float sign) {
    tank._upDamageP += sign * damage * layers;
    tank._upSkillDmgP += sign * skills * layers;
    tank._upHitRateP += sign * hitRate * layers;
  };
  const auto end = [&tank, change] {
    change(-1);
    tank.RemoveBuffLayer(kDamageLayers);
  };
  tank.buffList.run(
      tank, "layers of damage", TimedBuffs::endable(seconds), [&] { change(1); }, end);
}

void TimedEffects::Call_LayerBuff_Rate(float speed, float seconds) {
  constexpr int kTalent = 54;
  TankAI& tank = unit();
  // Calls before the fourth only count. The fourth starts the buff, and while the counter stands
  // at 4 further ones are ignored, so the buff neither stacks nor gets longer.
  if (tank._jiFZTLayer >= kAwakes) return;
  AddBuffLayer(kGaleLayers);
  if (tank._jiFZTLayer < kAwakes || tank.neverCritical()) return;
  tank.CreatEffect("EF_buff_jifengZT", seconds, tank.model->position());
  tank.TextAniTalent((*Tables::me->dataTalent)[kTalent].name);
  const auto end = [&tank, speed] {
    tank._upRatetimeP -= speed;
    tank.RemoveBuffLayer(kGaleLayers);
  };
  tank.buffList.run(
      tank, "gale", seconds, [&] { tank._upRatetimeP += speed; }, end);
}

void TimedEffects::Call_LayerBuff_CritDamage(float chance, float seconds) {
  constexpr int kTalent = 55;
  TankAI& tank = unit();
  if (tank._huiMZTLayer >= kAwakes) return;
  AddBuffLayer(kRuinLayers);
  if (tank._huiMZTLayer < kAwakes) return;
  tank.CreatEffect("EF_buff_huimieZT", seconds, tank.model->position());
  tank.TextAniTalent((*Tables::me->dataTalent)[kTalent].name);
  // Clearing the counter together with the bonus lets the next four calls start the buff anew.
  const auto end = [&tank, chance] {
    tank.gainCrit(-chance);
    tank.RemoveBuffLayer(kRuinLayers);
  };
  tank.buffList.run(
      tank, "ruin", seconds, [&] { tank.gainCrit(chance); }, end);
}

}  // namespace game
