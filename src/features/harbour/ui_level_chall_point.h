// A harbour of the weekly challenge.
#pragma once

#include <string>
#include <vector>

#include "engine/ui/widgets.h"
#include "game.h"

namespace game {

class UI_LevelBtnSelect;

/// Open in its week. Its levels are shown beside it, and some heroes cost more in them.
class UI_LevelChallPoint final : public Behaviour {
 public:
  int _startLevelLine = 0, _lastLevelLine = 0;  ///< rows of its levels
  int _enemyLine = 0;                           ///< row of the enemy that it shows
  int _myOpenWeekID = 0;
  std::string lockRoles;  ///< rows of the heroes who cost more, "7|12"; empty: nobody

  Ref<Object> myLevels;  ///< the buttons of its levels
  Ref<Image> im_enemy;
  Ref<Label> tx_name, tx_lv;  ///< its name, and what is seen there
  Ref<Object> lockBox;        ///< "next week"

  bool b_lock = true;  ///< it isn't its week

  bool ThisCanOpen(int _nowWeekID) const { return _nowWeekID == _myOpenWeekID; }
  void Lock(bool locked);
  /// Whether the game service lets ships out today.
  static bool IsOpenToday();
  /// Shows its levels. A toast tells when it is closed.
  void OpenSet();

 protected:
  void started() override;

 private:
  void SetDownRoles();
};

}  // namespace game
