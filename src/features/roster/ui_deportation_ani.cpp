/*
 * Shows a large panel for an event and closes it by timer. ShowMe() and ShowMeWash() both start
 * with open(), which drops the timers of an earlier showing and sets the longest time; HideMe()
 * closes at once or swaps that timer for what is left of the kind's shortest time. Both ways end
 * in close(), where aniGoing makes sure that a showing ends once.
 */
#include "features/roster/ui_deportation_ani.h"

#include "engine/content/description.h"
#include "ui/audio_control.h"
#include "ui/sounds.h"
#include "ui/ui_effect_manager.h"
#include "ui/ui_manager.h"

namespace game {

namespace {

constexpr int kClosedEffect = 1;
constexpr float kUntilSpoken = 1, kLongest = 3.5f;  ///< seconds

/// Seconds, so that what is said can be read.
double shortest(int typeID) {
  if (typeID == UI_DeportationAni::kDismissed) return 2.6;
  return typeID == UI_DeportationAni::kRecruited ? 1.8 : 0.8;
}

}  // namespace

BEHAVIOUR(UI_DeportationAni) {
  FIELD(type0);
  FIELD(type1);
  FIELD(roleChat);
  FIELD(tx_chatDes);
  FIELD(tx_name);
  FIELD(frame);
  FIELD(im_roleHead);
  FIELD(im_otherHead);
  FIELD(books);
}

void UI_DeportationAni::open(int typeID) {
  // A timer left from the previous showing would otherwise close this one too early.
  ends_.stop();
  speaks_.stop();
  _getTypeID = typeID;
  aniGoing = true;
  since_ = gameClock().realTime();
  UIManager::uiManager->SetOpenPannel_LastSibling(object());
  type0->setActive(typeID != kCoresFitted);
  type1->setActive(typeID == kCoresFitted);
  roleChat->setActive(typeID == kRecruited);
  ends_ = later(kLongest, [this] { close(); });
}

void UI_DeportationAni::ShowMe(int typeID, const SpriteRef& head, const std::string& name, int quality) {
  open(typeID);
  frame->shape = "card quality " + std::to_string(quality);
  const bool isHero = typeID == kDismissed || typeID == kRecruited;
  im_roleHead->object().setActive(isHero);
  im_otherHead->object().setActive(!isHero);
  (isHero ? im_roleHead : im_otherHead)->sprite = head;
  tx_name->text = name;
  tx_chatDes->text = typeID == kDismissed ? "L_zaijian" : "L_zbrudui";
  // open() shows the speech at once for a recruited hero only; a dismissed one gets it after a
  // second, unless close() stops the timer first.
  if (typeID == kDismissed) speaks_ = later(kUntilSpoken, [this] { roleChat->setActive(true); });
  if (typeID != kRecruited) AudioControl::me->GoGUIAudioFormChild(sounds::kWorking);
}

void UI_DeportationAni::ShowMeWash(const std::vector<SpriteRef>& heads,
                                   const std::vector<SpriteRef>& qualities) {
  open(kCoresFitted);
  for (std::size_t i = 0; i < books.size(); ++i) {
    // An empty sprite hides its place just as a missing one does. Each shown head needs a quality
    // at the same index, since at() throws beyond the end.
    const bool isShown = i < heads.size() && heads[i];
    books[i]->setActive(isShown);
    if (!isShown) continue;
    books[i]->child("icon")->get<Image>()->sprite = heads[i];
    books[i]->child("bg_quality")->get<Image>()->sprite = qualities.at(i);
  }
  AudioControl::me->GoGUIAudioFormChild(sounds::kWorking);
}

void UI_DeportationAni::HideMe() {
  if (!aniGoing) return;
  const double shown = gameClock().realTime() - since_;
  // A dismissal hidden after 1 second has 2.6 - 1 = 1.6 seconds left; hidden after 3 seconds it
  // closes immediately.
  const double left = shortest(_getTypeID) - shown;
  if (left <= 0) return close();
  ends_.stop();
  ends_ = later(float(left), [this] { close(); });
}

void UI_DeportationAni::close() {
  // The timer and HideMe() can both lead here; whichever comes second finds the flag cleared and
  // repeats neither sound nor effect.
  if (!std::exchange(aniGoing, false)) return;
  ends_.stop();
  speaks_.stop();
  if (_getTypeID != kDeviceBroken) AudioControl::me->GoGUIAudioFormChild(sounds::kDone);
  if (_getTypeID != kCoresFitted)
    UIEffectManager::me->CallUIEffectFrmChild(kClosedEffect, object().position(), 1);
  UIManager::uiManager->SetClosePannel(object());
}

}  // namespace game
