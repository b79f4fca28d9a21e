// The sheet that tells what a hero is worth: his attributes, skills and kind.
#pragma once

#include <string>
#include <vector>

#include "data/records/units.h"
#include "engine/scene/only_one.h"
#include "engine/ui/widgets.h"
#include "game.h"
#include "ui/shown_attributes.h"

namespace game {

class TankAI;
struct SkillTriggerDataClass;

/// In the lobby it shows what the hero would bring into a battle, and follows all that changes him by itself.
/// In a battle it shows a unit as it is at the moment. Each attribute has a row "att_<name>" with its
/// "value", and with a "bar" where it is compared with other heroes.
class UI_TankAttShow final : public OnlyOne<UI_TankAttShow> {
 public:
  std::string selectChKey;  ///< the hero shown; empty: none

  // What only the lobby's sheet has may be absent
  Ref<Label> att_roleName, att_desc, att_level, att_place, att_weaponType, att_disposition;
  Ref<Image> Activation2, im_tansfer;      ///< marks of his class, and of how it changed
  Ref<Image> headIcon, Activation1;        ///< of a unit in battle, with the mark of its camp ...
  Ref<Label> tx_cost;                      ///< ... and the room that it takes
  std::vector<Ref<Object>> skillIcons;     ///< four, each with an "icon" and perhaps a "name"
  std::vector<Ref<Object>> skillLines;     ///< the same with their texts
  Ref<Label> c_att_roleName, c_att_level;  ///< again, on the short sheet, whose rows are "c_att_<name>"
  Ref<Object> btn_nickname;                ///< stands behind the name
  Ref<Object> ts_attMode1, ts_attMode2;    ///< in battle: all values, or the main ones, "c_att_<name>", too

  void SetShowTankAtt_Lobby(const std::string& chKey);
  /// Better values than when the unit was built are green, worse ones red.
  void SetShowTankAtt_Battle(const TankDataClass& tankData, const Ref<TankAI>& tankAI);
  // Which values are shown there, also of the next unit
  void InBattle_ToMode1();
  void InBattle_ToMode2();

  // Names in the player's language
  static std::string PlaceName(Place place);
  static std::string GetWeaponTypeName(const std::string& weaType, int tankLine);
  static std::string GetDisPosName(int disposition);
  static std::string GetDisPosDes(int disposition);

 protected:
  void frame() override;

 private:
  struct SkillBonuses {
    const OrderedMap<int, float>* talents;  ///< in the lobby
    Ref<TankAI> unit;                       ///< in a battle
    float damage, effect, trigger;
  };
  void showHeader(const TankDataClass& hero, int tankLine, int level);
  void showKind(const TankAI& unit);
  void SetDispositionIcon();
  void showValues(const std::vector<ShownAttribute>& attributes, bool inBattle);
  void SetAllSkillIcon(const TankDataClass& hero, int level, const SkillBonuses& bonuses);
  void SetSkillIcon(const Object& icon, const SkillTriggerDataClass& skill, int level,
                    const SkillBonuses& bonuses);

  /// A better or worse value than before stands out for a moment.
  void markChange(const Ref<Label>& value, const ShownAttribute& attribute);

  bool followsHero_ = false;
  OrderedMap<std::string, float> before_;  ///< what was shown of this hero last
};

}  // namespace game
