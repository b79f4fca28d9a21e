/*
 * Plays scripts by moving the pointer and pressing buttons and keys as a person would. play cuts
 * the text into lines and words, and execute finds the method for the first word and hands it the
 * rest. Time passes only through runFrame; frame wraps it and also turns pages that cover the
 * screen, so waiting commands use frame, while single steps of input use runFrame. Failures are
 * exceptions, to which play adds the file and the line.
 */
#include "app/script/script_player.h"

#include <nlohmann/json.hpp>

#include "app/battle_player.h"
#include "app/sample_battle.h"
#include "app/script/condition.h"
#include "backend/play_fab_manager.h"
#include "battle/hud/ui_dialogue.h"
#include "engine/base/log.h"
#include "engine/base/numbers.h"
#include "engine/base/state_part.h"
#include "engine/base/text.h"
#include "engine/content/problem.h"
#include "engine/io/files.h"
#include "engine/ui/input.h"
#include "engine/ui/ui.h"
#include "features/rewards/ui_daily_package.h"
#include "features/rewards/ui_out_7_day.h"
#include "lobby/lobby_guide_point.h"
#include "lobby/lobby_manager.h"
#include "lobby/ui_loading.h"
#include "rules/levels.h"
#include "service/local_cloud.h"
#include "ui/info_image_tip.h"
#include "ui/ui_manager.h"

namespace game {
namespace {

/// The words of a line; a part in quotes is one word.
std::vector<std::string> wordsOf(std::string_view line) {
  std::vector<std::string> words;
  while (true) {
    // When only blanks are left the search finds nothing, and min then removes the whole rest.
    line.remove_prefix(std::min(line.find_first_not_of(" \t\r"), line.size()));
    // A "#" starts a comment only where a word would begin, so "a#b" stays one word.
    if (line.empty() || line.front() == '#') return words;
    const bool isQuoted = line.front() == '"';
    if (isQuoted) line.remove_prefix(1);
    const std::size_t end = line.find_first_of(isQuoted ? "\"" : " \t\r");
    if (isQuoted && end == line.npos) throw std::runtime_error("a quote is missing");
    words.emplace_back(line.substr(0, end));
    // Skips the blank or closing quote as well. The last word of a line has no end, and npos + 1
    // would wrap to 0, so that the line never got shorter.
    line.remove_prefix(end == line.npos ? line.size() : end + 1);
  }
}

float secondsFrom(const std::string& word) {
  float seconds = 0;
  if (!parseNumber(word, seconds) || seconds < 0) throw std::runtime_error("\"" + word + "\" are no seconds");
  return seconds;
}

/// Turns the page of the picture tip or the story that is shown, thanks the steward for his help, or leaves
/// the day's gift for later.
Ref<Button> nextPage() {
  // The first match wins, from the steward's tip through the picture tip and the gift to the
  // story. A null button means that nothing has to be read, which is what ends readAll.
  const Ref<UIManager>& ui = UIManager::uiManager;
  if (const Ref<LobbyGuidePoint>& guide = LobbyGuidePoint::me;
      guide && guide->forciGuanJiaTip && !isHidden(*guide->forciGuanJiaTip))
    return guide->forciGuanJiaTip->find("btn_end")->get<Button>();
  if (ui && ui->infoImageTip && !isHidden(ui->infoImageTip->object())) return ui->infoImageTip->btn_Next;
  if (const Ref<UI_DailyPackage>& gifts = UI_DailyPackage::me;
      gifts && gifts->uI_Out7Day && !isHidden(gifts->uI_Out7Day->object()))
    return gifts->uI_Out7Day->object().find("btn_close")->get<Button>();
  const Ref<UI_Dialogue>& story = UI_Dialogue::me;
  return story && !isHidden(story->object()) ? story->btn_next : Ref<Button>();
}

/// And the player can press something there.
bool lobbyIsOpen() {
  // login asks this from the login scene on, so it has to cope with a lobby that doesn't exist
  // yet.
  const bool isTold = UI_Dialogue::me && UI_Dialogue::me->dialogueDataObj;
  return !isTold && LobbyManager::me && !LobbyManager::me->ui_loading->object().active() &&
         !UIManager::uiManager->maskCanvas->active();
}

}  // namespace

void ScriptPlayer::enter(const std::string& scene) {
  // The bundle is opened before the scene is asked for, under its name in lower case
  // ("scene/lobby" for "Lobby"), and the result is kept in bundle_ beyond this call.
  bundle_ = world().assets().openByName("scene/" + lowerCase(scene));
  const auto load = world().loadScene(scene);
  while (!load->done) runFrame();
  if (load->failed) throw std::runtime_error("there is no scene " + scene);
}

void ScriptPlayer::play(const std::string& script, const std::string& file) {
  int number = 0;
  for (const std::string& line : split(script, '\n')) {
    // Blank lines and comments count too, so the number in an error is the one an editor shows.
    ++number;
    try {
      const std::vector<std::string> words = wordsOf(line);
      if (!words.empty()) execute(words);
    } catch (const std::exception& error) {
      throw std::runtime_error(file + ":" + std::to_string(number) + ": " + error.what());
    }
  }
}

void ScriptPlayer::execute(Words words) {
  const Command command = findCommand(words[0]);
  // Thanks to this check the other commands can use words[0] without looking; letGo and login have
  // to do without it.
  const bool standsAlone = command == &ScriptPlayer::letGo || command == &ScriptPlayer::login;
  if (words.size() < 2 && !standsAlone)
    throw std::runtime_error("something is missing after \"" + words[0] + "\"");
  (this->*command)(words.subspan(1));
}

ScriptPlayer::Command ScriptPlayer::findCommand(const std::string& name) {
  static const std::map<std::string, Command> commands{
      {"wait", &ScriptPlayer::wait},   {"until", &ScriptPlayer::until},   {"expect", &ScriptPlayer::expect},
      {"click", &ScriptPlayer::click}, {"tap", &ScriptPlayer::tap},       {"hold", &ScriptPlayer::hold},
      {"drag", &ScriptPlayer::drag},   {"type", &ScriptPlayer::type},     {"key", &ScriptPlayer::key},
      {"shot", &ScriptPlayer::shot},   {"state", &ScriptPlayer::state},   {"letGo", &ScriptPlayer::letGo},
      {"login", &ScriptPlayer::login}, {"battle", &ScriptPlayer::battle}, {"reads", &ScriptPlayer::reads},
      {"fight", &ScriptPlayer::fight}, {"try", &ScriptPlayer::attempt},
  };
  const auto found = commands.find(name);
  if (found != commands.end()) return found->second;
  std::vector<std::string> names;
  // The known names go along so that the error can suggest a similar one.
  for (const auto& [known, command] : commands) names.push_back(known);
  throw std::runtime_error("there is no command \"" + name + "\"" + didYouMean(name, names));
}

void ScriptPlayer::wait(Words words) {
  run(secondsFrom(words[0]));
}

void ScriptPlayer::until(Words words) {
  double limit = 60;
  // In "until battle.gold >= 100 within 30" the last two words are cut off, which leaves a
  // condition of three words and a limit of 30 seconds instead of 60.
  if (words.size() > 2 && words[words.size() - 2] == "within") {
    limit = double(secondsFrom(words.back()));
    words = words.first(words.size() - 2);
  }
  const double end = world().clock.realTime() + limit;
  while (true) {
    // Looks before the first frame, so a condition that already holds costs no time, and once more
    // before giving up at the limit.
    const std::string why = whyNot(words);
    if (why.empty()) return;
    if (world().clock.realTime() >= end) throw std::runtime_error("waited in vain: " + why);
    frame();
  }
}

void ScriptPlayer::expect(Words words) {
  if (const std::string why = whyNot(words); !why.empty()) throw std::runtime_error(why);
}

void ScriptPlayer::click(Words words) {
  pressOn(words);
  release();
}

// Turning a page takes time, as frame leaves each one up for a while. With reads_ off the pages
// stay.
void ScriptPlayer::readAll() {
  while (reads_ && nextPage()) frame();
}

void ScriptPlayer::tap(Words words) {
  readAll();
  // Unlike pressOn, this aims once, by seenSpot, and presses before any frame has passed.
  world().input().movePointer(seenSpot(words).point);
  world().input().pressButton(0, true);
  runFrame();
  release();
}

void ScriptPlayer::hold(Words words) {
  // Read before the press, so a bad number fails while the button is still up. The words before it
  // are the target.
  const float seconds = secondsFrom(words.back());
  pressOn(words.first(words.size() - 1));
  run(double(seconds));
  release();
}

void ScriptPlayer::drag(Words words) {
  // "drag A to B" lets go at the end, while "drag A over B" keeps the button down until letGo.
  const bool stays = std::ranges::find(words, "over") != words.end();
  const auto to = std::ranges::find(words, stays ? "over" : "to");
  if (to == words.end()) throw std::runtime_error("write drag NAME to NAME or drag NAME over NAME");
  const auto length = std::size_t(to - words.begin());
  // In "drag hero 2 to cell 5" two words stand before "to", so the target begins at the fourth.
  const Words target = words.subspan(length + 1);
  pressOn(words.first(length));
  // Read after pressOn, which may have aimed a second time.
  const Vec2 from = world().input().pointer();
  constexpr int kFrames = 20;
  // One frame for each step: at i = 10 the pointer is halfway, at i = 20 exactly on the target,
  // which is looked up anew each time.
  for (int i = 1; i <= kFrames; ++i) {
    // The target may move meanwhile.
    world().input().movePointer(glm::mix(from, seenSpot(target).point, float(i) / kFrames));
    runFrame();
  }
  if (!stays) release();
}

void ScriptPlayer::letGo(Words) {
  release();
}

void ScriptPlayer::type(Words words) {
  // The click gives the field the focus, which is how it is found below.
  click(words.first(words.size() - 1));
  const Ref<TextInput> input = world().ui().focus;
  if (!input) throw std::runtime_error(words[0] + " takes no text");
  // From the end of the old text, one Backspace for each UTF-16 unit is at least one for each
  // character, so nothing of it remains. The frame after that takes in the deletions before the
  // new text is typed.
  world().input().pressKey("End");
  for (int letters = utf16Length(input->text()); letters > 0; --letters)
    world().input().pressKey("Backspace");
  runFrame();
  world().input().typeText(words.back());
  runFrame();
}

void ScriptPlayer::key(Words words) {
  world().input().pressKey(words[0]);
  runFrame();
}

void ScriptPlayer::login(Words words) {
  constexpr double kLongest = 60;
  const std::string kWayIn[] = {"btn_anonymous", "btn_canEmptyLogin", "btn_agree", "btn_postOK"};
  if (!words.empty()) {
    if (words[0] != "sample") throw std::runtime_error("\"" + words[0] + "\" is no player: expected sample");
    Account& account =
        dynamic_cast<LocalCloud&>(PlayFabManager::me->cloud()).account();  // made when there is none
    // With a last level of 2, the levels "1|0", "1|1" and "1|2" get three stars. When none is
    // named, -1 keeps the loop from running.
    const int last = words.size() > 1 ? levelNumber(words[1]) : -1;
    for (int level = 0; level <= last; ++level) account.levelStars["1|" + std::to_string(level)] = 3;
  }
  const double end = world().clock.realTime() + kLongest;
  while (!lobbyIsOpen()) {
    // Each round taps whichever of these can be pressed just then, so steps that don't appear are
    // simply passed over. The frame at the end of the round also turns the pages of a story,
    // without which the lobby wouldn't count as open.
    for (const std::string& button : kWayIn) {
      if (canBePressed({&button, 1})) tap({&button, 1});
    }
    if (world().clock.realTime() >= end) throw std::runtime_error("the lobby never opened");
    frame();
  }
}

void ScriptPlayer::battle(Words words) {
  std::string all;
  for (const std::string& word : words) all += word + " ";
  enterBattle(*this, all);
}

void ScriptPlayer::fight(Words words) {
  const std::map<std::string, Manner> manners{
      {"lazy", Manner::Lazy}, {"steady", Manner::Steady}, {"clever", Manner::Clever}};
  constexpr float kLongest = 900;  // seconds
  // at() throws for a manner that isn't in the table.
  BattlePlayer(*this, manners.at(words[0])).playToTheEnd(words.size() > 1 ? secondsFrom(words[1]) : kLongest);
}

void ScriptPlayer::reads(Words words) {
  if (words[0] != "yes" && words[0] != "no")
    throw std::runtime_error("expected yes or no, found \"" + words[0] + "\"");
  reads_ = words[0] == "yes";
}

void ScriptPlayer::attempt(Words words) {
  try {
    // Goes through execute again, so the inner command is looked up and checked like any other.
    // Its failure is only logged, and the script goes on.
    execute(words);
  } catch (const std::exception& error) {
    log::info(std::string("tried in vain: ") + error.what());
  }
}

void ScriptPlayer::shot(Words words) {
  // Does nothing when no one has set takePicture, so a script with shots also runs without a
  // folder for them.
  if (takePicture) takePicture(words[0]);
}

void ScriptPlayer::state(Words words) {
  if (!writeFile(words[0], describeState().dump(2) + "\n"))
    throw std::runtime_error(words[0] + " can't be written");
}

void ScriptPlayer::run(double seconds) {
  // The margin of a millisecond absorbs rounding: a sum of frame times that ends a hair short of
  // the goal doesn't cost another frame.
  const double end = world().clock.realTime() + seconds - 0.001;
  while (world().clock.realTime() < end) frame();
}

void ScriptPlayer::frame() {
  constexpr double kReadsFor = 1;  // seconds
  runFrame();
  const double now = world().clock.realTime();
  const Ref<Button> next = reads_ ? nextPage() : Ref<Button>();
  // Restarts the count while there is no page, so each is shown for a second before it is turned.
  // It also makes the difference below 0, so the function returns before a null button could be
  // pressed.
  if (!next) readSince_ = now;
  if (now - readSince_ < kReadsFor) return;
  // The page that follows gets a full second of its own.
  readSince_ = now;
  next->press();  // not with the pointer, which may be dragging
}

// Comes back with the button still down, so the caller has to release it. The frame after the
// first aim lets the screen react to the pointer; pages that turn up then are read before the
// second aim.
void ScriptPlayer::pressOn(Words target) {
  readAll();
  world().input().movePointer(pressableSpot(target).point);
  runFrame();
  readAll();
  world().input().movePointer(pressableSpot(target).point);  // it may have moved
  world().input().pressButton(0, true);
  runFrame();
}

void ScriptPlayer::release() {
  // The pointer stays where it is, and the frame lets the screen see the button go up.
  world().input().pressButton(0, false);
  runFrame();
}

}  // namespace game
