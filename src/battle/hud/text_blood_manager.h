// Short texts over the fight: damage, heals, gold and single words.
#pragma once

#include <optional>
#include <string>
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

  // Over a fighter's bar. Damage of 0 or less shows nothing, nor do plain hits while there is much to read
  /// To an enemy. A critical hit has no skill name; that of a plain one is empty.
  void BloodTextAni(float damage, const std::optional<std::string>& skillName, const Vec3& at);
  void BloodTextAni(float damage, const std::optional<std::string>& skillName, const Vec3& at,
                    const Color& color);
  void AtkTankTextAni(float damage, const Vec3& at);  ///< to a unit
  void HealTextAni(float damage, const Vec3& at);     ///< heals are negative
  void DebuffTextAni(const std::string& des, const Vec3& at);
  /// At a fighter's feet. `aniName` is a trigger of the pattern's animator; that of "TalentAction" is a name,
  /// of which each fighter shows only the last.
  void TextAni(const std::string& des, const Vec3& at, const Color& color,
               const std::string& aniName = "TalentAction", float life = 2);

  /// At a point of the screen.
  void TextAniScreen(const std::string& des, const Vec2& at, const Color& color);

 protected:
  void started() override;

 private:
  struct Shown {
    Ref<Object> text;
    Vec2 from{0, 0};  ///< where it began
    bool isName = false;
  };
  void show(const std::string& text, const Color& color, const std::string& trigger, const Vec3& at,
            Vec2 beside = {0, 21}, float life = 1);
  void forgetEnded();
  /// The texts that began here rise, so that a new one can be read. Of three the oldest goes; of names the
  /// last.
  void makeRoom(Vec2 from, const std::string& trigger);

  std::string critTexAniName;
  bool b_isChineseLanguage = false;  ///< only there are skills named
  std::vector<Shown> shown_;         ///< from old to new
};

}  // namespace game
