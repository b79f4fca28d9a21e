// Boxes of talent cores.
#pragma once

#include <string>
#include <vector>

#include "game.h"

namespace game::calls {

/// Opens a box. Cores of the two lowest qualities become fragments of their talent.
struct BuyTalentBox {
  using Answer = std::vector<std::string>;  ///< the cores as they were drawn, "row|quality"
  std::string rc_typeID;                    ///< see rules/talent_boxes.h
  std::string rc_count;                     ///< cores in it
};

/// Which talent the next sure core is of.
struct SetBaoDiTalent {
  using Answer = void;
  std::string rc_talentLine;  ///< "-1": any
};

}  // namespace game::calls
