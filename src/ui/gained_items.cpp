/*
 * Turns rewards into one toast text and keeps what that text told on the toast itself. When more
 * comes in while a toast is up, its rewards are merged with the new ones, the old toast is
 * destroyed and a new one tells the sum. In a battle the items are also passed to the battle's own
 * count before it is decided whether a toast is needed.
 */
#include "ui/gained_items.h"

#include <algorithm>

#include "battle/field/game_manager.h"
#include "battle/field/home.h"
#include "data/records/qualities.h"
#include "data/tables.h"
#include "engine/content/description.h"
#include "engine/ui/widgets.h"
#include "lobby/lobby_manager.h"
#include "ui/item_cell.h"
#include "ui/lg.h"
#include "ui/reward_cells.h"
#include "ui/ui_manager.h"

namespace game {

namespace {

constexpr char kShardColor[] = "699FFF";

std::string colored(const std::string& name, const std::string& color) {
  return "<color=#" + color + ">[" + name + "]</color>";
}

// The term takes the name first and the grouped count second; brackets and colour then go around
// the whole.
std::string counted(const std::string& term, int count, const std::string& color) {
  const std::string name = KeyStrings::ReplaceF1(LG::St("L_item_times"), LG::St(term));
  return colored(KeyStrings::ReplaceF2(name, groupedDigits(count)), color);
}

/// "Gold x100", in the colour of its quality.
std::string countedItem(int item, int count) {
  const ItemDataClass& row = (*Tables::me->dataItemM)[item];
  return counted(row.name, count, Lookups::QualityColorString(int(row.quality)));
}

/// Equal things are named once.
class GainedNames {
 public:
  // Heroes come as text keys: a key that reads as the list 4, 2 becomes row 4 in quality 2. A key
  // with fewer than two numbers throws at `at`.
  explicit GainedNames(const Rewards& rewards) {
    for (const Reward& reward : rewardsIn(rewards)) add(reward);
    for (const std::string& key : rewards.heroes) {
      const std::vector<int> rowAndQuality = KeyLists::StringToIntList(key);
      add({Reward::Hero, rowAndQuality.at(0), rowAndQuality.at(1)});
    }
  }

  std::vector<std::string> texts() const {
    std::vector<std::string> texts;
    for (const auto& [reward, times] : lines_) {
      // For kinds other than gems and items `number` is the quality that gives the colour. Gems
      // have a fixed one, and items get theirs from their table row in `countedItem`.
      const std::string color =
          Lookups::QualityColorString(reward.kind == Reward::Gem ? kEpic : reward.number);
      const std::string& term = termOf(reward);
      // An item carries its amount in `number`, so `times` plays no part for it. Other things are
      // counted by how often they came: one weapon is just its name, three equal ones are the name
      // with a 3.
      texts.push_back(reward.kind == Reward::Item ? countedItem(reward.row, reward.number)
                      : times == 1                ? colored(LG::St(term), color)
                                                  : counted(term, times, color));
    }
    return texts;
  }

 private:
  // A plain search through the lines keeps the order in which things first came. The same weapon
  // in two qualities makes two lines if the rewards compare as different.
  void add(const Reward& reward) {
    const auto line = std::ranges::find(lines_, reward, &std::pair<Reward, int>::first);
    if (line == lines_.end())
      lines_.emplace_back(reward, 1);
    else
      ++line->second;
  }

  static const std::string& termOf(const Reward& reward) {
    const Tables& tables = *Tables::me;
    switch (reward.kind) {
      case Reward::Weapon:
        return (*tables.dataWeaponM)[reward.row].name;
      case Reward::Core:
        return (*tables.dataTalent)[reward.row].name;
      case Reward::Device:
        return (*tables.dataDeviceM)[reward.row].name;
      case Reward::Gem:
        return (*tables.dataGemAddSetM)[reward.row].name;
      case Reward::Hero:
        return (*tables.dataTankM)[reward.row].name;
      // Items, and whatever kind has no case above, are looked up in the item table.
      default:
        return (*tables.dataItemM)[reward.row].name;
    }
  }

  std::vector<std::pair<Reward, int>> lines_;  ///< and how often
};

/// On a toast: what it tells. The next one takes its place, and has to tell it, too.
class ToldRewards final : public Behaviour {
 public:
  Rewards rewards;
  OrderedMap<int, int> talentExperience;
};
BEHAVIOUR(ToldRewards) {}

template <class List>
void append(List& list, const List& more) {
  list.insert(list.end(), more.begin(), more.end());
}

// Item amounts are summed by row; the other lists are joined, and equal entries in them are
// counted later by `GainedNames`.
void add(Rewards& rewards, const Rewards& more) {
  for (const auto& [item, count] : more.items) rewards.items[item] += count;
  append(rewards.devices, more.devices);
  append(rewards.weapons, more.weapons);
  append(rewards.cores, more.cores);
  append(rewards.gems, more.gems);
  append(rewards.heroes, more.heroes);
}

}  // namespace

void tellGained(const Rewards& rewards, const OrderedMap<int, int>& talentExperience) {
  UIManager& ui = *UIManager::uiManager;
  Rewards all;
  OrderedMap<int, int> experience;
  // What the last toast told must be copied before it is destroyed. With 100 Gold on it and 50
  // coming in, the new toast tells 150.
  const Ref<ToldRewards> last = ui.gainedToast ? ui.gainedToast->get<ToldRewards>() : nullptr;
  if (last) {
    all = last->rewards;
    experience = last->talentExperience;
    last->object().destroy();
  }
  add(all, rewards);
  for (const auto& [talent, count] : talentExperience) experience[talent] += count;

  std::vector<std::string> names = GainedNames(all).texts();
  // Experience is named after its talent with the shard word behind it, and always with a count,
  // even for 1.
  for (const auto& [talent, count] : experience) {
    const std::string name = LG::St((*Tables::me->dataTalent)[talent].name) + std::string(LG::L_suipian);
    names.push_back(counted(name, count, kShardColor));
  }
  const bool isRow = bool(ui.pageToasts);  // the lobby has more room beside than below
  std::string text = LG::L_huode;
  for (const std::string& name : names) {
    // A single name follows the heading directly. With several, a battle puts each on a line of
    // its own, while the lobby sets spaces between them. The first is recognised by its address,
    // so the loop must go by reference.
    if (names.size() > 1) text += !isRow ? "<br>" : &name != &names.front() ? " " : "";
    text += name;
  }
  ui.CallPrompt(text, kStackedToast);
  // Without a toast there is nothing to carry the rewards, and the next call starts from its own
  // alone.
  if (!ui.gainedToast) return;
  ToldRewards& told = ui.gainedToast->add<ToldRewards>();
  told.rewards = all;
  told.talentExperience = experience;
}

void showGained(const Rewards& rewards, const OrderedMap<int, int>& talentExperience) {
  // The lobby goes first: if it exists, this counts as no battle even with a game manager there.
  // With neither, nothing is told.
  const bool isBattle = !LobbyManager::me && GameManager::gameManager;
  if (!LobbyManager::me && !isBattle) return;
  Rewards news = rewards;
  if (isBattle) {
    GameManager& battle = *GameManager::gameManager;
    // Before the early return below, so that the battle's count is complete even when no toast
    // appears.
    for (const auto& [item, count] : rewards.items) battle.SetGetededItem(item, count);
    if (GameManager::isDecided() || Home::hasFallen()) return;  // the battle's last panel shows them
    if (battle.getedBox->active()) news.items = {};             // it lists them
  }
  // Items may have been the only news, and then no toast is needed.
  if (news != Rewards{} || !talentExperience.empty()) tellGained(news, talentExperience);
}

}  // namespace game
