// Leads the player through the lobby, step by step.
#pragma once

#include <string>
#include <vector>

#include "engine/scene/only_one.h"
#include "game.h"

namespace game {

inline constexpr int kToTavern = 5, kToHarbour = 28;  ///< guides

class LobbyGuidePoint final : public OnlyOne<LobbyGuidePoint> {
 public:
  using OnlyOne::me;       ///< absent outside the lobby
  static bool guideDoing;  ///< a guide is running

  OrderedMap<int, std::string> dic_guideID_Name;  ///< where a guide leads; not all have a name
  // What stands on the interface for the present step
  std::vector<Ref<Object>> clickSave;     ///< rings around buttons
  std::vector<Ref<Object>> forciBtnSave;  ///< buttons that must be pressed

  /// Whether there is anything yet where a guide leads.
  static bool isBuilt(int guideID);
  /// Closes all panels and leads to a feature.
  void ShowGuide(int guideID);
  /// Forces the next press of the running guide, after some seconds.
  void CreatForceBtn(int step, float wait);

 protected:
  void created() override;
  void started() override;
};

}  // namespace game
