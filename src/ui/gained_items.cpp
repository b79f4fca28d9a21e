#include "ui/gained_items.h"

#include "battle/field/game_manager.h"
#include "lobby/lobby_manager.h"
#include "ui/ui_manager.h"

namespace game {

void showGained(const Rewards& rewards) {
  const bool isBattle = !LobbyManager::me && GameManager::gameManager;
  if (!LobbyManager::me && !isBattle) return;
  for (const auto& [item, count] : rewards.items) {
    if (!isBattle || GameManager::_victoryID < 1) UIManager::uiManager->CallGetItemTip(item, count);
    if (isBattle) GameManager::gameManager->SetGetededItem(item, count);
  }
}

}  // namespace game
