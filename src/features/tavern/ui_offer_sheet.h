// What a hero of the tavern is worth on the first day.
#pragma once

#include <array>
#include <string>
#include <vector>

#include "engine/ui/widgets.h"
#include "game.h"

namespace game {

class UI_OfferSheet final : public Behaviour {
 public:
  Ref<Image> im_job;
  Ref<Label> tx_name, tx_dingwei, tx_weapons, tx_cost;
  std::vector<Ref<Object>> c_att;  ///< rows with a bar each, in the order of `Values`
  Ref<Object> skills;              ///< three rows
  Ref<Label> tx_price_talent;      ///< how many talent slots there are
  std::vector<Ref<Image>> talentMarks;

  void Show(const std::string& chKey);

 private:
  /// Health, physical and elemental damage, seconds between attacks, physical and elemental defence, enemies
  /// held.
  using Values = std::array<float, 7>;
  static Values valuesOf(int row, int disposition);
  void showSkills(const std::array<int, 3>& rows);

  Values best_{};  ///< of all heroes; bars compare with it
};

}  // namespace game
