/*
 * Runs the tutorial of levels 0 to 4 as numbered steps. created works out the level, started
 * removes the object in other battles, and frame tries the steps of the level again and again
 * until each has run once. A step waits until the controls are there and its row of the story has
 * been read. In level 0 the controls are hidden first, and a routine shows the view, sets the
 * first hero down and gives them back; the heads it put aside are brought out by later steps.
 */
#include "battle/field/new_game_manager.h"

#include "battle/enemies/enemy_open.h"
#include "battle/field/game_manager.h"
#include "battle/field/home.h"
#include "battle/field/map_cube_parent.h"
#include "battle/hud/skill_button.h"
#include "battle/hud/tank_status.h"
#include "battle/hud/ui_alter_choices.h"
#include "battle/hud/ui_dialogue.h"
#include "battle/hud/upgrade_panel.h"
#include "data/state/levels_state.h"
#include "data/state/run_state.h"
#include "engine/base/finally.h"
#include "engine/io/stores.h"
#include "engine/sound/sound.h"
#include "rules/enemy_scaling.h"
#include "rules/levels.h"
#include "ui/info_bubble_tip.h"
#include "ui/info_image_tip.h"
#include "ui/lg.h"
#include "ui/ui_manager.h"

namespace game {

BEHAVIOUR(NewGameManager) {
  FIELD(targetMapcube).optional();
}

namespace {

constexpr int kBeyond = 999;
constexpr int kOfBattles = 99;                                                 ///< number of the picture tips
constexpr int kMedic = 0, kFirstHero = 16, kTaughtHelper = 20, kFighter = 26;  ///< rows of the unit table
constexpr float kViewOnly = 9;                                                 ///< seconds
constexpr Vec3 kAboveHead{180, 230, 0}, kBesideCommands{-200, 185, 0};

}  // namespace

// Without a tutorial in the map the level counts as 999.
float NewGameManager::enemyHpShare() {
  return newPlayerHpFactor(me ? me->_nowLevel : kBeyond);
}

void NewGameManager::created() {
  OnlyOne::created();
  const std::string& level = LevelsState::me->_getLevelID;
  // An id that does not start with "1|" becomes 999, which started takes as a reason to leave.
  // Only level 0 begins without controls, and that holds back its steps until showControls has
  // run.
  _nowLevel = level.starts_with("1|") ? levelNumber(level) : kBeyond;
  hasControls_ = _nowLevel > 0;
}

void NewGameManager::started() {
  constexpr int kLast = 4;
  if (_nowLevel > kLast || LevelsState::me->levelMode != LevelMode::Normal) return object().destroy();
  if (_nowLevel == 0) start(Set1_1BattleUI());
  if (_nowLevel == kLast) SetAutoLevelUp();
}

void NewGameManager::SetAutoLevelUp() {
  constexpr int kAutomatic = 2;  // the number of that switch in the settings
  Store& file = world().stores().saveFile;
  auto switches = file.get<OrderedMap<int, bool>>("IsOn");
  // Sets the running battle and the saved switch together. The whole list is read and written
  // back, so the other switches keep their values.
  switches[kAutomatic] = RunState::b_autoAlterChoice = true;
  file.set("IsOn", switches);
}

void NewGameManager::hideControls() {
  // Canvases at or above the order of the dialogue stay visible, so the story can be read while
  // the rest is hidden.
  const int story = UI_Dialogue::me ? UI_Dialogue::me->object().getAbove<Canvas>()->order : kBeyond;
  for (const Ref<Canvas>& canvas : GameManager::gameManager->object().parent()->allBelow<Canvas>()) {
    // One that was not drawn before is not noted, or showControls would bring it up.
    if (!canvas->drawn || canvas->order >= story) continue;
    canvas->drawn = false;
    hidden_.push_back(canvas);
  }
}

void NewGameManager::showControls() {
  for (const Ref<Canvas>& canvas : hidden_) {
    // A canvas may have gone while it was hidden.
    if (canvas) canvas->drawn = true;
  }
  hidden_.clear();
  hasControls_ = true;
}

Routine NewGameManager::Set1_1BattleUI() {
  // Nothing else calls showControls, so the steps of this level, which wait for hasControls_,
  // depend on this guard. It stands before the first wait to cover the whole routine.
  const Finally shown(*this, [this] { showControls(); });
  co_await nextFrame();  // until the line-up is there
  hideControls();
  co_await seconds(kViewOnly);
  SetCharacterButton();
  const auto heads = GameManager::gameManager->selectTankPanel->allBelow<TankStatus>();
  const auto isFirst = [](const Ref<TankStatus>& head) { return head->_tankLine == kFirstHero; };
  // The hero lands only if the cell is set and free and the hero's head is among those in the
  // panel.
  if (targetMapcube && !targetMapcube->get<MapCube>()->tankAI && std::ranges::any_of(heads, isFirst))
    GameManager::gameManager->CreatBackTank(kFirstHero, targetMapcube->get<MapCube>(), 0.3f);
  // Size zero makes the button vanish without switching its object off.
  GameManager::gameManager->upgradeTankPanel->btnChetui->setLocalScale({0, 0, 0});
  ShowNewGameAudio(0);
}

void NewGameManager::ShowNewGameAudio(int _child) {
  if (const Ref<Object> sounds = object().child("AudioOther"))
    sounds->child(_child)->get<SoundSource>()->play();
}

// Keeps the heads of medic and fighter and hides them. If one is not in the line-up its reference
// stays empty, and the step that would show it does nothing.
void NewGameManager::SetCharacterButton() {
  for (const Ref<TankStatus>& head : GameManager::gameManager->selectTankPanel->allBelow<TankStatus>()) {
    if (head->_tankLine != kMedic && head->_tankLine != kFighter) continue;
    (head->_tankLine == kMedic ? tankYisheng : tankZhanshi) = head;
    head->object().setActive(false);
  }
}

// A battle without a story, or with one that is over, counts as read to any row.
bool NewGameManager::isRead(int row) const {
  const Ref<UI_Dialogue>& story = UI_Dialogue::me;
  return hasControls_ && (!story || story->dialoOver || story->_dialogueWave >= row);
}

// The step is marked only after isRead has said yes, as && stops before the exchange otherwise.
// The mark is set before the action runs, so an action that finds nothing to do is not tried
// again.
void NewGameManager::step(int number, int row, void (NewGameManager::*action)()) {
  if (isRead(row) && !std::exchange(isOver_.at(std::size_t(number)), true)) (this->*action)();
}

void NewGameManager::frame() {
  // Once the battle is decided, no further step begins.
  if (!GameManager::gameManager || GameManager::_victoryID > 0 || Home::hasFallen()) return;
  switch (_nowLevel) {
    case 0:
      step(1, 2, &NewGameManager::showFirstFighter);
      step(2, 3, &NewGameManager::showMedic);
      // The first enemies are there, and the commands are all that the player can do
      if (EnemyOpen::me->_waveNow > 0) step(3, 1, &NewGameManager::explainCommands);
      break;
    case 1:
      step(0, 0, &NewGameManager::explainUpgrades);
      break;
    case 2:
      // Until the list has an entry, step is not called at all and so remains open.
      if (!GameManager::gameManager->mapCubeList.empty()) step(0, 0, &NewGameManager::lightSpeed);
      break;
    case 3:
      step(0, 0, &NewGameManager::bringHelp);
      break;
    default:
      step(0, 0, &NewGameManager::explainPopulation);
      // This is not a numbered step: the panel may open at any time, and the stored light keeps it
      // from being made anew in each frame.
      if (!choiceLight_ && !isHidden(*UI_AlterChoices::me->pannel))
        choiceLight_ =
            GameManager::gameManager->ShowGuideLight(UI_AlterChoices::me->offers[0].button->object());
  }
}

void NewGameManager::showFirstFighter() {
  if (!tankZhanshi) return;
  tankZhanshi->object().setActive(true);
  UIManager::uiManager->CallInfoImageTip("UI/InfoImage1-1", -1, "1-1");
  start([this]() -> Routine {
    const auto isClosed = [] { return !UIManager::uiManager->infoImageTip->object().active(); };
    // The bubble waits for the picture to be closed, which would otherwise still be open beside
    // it.
    co_await until(isClosed);
    say(tankZhanshi, "L_newg_tuozhuai", 4.5f);
  });
}

void NewGameManager::showMedic() {
  if (!tankYisheng) return;
  tankYisheng->object().setActive(true);
  say(tankYisheng, "L_newg_tuozhuai", 3.5f);
}

void NewGameManager::explainCommands() {
  const Object& button = GameManager::gameManager->skillButtons.at(0)->object();
  InfoBubbleTip::me->CallMe(LG::St("L_newg_command"), button.position() + kBesideCommands, 6);
}

// The head is looked at again after the wait, since it can be gone or switched off by then.
void NewGameManager::say(const Ref<TankStatus>& head, const char* term, float seconds) {
  start([head, term, seconds]() -> Routine {
    co_await nextFrame();  // a head that has just come gets its place
    if (head && head->object().active())
      InfoBubbleTip::me->CallMe(LG::St(term), head->object().position() + kAboveHead, seconds);
  });
}

void NewGameManager::explainUpgrades() {
  UIManager::uiManager->CallInfoImageTip("UI/InfoImage1-2", kOfBattles, "");
}

void NewGameManager::lightSpeed() {
  const Ref<Toggle>& faster = GameManager::gameManager->twoTimesButton;
  // Nobody has to be shown a button that is hidden or already switched on.
  if (faster->object().active() && !faster->isOn())
    GameManager::gameManager->ShowGuideLight(faster->object());
}

void NewGameManager::bringHelp() {
  for (const Ref<MapCube>& cell : MapCubeParent::me->tableMapCubeParent->allBelow<MapCube>()) {
    // The first free cell takes the guest; if all are taken, nobody comes.
    if (!cell->tankAI) return GameManager::gameManager->bringGuest(kTaughtHelper, cell);
  }
}

void NewGameManager::explainPopulation() {
  UIManager::uiManager->CallInfoImageTip("UI/InfoImage1-4", kOfBattles, "");
}

}  // namespace game
