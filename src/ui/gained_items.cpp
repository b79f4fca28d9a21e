#include "ui/gained_items.h"

#include "battle/field/game_manager.h"
#include "data/tables.h"
#include "engine/ui/widgets.h"
#include "lobby/lobby_manager.h"
#include "ui/lg.h"
#include "ui/ui_manager.h"

namespace game {

namespace {

std::string colored(const std::string& name, int quality) {
  return "<color=#" + UIManager::QualityColorString(quality) + ">[" + name + "]</color>";
}
std::string named(const std::string& term, int quality) {
  return colored(LG::St(term), quality);
}

/// Of everything that has a table of its own and a key that begins with row and quality.
template <class Row>
void addNames(const std::vector<std::string>& keys, const TableRef<Row>& table,
              std::vector<std::string>& names) {
  for (const std::string& key : keys) {
    const std::vector<int> rowAndQuality = UIManager::StringToIntList(key);
    names.push_back(named((*table)[rowAndQuality.at(0)].name, rowAndQuality.at(1)));
  }
}

std::vector<std::string> namesOf(const Rewards& rewards) {
  const Tables& tables = *Tables::me;
  std::vector<std::string> names;
  for (const auto& [row, count] : rewards.items) {
    names.push_back(countedItem(row, count));
  }
  addNames(rewards.cores, tables.dataTalent, names);
  for (const std::string& key : rewards.gems) {
    constexpr int kGemQuality = 3;
    names.push_back(named((*tables.dataGemAddSetM)[std::stoi(key)].name, kGemQuality));
  }
  addNames(rewards.weapons, tables.dataWeaponM, names);
  addNames(rewards.devices, tables.dataDeviceM, names);
  addNames(rewards.heroes, tables.dataTankM, names);
  return names;
}

/// What the last toast tells. The new one takes its place, and has to tell it, too.
std::string stillRead() {
  const Ref<Object> toasts = UIManager::uiManager->promptGridPanel;
  if (!UIManager::uiManager->prGridRuning || toasts->childCount() == 0) return "";
  return toasts->child(toasts->childCount() - 1)->getBelow<Label>()->text;
}

}  // namespace

std::string countedItem(int item, int count) {
  const ItemDataClass& row = (*Tables::me->dataItemM)[item];
  const std::string name = UIManager::ReplaceF1(LG::St("L_item_times"), LG::St(row.name));
  return colored(UIManager::ReplaceF2(name, std::to_string(count)), int(row.quality));
}

void showGained(const Rewards& rewards) {
  const bool isBattle = !LobbyManager::me && GameManager::gameManager;
  if (!LobbyManager::me && !isBattle) return;
  if (isBattle) {
    for (const auto& [item, count] : rewards.items) GameManager::gameManager->SetGetededItem(item, count);
    if (GameManager::_victoryID > 0) return;
  }
  const std::vector<std::string> names = namesOf(rewards);
  if (names.empty()) return;
  const std::string before = stillRead();
  const bool isList = names.size() > 1 || !before.empty();
  std::string text = before.empty() ? LG::L_huode : before;
  for (const std::string& name : names) text += (isList ? "<br>" : "") + name;
  UIManager::uiManager->CallPrompt(text, kStackedToast);
}

}  // namespace game
