// Short texts that rise over the fight: damage, heals, gold and single words.
#pragma once

#include <string>

#include "game.h"

namespace game {

/// Callers ask the player's setting SaveManager::closeBtext before they show plain hits.
class TextBloodManager final : public Behaviour {
 public:
  inline static Ref<TextBloodManager> me;  ///< absent in battles without a display

  Ref<Object> bloodText;   ///< the pattern
  Ref<Object> textAniBox;  ///< takes the texts

  // Each over a point of the world; amounts of 0 show nothing
  void BloodTextAni(float damage, bool critical, const Vec3& at);
  void HealTextAni(float heal, const Vec3& at);
  void AtkTankTextAni(float damage, const Vec3& at);
  void TextAni(const std::string& des, const Vec3& at, const Color& color);

 protected:
  void created() override;

 private:
  void show(const std::string& text, const Color& color, float size, const Vec3& at);
  int _v2ID = 0;  ///< texts at one place fan out
};

}  // namespace game
