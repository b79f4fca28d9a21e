// What a free bench of the forge shall do next.
#pragma once

#include <vector>

#include "engine/scene/only_one.h"
#include "engine/ui/widgets.h"
#include "game.h"

namespace game {

class UI_BuildLine;
class UI_Item;

/// The player's blueprints, or the cases.
class UI_ComonBag final : public OnlyOne<UI_ComonBag> {
 public:
  Ref<Object> bagGrid;   ///< blueprints; the first is the template
  Ref<Object> caseGrid;  ///< all cases that there are, each with what may be in it
  Ref<Object> places;    ///< empty ones behind the blueprints
  Ref<Object> btn_noBprintToGet, btn_noTimeBoxToGet;

  void CallBag_BPrint(bool isDevice, bool hasBench);

 private:
  void showCase(const Object& row, int item, bool canBeOpened);
};

struct BuildSetParts {
  Ref<Label> tx_title;
  Ref<Object> btn_closeSet;
  Ref<Object> obj_noBench;  ///< says in `tx_noBench` why nothing can be started
  Ref<Label> tx_noBench;

  Ref<Object> weaponSetUp;  ///< what only weapons need
  Ref<Button> btn_bPrintIn;
  Ref<Image> bprintPoint;  ///< the blueprint that lies in the bench
  Ref<Label> tx_bprint;
  Ref<Button> btn_addCHJ, btn_addCHJMax, btn_minusCHJ;
  Ref<Toggle> toggle_maxCHJMode;
  Ref<Label> tx_alloy, tx_nowCHJ;
  Ref<Label> tx_perQ4, tx_perQ3, tx_perQ2;
  Ref<Slider> sc_perQ4, sc_perQ3, sc_perQ2;
  Ref<Label> tx_baodiDes, tx_remainChj;
  Ref<Slider> slider_weaBaoDi;
  Ref<Object> obj_needItemT;
  Ref<Label> tx_needGold;
  Ref<Button> btn_startMake;
};

class UI_BuildSet final : public OnlyOne<UI_BuildSet>, public BuildSetParts {
 public:
  void CallMe(const Ref<UI_BuildLine>& line);
  /// For the first bench that is free, unless one of them is set up already. Without one it tells so.
  void CallFirstFree(const std::vector<Ref<UI_BuildLine>>& lines);
  void BtnCloseSet();

  /// Lays an item on the bench. A case is opened at once.
  void LayIn(int item);
  /// The first blueprint, or takes out what lies there.
  void BtnBprintIn();
  void SetCHJCount(bool add);
  void SetCHJCountMax();
  void ToggleSetCHJMaxMode();
  void StartMake();

 protected:
  void started() override;

 private:
  void showBench();
  void layBlueprint(int item);
  void UpdatePerTextShow();
  void SetBaoDiDes();
  /// The most alloy that the player could add.
  int _maxCHJ() const;
  /// The term that tells why the weapon's job can't begin; empty when it can.
  std::string whyNotMade() const;
  void build(int item);
  /// The job has begun.
  static void Build_OverSet(UI_BuildLine& line);

  Ref<UI_BuildLine> line_;  ///< absent: the player only looks what could be made
  int blueprint_ = 0;       ///< item row; 0: none
  int _inputCHJ = 0;        ///< alloy
};

}  // namespace game
