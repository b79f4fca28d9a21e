#include "battle/hud/ui_role_chat.h"

#include "engine/anim/animator.h"
#include "ui/audio_control.h"

namespace game {

BEHAVIOUR(UI_RoleChat) {
  FIELD(bubble);
  FIELD(des);
}

namespace {

constexpr float kCloses = 0.5f;  ///< seconds
constexpr Vec2 kBeside{30, 30};

}  // namespace

void UI_RoleChat::created() {
  me = *this;
}

void UI_RoleChat::CallTipsChat(const std::string& text, Vec2 screen, float life) {
  if (startchat) return;
  startchat = true;
  des->text = text;
  bubble->setAnchoredPosition(screen + kBeside);
  bubble->setActive(true);
  bubble->get<Animator>()->setTrigger("Awake");
  AudioControl::me->GoGUIAudio("hi");
  later(life, [this] { bubble->get<Animator>()->setTrigger("Close"); });
  later(life + kCloses, [this] {
    bubble->setActive(false);
    startchat = false;
  });
}

}  // namespace game
