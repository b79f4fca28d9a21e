/*
 * Runs a film as a loop of still pictures in a panel, while the battle is held. pictures_ is the
 * whole state: Play fills it, frame() steps through it, and Stop empties it before closing the
 * panel.
 */
#include "battle/hud/ui_play_movie.h"

#include "battle/field/standstill.h"
#include "content/bundle_manager.h"
#include "engine/base/log.h"
#include "engine/content/description.h"
#include "ui/info_image_tip.h"
#include "ui/lg.h"
#include "ui/ui_manager.h"

namespace game {

BEHAVIOUR(UI_PlayMovie) {
  FIELD(rawImage);
  FIELD(tx_des);
}

BEHAVIOUR(UI_PlayVideo) {
  FIELD(videoClips);
  FIELD(captions);
  ACTION(Play_Video);
  ACTION(Stop_Video);
}

namespace {

constexpr float kPicture = 1.4f;  ///< seconds

}  // namespace

void UI_PlayMovie::Play(const std::string& cach, const std::string& des) {
  const Ref<Object> panel = object().parent();
  // A film that follows a running one finds the panel open already.
  if (pictures_.empty()) UIManager::uiManager->SetChildOpenPannel(panel);
  const Ref<Object> film = BundleManager::me->LoadPrefabAB("icon/info_battle", cach, 0.5f);
  if (!film) return log::error("找不到该视频");
  pictures_ = film->get<UI_InfoImageSet>()->sprites;
  shownFor_ = 0;
  tx_des->text = LG::St(des);
  Standstill::battle.hold(panel);
}

void UI_PlayMovie::frame() {
  if (pictures_.empty()) return;
  // The remainder makes it loop: after 3 s the step is 2, which for a film of two pictures is the
  // first again.
  rawImage->sprite = pictures_[std::size_t(shownFor_ / kPicture) % pictures_.size()];
  // Real time, because the film holds the battle still.
  shownFor_ += gameClock().realDelta();
}

void UI_PlayMovie::Stop() {
  pictures_.clear();
  UIManager::uiManager->SetChildClosePannel(object().parent());  // which lets the battle go on
}

void UI_PlayVideo::Play_Video(int i) {
  const auto clip = std::size_t(i);
  // A number out of range does nothing, but every clip needs a caption at the same place, or at()
  // throws.
  if (i >= 0 && clip < videoClips.size()) UI_PlayMovie::me->Play(videoClips[clip], captions.at(clip));
}

void UI_PlayVideo::Stop_Video() {
  UI_PlayMovie::me->Stop();
}

}  // namespace game
