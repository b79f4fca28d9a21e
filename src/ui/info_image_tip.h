// Picture tips: pages with a picture and a caption, which pause the battle while they are read.
#pragma once

#include <string>
#include <vector>

#include "engine/ui/widgets.h"
#include "game.h"

namespace game {

/// The pages of one tip, carried by its template. Entries may be empty: then what was shown stays.
class UI_InfoImageSet final : public Behaviour {
 public:
  std::vector<std::string> deses;  ///< captions as terms
  std::vector<SpriteRef> sprites;
};

/// Shows any tip. The caller gives it `deses` and `sprites`, then calls CallMe.
class InfoImageTip final : public Behaviour {
 public:
  Ref<Label> myDes;
  Ref<Image> myImage;
  Ref<Button> btn_Next;
  Ref<Object> battleClickAction;  ///< a pointer for the first page

  std::vector<std::string> deses;
  std::vector<SpriteRef> sprites;

  /// A tip that was read to its end is noted under its number in the player's state; -1: it is not.
  /// `clickActionName` is the trigger of the pointer's animation; empty: no pointer.
  void CallMe(int _id, const std::string& clickActionName);
  void BtnNext();
  /// In the lobby a tip needn't be read to its end.
  void BtnClose();

  // Pictures that explain a part of the lobby: "InfoImageLobby_id<id>", numbers 1 to 9
  /// Once on each computer, and not while a guide leads.
  void BtnFirstGameInfo(int id);
  void BtnCallImageInfo(int id);
  /// Those that explain a battle: once on each computer, however often it is tried. That they were read is
  /// kept under the key `seen`.
  static void showInBattleOnce(const std::string& name, const std::string& seen);
  /// Those of a battle, by their name.
  void BtnCallImageInfo_Battle(const std::string& name);
  void ShowAction(const std::string& clickActionName);

 protected:
  void started() override;

 private:
  void showNextPage();
  void close(bool isRead);

  int _getID = -1;
  std::string seen_;      ///< key in the save file, once it was read; empty for none
  std::size_t _next = 0;  ///< the page that comes next
};

}  // namespace game
