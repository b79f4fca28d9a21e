/*
 * Keeps the weapon benches and the device benches in step with the player's record and drives the
 * panel around them. SetBuildData is the centre: frame calls it about once a second and the
 * benches call it after answers from the service, so bench pictures, red points and the mark for
 * an idle first bench change together. SetStatus switches the tab and, while the panel is open,
 * has UI_BuildSet pick a free bench. The refresh does not depend on the panel being open, because
 * the marks outside it need it too.
 */
#include "features/forge/ui_build.h"

#include <algorithm>

#include "data/state/levels_state.h"
#include "data/state/store_state.h"
#include "engine/content/description.h"
#include "features/forge/ui_build_set.h"
#include "features/forge/ui_build_speed_up.h"
#include "lobby/lobby_manager.h"
#include "lobby/ui_level.h"
#include "rules/levels.h"
#include "rules/store.h"
#include "rules/times.h"
#include "ui/audio_control.h"
#include "ui/lg.h"
#include "ui/sounds.h"
#include "ui/ui_effect_manager.h"
#include "ui/ui_gold_exp_pannel.h"
#include "ui/ui_manager.h"

namespace game {

namespace {

constexpr int kFinishedEffect = 18;

bool isWon(const char* level) {
  return LevelsState::me->dic_levelOpen.contains(level);
}

}  // namespace

BEHAVIOUR(UI_Build) {
  FIELD(weaBuild);
  FIELD(devBuild);
  FIELD(btn_tabs);
  FIELD(pages);
  FIELD(redPoint_Wea);
  FIELD(redPoint_Dev);
  FIELD(redPoin_Parent).optional();
  FIELD(im_markEmpting).optional();
  FIELD(cdDownBox);
  FIELD(tx_cdDown);
  ACTION(BtnOpenSet);
  ACTION(BtnCloseSet);
  ACTION(SetStatus);
}

ForgeLock UI_Build::lockOf(const UI_BuildLine& line) {
  return forgeLock(line.isDevice, line._buildLine);
}

void UI_Build::started() {
  // Number and kind have to be set before SetStatus, whose redraw finds the record of a bench by
  // these two.
  for (int i = 0; i < kForgeLines; ++i) {
    weaBuild[std::size_t(i)]->_buildLine = devBuild[std::size_t(i)]->_buildLine = i;
    devBuild[std::size_t(i)]->isDevice = true;
  }
  SetStatus(0);
}

void UI_Build::BtnOpenSet() {
  // Has to come before SetStatus, which otherwise stops before it switches the currency display
  // and sets up a bench.
  iAmOpen = true;
  UIManager::uiManager->SetOpenPannel_LastSibling(object());
  LobbyManager::me->goldExpCom->object().setLastSibling();
  AudioControl::me->GoGUIAudioFormChild(sounds::kPanel);
  CheckShowCD_DownBox();
  SetStatus(int(status));
}

void UI_Build::BtnCloseSet() {
  iAmOpen = false;
  UI_BuildSpeedUp::me->CloseMe();
  LobbyManager::me->goldExpCom->Show_Gold_Diamond();
  UIManager::uiManager->SetClosePannel(object());
}

void UI_Build::SetStatus(int tab) {
  status = ForgeTab(tab);
  // Pages and tab buttons share one index, which is also the value of ForgeTab.
  for (int i = 0; i < int(pages.size()); ++i) {
    pages[std::size_t(i)]->setActive(i == tab);
    btn_tabs[std::size_t(i)]->object().get<Image>()->shape = i == tab ? "tab on" : "tab";
  }
  UI_BuildSpeedUp::me->CloseMe();
  SetBuildData();
  if (!iAmOpen) return;
  LobbyManager::me->goldExpCom->Show_YunTie_CHJ();
  SetUpNext();
}

void UI_Build::SetUpNext() {
  UI_BuildSet::me->CallFirstFree(linesOf(status));
}

const std::vector<Ref<UI_BuildLine>>& UI_Build::linesOf(ForgeTab tab) const {
  return tab == ForgeTab::buildWeapon ? weaBuild : devBuild;
}

std::string UI_Build::whyNoneIsSetUp() const {
  // An empty reason means that a bench is free but none is picked, as after the set-up was closed.
  const std::string why = whyNoneIsFree(status);
  return why.empty() ? LG::St("L_forge_pick") : why;
}

std::string UI_Build::whyNoneIsFree(ForgeTab tab) const {
  const std::vector<Ref<UI_BuildLine>>& lines = linesOf(tab);
  const auto count = [&lines](ForgeStatus wanted) {
    return std::ranges::count_if(lines,
                                 [=](const Ref<UI_BuildLine>& line) { return line->status() == wanted; });
  };
  if (count(ForgeStatus::open) > 0) return "";
  // Getting here means no bench is open. With two locked, one making and one over, 2 is less than
  // 4 and the answer is "busy"; a level is named only if all are locked.
  if (count(ForgeStatus::lock) < kForgeLines) return LG::St("L_forge_busy");
  const std::string first = levelName(levelNumber(lockOf(*lines[0]).unlockLevelID));
  return KeyStrings::ReplaceF1(LG::St(tab == ForgeTab::buildDevice ? "L_forge_nobench" : "L_tonguanf1"),
                               first);
}

void UI_Build::SetBuildData() {
  sinceShown_ = 0;
  // Goes first: it uses up the list of jobs seen at the last redraw, which showLines then fills
  // anew for the next.
  flashFinished();
  showLines(weaBuild);
  showLines(devBuild);
  CheckRedPoint();
  ResetShowBuildEmptyingMark();
}

void UI_Build::showLines(const std::vector<Ref<UI_BuildLine>>& lines) {
  std::vector<ForgeJob> jobs;
  for (const Ref<UI_BuildLine>& line : lines) {
    if (line->status() != ForgeStatus::making) continue;
    jobs.push_back({line->_buildLine, timeOf(line->dic_thisLineData().startTime)});
    making_.push_back(line);
  }
  // Of the jobs on these benches one counts down and the others show only their length. A negative
  // result stands for no job at all, and then the flag makes no difference.
  const int first = GetFirstMakingLine(jobs);
  for (const Ref<UI_BuildLine>& line : lines) line->AwakeSet(first < 0 || first == line->_buildLine);
}

void UI_Build::frame() {
  sinceShown_ += gameClock().realDelta();
  if (sinceShown_ >= 1) SetBuildData();
}

void UI_Build::flashFinished() {
  // The list is emptied as it is read, so a job gets its effect at most once. One that ends while
  // the panel is closed or its page hidden gets none later.
  for (const Ref<UI_BuildLine>& line : std::exchange(making_, {})) {
    if (line->status() != ForgeStatus::over || !iAmOpen || !line->object().active()) continue;
    UIEffectManager::me->CallUIEffectFrmChild(kFinishedEffect, line->icon->object(), 1);
  }
}

void UI_Build::CheckRedPoint() {
  const auto waits = [](const std::vector<Ref<UI_BuildLine>>& lines) {
    return std::ranges::any_of(lines, [](const Ref<UI_BuildLine>& line) { return line->needPoint(); });
  };
  const bool weapon = waits(weaBuild), device = waits(devBuild);
  redPoint_Wea->setActive(weapon);
  redPoint_Dev->setActive(device);
  if (redPoin_Parent) redPoin_Parent->setActive(weapon || device);
}

void UI_Build::ResetShowBuildEmptyingMark() {
  constexpr char kTowerBegun[] = "1|20000";
  const auto rests = [](const UI_BuildLine& line) {
    // What remains is open or over: a finished product that nobody has taken also counts as a
    // resting bench.
    return line.status() != ForgeStatus::making && line.status() != ForgeStatus::lock;
  };
  const bool isFree = (isWon(kTowerBegun) && rests(*weaBuild[0])) || rests(*devBuild[0]);
  if (im_markEmpting) im_markEmpting->setActive(isFree);
}

void UI_Build::CheckShowCD_DownBox() {
  const auto isActive = [](int card) {
    return cardRuns(card, StoreState::me->shopping, gameClock().utcNow());
  };
  const int cut = forgeTimeCut(isActive(0), isActive(1), isActive(2));
  cdDownBox->setActive(cut > 0);
  tx_cdDown->text = "-" + std::to_string(cut) + "%";
}

}  // namespace game
