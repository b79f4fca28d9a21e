// Texts in the player's language, by term.
#pragma once

#include <string>

#include "game.h"

namespace game {

/// A term that turns into its text in the language of that moment; into nothing when it has none.
struct LocalizedString {
  const char* mTerm;
  operator std::string() const;
};

/// Stands in the first scene and chooses the language when the game starts.
class LG final : public Behaviour {
 public:
  static bool b_setLanguageOver;  ///< the choice has been made: texts may be shown

  /// The text of a term in the chosen language, or the term itself when there is none.
  static std::string St(const std::string& term);
  /// A number as people write it who speak the chosen language: "2.5", or "2,5" in Brazil.
  static std::string Number(float value);
  static std::string Number(std::string text);
  /// One of "Chinese", "Chinese (Taiwan)", "English", "Spanish (Mexico)" and "Portuguese (Brazil)". Ignored
  /// when the content doesn't offer it.
  static void SetLanguage(const std::string& languageName);
  /// The language of this computer, as "ChineseSimplified", "ChineseTraditional", "English", "Spanish",
  /// "Portuguese" or "Unknown".
  static std::string GetLanguage();

  inline static constexpr LocalizedString L_tip_notili{"L_tip_notili"}, L_tip_nocount{"L_tip_nocount"},
      L_tip_noghzj{"L_tip_noghzj"}, L_tip_nogold{"L_tip_nogold"}, L_xitong{"L_xitong"}, L_wanjia{"L_wanjia"},
      L_tip_no20{"L_tip_no20"}, L_newg_tuozhuai{"L_newg_tuozhuai"}, L_kaisuodoing{"L_kaisuodoing"},
      L_gongxihuode{"L_gongxihuode"}, L_zxchenggong{"L_zxchenggong"}, L_tuichu{"L_tuichu"},
      L_tip_samedevicein{"L_tip_samedevicein"}, L_wcrenwu{"L_wcrenwu"}, L_tip_networker{"L_tip_networker"},
      L_tip_longtimenoani{"L_tip_longtimenoani"}, L_tip_networkerbc{"L_tip_networkerbc"},
      L_tip_networkerbcready{"L_tip_networkerbcready"}, L_tip_saodangover{"L_tip_saodangover"},
      L_huode{"L_huode"}, L_suipian{"L_suipian"}, L_att_critdmg{"L_att_critdmg"}, L_att_crit{"L_att_crit"},
      L_att_damagewl{"L_att_damagewl"}, L_att_defenwl{"L_att_defenwl"}, L_att_damageys{"L_att_damageys"},
      L_att_defenys{"L_att_defenys"}, L_att_hp{"L_att_hp"}, L_att_range{"L_att_range"},
      L_att_ratetimeP{"L_att_ratetimeP"}, L_att_ratetime{"L_att_ratetime"}, L_att_dodge{"L_att_dodge"},
      L_lingqu{"L_lingqu"}, L_weimingz{"L_weimingz"}, L_dixiao{"L_dixiao"},
      L_team_isshangxian{"L_team_isshangxian"}, L_nozsdian{"L_nozsdian"}, L_b_dsgoumai{"L_b_dsgoumai"},
      L_b_dsjibai{"L_b_dsjibai"};

 protected:
  void created() override { AwakeSetLanguge(); }

 private:
  /// What the player has chosen in the settings, or else this computer's language.
  static void AwakeSetLanguge();
  static void SetToSystemLanguage();
};

}  // namespace game
