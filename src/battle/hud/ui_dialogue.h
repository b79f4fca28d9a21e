// The box in which the story is told, in battles and in the lobby.
#pragma once

#include <string>
#include <vector>

#include "data/records/dialogues.h"
#include "engine/anim/animator.h"
#include "engine/scene/only_one.h"
#include "engine/ui/widgets.h"
#include "game.h"

namespace game {

/// Plays a dialogue row by row. In a battle the rows wait for their wave, and the battle stands still while
/// one is read; the last ones come after the victory.
class UI_Dialogue final : public OnlyOne<UI_Dialogue> {
 public:
  bool inLobbyCanOpen = false;  ///< that of the lobby, which waits to be called
  TableRef<DialogueDataClass> dialogueDataObj;
  Ref<Image> ch, chBefore;  ///< who speaks, and who spoke before
  Ref<Label> chName, des;
  Ref<Object> dots;  ///< as many as the row has pages
  Ref<Button> btn_next;

  int _num = 0;               ///< the page that is shown
  int _dialogueWave = -1;     ///< the last row that was read
  bool dialoging = false;     ///< a row is on the screen
  bool dialoOver = false;     ///< all rows were read
  bool dia999Active = false;  ///< the battle is won: what is left is told now

  /// Begins dialogueDataObj.
  void StartAction();
  /// Ends it, wherever it is.
  void StopAction();
  /// Shows the page; after the last one the row is read.
  void CallDialogue();
  void BtnNext();
  /// Waits until the story of a won battle has been told.
  Routine tellTheEnd();
  /// Whose story the player hasn't read to its end, as the game was closed: a level that he has won, "1|4",
  /// or a task, "main|3". Empty for none.
  static std::string unread();
  static void setUnread(const std::string& levelOrTask);

 protected:
  void started() override;
  void frame() override;

 private:
  Routine Action();
  bool isDue(const DialogueDataClass& row) const;
  void present(const DialogueDataClass& row);
  void hide();
  // In the lobby
  void ShowGuide(int _guideShowID);
  void NewGameSetUserName();
  bool IsSetingUserName() const;

  std::vector<std::string> desList;  ///< the pages
  std::string speaker_;
  RoutineHandle playing_;
};

}  // namespace game
