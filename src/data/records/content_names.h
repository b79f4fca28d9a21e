// Where the content is that cells of tables name. Look-ups open it there, and the packer checks that it
// exists.
#pragma once

#include <string>

#include "engine/content/record.h"
#include "game.h"

namespace game {

/// Names may be in any case and begin with a folder that they once were in. "0" and nothing name nothing.
struct ContentNames {
  // Templates
  static ContentPlace unit(const std::string& name);     ///< a hero, or whom he summons
  static ContentPlace monster(const std::string& name);  ///< "mn_<kind>_<n>"
  static ContentPlace weapon(const std::string& name);   ///< "we_<n>_<kind>"
  static ContentPlace effect(const std::string& name);
  static ContentPlace projectile(const std::string& name);
  static ContentPlace commanderSkill(
      const std::string& name);  ///< what his skills show, place and sound like

  // Pictures
  static ContentPlace monsterHead(const std::string& name);
  static ContentPlace skillIcon(const std::string& name);
  static ContentPlace weaponIcon(const std::string& name);
  static ContentPlace deviceIcon(const std::string& name);
  static ContentPlace geniusIcon(const std::string& name);
  static ContentPlace miniMap(const std::string& name);  ///< "id<number of the battle scene>"

  static ContentPlace waves(const std::string& name);  ///< "Folder/Table"
  static ContentPlace battleScene(const std::string& number);
  static ContentPlace battleMap(const std::string& number);  ///< its small picture
};

}  // namespace game
