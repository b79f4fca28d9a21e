/*
 * Gives a map the colors of the place where the chosen level is fought. A region compares its
 * lists with LevelsState; if it is elsewhere it switches itself off, otherwise it adds its colors
 * to the models of the world. pictureOf does the same for the small picture, with the regions of
 * the template, so it needs no loaded battle.
 */
#include "battle/field/map_region.h"

#include <algorithm>
#include <map>

#include "battle/enemies/routes.h"
#include "data/state/levels_state.h"
#include "engine/base/text.h"
#include "engine/look/look.h"
#include "engine/look/whole_model.h"
#include "ui/lookups.h"

namespace game {

// For scene 3 this gives "id3_1" if the level is reversed, "id3_gate" if its waves leave route 1
// unused, and "id3" otherwise, also when there is no wave data.
std::string miniMapName(int scene, const LevelDataClass& level) {
  const std::string name = "id" + std::to_string(scene);
  if (level.reverse) return name + "_1";  // these have one gate
  const auto waves = Lookups::GetLevelWaveData(level.waveData);
  return waves && !routesOf(waves).contains(1) ? name + "_gate" : name;
}

BEHAVIOUR(MapRegion) {
  FIELD(levels).optional();
  FIELD(places).row("DataJinJiAtt_Map").optional();
  FIELD(colors).checked(mistakeInColors);
}

bool MapRegion::isHere() const {
  const LevelsState& now = *LevelsState::me;
  return now.levelMode == LevelMode::JinJi ? std::ranges::count(places, now._jinji_sceneType) > 0
                                           : std::ranges::count(levels, now._getLevelData.name) > 0;
}

// Each color found is put behind a ';', so the result can be appended to colors that a model
// already has. From "a=1;b=2" a shape that knows only b gets ";b=2".
std::string MapRegion::colorsFor(const ModelShape& shape) const {
  std::string found;
  for (const std::string& color : split(colors, ';')) {
    if (shape.colors.contains(color.substr(0, color.find('=')))) found += ';' + color;
  }
  return found;
}

void MapRegion::created() {
  if (!isHere()) return object().setActive(false);
  for (const auto& root : world().roots()) {
    for (const Ref<Model>& model : root->allBelow<Model>()) {
      if (model->shape) model->colors += colorsFor(*model->shape);
    }
  }
}

SpriteRef MapRegion::pictureOf(const std::string& map) {
  static std::map<std::string, SpriteRef> made;  // for the run, as what was drawn of a sprite is kept, too
  const SpriteRef atHome = Lookups::GetMiniMapSprite(map);
  const auto model = atHome ? world().assets().model(atHome->portrait) : nullptr;
  if (!model) return atHome;
  for (const Ref<MapRegion>& region : world().assets().objectTemplate("regions")->allBelow<MapRegion>()) {
    if (!region->isHere()) continue;
    // The region is part of the key, because the same map looks different in another one.
    SpriteRef& picture = made[region->object().name() + '/' + map];
    if (!picture) {
      // A copy is colored, so the shared sprite keeps its look at home.
      const auto there = std::make_shared<Sprite>(*atHome);
      there->colors = region->colorsFor(*model);
      picture = there;
    }
    return picture;
  }
  return atHome;
}

}  // namespace game
