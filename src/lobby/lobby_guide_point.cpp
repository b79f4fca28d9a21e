#include "lobby/lobby_guide_point.h"

#include <algorithm>

#include "features/harbour/ui_auto_income.h"
#include "features/not_there_yet.h"
#include "features/tavern/ui_hero_store.h"
#include "lobby/lobby_manager.h"
#include "lobby/ui_level.h"
#include "ui/lg.h"
#include "ui/ui_manager.h"

namespace game {

bool LobbyGuidePoint::guideDoing = false;

BEHAVIOUR(LobbyGuidePoint) {}

namespace {

/// Where guides lead; 1 leads to a level.
constexpr std::pair<int, const char*> kNames[] = {
    {2, "L_maoxian"},           {3, "L_renwu"},
    {5, "L_jiuguan"},           {13, "L_dazao"},
    {14, "L_tip_budopenbox"},   {17, "L_suijidh"},
    {18, "L_hexinbaox"},        {25, "L_guanghuixlc"},
    {26, "L_TaskDY_09"},        {27, "L_juedouchang"},
    {28, "L_hanghai"},          {30, "L_zuanshidh"},
    {34, "L_StoreGiftPack_00"}, {35, "L_StoreGiftPack_00"},
    {41, "L_kunnan"},           {42, "L_emeng"},
    {44, "L_mijing"},           {59, "L_mijingsd"},
};

}  // namespace

void LobbyGuidePoint::created() {
  OnlyOne::created();
  guideDoing = false;
}

void LobbyGuidePoint::started() {
  dic_guideID_Name[1] = "1-2";
  for (const auto& [guide, term] : kNames) dic_guideID_Name[guide] = LG::St(term);
}

bool LobbyGuidePoint::isBuilt(int guideID) {
  // Without guides only the chapter map can be reached, which lies behind all panels
  constexpr int kToLevels[] = {1, 2, 41, 42};
  return guideID == kToTavern || guideID == kToHarbour ||
         std::ranges::find(kToLevels, guideID) != std::end(kToLevels);
}

void LobbyGuidePoint::ShowGuide(int guideID) {
  LobbyManager::me->b_frmLevelOpenTeamEdit = false;  // the way leads elsewhere, not back to that level
  UIManager::uiManager->SetAllPannelClose();
  if (guideID == kToTavern) return UI_HeroStore::me->SetOpening(true);
  if (guideID == kToHarbour) return UI_AutoIncome::me->GetCheckAutoIncome();
  const std::string* const name = dic_guideID_Name.find(guideID);
  if (name && !isBuilt(guideID)) LobbyManager::me->ShowNotOpen(*name);
  if (guideID == 41 || guideID == 42) UI_Level::me->BtnSelectDiff(guideID == 41 ? 2 : 3);
}

void LobbyGuidePoint::CreatForceBtn(int, float) {
  notThereYet("LobbyGuidePoint::CreatForceBtn");
}

}  // namespace game
