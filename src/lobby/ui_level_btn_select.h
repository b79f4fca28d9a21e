// A button that opens a level.
#pragma once

#include <string>

#include "data/enums.h"
#include "data/records/levels.h"
#include "engine/ui/widgets.h"
#include "game.h"

namespace game {

/// On the chapter map, and wherever else a mode begins.
class UI_LevelBtnSelect final : public Behaviour {
 public:
  LevelMode levelMode = LevelMode::Normal;
  int _dataLevelLine = 0;  ///< the level's row, or its layer in the tower, the loop and the season
  Ref<Object> tx_lv;       ///< hidden while the level is locked
  Ref<Object> im_lock;
  Ref<Object> frontLine;    ///< the stones that lead to it on the land, there once it is open
  Ref<Object> autoItemBox;  ///< what the harbour will earn from it each hour, while the level is locked

  // Of the weekly challenge, set by the harbour: its row, and the one to win before; -1 for none
  int _chllLevelLine = 0, _chllPreviousLevel = -1;

  bool openLevel = false;
  int _haveStar = 0;
  LevelDataClass levelData;

  /// Finds out whether the level is open, and shows it.
  void AwakeSet();
  /// Opens the level's pop-up, or says that it is locked.
  void DoPointer();

 protected:
  void started() override;

 private:
  bool ThisCanOpen() const;
  bool ChallCanOpen() const;
  /// Whether it is the next level to win.
  bool NowLightToThis() const;
  void SetMeDetail();
  int GetStar(const std::string& levelKey) const;
  void ShowStar();
  void SetStarImage();
  void ShowAutoItem();

  Ref<Object> starIcons;
};

}  // namespace game
