/*
 * Picks the dialogue that is due on entering the lobby and plays it. started loads the dialogues
 * in the order of levelIDs; half a second later it looks for the first one due, passes the news on
 * and calls play. play puts unread turns ahead of the due ones, waits until nothing else holds the
 * screen and clears the unread mark once all is told. isTelling also covers the time before that
 * first look.
 */
#include "lobby/ui_dialogue_guide.h"

#include <algorithm>
#include <iterator>
#include <utility>

#include "battle/hud/ui_dialogue.h"
#include "content/bundle_manager.h"
#include "data/state/levels_state.h"
#include "data/state/tasks_state.h"
#include "data/tables.h"
#include "engine/base/numbers.h"
#include "engine/base/text.h"
#include "lobby/lobby_manager.h"
#include "lobby/ui_set_name.h"
#include "rules/levels.h"
#include "rules/tasks.h"
#include "ui/ui_manager.h"

namespace game {

BEHAVIOUR(UI_DialogueGuide) {
  FIELD(ui_Dialogue);
  FIELD(levelIDs);
  FIELD(dialogueDataNames);
}

namespace {

constexpr int kBeyondStory = 10'000;  ///< levels of other modes
constexpr const char* kFirst = "1|0";
constexpr const char* kNaming = "1|1";  ///< its dialogue asks for the player's name

// A pattern has two parts. "1|>5" asks isNews for "1|5", and so does a plain number from 10000 on,
// without the sign. "1|3" is due while that key is missing from dic_levelOpen and "1|0" is in it.
// A pattern that can't be parsed isn't due.
bool isDue(const std::string& pattern) {
  const LevelsState& save = *LevelsState::me;
  const std::vector<std::string> parts = split(pattern, '|');
  if (parts.size() != 2) return false;
  const bool isAfter = parts[1].starts_with('>');
  int number = 0;
  if (!parseNumber(parts[1].substr(isAfter ? 1 : 0), number)) return false;
  if (isAfter || number >= kBeyondStory) {
    return save.isNews(parts[0] + "|" + std::to_string(number));
  }
  return !save.dic_levelOpen.contains(pattern) && save.dic_levelOpen.contains(kFirst);
}

/// What was still to be read when the game was closed.
void addUnread(DialogueDataClassObject& story) {
  const std::string whose = UI_Dialogue::unread();
  if (whose.empty()) return;
  const bool isTask = !whose.starts_with("1|");  // only the first difficulty has a story
  const int level = levelNumber(whose);
  const auto dialogue = isTask ? taskKind(taskPlace(whose).list.kind).table[taskPlace(whose).row].dialogueData
                               : (*Tables::me->dataLevelM)[level].dialogueData;
  if (!dialogue) return;
  // A task's dialogue is taken whole, that of a story level only with its turns at victory.
  std::ranges::copy_if(
      dialogue->Table.Rows, std::back_inserter(story.Table.Rows),
      [isTask](const DialogueDataClass& turn) { return isTask || turn._wave == kStoryAtVictory; });
}

/// It is left out while that is open.
bool waitsForTask(const DialogueDataClassObject& dialogue) {
  int task = 0;
  // The first row speaks for the whole dialogue, so there has to be one. Without a number, or with
  // a task that isn't in the list, nothing is held back; only an entry that is still false does
  // that.
  if (!parseNumber(dialogue[0]._lessTaskID, task)) return false;
  const bool* const isDone = TasksState::me->dic_TaskMain.find(task);
  return isDone && !*isDone;
}

/// By now everybody in the lobby has looked at them.
void passNewsOn() {
  LevelsState& save = *LevelsState::me;
  if (save.isLedAfterDefeat()) return;
  // The exchange empties news while it is copied, so each piece is handed on once.
  std::ranges::copy(std::exchange(save.news, {}), std::back_inserter(save.newsBeingTold));
}

}  // namespace

void UI_DialogueGuide::started() {
  for (const std::string& name : dialogueDataNames)
    dialogueDataObjs.push_back(BundleManager::me->GetDialogueData(name));
  later(0.5f, [this] {
    // Looked up before passNewsOn, which moves away the news that isDue asks about.
    const int due = dueDialogue();
    hasLooked_ = true;
    passNewsOn();
    play(due);
  });
}

bool UI_DialogueGuide::isTelling() const {
  const bool isDue = dueDialogue() >= 0 || !UI_Dialogue::unread().empty();
  // Until the first look, a due or unread dialogue counts as being told, so that callers don't
  // take the half second for silence. After it, the object set in play decides.
  return ui_Dialogue->dialogueDataObj || (!hasLooked_ && isDue);
}

int UI_DialogueGuide::dueDialogue() const {
  // Both lists are matched by index, up to the end of the shorter one. The first match wins, so
  // the order of levelIDs is the order of precedence; a dialogue that is null is passed over.
  for (std::size_t i = 0; i < std::min(levelIDs.size(), dialogueDataObjs.size()); ++i) {
    if (dialogueDataObjs[i] && isDue(levelIDs[i])) return int(i);
  }
  return -1;
}

void UI_DialogueGuide::play(int number) {
  const auto story = std::make_shared<DialogueDataClassObject>();
  addUnread(*story);
  // A dialogue held back by its task still lets the unread turns play alone.
  if (number >= 0 && !waitsForTask(*dialogueDataObjs.at(std::size_t(number)))) {
    const auto& rows = dialogueDataObjs[std::size_t(number)]->Table.Rows;
    story->Table.Rows.insert(story->Table.Rows.end(), rows.begin(), rows.end());
    if (levelIDs.at(std::size_t(number)) == kNaming) UI_SetName::me->isAsked = true;
  }
  if (story->Count() == 0) return;
  UIManager::uiManager->SetAllPannelClose();
  // Set before the wait, so that isTelling answers true while a level-up, the naming panel or the
  // mask still delays the start.
  ui_Dialogue->dialogueDataObj = story;
  start([this]() -> Routine {
    const auto isFree = [] {
      const bool hasRisen = LobbyManager::me && LobbyManager::me->userLvUpAniDoing;
      const bool isNaming = UI_SetName::me && !isHidden(UI_SetName::me->object());
      return !hasRisen && !isNaming && !UIManager::uiManager->maskCanvas->active();
    };
    co_await until(isFree);
    ui_Dialogue->StartAction();
    // An empty dialogueDataObj is the sign that the telling has ended. The unread mark is cleared
    // only then, so a game closed midway keeps it.
    const auto isTold = [this] { return !ui_Dialogue->dialogueDataObj; };
    co_await until(isTold);
    UI_Dialogue::setUnread("");
  });
}

}  // namespace game
