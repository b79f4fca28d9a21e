// Plays the story's battles with players of three kinds and prints what came of it, for whoever sets the
// numbers of levels, enemies and heroes. Run it from the project's folder; build it with the release preset.
#include <malloc.h>
#include <sys/mman.h>
#include <sys/wait.h>
#include <unistd.h>

#include <algorithm>
#include <atomic>
#include <cctype>
#include <cmath>
#include <cstdio>
#include <cstring>
#include <map>
#include <span>
#include <string>
#include <thread>
#include <utility>
#include <vector>

#include "app/battle_player.h"
#include "app/sample_battle.h"
#include "backend/client/entered_parts.h"
#include "backend/play_fab_manager.h"
#include "battle/field/dashboard.h"
#include "battle/field/game_manager.h"
#include "battle/field/home.h"
#include "data/state/levels_state.h"
#include "data/state/roster_state.h"
#include "data/tables.h"
#include "engine/base/log.h"
#include "engine/base/numbers.h"
#include "engine/base/random.h"
#include "engine/base/text.h"
#include "engine/base/value_in.h"
#include "engine/io/files.h"
#include "engine/ui/arrange.h"
#include "rules/battle_result.h"
#include "rules/enemy_scaling.h"
#include "service/local_cloud.h"
#include "typical_account.h"
#include "ui/key_strings.h"
#include "ui/lg.h"

namespace game {
namespace {

const char* const kUsage = R"(balance [OPTION VALUE]...

  levels 0-9,12     rows of the story; all 40 when not said
  difficulty 1      1 to 3; "123" plays them all; 1 when not said
  players lsc       lazy, steady, clever; all when not said
  seeds 3           battles of each kind
  cores 3           processes at once; as many as there are cores when not said
  heroes yes        also what each hero did
  limits yes        instead, with how much health of the enemies each player still wins: 1.2 when they could have
                    a fifth more
  clash yes         clashes instead, with the team that the level's player has; difficulties are the opponents'
  mode PaTa         that mode's levels instead, "Season", "Challenge" and "JinJi" likewise. The player is as far in
                    the story as "story" says, 9 when it isn't said
  alone 16          the team is this hero alone; "0-9,16" or "all" tries one after the other
  added 16          instead, how much health of the enemies three heroes beat with him as the fourth, and without;
                    lists as above
  beside 16,26,13   who those three are
  content FOLDER    assets/bundles when not said
  write FILE        puts what came of it into this document's table, between "<!-- balance -->" and "<!-- end -->"
)";

struct Options {
  std::vector<int> levels;
  int seeds = 3, cores = int(std::thread::hardware_concurrency());
  std::string difficulties = "1", players = "lsc", content = "assets/bundles", document;
  bool showsHeroes = false, isClash = false, seeksLimits = false;
  std::string mode;
  int story = 9;
  std::vector<int> tried{-1};  ///< heroes, each in battles of his own; -1 for none
  bool isAdded = false;        ///< to those beside him, and not alone
  std::vector<int> beside{16, 26, 13};
};

/// "0-9,12"
std::vector<int> rowsIn(const std::string& text) {
  std::vector<int> rows;
  for (const std::string& part : split(text, ',')) {
    const auto ends = split(part, '-');
    for (int row = std::stoi(ends.at(0)); row <= std::stoi(ends.back()); ++row) rows.push_back(row);
  }
  return rows;
}

/// Without those whom others summon.
std::vector<int> heroesIn(const std::string& text) {
  std::vector<int> rows = rowsIn(text == "all" ? "0-45" : text);
  std::erase_if(rows, [](int row) { return row == 32 || (row >= 35 && row <= 39); });
  return rows;
}

Options readOptions(std::span<char*> words) {
  Options options;
  for (std::size_t i = 0; i + 1 < words.size(); i += 2) {
    const std::string name = words[i], value = words[i + 1];
    if (name == "levels") {
      options.levels = rowsIn(value);
    } else if (name == "alone") {
      options.tried = heroesIn(value);
      options.showsHeroes = true;
    } else if (name == "added") {
      options.tried = heroesIn(value);
      options.tried.insert(options.tried.begin(), -1);
      options.isAdded = options.seeksLimits = true;
    } else if (name == "beside") {
      options.beside = rowsIn(value);
    } else if (name == "difficulty") {
      options.difficulties = value;
    } else if (name == "players") {
      options.players = value;
    } else if (name == "write") {
      options.document = value;
    } else if (name == "content") {
      options.content = value;
    } else if (name == "mode") {
      options.mode = value;
    } else if (name == "story") {
      options.story = std::stoi(value);
    } else if (name == "clash") {
      options.isClash = value == "yes";
    } else if (name == "limits") {
      options.seeksLimits = value == "yes";
    } else if (name == "heroes") {
      options.showsHeroes = value == "yes";
    } else if (name == "seeds" || name == "cores") {
      (name == "seeds" ? options.seeds : options.cores) = std::stoi(value);
    } else {
      throw std::invalid_argument(name);
    }
  }
  if (words.size() % 2 != 0) throw std::invalid_argument(words.back());
  if (options.levels.empty()) options.levels = rowsIn("0-39");
  if (options.isAdded)
    std::erase_if(options.tried, [&](int hero) { return std::ranges::count(options.beside, hero) > 0; });
  return options;
}

struct Deeds {
  int row = -1, damage = 0, healing = 0, kills = 0;
};
/// A battle to fight, and what came of it. Shared by the processes, so it holds no pointers.
struct Battle {
  int difficulty = 1, level = 0, seed = 1, hero = -1;  ///< of those that are tried
  Manner manner = Manner::Lazy;
  float enemies = 1;    ///< their health, as a share of the usual
  float strongest = 0;  ///< of those that were beaten

  bool isOver = false;
  float health = 0, wholeHealth = 1, seconds = 0;
  int stars = 0, gold = 0;
  std::array<Deeds, 12> heroes;
  std::array<char, 120> trouble{};
};

/// Before the battle begins.
void setHealthOfEnemies(float factor) {
  for (WaveDataClass& wave : LevelsState::me->getWave->Table.Rows) {
    for (WaveChildDataClass& group : wave.waveChildData->Table.Rows) {
      const EnemyDataClass& enemy =
          (*Tables::me->dataEnemyM)[KeyStrings::StringToIntList(group._enemyLines).at(0)];
      const EnemyInput now = enemyInput(group, LevelsState::me->_difficult);
      group._hpUp += (factor - 1) * scaledEnemy(enemy, now, {}).hp / enemy._hp;
    }
  }
}

/// With the hands of a player who stands in the battle already.
void fight(Battle& battle, ScriptPlayer& hands) {
  chance().setSeed(std::uint64_t(battle.seed));
  setHealthOfEnemies(battle.enemies);
  GameManager& field = *GameManager::gameManager;
  const float usualPace = std::exchange(field._setTimeScale, 2.f);  // fewer frames, and the same rules
  field.SetTimeGameOne();
  const double start = world().clock.gameTime();
  BattlePlayer(hands, battle.manner).playToTheEnd();
  battle.seconds = float(world().clock.gameTime() - start) / usualPace;
  battle.health = std::max(Home::_hp, 0.f);
  battle.wholeHealth = float(baseHitPoints(LevelsState::me->levelMode, battle.difficulty));
  battle.gold = field._gold;
  battle.stars = GameManager::_victoryID != 1              ? 0
                 : battle.health >= battle.wholeHealth     ? 3
                 : battle.health >= battle.wholeHealth / 2 ? 2
                                                           : 1;
  std::size_t next = 0;
  for (const std::string& hero : RosterState::me->inTeamList) {
    if (next == battle.heroes.size()) break;
    battle.heroes[next++] = {
        KeyStrings::GetTankLine(hero), valueIn(Dashboard::dicStatData_chKey_Damage, hero),
        valueIn(Dashboard::dicStatData_chKey_Heal, hero), valueIn(Dashboard::dicStatData_chKey_Kills, hero)};
  }
}

template <class Act>
void noteTrouble(Battle& battle, const Act& act) {
  try {
    act();
  } catch (const std::exception& error) {
    std::strncpy(battle.trouble.data(), error.what(), battle.trouble.size() - 1);
  }
}

/// In a process of its own, after which everything is as before.
template <class Act>
void apart(const Act& act) {
  if (const pid_t child = fork(); child != 0) {
    waitpid(child, nullptr, 0);
    return;
  }
  act();
  _exit(0);
}

bool isWon(Battle& battle, ScriptPlayer& hands) {
  apart([&] {
    noteTrouble(battle, [&] { fight(battle, hands); });
    battle.isOver = true;
  });
  return battle.stars > 0;
}

/// Fights again and again, nearer and nearer to the health at which victories turn into defeats.
void seekLimit(Battle& battle, ScriptPlayer& hands) {
  constexpr float kStep = 1.3f, kWeakest = 0.2f, kStrongest = 6;
  const auto beats = [&](float enemies) {
    battle.enemies = enemies;
    return isWon(battle, hands);
  };
  float won = 1, lost = 1;
  if (beats(1)) {
    while (won < kStrongest && beats(lost = won * kStep)) won = lost;
  } else {
    while (won > kWeakest && !beats(won = lost / kStep)) lost = won;
  }
  const float between = std::sqrt(won * lost);
  battle.strongest = beats(between) ? between : won;
}

/// The player in the lobby becomes another one.
void enterAccount(const Account& account) {
  PlayFabManager& backend = *PlayFabManager::me;
  dynamic_cast<LocalCloud&>(backend.cloud()).setAccount(account);
  LevelsState::me->dic_levelOpen.clear();
  SaveManager::itsNewGame = account.levelStars.empty();
  backend.known = account;
  enterKnownAccount();
}

/// Battles of one team at one place: it goes there once.
void fightAt(std::span<Battle> battles, ScriptPlayer& hands, const Options& options) {
  const Battle& battle = battles.front();
  const int difficulty = options.isClash ? 1 : battle.difficulty;
  const int reached = options.mode.empty() ? battle.level : options.story;
  const Growth growth = typicalGrowth(difficulty, reached);
  std::vector<int> team;
  if (options.isAdded) team = options.beside;
  if (battle.hero >= 0) team.push_back(battle.hero);
  if (team.empty()) team = usualTeam(growth.heroes);
  enterAccount(typicalAccount(growth, difficulty, reached, team));
  const std::string number = std::to_string(battle.difficulty);
  enterBattle(hands, options.isClash         ? "ChongTu " + number
                     : !options.mode.empty() ? options.mode + " " + std::to_string(battle.level)
                                             : number + "|" + std::to_string(battle.level));
  hands.play("until shown btn_pause within 30");
  for (const auto& root : world().roots()) {  // nobody looks at it, and arranging it takes its time
    for (const Ref<Flow>& arranged : root->allBelow<Flow>()) arranged->setEnabled(false);
  }
  for (Battle& next : battles) options.seeksLimits ? seekLimit(next, hands) : void(isWon(next, hands));
}

/// Processes share the places: each takes the next one.
void fightAll(std::span<Battle> battles, std::atomic<std::size_t>& next, const Options& options) {
  const auto placeOf = [](const Battle& battle) {
    return std::tuple(battle.difficulty, battle.level, battle.hero);
  };
  std::vector<std::span<Battle>> places;
  for (std::size_t first = 0, end = 0; first < battles.size(); first = end) {
    while (end < battles.size() && placeOf(battles[end]) == placeOf(battles[first])) ++end;
    places.push_back(battles.subspan(first, end - first));
  }
  std::fflush(stdout);
  for (int i = 0; i < options.cores; ++i) {
    if (fork() != 0) continue;
    log::setPrinted(false);
    World world({.dataFolder = "", .bundleFolders = {options.content}});
    ScriptPlayer hands;
    hands.enter("login");
    dynamic_cast<LocalCloud&>(PlayFabManager::me->cloud())
        .setAccount(typicalAccount(typicalGrowth(1, 5), 1, 5, usualTeam(3)));
    hands.play("login");
    for (std::size_t mine = next++; mine < places.size(); mine = next++) {
      const std::span<Battle> here = places[mine];
      apart([&] { noteTrouble(here.front(), [&] { fightAt(here, hands, options); }); });
    }
    _exit(0);
  }
  while (wait(nullptr) > 0) {
  }
}

/// The base's health that was left on average, of 10; in brackets when more battles were lost than won.
std::string healthLeft(const std::vector<const Battle*>& group) {
  float health = 0;
  int won = 0;
  for (const Battle* battle : group) {
    health += 10 * battle->health / battle->wholeHealth;
    won += battle->stars > 0;
  }
  const std::string mean = std::to_string(roundHalfEven(health / float(group.size())));
  return 2 * won < int(group.size()) ? "(" + mean + ")" : mean;
}

/// A row for each level, a column for each difficulty and player. Cells that weren't played stay as they are.
void writeTable(std::span<const Battle> battles, const std::string& document) {
  constexpr std::string_view kBegin = "<!-- balance -->\n", kEnd = "<!-- end -->";
  std::string text = readFile(document).value();
  const std::size_t begin = text.find(kBegin) + kBegin.size(), end = text.find(kEnd);
  if (begin < kBegin.size() || end == text.npos)
    throw std::runtime_error(document + " has no place for the table");

  std::map<int, std::array<std::string, 9>> levels;
  for (const std::string& line : split(text.substr(begin, end - begin), '\n')) {
    const std::vector<std::string> cells = split(line, '|');
    if (cells.size() <= 10 || !std::isdigit(cells[1][1])) continue;
    std::transform(cells.begin() + 2, cells.begin() + 11, levels[std::stoi(cells[1])].begin(),
                   [](const std::string& cell) { return cell.substr(1, cell.size() - 2); });
  }
  std::map<std::pair<int, std::size_t>, std::vector<const Battle*>> played;
  for (const Battle& battle : battles)
    played[{battle.level, std::size_t(3 * (battle.difficulty - 1) + int(battle.manner))}].push_back(&battle);
  for (const auto& [cell, group] : played) levels[cell.first][cell.second] = healthLeft(group);

  std::string table = "| Level |", line = "\n|---|";
  for (const std::string difficulty : {"normal", "hard", "nightmare"}) {
    for (const std::string player : {"lazy", "steady", "clever"}) {
      table += " " + difficulty + ", " + player + " |";
      line += "---|";
    }
  }
  table += line + "\n";
  for (const auto& [level, cells] : levels) {
    table += "| " + std::to_string(level) + " |";
    for (const std::string& cell : cells) table += " " + cell + " |";
    table += "\n";
  }
  writeFile(document, text.replace(begin, end - begin, table));
}

/// In the order of `Job`.
constexpr std::array kJobNames{"shield", "blade", "gunner", "sniper", "cannon", "frost", "medic", "engineer"};

/// Which class did most alone, level by level.
void printClasses(std::span<const Battle> battles, const std::string& content) {
  World world({.dataFolder = "", .bundleFolders = {content}});
  const auto table =
      world.assets().table<TankDataClass>(*world.assets().openByName("com/data"), "DataTank(RO)(Cloud)");
  std::map<int, std::array<std::pair<float, int>, kJobNames.size()>> levels;  // damage, and heroes
  for (const Battle& battle : battles) {
    auto& [damage, heroes] = levels[battle.level][std::size_t((*table)[battle.hero].job)];
    damage += float(battle.heroes[0].damage);
    ++heroes;
  }
  for (const auto& [level, classes] : levels) {
    std::printf("%d:", level);
    for (std::size_t i = 0; i < kJobNames.size(); ++i)
      std::printf(" %s %.0f", kJobNames[i], classes[i].first / float(std::max(classes[i].second, 1)));
    std::printf("\n");
  }
}

void printLevels(std::span<const Battle> battles, const Options& options) {
  const std::map<Manner, std::string> names{
      {Manner::Lazy, "lazy"}, {Manner::Steady, "steady"}, {Manner::Clever, "clever"}};
  std::printf(
      "Each: base's health left of 10 (x: lost more often than not), stars, seconds, gold left\n\n%-7s",
      "level");
  for (const char letter : options.players)
    std::printf("| %-23s",
                names.at(letter == 'l'   ? Manner::Lazy
                         : letter == 's' ? Manner::Steady
                                         : Manner::Clever)
                    .c_str());
  std::map<std::tuple<int, int, Manner>, std::vector<const Battle*>> groups;
  for (const Battle& battle : battles)
    groups[{battle.difficulty, battle.level, battle.manner}].push_back(&battle);
  int shown = -1;
  for (const auto& [key, group] : groups) {
    const auto& [difficulty, level, manner] = key;
    if (std::exchange(shown, difficulty * 100 + level) != difficulty * 100 + level)
      std::printf("\n%d|%-5d", difficulty, level);
    float health = 0, stars = 0, seconds = 0, gold = 0;
    int won = 0;
    for (const Battle* battle : group) {
      health += 10 * battle->health / battle->wholeHealth;
      stars += float(battle->stars);
      seconds += battle->seconds;
      gold += float(battle->gold);
      won += battle->stars > 0;
      if (battle->trouble[0]) std::printf(" (%s)", battle->trouble.data());
      if (!battle->isOver) std::printf(" (died)");
    }
    const auto count = float(group.size());
    const bool isLost = 2 * won < int(group.size());
    std::printf("| %s%4.1f  %3.1f  %4.0f  %5.0f", isLost ? "x" : " ", health / count, stars / count,
                seconds / count, gold / count);
  }
  std::printf("\n");
}

void printLimits(std::span<const Battle> battles) {
  std::map<std::pair<int, int>, std::map<Manner, std::vector<const Battle*>>> levels;
  for (const Battle& battle : battles)
    levels[{battle.difficulty, battle.level}][battle.manner].push_back(&battle);
  std::printf("The most health of enemies with which each player wins, as a share of the usual\n");
  for (const auto& [level, players] : levels) {
    std::printf("%d|%-3d", level.first, level.second);
    for (const auto& [manner, group] : players) {
      std::printf(" |");
      for (const Battle* battle : group) std::printf(" %4.2f", battle->strongest);
    }
    std::printf("\n");
  }
}

/// What each hero is worth as the fourth: a line for him, a column for each level, and their mean.
void printAdded(std::span<const Battle> battles, const std::string& content) {
  struct Sum {
    float strongest = 0;
    int battles = 0;
    void add(float more) { strongest += more, ++battles; }
    float mean() const { return strongest / float(std::max(battles, 1)); }
  };
  World world({.dataFolder = "", .bundleFolders = {content}});
  const auto table =
      world.assets().table<TankDataClass>(*world.assets().openByName("com/data"), "DataTank(RO)(Cloud)");
  std::map<std::string, std::map<std::pair<int, int>, Sum>> lines;
  std::map<std::pair<int, int>, Sum> levels;
  for (const Battle& battle : battles) {
    const std::pair level(battle.difficulty, battle.level);
    levels[level].add(battle.strongest);
    if (battle.hero < 0) {
      lines["nobody"][level].add(battle.strongest);
      continue;
    }
    const TankDataClass& hero = (*table)[battle.hero];
    const std::string job = kJobNames[std::size_t(hero.job)];
    lines[job][level].add(battle.strongest);
    lines[job + " " + hero.name.substr(5)][level].add(battle.strongest);
  }
  std::printf("The most health of enemies that are beaten with each, as a share of the usual\n%-18s", "");
  for (const auto& [level, sum] : levels) std::printf(" %d|%-3d", level.first, level.second);
  std::printf("  mean\n");
  for (const auto& [name, line] : lines) {
    std::printf("%-18s", name.c_str());
    Sum all;
    for (const auto& [level, sum] : line) {
      std::printf(" %-5.2f", sum.mean());
      all.add(sum.mean());
    }
    std::printf("  %.2f\n", all.mean());
  }
}

void printHeroes(std::span<const Battle> battles, const std::string& content) {
  struct Sum {
    float damage = 0, healing = 0, kills = 0, share = 0, highest = 0;
    int battles = 0, won = 0;
  };
  std::map<int, Sum> sums;
  for (const Battle& battle : battles) {
    float all = 1;
    for (const Deeds& deeds : battle.heroes) all += float(deeds.damage);
    for (const Deeds& deeds : battle.heroes) {
      if (deeds.row < 0 || deeds.damage + deeds.healing + deeds.kills == 0) continue;  // not placed
      Sum& sum = sums[deeds.row];
      const float share = 100 * float(deeds.damage) / all;
      sum.damage += float(deeds.damage);
      sum.healing += float(deeds.healing);
      sum.kills += float(deeds.kills);
      sum.share += share;
      sum.highest = std::max(sum.highest, share);
      sum.won += battle.stars > 0;
      ++sum.battles;
    }
  }
  World world({.dataFolder = "", .bundleFolders = {content}});
  const auto table =
      world.assets().table<TankDataClass>(*world.assets().openByName("com/data"), "DataTank(RO)(Cloud)");
  std::printf("\n%-16s %7s %9s %6s %8s %8s %6s %5s\n", "hero", "battles", "damage", "share", "highest",
              "healing", "kills", "won");
  for (const auto& [row, sum] : sums) {
    const auto count = float(sum.battles);
    std::printf("%2d %-13s %7d %9.0f %5.0f%% %7.0f%% %8.0f %6.1f %4.0f%%\n", row,
                (*table)[row].name.substr(5).c_str(), sum.battles, sum.damage / count, sum.share / count,
                sum.highest, sum.healing / count, sum.kills / count, 100 * float(sum.won) / count);
  }
}

void run(const Options& options) {
  std::vector<Battle> wanted;
  for (const char difficulty : options.difficulties) {
    for (const int level : options.levels) {
      for (const int hero : options.tried) {
        for (const char player : options.players) {
          for (int seed = 1; seed <= options.seeds; ++seed) {
            const Manner manner = player == 'l'   ? Manner::Lazy
                                  : player == 's' ? Manner::Steady
                                                  : Manner::Clever;
            wanted.push_back({.difficulty = difficulty - '0',
                              .level = level,
                              .seed = seed,
                              .hero = hero,
                              .manner = manner});
          }
        }
      }
    }
  }
  std::ranges::reverse(wanted);  // the longest first
  const std::size_t size = sizeof(std::atomic<std::size_t>) + wanted.size() * sizeof(Battle);
  void* const shared = mmap(nullptr, size, PROT_READ | PROT_WRITE, MAP_SHARED | MAP_ANONYMOUS, -1, 0);
  if (shared == MAP_FAILED) throw std::runtime_error("no memory");
  auto& next = *new (shared) std::atomic<std::size_t>(0);
  auto* const battles = reinterpret_cast<Battle*>(static_cast<char*>(shared) + sizeof next);
  std::uninitialized_copy(wanted.begin(), wanted.end(), battles);
  fightAll({battles, wanted.size()}, next, options);
  if (options.isAdded) return printAdded({battles, wanted.size()}, options.content);
  if (options.seeksLimits) return printLimits({battles, wanted.size()});
  if (options.tried.size() == 1) printLevels({battles, wanted.size()}, options);
  if (!options.document.empty()) writeTable({battles, wanted.size()}, options.document);
  if (options.tried.size() > 1) printClasses({battles, wanted.size()}, options.content);
  if (options.showsHeroes) printHeroes({battles, wanted.size()}, options.content);
}

}  // namespace
}  // namespace game

int main(int count, char** words) {
  for (const int setting : {M_TRIM_THRESHOLD, M_TOP_PAD, M_MMAP_THRESHOLD})
    mallopt(setting, 32 << 20);  // many battles in few processes: twice as fast when memory is kept
  try {
    game::run(game::readOptions({words + 1, std::size_t(count - 1)}));
    return 0;
  } catch (const std::exception& error) {
    std::fprintf(stderr, "%s\n\n%s", error.what(), game::kUsage);
    return 1;
  }
}
