// What people say: the story's dialogues and the heroes' lines in battle.
#pragma once

#include <array>
#include <string>

#include "data/enums.h"
#include "engine/content/table.h"
#include "game.h"

namespace game {

inline constexpr int kStoryAtVictory = 999;  ///< in place of a wave

/// One step of a dialogue; a table holds one dialogue.
struct DialogueDataClass {
  std::string name;                ///< term, who speaks
  std::string headPath;            ///< the speaker's portrait; empty keeps the one before
  std::array<std::string, 3> des;  ///< terms of the lines
  int _wave = 0;                   ///< in battle: comes after so many waves, or at the victory,
  float _triggerWvTime = 0;        ///< and so many seconds into the wave
  int _guideShowID = 0;            ///< guide shown at its end
  /// In the first row of a guide's dialogue: main task; while it is open, the dialogue is left out.
  std::string _lessTaskID;
};
using DialogueDataClassTable = DataTable<DialogueDataClass>;
using DialogueDataClassObject = TableObject<DialogueDataClass>;

/// A line that a hero may say; a table holds the lines of one hero.
struct RoleChatDataClass {
  RoleChatTrigger trigger = RoleChatTrigger::WaveStart;
  float _probability = 0;  ///< 0 to 1
  std::string des;         ///< term
  std::string tip_des;     ///< read by no code
};
using RoleChatDataClassTable = DataTable<RoleChatDataClass>;
using RoleChatDataClassObject = TableObject<RoleChatDataClass>;

}  // namespace game
