#include "battle/hud/tank_status.h"

#include <algorithm>

#include "battle/field/game_manager.h"
#include "battle/field/map_cube.h"
#include "data/save_manager.h"
#include "ui/ui_manager.h"

namespace game {

BEHAVIOUR(TankStatus) {
  FIELD(im_head);
  FIELD(im_job);
  FIELD(canGoLight);
  FIELD(lockMask);
  FIELD(placedMask);
  FIELD(tx_cost);
  FIELD(level);
  FIELD(lockCount);
}

namespace {

constexpr float kLock = 15, kLockForWounds = 50;  ///< seconds
constexpr int kShorterLock = 35;                  ///< row of the genius table

}  // namespace

void TankStatus::SetMarkBox(const std::string& hero) {
  const SaveManager& save = *SaveManager::me;
  chKey = hero;
  _tankLine = save.dic_ChKey_TankLine.at(hero);
  const TankDataClass& row = (*save.dataTankM)[_tankLine];
  const int weapon = UIManager::StringToIntList(save.dic_chKey_WeaKey.at(hero)).at(0);
  _cost = row.cost + (*save.dataWeaponM)[weapon].cost;

  const int quality = UIManager::StringToIntList(hero).at(1);
  object().get<Image>()->shape = "card quality " + std::to_string(quality);
  im_head->sprite = UIManager::GetHeroSmallSprite(row.headCath);
  im_job->sprite = UIManager::GetJobSprite(row._idJob);
  im_job->shape = row.camp == Camp::A ? "tile campA" : "tile campB";
  tx_cost->text = std::to_string(_cost);
  const int* const known = save.dic_ChKey_Level.find(hero);
  level->text = std::to_string(known ? *known : 1);
}

bool TankStatus::PopIsMax() const {
  const GameManager& battle = *GameManager::gameManager;
  return battle._popNow + _cost > battle._popMax;
}

void TankStatus::frame() {
  followUnit();
  if (b_buttonLock) countDown();
  canGoLight->object().setActive(isReady() && !PopIsMax());
  placedMask->object().setActive(bool(tankAI));
  lockMask->object().setActive(b_buttonLock || b_dead);
  lockCount->object().setActive(b_buttonLock || b_dead);
}

void TankStatus::followUnit() {
  if (!tankAI) {
    for (const Ref<MapCube>& cell : GameManager::gameManager->mapCubeList) {
      if (cell->tankAI && cell->tankAI->chKey == chKey) tankAI = cell->tankAI;
    }
  } else if (tankAI->b_iAmBackTank) {
    ButtonFreezeStart(std::clamp(tankAI->hpShare(), 0.f, 1.f));
    tankAI = nullptr;
  }
}

void TankStatus::ButtonFreezeStart(float remainHp) {
  const SaveManager& save = *SaveManager::me;
  if (save.levelMode == LevelMode::ChongTu) return SetDeadMask();
  lockTime = kLock + (1 - remainHp) * kLockForWounds;
  const bool standsOnGround = (*save.dataTankM)[_tankLine].place != Place::Table;
  if (standsOnGround) lockTime *= 1 - GameManager::geniusDic.at(kShorterLock);
  timer = 0;
  b_buttonLock = true;
}

void TankStatus::SetDeadMask() {
  b_dead = true;
  lockMask->fill = 1;
  lockCount->text = "L_hud_dead";
  lockCount->color = UIManager::color_red;
}

void TankStatus::countDown() {
  timer += gameClock().delta();
  lockMask->fill = 1 - timer / lockTime;
  lockCount->text = std::to_string(int(lockTime - timer));
  b_buttonLock = timer < lockTime;
}

}  // namespace game
