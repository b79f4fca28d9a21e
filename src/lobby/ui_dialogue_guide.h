// Tells the story's parts that belong between battles.
#pragma once

#include <string>
#include <vector>

#include "data/records/dialogues.h"
#include "engine/scene/only_one.h"
#include "game.h"

namespace game {

class UI_Dialogue;

/// Looks once, when the lobby opens, whether a dialogue is due.
class UI_DialogueGuide final : public OnlyOne<UI_DialogueGuide> {
 public:
  Ref<UI_Dialogue> ui_Dialogue;
  /// When each dialogue is due: "1|4" until that level was won, "1|>4" after it was won for the first
  /// time, or the id of a level beyond the story after that.
  std::vector<std::string> levelIDs;
  std::vector<std::string> dialogueDataNames;  ///< their tables, in the same order

  /// The one that is due, or -1.
  int dueDialogue() const;
  /// One is being told, or will be in a moment.
  bool isTelling() const;

 protected:
  void started() override;

 private:
  /// The dialogue of that number; before it what he hasn't read, as the game was closed.
  void play(int number);

  std::vector<TableRef<DialogueDataClass>> dialogueDataObjs;
  bool hasLooked_ = false;
};

}  // namespace game
