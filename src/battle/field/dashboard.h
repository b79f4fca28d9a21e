// What each of the player's units has done in this battle, and the three best on a small panel.
#pragma once

#include <array>
#include <string>
#include <vector>

#include "engine/ui/widgets.h"
#include "game.h"

namespace game {

class TankAI;

/// The choice whether it is shown is kept on this computer.
class Dashboard final : public Behaviour {
 public:
  using Tally = OrderedMap<std::string, int>;
  // By hero: damage dealt, damage taken, healing done, enemies killed
  inline static Tally dicStatData_chKey_Damage, dicStatData_chKey_Bear, dicStatData_chKey_Heal,
      dicStatData_chKey_Kills;

  /// Called when a battle is set up.
  static void reset();
  // Only heroes of the player count: no summons, and nobody of an opposing base. An absent unit is ignored.
  static void SaveStatData_Damage(const Ref<TankAI>& unit, int _damage);
  static void SaveStatData_Bear(const Ref<TankAI>& unit, int _damage);
  static void SaveStatData_Heal(const Ref<TankAI>& unit, int _heal);
  static void SaveStatData_Kill(const Ref<TankAI>& unit);
  // How a hero is shown beside its numbers
  static SpriteRef GetHeadSprite(const std::string& chKey);
  static std::string ShowLevel(const std::string& chKey);

  /// Off, when it is on already.
  void BtnONDashBoard();
  void BtnOFFDashBoard();
  // The tallies take turns
  void BtnPage_Previous();
  void BtnPage_Next();

  Ref<Object> panel;
  Ref<Button> btn_on;
  Ref<Label> tx_typeName;
  // By rank
  std::vector<Ref<Label>> tx_name, tx_level, tx_vaule;
  std::vector<Ref<Image>> im_head;

 protected:
  void started() override;
  void frame() override;

 private:
  static constexpr std::size_t kRanks = 3;
  struct Rank {
    std::string chkey;  ///< empty while nobody takes the rank
    int _vauleRank = 0;
    std::string save_chkey;  ///< the hero whose head is seen
  };

  void StartOnOff();
  void turn(bool on);
  void turnPage(int to);
  void ShowDashbord();
  void GetThreeDic(const Tally& tally);
  void ShowHead_Level_Name(std::size_t rank);

  std::array<Rank, kRanks> ranks_;
  int _typeID = 0;  ///< the tally that is shown
  bool iAmON = false;
  int frames_ = 0;
};

}  // namespace game
