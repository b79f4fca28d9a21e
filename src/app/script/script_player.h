// Plays the game as a person would, by a script of commands, one a line:
//   wait 2.5                           seconds of play, whatever the time scale
//   until shown UI_LevelPop within 30  any condition of condition.h; 60 s when not said
//   expect battle.gold >= 100          the same, right now
//   click btn_ok in UI_PopCom          any target of spot.h
//                      What a click has put under the pointer takes none for 0.3 s
//   tap 640,360          hold NAME 0.6          drag NAME to cell 3
//   drag NAME over cell 3              the same, without letting go until "letGo"
//   type NAME "text"     key Escape
//   login              from the title to the lobby, by whatever has to be pressed
//   login sample       the same as a player who has played for some days; at once after the start,
//                      where nobody has played yet
//   login sample 1|9   the same, and has won the story up to that battle
//   battle ChongTu     from the lobby into a battle, told as in sample_battle.h
//   fight clever       plays a battle to its end, like one of the players of battle_player.h
//   fight clever 40    the same for at most 40 s
//   reads no           leaves the story, picture tips, guides and the day's gift to "click"
//                      Without it each page is read for a second, and the steward's guides
//                      are left
//   try click btn_claim                any command; the script goes on if it can't be done
//   shot lobby                         a picture
//   state now.json                     the state document, as a file
// What follows a # is a comment. Names with blanks stand in quotes.
#pragma once

#include <functional>
#include <string>

#include "app/script/spot.h"
#include "engine/content/assets.h"

namespace game {

class ScriptPlayer {
 public:
  /// Goes to a scene of the bundle "scene/<name>" and waits until it is there. Throws when there is none.
  void enter(const std::string& scene);
  /// Throws an error "FILE:LINE: why" at the first line that can't be done.
  void play(const std::string& script, const std::string& file = "script");

  std::function<void()> runFrame = [] { world().frame(); };
  /// Makes a picture of that name. Without it "shot" does nothing.
  std::function<void(const std::string& name)> takePicture;

 private:
  using Command = void (ScriptPlayer::*)(Words);
  static Command findCommand(const std::string& name);
  void execute(Words words);

  // The commands, with the words after their names
  void wait(Words words);
  void until(Words words);
  void expect(Words words);
  void click(Words words);
  void tap(Words words);
  void hold(Words words);
  void drag(Words words);
  void letGo(Words words);
  void type(Words words);
  void key(Words words);
  void login(Words words);
  void battle(Words words);
  void fight(Words words);
  void reads(Words words);
  void attempt(Words words);
  void shot(Words words);
  void state(Words words);

  void run(double seconds);
  /// One frame, in which whatever there is to read is read.
  void frame();
  void readAll();
  void pressOn(Words target);
  void release();

  std::shared_ptr<Bundle> bundle_;  ///< of the scene
  bool reads_ = true;
  double readSince_ = 0;  ///< when the page came that is shown
};

}  // namespace game
