// Leads the player through the lobby, step by step.
#pragma once

#include <string>
#include <vector>

#include "engine/scene/only_one.h"
#include "engine/ui/widgets.h"
#include "lobby/guides/lobby_guides.h"

namespace game {

class UI_ClickTip;

/// Shows one guide at a time; see lobby/guides/lobby_guides.cpp for what there is.
class LobbyGuidePoint final : public OnlyOne<LobbyGuidePoint> {
 public:
  using OnlyOne::me;       ///< absent outside the lobby
  static bool guideDoing;  ///< a guide is about to show its first step; others leave the lobby to it

  OrderedMap<int, std::string> dic_guideID_Name;  ///< where a guide leads; not all have a name

  Ref<Object> forciButton;      ///< template that covers everything but one button
  Ref<Object> forciGuanJiaTip;  ///< the steward, with what he says and the way out
  Ref<Label> tx_guanJiaDes;
  // What stands on the interface for the present step
  std::vector<Ref<Object>> clickSave;     ///< rings around buttons
  std::vector<Ref<Object>> forciBtnSave;  ///< copies of `forciButton`
  int wantedItem = 0;                     ///< that the guide is about; 0: none

  /// Closes all panels and shows the way. `item` is what the player wants to use or to get there.
  void ShowGuide(int guideID, int item = 0);
  /// Whether its first button is still locked.
  static bool isLocked(int guideID);
  /// Like ShowGuide, but takes the first step itself.
  void GoTo(int guideID);
  /// Closes all panels and presses all of these.
  void Go(const std::vector<GuideTarget>& steps) { begin(goIE(steps, int(steps.size()))); }
  /// Only puts a ring around the first button, if it is there.
  void MarkStart(int guideID);
  /// Whether a guide was shown since the player came to the lobby.
  bool hasLed() const { return guides_ > 0; }
  /// Takes away whatever a guide shows.
  void End();
  /// The steward still leads the player.
  bool isForcing() const { return !forciGuids.empty(); }

  /// Forces the press of a step of the running guide, after some seconds; past the last one it ends.
  void CreatForceBtn(int step, float wait);

 protected:
  void created() override;
  void started() override;

 private:
  void begin(Routine guide);
  Routine run(Routine guide);
  Routine showIE(LobbyGuide guide);
  /// Takes the first steps and shows the others.
  Routine goIE(std::vector<GuideTarget> steps, int goes, int (*done)() = nullptr);
  Routine SetToClickTip(std::vector<GuideTarget> steps, int (*done)());
  Routine forceIE(int step, float wait);
  /// Looks for a step until it can be pressed, but not for ever. What it finds is in `found_`.
  Routine lookFor(GuideTarget step);
  Ref<UI_ClickTip> mark(const Ref<Object>& widget, int forcedStep);
  void clear();
  void CallGuanJiaTip(int step, const Vec3& place);

  RoutineHandle running_, forcing_;
  int guides_ = 0;                      ///< that have begun
  std::vector<GuideTarget> forciGuids;  ///< steps of the forced guide that runs
  Ref<Object> found_;
};

}  // namespace game
