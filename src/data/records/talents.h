// Talent cores, which heroes carry, and geniuses, which the player takes once for all.
#pragma once

#include <string>

#include "engine/content/assets.h"
#include "engine/content/table.h"
#include "game.h"

namespace game {

/// In place of a list of heroes.
inline constexpr char kEveryHero[] = "all";

struct TalentDataClass {
  std::string name;  ///< term
  std::string des;   ///< term; [f1] stands for its value, [f2] for the gain per level
  SpriteRef icon;
  int _typeID = 0;         ///< kind: general, utility, survival, burst, special
  std::string _att;        ///< value at level 1: one for all qualities or five, one for each
  std::string _oneLvAtt;   ///< gain per level, likewise
  int _max = 0;            ///< points it can carry at most
  std::string recomLines;  ///< heroes it suits, a list of rows, or kEveryHero

  // Read by no code.
  int _min = 0;
  int _mostUse = 0;
  std::string tip;
  std::string tip_des;
};
using TalentDataClassTable = DataTable<TalentDataClass>;
using TalentDataClassObject = TableObject<TalentDataClass>;

/// A talent recommended for a hero.
struct RecommTalentDataClass {
  int _talentLine = 0;
  std::string des;  ///< term, says why

  // Read by no code.
  std::string name;
  std::string tip_des;
};
using RecommTalentDataClassTable = DataTable<RecommTalentDataClass>;
using RecommTalentDataClassObject = TableObject<RecommTalentDataClass>;

/// The code knows each genius by its row.
struct GeniusDataClass {
  std::string name;  ///< term
  std::string des;   ///< term
  std::string head;  ///< icon
  int _layer = 0;    ///< one genius of each layer can be taken; it opens the next layer
  float _float = 0;

  // Read by no code.
  std::string tip;
  std::string tip_des;
};
using GeniusDataClassTable = DataTable<GeniusDataClass>;
using GeniusDataClassObject = TableObject<GeniusDataClass>;

}  // namespace game
