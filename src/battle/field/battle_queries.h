// Who is near, far, in line, or in front.
#pragma once

#include <vector>

#include "engine/physics/physics.h"
#include "game.h"

namespace game {

class EnemyAI;
class MapCube;
class TankAI;

struct BattleQueries {
  // For enemies, among the units in their range
  static Ref<TankAI> GetNearDisTarget(const std::vector<Ref<TankAI>>& units, const Object& asking);
  static Ref<TankAI> GetLongDisTarget(const std::vector<Ref<TankAI>>& units, const Object& asking);
  static std::vector<Ref<TankAI>> GetLineRangeEnemy(const std::vector<Ref<TankAI>>& units, const Object& me);
  /// `angle` in degrees, both sides together.
  static bool SectorAttack(const Object& target, const Object& my, float angle, float radius);

  /// What the player points at in the scene. Widgets don't count.
  static RayHit underPointer(LayerMask layers, Triggers triggers = Triggers::Ignore);
  /// The cell that he means for a unit of this row. A platform covers most of a ground cell behind it, so a
  /// unit that can't stand on the platform gets that one. Absent where there is only the road or a widget.
  static Ref<MapCube> cellUnderPointer(int tankLine);

  /// Where a knock pushes a model to, in its own parent's coordinates.
  static Vec3 GetBehindV3(const Object& model, const Ref<Object>& toward, float dir);
};

}  // namespace game
