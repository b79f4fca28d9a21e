// Makes what comes to the field besides waves and the player's own heroes: summons, bought monsters, effects.
#pragma once

#include <string>
#include <vector>

#include "game.h"

namespace game {

class MapCube;
class TankAI;

struct BattleFactory {
  /// Templates by name, kept for the run once they were loaded.
  inline static OrderedMap<std::string, Ref<Object>> dic_effectPool, dic_bulletPool, dic_enemyPool;
  /// Living enemies by the instance of their object, to their way.
  inline static OrderedMap<int, int> dic_enmInsID_routeID;

  std::vector<Ref<TankAI>> list_userSkillSum;  ///< made by the commander's skills
  Ref<TankAI> summonRole, summonRole_E;        ///< the last one summoned, for each side

  // Units from a row of the table. Absent when there is no cell.
  Ref<TankAI> CreatOneTank(int tankLine, const Ref<MapCube>& target, int roleLevel, int weaLevel,
                           float upDamage);
  Ref<TankAI> CreatBackTank(int tankLine, const Ref<MapCube>& target, float upPer);
  /// For some seconds.
  void CreatSunmonTank(int tankLine, const Ref<TankAI>& summoner, const Ref<MapCube>& target, int roleLevel,
                       int weaLevel, float life, bool iAmSkillSum, float upDamage);
  /// Strong, and takes no population.
  void bringGuest(int tankLine, const Ref<MapCube>& target);
  /// Helps beginners whose base was hit.
  void NewGameCreatHelpTank();
  /// Enters a hero of that row into the player's state, and returns its key.
  static std::string SetSapChData(int tankLine, int level);
  static void SetSnapWeaponData(int weaLine, const std::string& chKey, float level, float upDamage);

  static void CreatMonterToBase(int enemyLine, bool toEBase, int nameMark, int level);

  // Effects by name, with their sounds, for some seconds; below a parent at its place
  void InstantiateEffect(const std::string& path, float life, const Vec3& point, const Ref<Object>& parent);
  Ref<Object> InstantiateEffectRe(const std::string& path, float life, const Vec3& point,
                                  const Ref<Object>& parent);
};

}  // namespace game
