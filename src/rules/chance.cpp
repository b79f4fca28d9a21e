#include "rules/chance.h"

#include "engine/base/numbers.h"

namespace game {

bool addUpChance(int& heap, float chance, int roll) {
  heap += eng::truncated(chance * 100);
  if (heap + roll <= 99) return false;
  heap = 0;
  return true;
}

bool EffectChances::succeeds(const std::string& effect, float chance, float random, At at) {
  const float needed = random - GetPerBaoDi(effect);
  const bool success = at == At::AtLeast ? chance >= needed : chance > needed;
  if (success) {
    ResetPerBaoDi(effect);
  } else {
    SetPerBaoDi(effect, chance);
  }
  return success;
}

float EffectChances::GetPerBaoDi(const std::string& effect) const {
  const float* grown = grown_.find(effect);
  return grown ? *grown : 0;
}

}  // namespace game
