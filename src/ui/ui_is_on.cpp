/*
 * Keeps the switches of the settings in one map in the save file, keyed by type. At its start a
 * switch reads its entry, shows it and applies it; a press goes the other way and stores the
 * result. applyStored puts all types into force without any switch.
 */
#include "ui/ui_is_on.h"

#include "data/state/run_state.h"
#include "engine/base/value_in.h"
#include "engine/content/description.h"
#include "engine/io/stores.h"
#include "engine/sound/sound.h"
#include "ui/audio_control.h"

namespace game {

namespace {

constexpr char kSaved[] = "IsOn";
constexpr int kTypes = 6;

void silence(const char* mixer, bool on) {
  world().sound().setMixer(mixer, on ? -80 : 0);
}

void apply(int type, bool on) {
  switch (type) {
    case 0:
      RunState::audioStop = on;
      if (AudioControl::me) AudioControl::me->BtnSetAudio(on);
      return;
    case 1:
      world().stores().preferences.set("Btext", on ? "ON" : "OFF");
      RunState::closeBtext = on;
      return;
    case 2:
      RunState::b_autoAlterChoice = on;
      return;
    case 3:
      RunState::b_buyHeroNotShowDetail = on;
      return;
    case 4:
      return silence("MasterVolume", on);
    case 5:
      return silence("MusicVolume", on);
    default:
      return;
  }
}

OrderedMap<int, bool> storedPositions() {
  return world().stores().saveFile.get<OrderedMap<int, bool>>(kSaved);
}

}  // namespace

BEHAVIOUR(UI_IsOn) {
  FIELD(_typeID);
  FIELD(toggle).optional();
  FIELD(b_ON);
  ACTION(SetIsOn);
}

void UI_IsOn::started() {
  toggle = object().get<Toggle>();
  const auto dic_isOn_Bool = storedPositions();
  // Without an entry, b_ON keeps the value it was set up with.
  if (const bool* const stored = dic_isOn_Bool.find(_typeID)) b_ON = *stored;
  toggle->setSilently(turned(b_ON));
  apply(_typeID, b_ON);
}

void UI_IsOn::SetIsOn() {
  if (!toggle) return;
  // The same conversion works both ways. For type 5 a switch shown as on gives false, so the music
  // plays; type 2 is taken unchanged.
  b_ON = turned(toggle->isOn());
  apply(_typeID, b_ON);
  // Read afresh, as other switches write their entries into the same map.
  auto dic_isOn_Bool = storedPositions();
  dic_isOn_Bool[_typeID] = b_ON;
  world().stores().saveFile.set(kSaved, dic_isOn_Bool);
}

void UI_IsOn::applyStored() {
  const auto dic_isOn_Bool = storedPositions();
  for (int type = 0; type < kTypes; ++type) apply(type, valueIn(dic_isOn_Bool, type));
}

}  // namespace game
