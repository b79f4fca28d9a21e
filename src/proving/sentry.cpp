/*
 * Contacts keep a list of the walkers in range, and each frame turns the sentry to the one that
 * came first. When the interval is over, only the animation starts; the shot falls when the clip
 * calls AttackTime, which picks its target anew.
 */
#include "proving/sentry.h"

#include "engine/anim/animator.h"
#include "engine/physics/collider.h"
#include "engine/scene/pools.h"
#include "proving/proof.h"

namespace game {

BEHAVIOUR(Sentry) {
  FIELD(interval);
  FIELD(shot);
  FIELD(hit);
  ACTION(AttackTime);
}

void Sentry::contactBegan(const Contact& contact) {
  if (const Ref<Walker> walker = contact.other.object().get<Walker>()) inRange_.push_back(walker);
}

void Sentry::contactEnded(const Contact& contact) {
  std::erase(inRange_, contact.other.object().get<Walker>());
}

void Sentry::frame() {
  // Counts on while nobody is in range, so after a quiet spell the next walker is answered at
  // once.
  sinceShot_ += gameClock().delta();
  if (inRange_.empty()) return;
  object().lookAt(inRange_.front()->object().position());
  if (sinceShot_ < interval) return;
  sinceShot_ = 0;
  object().getBelow<Animator>()->setTrigger("Atk");
}

void Sentry::AttackTime() {
  // The walker may have left since the animation began.
  if (inRange_.empty()) return;
  const Ref<Walker> target = inRange_.front();
  Pools& pools = world().pools();
  const Ref<Object> flash =
      pools.take("proving", shot, object().position() + object().forward() * 1.9f + Vec3(0, 1.7f, 0));
  flash->setRotation(object().rotation());
  pools.giveBackAfter(flash, 0.5f);
  pools.giveBackAfter(pools.take("proving", hit, target->object().position() + Vec3(0, 0.8f, 0)), 0.6f);
  target->takeHit();
  Proof::me->countHit();
}

}  // namespace game
