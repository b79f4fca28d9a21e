/*
 * Plays sounds through the game's own audio object, copied from the bundles, and judges the result
 * by the number of voices that the world's mixer reports. Sounds are asked for by name, by index
 * or through an object that carries one. Repeating a sound must not add a voice, and unknown names
 * or indexes must be passed over quietly.
 */
#include "data/save_manager.h"
#include "engine/content/assets.h"
#include "support/world_test.h"
#include "ui/audio_control.h"

namespace game {
namespace {

class SoundsTest : public WorldTest {
 protected:
  SoundsTest() : WorldTest({.dataFolder = "", .bundleFolders = {"assets/bundles"}}) {
    world.copy(world.assets().objectTemplate("audio_control"));
    world.frame();
  }
  // The switch is static, and the last test leaves it on.
  ~SoundsTest() override { SaveManager::audioStop = false; }

  std::size_t playing() { return world.sound().voices().size(); }
};

TEST_F(SoundsTest, StartAgainInsteadOfOverlapping) {
  AudioControl::me->GoGUIAudio("click");
  AudioControl::me->GoGUIAudio("click");
  EXPECT_EQ(playing(), 1);
  AudioControl::me->GoGUIAudioFormChild(28);
  EXPECT_EQ(playing(), 2);
  // Neither these two indexes nor the unknown name may start anything: the click and sound 28
  // remain the only voices.
  AudioControl::me->GoGUIAudioFormChild(29);
  AudioControl::me->GoGUIAudioFormChild(-1);
  AudioControl::me->GoGUIAudio("no such");
  EXPECT_EQ(playing(), 2);
}

TEST_F(SoundsTest, OfOtherObjectsPlayThroughOneCopy) {
  const Ref<Object> shot = world.create("shot");
  shot->add<SoundSource>().shape = world.assets().soundShape("shot_rifle");
  // Counted with the shot already there, so the one extra root is the copy that all three calls
  // share.
  const std::size_t before = world.roots().size();
  for (int i = 0; i < 3; ++i) AudioControl::me->GoAuodio(shot);
  EXPECT_EQ(world.roots().size(), before + 1);
  EXPECT_EQ(playing(), 1);
}

TEST_F(SoundsTest, CanBeSwitchedOff) {
  AudioControl::me->GoGUIAudio("click");
  // Switching off also ends the click that is still playing, not only those that follow.
  AudioControl::me->BtnSetAudio(true);
  AudioControl::me->GoGUIAudio("click");
  EXPECT_EQ(playing(), 0);
}

}  // namespace
}  // namespace game
