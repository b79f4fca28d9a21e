/*
 * Shows the opponent's points, gold, ore and population, and switches the view between the two
 * bases. The numbers are read anew in each frame, so no one has to report a change of them. Both
 * buttons go through lookThrough(), which swaps cameras and canvases together and tells the battle
 * which camera counts.
 */
#include "battle/hud/ty_mode_ch_head.h"

#include <algorithm>

#include "battle/field/game_manager.h"
#include "battle/field/home_ebase.h"
#include "battle/field/map_cube.h"
#include "battle/field/ty_mode_manager.h"
#include "battle/hud/skill_button.h"
#include "battle/hud/upgrade_panel.h"
#include "data/tables.h"
#include "engine/base/numbers.h"
#include "engine/ui/ui.h"
#include "ui/lg.h"
#include "ui/lookups.h"

namespace game {

BEHAVIOUR(TYMode_chHead) {
  FIELD(enCanvas).optional();  // the scene gives it
  FIELD(tx_enemyName);
  FIELD(hp);
  FIELD(gold);
  FIELD(ore);
  FIELD(nowPop);
  FIELD(progress);
  FIELD(slider_hp);
  FIELD(slider_progress);
  FIELD(im_enemyHead);
  FIELD(hitAni);
  ACTION(GoToEnemyBase);
  ACTION(GoToMyBase);
}

void TYMode_chHead::created() {
  TYModeManager::me->ty_chHeadPannel = object();
}

void TYMode_chHead::started() {
  enCamera = world().find("Main Camera_E")->get<Camera>();
  // Has to be kept before the first switch, because lookThrough() overwrites the controller's
  // mainCamera and this would be lost as the way home.
  myCamera = GameManager::gameManager->mainCamera;
}

void TYMode_chHead::showTeam(const std::string& name, int tankLine) {
  tx_enemyName->text = LG::St(name);
  im_enemyHead->sprite = Lookups::GetHeroSmallSprite((*Tables::me->dataTankM)[tankLine].headCath);
}

void TYMode_chHead::frame() {
  const TYModeManager& opponent = *TYModeManager::me;
  // A base beaten below zero shows 0, and the slider gets no negative share.
  const float points = std::max(Home_EBase::_hp, 0.f);
  hp->text = numberText(points) + "<color=#7ebfea><size=80%>/" + numberText(Home_EBase::_allhp);
  slider_hp->set(points / Home_EBase::_allhp);
  gold->text = std::to_string(opponent._gold);
  ore->text = std::to_string(opponent._ore);
  int population = 0;  // a saved team paid nothing for its units
  for (const Ref<MapCube>& cell : GameManager::gameManager->mapCubeList_E) population += cell->population();
  const std::string limit = "<color=#7ebfea>/" + std::to_string(opponent._popMax);
  // With a limit of 10, a population of 8 reads 8/10 and one of 12 reads just 12.
  nowPop->text = std::to_string(population) + (population > opponent._popMax ? "" : limit);
}

void TYMode_chHead::GoToEnemyBase() {
  world().ui().showsAnother(object());  // the way back
  lookThrough(cameraInEnemyBase ? myCamera : enCamera);
}

void TYMode_chHead::GoToMyBase() {
  lookThrough(myCamera);
}

// Asking for the base that is already shown changes no view, but still closes the upgrade panel
// and cancels the skills.
void TYMode_chHead::lookThrough(const Ref<Camera>& camera) {
  GameManager& battle = *GameManager::gameManager;
  battle.upgradeTankPanel->CloseUpgradePannel();
  SkillButton::CancelAll();  // it would strike monsters that the player has sent
  // Set first, since the lines below derive from it which canvases are drawn and which one of the
  // two cameras is on.
  cameraInEnemyBase = camera == enCamera;
  enCanvas->drawn = cameraInEnemyBase;
  for (const Ref<Canvas>& canvas : battle.mainCanvas) canvas->drawn = !cameraInEnemyBase;
  enCamera->setEnabled(cameraInEnemyBase);
  myCamera->setEnabled(!cameraInEnemyBase);
  battle.mainCamera = camera;  // bars and texts follow what it sees
}

void TYMode_chHead::MeHitAni() {
  hitAni->setTrigger("Awake");
}

}  // namespace game
