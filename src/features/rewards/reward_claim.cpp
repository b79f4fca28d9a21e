/*
 * Celebrates a claim before the answer is known and names the rewards when it has come. The
 * constructor hides the button and starts sound and animation, send() asks, and given() fills up
 * the two seconds before it ends the celebration.
 */
#include "features/rewards/reward_claim.h"

#include <algorithm>

#include "backend/play_fab_manager.h"
#include "engine/base/log.h"
#include "ui/audio_control.h"
#include "ui/gained_items.h"
#include "ui/sounds.h"

namespace game {

RewardClaim::RewardClaim(Behaviour& panel, const Ref<Button>& button, const Ref<Animator>& celebration,
                         std::function<void(const Rewards& given)> over)
    : panel_(panel),
      button_(button),
      celebration_(celebration),
      over_(std::move(over)),
      began_(gameClock().gameTime()) {
  // The button is scaled to nothing, not deactivated; given() brings it back with a scale of 1.
  button_->object().setLocalScale(Vec3(0));
  AudioControl::me->GoGUIAudioFormChild(sounds::kClaimed);
  celebration_->setTrigger("Complete");
}

void RewardClaim::given(const Rewards& rewards) const {
  constexpr float kTime = 2;  // seconds
  // Counted from the constructor, not from the answer: one after 0.5 seconds waits another 1.5,
  // and one after 3 gives -1, which becomes 0 below.
  const float left = kTime - float(gameClock().gameTime() - began_);
  // The copy of the claim keeps what is needed until the delay is over. Button and animator are
  // tested then, since the row may be gone.
  panel_->later(std::max(left, 0.f), [claim = *this, rewards] {
    showGained(rewards);
    if (claim.button_) claim.button_->object().setLocalScale(Vec3(1));
    if (claim.celebration_) claim.celebration_->setTrigger("ReBack");
    claim.over_(rewards);
  });
}

/// Only a game that doesn't know how far its player is asks for what isn't there.
void RewardClaim::refused(const char* refusal) {
  log::warning(refusal);
  PlayFabManager::me->popBeforeSignIn("L_claim_refused");
}

}  // namespace game
