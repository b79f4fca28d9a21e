// The forge: four benches for weapons, and four where cases with devices are opened.
#pragma once

#include <string>
#include <vector>

#include "engine/scene/only_one.h"
#include "engine/ui/widgets.h"
#include "features/forge/ui_build_line.h"
#include "game.h"

namespace game {

enum class ForgeTab { buildWeapon, buildDevice };

class UI_Build final : public OnlyOne<UI_Build> {
 public:
  bool iAmOpen = false;
  ForgeTab status = ForgeTab::buildWeapon;

  std::vector<Ref<UI_BuildLine>> weaBuild, devBuild;
  std::vector<Ref<Button>> btn_tabs;
  std::vector<Ref<Object>> pages;  ///< the benches of each tab
  Ref<Object> redPoint_Wea, redPoint_Dev;
  // On the lobby's tile
  Ref<Object> redPoin_Parent;  ///< something waits to be taken
  Ref<Object> im_markEmpting;  ///< nothing is being made on a first bench
  Ref<Object> cdDownBox;       ///< what the player's cards take off the time
  Ref<Label> tx_cdDown;

  void BtnOpenSet();
  void BtnCloseSet();
  void SetStatus(int tab);
  /// Offers a free bench for the next job.
  void SetUpNext();
  /// Shows all benches as they are now.
  void SetBuildData();

  /// Why no bench of the open page is set up, or what would open the first.
  std::string whyNoneIsSetUp() const;
  /// The same of any page; empty when a bench is free.
  std::string whyNoneIsFree(ForgeTab tab) const;
  static ForgeLock lockOf(const UI_BuildLine& line);

 protected:
  void started() override;

 private:
  void frame() override;
  const std::vector<Ref<UI_BuildLine>>& linesOf(ForgeTab tab) const;
  void showLines(const std::vector<Ref<UI_BuildLine>>& lines);
  void CheckRedPoint();
  void ResetShowBuildEmptyingMark();
  void CheckShowCD_DownBox();
  /// Those that have ended since they were shown.
  void flashFinished();

  float sinceShown_ = 0;                   ///< seconds
  std::vector<Ref<UI_BuildLine>> making_;  ///< when they were shown last
};

}  // namespace game
