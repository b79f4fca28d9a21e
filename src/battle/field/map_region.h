// Where a battle is fought away from home: the same maps lie in snow, ash or sand there.
#pragma once

#include <string>
#include <vector>

#include "data/records/levels.h"
#include "engine/content/assets.h"
#include "game.h"

namespace game {

/// Of the small picture of a map, with the gates through which the level's waves come.
std::string miniMapName(int scene, const LevelDataClass& level);

/// A part of the template `regions`, with the light of the place. It is switched off in battles elsewhere.
class MapRegion final : public Behaviour {
 public:
  std::vector<std::string> levels;  ///< terms that name them, of any mode
  std::vector<int> places;          ///< of the invasion: rows of dataJinJiAtt_Map
  std::string colors;               ///< of the ground and what is on it, as Model::colors

  /// The small picture of a map by its name, as it looks where the chosen level is.
  static SpriteRef pictureOf(const std::string& map);

 protected:
  void created() override;

 private:
  bool isHere() const;
  /// Those that the model has.
  std::string colorsFor(const ModelShape& shape) const;
};

}  // namespace game
