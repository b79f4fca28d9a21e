// Marks all whom a unit would reach.
#pragma once

#include <vector>

#include "battle/fighter.h"
#include "game.h"

namespace game {

/// On a trigger sphere that is shown with a unit's range. Units and enemies inside have an outline.
class RangeMesh final : public Behaviour {
 public:
  bool lockEnter = false;  ///< it is hidden: nobody new gets one

  /// Before it is hidden.
  void ResetAllColor();

 protected:
  void contactBegan(const Contact& contact) override;
  void contactEnded(const Contact& contact) override;

 private:
  std::vector<Ref<Fighter>> saveTankList;
};

}  // namespace game
