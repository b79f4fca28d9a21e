#include "battle/hud/ui_role_chat.h"

#include <algorithm>

#include "battle/field/new_game_manager.h"
#include "data/tables.h"
#include "engine/base/random.h"
#include "engine/ui/ui.h"
#include "ui/audio_control.h"
#include "ui/key_strings.h"
#include "ui/lg.h"

namespace game {

BEHAVIOUR(UI_RoleChat) {
  FIELD(bubble);
  FIELD(des);
  FIELD(tail);
  FIELD(panelsAbove).optional();
  FIELD(panelsBeside).optional();
  FIELD(_randomPerUP);
}

namespace {

constexpr float kLine = 1, kCloses = 0.5f;  ///< seconds
constexpr Vec2 kBeside{30, 30}, kOverHead{0, 60};
constexpr Vec2 kPadding{40, 28};
constexpr float kWidest = 440, kTail = 34;
constexpr float kFromPanels = 8, kUpperEdge = 92;  ///< from what would cover it, and from the edge

/// Of what hangs from the upper edge.
float lowerEdge(const Object& panels) {
  return panels.rectSize().y - panels.anchoredPosition().y;
}

/// All of a hero's lines for a moment.
std::vector<const RoleChatDataClass*> linesFor(const RoleChatDataClassObject& all, RoleChatTrigger moment) {
  std::vector<const RoleChatDataClass*> lines;
  for (const RoleChatDataClass& line : all.Table.Rows) {
    if (line.trigger == moment) lines.push_back(&line);
  }
  return lines;
}

}  // namespace

bool UI_RoleChat::ItsNewGameInBattle(RoleChatTrigger chatTrigger) {
  return chatTrigger == RoleChatTrigger::InBattle && NewGameManager::me;
}

void UI_RoleChat::CallRoleChat(const RoleChatDataClassObject& roleChatData, RoleChatTrigger chatTrigger,
                               Vec2 screen) {
  if (startchat || ItsNewGameInBattle(chatTrigger)) return;
  const std::vector<const RoleChatDataClass*> lines = linesFor(roleChatData, chatTrigger);
  if (lines.empty()) return;
  const RoleChatDataClass& line = *lines[std::size_t(chance().whole(0, int(lines.size())))];
  if (chance().unit() <= line._probability + _randomPerUP) OpenChat(LG::St(line.des), screen, kLine);
}

void UI_RoleChat::CallTipsChat(const std::string& text, Vec2 screen, float life) {
  if (startchat) return;
  bubble->setActive(false);  // a hero's line that is still being read
  OpenChat(text, screen, life);
  AudioControl::me->GoGUIAudio("hi");
}

void UI_RoleChat::CallLobbyTipsChat(const std::string& text, const Ref<Object>& head, float life) {
  Vec2 at{0, 0};
  if (!head || !world().ui().screenPointOf(*head, at)) return;
  bubble->setActive(false);
  OpenChat(text, at + kOverHead, life);
  AudioControl::me->GoGUIAudio("hi");
}

void UI_RoleChat::CallLobbyRoleChat(int _tankLine, const Ref<Object>& head, float life) {
  const auto& chat = (*Tables::me->dataTankM)[_tankLine].roleChat;
  if (!chat) return;
  const std::vector<const RoleChatDataClass*> lines = linesFor(*chat, RoleChatTrigger::InBattle);
  CallLobbyTipsChat(lines.empty() ? "!" : LG::St(lines.back()->des), head, life);
}

void UI_RoleChat::OpenChat(const std::string& text, Vec2 screen, float life) {
  startchat = true;
  talking_.stop();
  talking_ = start([this, life]() -> Routine {
    co_await seconds(life);
    co_await seconds(kCloses);
    startchat = false;
  });
  if (bubble->activeSelf()) return;
  bubble->setActive(true);
  bubble->setRectSize(Vec2(kWidest, 0) + kPadding);
  des->text = text;
  const Vec2 size = des->measured() + kPadding, room = world().ui().visibleSize();
  bubble->setRectSize(size);
  const float top = panelsAbove ? lowerEdge(*panelsAbove) + kFromPanels : kUpperEdge;
  const float y = std::min(screen.y + kBeside.y, room.y - top - size.y);
  float right = room.x;
  if (panelsBeside && room.y - y - size.y < lowerEdge(*panelsBeside))
    right += panelsBeside->anchoredPosition().x - panelsBeside->rectSize().x - kFromPanels;
  const bool isLeft = screen.x + kBeside.x + size.x > right;
  tail->setAnchoredPosition({isLeft ? size.x - kTail : kTail, 0});
  const float x =
      isLeft ? std::max(0.f, std::min(screen.x - kBeside.x, right) - size.x) : screen.x + kBeside.x;
  bubble->setAnchoredPosition({x, y});
  Animator& animator = *bubble->get<Animator>();
  animator.resetTrigger("Close");
  animator.setTrigger("Awake");
  closing_.stop();
  const double isRead = gameClock().realTime() + double(KeyStrings::readingTime(text));
  closing_ = start([this, life, isRead]() -> Routine {
    co_await seconds(life);
    co_await until([isRead] { return gameClock().realTime() >= isRead; });  // a fast battle isn't read faster
    bubble->get<Animator>()->setTrigger("Close");
    co_await seconds(kCloses);
    bubble->setActive(false);
  });
}

}  // namespace game
