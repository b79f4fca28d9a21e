// Short texts over the fight: damage, heals, gold and single words.
#pragma once

#include <optional>
#include <string>
#include <utility>
#include <vector>

#include "engine/scene/only_one.h"
#include "game.h"

namespace game {

/// One in each battle. Callers ask the player's setting SaveManager::closeBtext before they show plain hits.
class TextBloodManager final : public OnlyOne<TextBloodManager> {
 public:
  using OnlyOne::me;  ///< absent in battles without a display

  Ref<Object> bloodText;   ///< the pattern, with an animation for each kind of text
  Ref<Object> nameText;    ///< that of names, which have a dark ground
  Ref<Object> textAniBox;  ///< takes the texts
  Ref<Object> screenBox;   ///< takes those that belong to the interface, and lies over it

  // Over a fighter's bar. Damage of 0 or less shows nothing
  /// To an enemy. A critical hit has no skill name; that of a plain one is empty.
  void BloodTextAni(float damage, const std::optional<std::string>& skillName, const Vec3& at);
  void BloodTextAni(float damage, const std::optional<std::string>& skillName, const Vec3& at,
                    const Color& color);
  void AtkTankTextAni(float damage, const Vec3& at);  ///< to a unit
  void HealTextAni(float damage, const Vec3& at);     ///< heals are negative
  void DebuffTextAni(const std::string& des, const Vec3& at);
  /// Above the others. `aniName` is a trigger of the pattern's animator; that of "TalentAction" is a name.
  void TextAni(const std::string& des, const Vec3& at, const Color& color,
               const std::string& aniName = "TalentAction", float life = 2);

  /// At a point of the screen, over the interface.
  void TextAniScreen(const std::string& des, const Vec2& at, const Color& color);

 protected:
  void started() override;

 private:
  Ref<Object> show(const std::string& text, const Color& color, const std::string& trigger, const Vec3& at,
                   Vec2 beside = {0, 0}, float life = 1);
  /// Texts that follow each other fan out, so that all can be read.
  Vec2 nextFix();
  /// Names are too broad for that: a hero's last one takes the place of the one before.
  void keepOneName(const Ref<Object>& name, const Vec3& at);

  std::string critTexAniName;
  bool b_isChineseLanguage = false;                  ///< only there are skills named
  std::size_t _v2ID = 0;                             ///< texts so far that have fanned out
  std::vector<std::pair<Ref<Object>, Vec3>> names_;  ///< shown last, and where
};

}  // namespace game
