// A try of the season: monsters, strengths, a map, and the battle.
#include <algorithm>
#include <utility>

#include "battle/field/map_region.h"
#include "content/bundle_manager.h"
#include "data/state/levels_state.h"
#include "data/state/roster_state.h"
#include "data/tables.h"
#include "engine/base/numbers.h"
#include "features/season/ui_season.h"
#include "lobby/lobby_manager.h"
#include "lobby/ui_level_pop.h"
#include "rules/enemy_scaling.h"
#include "rules/group_target.h"
#include "rules/season.h"
#include "ui/lg.h"
#include "ui/ui_manager.h"

namespace game {

namespace {

constexpr std::size_t kChosen = 2;  ///< strengths

/// The name of the talent that heroes get, and what it does at these levels.
std::string GetTalentDes(const GroupSkillDataClass& strength) {
  // The strength's _typeID serves here as the row of the talent table, while pictureOf reads the
  // same field of a monster's gain as its kind.
  const TalentDataClass& talent = (*Tables::me->dataTalent)[strength._typeID];
  const float value = talentOfStrength(strength, talent);
  const std::string percent = LG::Number(KeyStrings::FloatFixLast(value * 100, 2)) + "%";
  // The first slot takes the value with a plus sign, the second without it: a value of 0.125 is
  // shown as 12.5 percent. Each number is followed by the pale colour again, so that the words
  // after it don't stay yellow.
  std::string text = KeyStrings::ReplaceF1(LG::St(talent.des), "<#FFEC4A>+" + percent + "<#B5D1FF>");
  text = KeyStrings::ReplaceF2(text, "<#FFEC4A>" + percent + "<#B5D1FF>");
  return LG::St(talent.name) + "<br><#B5D1FF><size=90%>" + text;
}

/// One below the other.
std::string linesOf(const std::vector<int>& rows, const GroupSkillDataClassObject& table) {
  std::string lines;
  // The break goes in front of each line but the first, so no row gives an empty text and three
  // rows give two breaks.
  for (const int row : rows) lines += (lines.empty() ? "" : "<br>") + LG::St(table[row].description);
  return lines;
}

// Kinds that mean much the same to the player share a picture, and a kind without a case of its
// own gets "wave", so the result is never null.
const char* pictureOf(const GroupSkillDataClass& gain) {
  using namespace season_gain;
  switch (gain._typeID) {
    case kPhysicalDamage:
    case kElementalDamage:
    case kDamage:
      return "attack";
    case kPhysicalDefence:
    case kDefence:
      return "defence";
    case kElementalDefence:
      return "elemental_defence";
    case kAttackInterval:
      return "interval";
    case kSpeed:
    case kSlow:
      return "speed";
    case kHitPoints:
      return "health";
    case kBurning:
      return "elemental";
    default:
      return "wave";
  }
}

void BtnSelectShow(const Button& button, bool selected) {
  button.object().find("selectLight")->setActive(selected);
}

}  // namespace

// Draws monsters and their gains for nextFloor_, both when a try begins and when the player asks
// for others. It leaves selecLevelData for the map page and the battle, and the drawn rows in
// LevelsState, where GoShowMap reads them. A second run replaces both.
void UI_Season::GoShowEnmey() {
  showPage(mp_selecEnemy);
  MusicSeason(true);
  // The line of the last draw goes in and the new one takes its place. The member isn't reset
  // between tries, so a new try also starts from the last monsters; it is -1 before the first
  // draw.
  _savePreviousEnmLine = GetEnemyLine(nextFloor_, _savePreviousEnmLine, chance());
  selecLevelData = (*Tables::me->dataLevelSeasonM)[_savePreviousEnmLine];
  tx_theme->text = LG::St(selecLevelData.name);
  tx_themeDes->text = LG::St(selecLevelData.des);
  UI_LevelPop::showEnemies(gridEnemyHeads, enemyHeadCach, selecLevelData,
                           [this](int) { return UI_LevelPop::feltInSeason(seasonEnemyLevel(nextFloor_)); });
  // This has to follow showEnemies, because the count and the pictures below are taken from the
  // heads in the grid.
  const int kinds = gridEnemyHeads->childCount();
  for (int i = 0; i < figures->childCount(); ++i) {  // the last to come are the worst: largest
    const bool isThere = i < kinds;
    figures->child(i)->setActive(isThere);
    if (!isThere) continue;
    // The heads are read from the end: with three kinds, figure 0 shows head 2 and figure 2 shows
    // head 0. With more kinds than figures, the first heads get no figure.
    figures->child(i)->get<Image>()->sprite =
        gridEnemyHeads->child(kinds - 1 - i)->find("im_head")->get<Image>()->sprite;
  }

  const GroupSkillDataClassObject& gains = *Tables::me->dataSeasonAtt_Enemy;
  // A reference, so the draw is written straight into the player's state and replaces the rows of
  // an earlier one.
  std::vector<int>& drawn = LevelsState::me->seasonEnemyAttIDs;
  drawn = drawMonsterGains(nextFloor_, gains, chance());
  for (std::size_t i = 0; i < im_enemyAtts.size(); ++i) {
    im_enemyAtts[i]->setActive(i < drawn.size());
    if (i >= drawn.size()) continue;
    const GroupSkillDataClass& gain = gains[drawn[i]];
    im_enemyAtts[i]->find("text")->get<Label>()->text = LG::St(gain.description);
    im_enemyAtts[i]->find("picture")->get<Image>()->sprite = world().assets().sprite(pictureOf(gain));
  }
  // This runs after the cards are filled, so what the season's rules put into the list isn't shown
  // on this page, but it is in the list that GoShowMap prints.
  addGainsByRules(rules_, drawn);
  btn_regetEnemy->clickable = b_canreGetEnm;
  btn_regetEnemy->object().find("text")->get<Label>()->text =
      LG::St(b_canreGetEnm ? "L_seas_reset" : "L_seas_yongwan");
}

void UI_Season::BtnReShowEnmey() {
  // The flag is cleared before the page is drawn again, so GoShowEnmey already shows the button as
  // used, and a further press does nothing until UseOverSet begins a new try.
  if (std::exchange(b_canreGetEnm, false)) GoShowEnmey();
}

// Begins the choice of strengths anew. The old choice is cleared first, as the cards are drawn
// without their light and BtnShowMapBtn counts what is in the list. The draw is told which rows
// help at least one hero of the team.
void UI_Season::ShowAtt() {
  showPage(mp_selecAtt);
  LevelsState::me->_seasonRoleAttID.clear();
  const std::vector<int> offers = drawStrengths(
      *Tables::me->dataSeasonAtt_Role, [this](int row) { return !fittingHeroes(row).empty(); }, chance());
  // There may be no more offers than cards, since showStrength looks its widgets up with at(),
  // which throws beyond the end.
  for (std::size_t i = 0; i < offers.size(); ++i) showStrength(i, offers[i]);
  BtnShowMapBtn();
}

/// Rows of those in the team, in its order.
std::vector<int> UI_Season::fittingHeroes(int strength) const {
  const GroTarget target = (*Tables::me->dataSeasonAtt_Role)[strength].groTarget;
  std::vector<int> rows;
  for (const std::string& key : RosterState::me->inTeamList) {
    const int row = KeyStrings::GetTankLine(key);
    const TankDataClass& hero = (*Tables::me->dataTankM)[row];
    if (GroTargetFactor(target, hero.camp, hero.job)) rows.push_back(row);
  }
  // The order matters to showStrength, which takes the first of these heroes for the card's large
  // figure.
  return rows;
}

void UI_Season::showStrength(std::size_t offer, int strength) {
  const GroupSkillDataClass& row = (*Tables::me->dataSeasonAtt_Role)[strength];
  const std::vector<TankDataClass>& heroes = Tables::me->dataTankM->Table.Rows;
  const Ref<Button> button = btn_selecAtts.at(offer);
  const Object& card = button->object();
  card.find("text")->get<Label>()->text = LG::St(row.description);
  tx_talentAttDess.at(offer)->text = GetTalentDes(row);

  // A fitting hero of the team lends the card its figure. When nobody in the team fits, it is the
  // first hero in the whole table whom the target covers.
  const std::vector<int> fitting = fittingHeroes(strength);
  const auto shown = fitting.empty()
                         ? std::ranges::find_if(heroes,
                                                [&](const TankDataClass& hero) {
                                                  return GroTargetFactor(row.groTarget, hero.camp, hero.job);
                                                })
                         : heroes.begin() + fitting[0];
  card.find("figure")->get<Image>()->sprite = Lookups::GetHeroSprite(shown->headCath);

  ShowAttConformHead(row.groTarget, fitting, *ts_heads.at(offer));
  // The handler is set, not added, because the same cards serve every try: one left from an
  // earlier draw would choose a strength that is no longer on the card.
  button->onClick.set(*this, [this, offer, strength] { SelectAtt(offer, strength); });
  BtnSelectShow(*button, false);
}

/// Whom a strength helps.
void UI_Season::ShowAttConformHead(GroTarget target, const std::vector<int>& fitting, const Object& heads) {
  // Child 0 is the mark for everybody and child i shows fitting hero i - 1. With three fitting
  // heroes, children 1 to 3 are on and the rest off; for a strength that helps all, only child 0
  // is on. Heroes beyond the number of children get no head.
  const bool isForAll = target == GroTarget::All;
  for (int i = 0; i < heads.childCount(); ++i) {
    const bool isThere = i == 0 ? isForAll : !isForAll && i <= int(fitting.size());
    heads.child(i)->setActive(isThere);
    if (!isThere || i == 0) continue;
    const TankDataClass& hero = (*Tables::me->dataTankM)[fitting[std::size_t(i - 1)]];
    heads.child(i)->find("head")->get<Image>()->sprite = Lookups::GetHeroSmallSprite(hero.headCath);
  }
}

// A press on a chosen card takes it back, and a press on another adds it while there is room. A
// third choice is refused with a toast and changes neither list nor light, so the player must
// first give one up.
void UI_Season::SelectAtt(std::size_t offer, int strength) {
  std::vector<int>& chosen = LevelsState::me->_seasonRoleAttID;
  // The number of erased entries tells whether the card was chosen, so looking it up and taking it
  // back are one step.
  const bool wasChosen = std::erase(chosen, strength) > 0;
  if (!wasChosen && chosen.size() >= kChosen)
    return UIManager::uiManager->CallPrompt(LG::St("L_season_two"), kPlainToast);
  if (!wasChosen) chosen.push_back(strength);
  BtnSelectShow(*btn_selecAtts.at(offer), !wasChosen);
  BtnShowMapBtn();
}

// Brings everything that depends on the choice up to date. The texts are built anew each time, so
// that they match the chosen rows one for one and in the same order. The button to the maps and
// the hint take turns: one shows at exactly two strengths, the other below that.
void UI_Season::BtnShowMapBtn() {
  const std::vector<int>& chosen = LevelsState::me->_seasonRoleAttID;
  std::vector<std::string>& texts = LevelsState::me->seasonRoleAttIDDes;
  texts.clear();
  for (const int row : chosen) {
    const GroupSkillDataClass& strength = (*Tables::me->dataSeasonAtt_Role)[row];
    texts.push_back(LG::St(strength.description) + "<br>" + GetTalentDes(strength));
  }
  btn_nextGoSelecMap->object().setActive(chosen.size() == kChosen);
  tx_attDes->object().setActive(chosen.size() < kChosen);
  tx_attDes->text = KeyStrings::ReplaceF1(LG::St("L_season_choose"), std::to_string(chosen.size()));
}

void UI_Season::GoShowMap() {
  if (LevelsState::me->_seasonRoleAttID.size() != kChosen) return;
  showPage(mp_selecMap);
  tx_mapDes->object().setActive(true);
  btn_goBattle->object().setActive(false);
  tx_monsterGains->text = linesOf(LevelsState::me->seasonEnemyAttIDs, *Tables::me->dataSeasonAtt_Enemy);
  tx_heroGains->text = linesOf(LevelsState::me->_seasonRoleAttID, *Tables::me->dataSeasonAtt_Role);
  UI_LevelPop::GetSetItem(*mapRewards, rewards_);

  // One row is asked for per button, out of all rows of the map table.
  const std::vector<int> maps =
      KeyStrings::GetRandomInt(0, dataSeasonAtt_Map->Count(), int(btn_selecMaps.size()));
  for (std::size_t i = 0; i < maps.size(); ++i) {
    const AutoIncomeDataClass& map = (*dataSeasonAtt_Map)[maps[i]];
    const Ref<Button> button = btn_selecMaps[i];
    // The map's item holds the scene's number as text; SelectMap reads the same field for the
    // scene to load. It must begin with a number, or stoi throws.
    button->object().find("miniMap")->get<Image>()->sprite =
        Lookups::GetMiniMapSprite(miniMapName(std::stoi(map.item), selecLevelData));
    // A map that raises nothing has no text. A raise of 0.25 reads as 25%.
    button->object().find("text")->get<Label>()->text =
        map._upPer > 0 ? KeyStrings::ReplaceF1(LG::St("L_seas_syzengjia"),
                                               std::to_string(roundHalfEven(map._upPer * 100)) + "%")
                       : "";
    button->onClick.set(*this, [this, row = maps[i], button] { SelectMap(row, button); });
    BtnSelectShow(*button, false);
  }
  BundleManager::me->BreakAB();
}

// Can run several times before the battle, once for each map the player tries out, so each run has
// to replace all that the one before left in the state.
void UI_Season::SelectMap(int map, const Ref<Button>& button) {
  for (const Ref<Button>& other : btn_selecMaps) BtnSelectShow(*other, other == button);
  const AutoIncomeDataClass& row = (*dataSeasonAtt_Map)[map];
  LevelsState& level = *LevelsState::me;
  // Works on a copy, so the raise always starts from the floor's own rewards and doesn't pile up
  // when the player goes from map to map.
  std::vector<LevelReward> rewards = rewards_;
  level.getLevelItems.clear();
  for (LevelReward& reward : rewards) {
    reward.count = raisedReward(reward.count, row._upPer);
    // Two rewards with the same code are added together. This is also why the list is cleared
    // above: otherwise the counts of the map chosen before would stay in the sum.
    level.getLevelItems[reward.code] += reward.count;
  }
  UI_LevelPop::GetSetItem(*mapRewards, rewards);

  level._seasonMapDataLine = map;
  level.levelMode = LevelMode::Season;
  level._getLevelID = selectLevelID;
  level._getLevelData = selecLevelData;
  level._difficult = 1;
  level.getWave = Lookups::GetLevelWaveData(selecLevelData.waveData);
  tx_mapDes->object().setActive(false);
  btn_goBattle->object().setActive(true);
  // The scene is copied into the handler, while the monsters and the floor are read from the panel
  // at the press. Setting the handler replaces that of the map chosen before.
  btn_goBattle->onClick.set(*this, [this, scene = std::stoi(row.item)] {
    LobbyManager::me->CheckTicAndGoBattle(scene, LevelMode::Season, selecLevelData, 1, _selectLayer);
  });
}

}  // namespace game
