// Which music is heard where, and that everything the player presses answers.
#include "ui/music.h"

#include "engine/sound/sound_shape.h"
#include "lobby/lobby_manager.h"
#include "support/lobby_test.h"

namespace game {
namespace {

class MusicTest : public LobbyTest {
 protected:
  /// The pieces that can be heard, and those that run on in silence.
  std::string pieces(bool heard = true) {
    // Names come in the order of the voices, each followed by a space; other sounds are left out
    // by their mixer.
    std::string names;
    for (const Sound::Voice& voice : world.sound().voices()) {
      if (voice.mixer == "MusicVolume" && voice.heard == heard) names += voice.shape->name + ' ';
    }
    return names;
  }
};

TEST_F(MusicTest, FollowsThePlayer) {
  EXPECT_EQ(pieces(), "islands ");
  LobbyManager::me->HideHomeCamera();
  // Time for one piece to give way to the other.
  world.run(0.3);
  EXPECT_EQ(pieces(), "workshop ");
  EXPECT_TRUE(pieces(false).starts_with("islands ")) << "goes on where it would be";
  LobbyManager::me->ShowHomeCamera();
  world.run(0.3);
  EXPECT_EQ(pieces(), "islands ");
  const Ref<Object> page = world.create("page", UIManager::uiManager->trendCanvas->object());
  // A picture as large as the canvas hides the islands as surely as switching off their camera
  // does.
  page->setRect({.size = Canvas::kSize});
  page->add<Image>();
  world.run(0.3);
  EXPECT_EQ(pieces(), "workshop ") << "covers the islands";
  page->destroy();
  world.run(0.3);

  const Ref<Object> battle = world.create("battle");
  Music& music = battle->add<Music>();
  // Both pieces start together, but only the first is heard; the second runs along silently.
  music.pieces = {world.assets().soundShape("battle_music"), world.assets().soundShape("danger")};
  music.bar = 2;
  world.run(0.1);
  EXPECT_EQ(pieces(), "battle_music ");
  EXPECT_EQ(pieces(false), "danger ");
  EXPECT_EQ(world.sound().voices().front().startedAt, world.sound().voices().back().startedAt)
      << "the lobby's own has ended, or their bars would not fall together";
  const int danger = world.sound().voices().back().id;
  // A second Music with the same pieces has to take over the voices that are playing, which the
  // unchanged id shows.
  Music& again = world.create("battle again")->add<Music>();
  again.pieces = music.pieces;
  again.bar = music.bar;
  world.run(0.1);
  EXPECT_EQ(world.sound().voices().back().id, danger) << "both go on, or they would lose each other";

  const Ref<Object> result = world.create("result", UIManager::uiManager->staticCanvas->object());
  // Parked outside the canvas, the result counts as closed although it is active, so its music has
  // to wait.
  result->setRect({.position = {Canvas::kParked, 0}, .size = {100, 100}});
  Music& jingle = result->add<Music>();
  jingle.first = world.assets().soundShape("victory");
  jingle.pieces = {world.assets().soundShape("islands")};
  world.run(0.1);
  EXPECT_EQ(pieces(), "battle_music ") << "the result isn't open yet";
  result->setAnchoredPosition({0, 0});
  // The opening piece plays alone, with nothing running on in silence. Seven seconds later it has
  // ended and the islands follow.
  world.run(1);
  EXPECT_EQ(pieces() + pieces(false), "victory ");
  world.run(7);
  EXPECT_EQ(pieces(), "islands ");
}

}  // namespace
}  // namespace game
