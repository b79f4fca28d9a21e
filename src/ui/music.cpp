/*
 * Lets one Music at a time decide what plays. When its object appears, begin() makes it the
 * current one and stops music that doesn't belong to it. From then on its frame() calls hear(),
 * which starts missing pieces and chooses the audible one, but only once `first` has ended.
 */
#include "ui/music.h"

#include <algorithm>

#include "engine/content/description.h"
#include "engine/ui/ui.h"

namespace game {

namespace {

constexpr char kMixer[] = "MusicVolume";
constexpr float kComes = 0.3f, kGoes = 1.2f;  ///< seconds

/// The voice that plays a piece, 0 when there is none.
int voiceOf(const std::shared_ptr<const SoundShape>& piece) {
  for (const Sound::Voice& voice : world().sound().voices()) {
    if (voice.shape == piece) return voice.id;
  }
  return 0;
}

}  // namespace

Ref<Music> Music::playing;

BEHAVIOUR(Music) {
  FIELD(first).optional();
  FIELD(pieces);
  FIELD(heard);
  FIELD(bar);
}

void Music::frame() {
  const bool shown = isShown();
  if (shown && !wasShown_) begin();
  wasShown_ = shown;
  if (playing == Ref<Music>(this) && !(first && voiceOf(first))) hear();
}

bool Music::isShown() const {
  Vec2 point{0, 0};
  // An object without a rectangle, such as one outside the interface, counts as shown.
  return !object().hasRect() || world().ui().screenPointOf(object(), point);
}

void Music::begin() {
  playing = *this;
  Sound& sound = world().sound();
  const std::vector<Sound::Voice> before = sound.voices();
  // Pieces that change places at their bars have to begin together
  const bool keepTime =
      bar == 0 || std::ranges::all_of(pieces, [](const auto& piece) { return voiceOf(piece); });
  for (const Sound::Voice& voice : before) {
    // With bars, one missing piece stops the others too, so that hear() starts all of them
    // together.
    const bool goesOn = !first && keepTime && std::ranges::find(pieces, voice.shape) != pieces.end();
    if (voice.mixer == kMixer && !goesOn) sound.stop(voice.id);
  }
  if (first) sound.play(first, kMixer, 1, false, {.out = kGoes});
}

void Music::hear() {
  Sound& sound = world().sound();
  for (int i = 0; i < int(pieces.size()); ++i) {
    const auto& piece = pieces[std::size_t(i)];
    int voice = voiceOf(piece);
    if (!voice) voice = sound.play(piece, kMixer, 1, true, {.in = kComes, .out = kGoes, .bar = bar});
    // Called each frame, so a change of `heard` needs no further call; the other pieces run on
    // unheard.
    sound.setHeard(voice, i == heard);
  }
}

}  // namespace game
