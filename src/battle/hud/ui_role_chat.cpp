/*
 * Shows one speech bubble for heroes' remarks and for tips, in battle and lobby. The Call methods
 * decide whether something is said and where, then OpenChat writes the text, and placeFor finds a
 * spot that hides few heroes and avoids the panels. Two routines run for each bubble: talking_
 * holds startchat, which turns away further remarks and battle tips, and closing_ takes the bubble
 * down, which can be later, when the text needs longer to read.
 */
#include "battle/hud/ui_role_chat.h"

#include <algorithm>
#include <limits>

#include "battle/field/game_manager.h"
#include "battle/field/map_cube.h"
#include "battle/field/new_game_manager.h"
#include "battle/units/tank_ai.h"
#include "data/tables.h"
#include "engine/base/random.h"
#include "engine/ui/canvas.h"
#include "engine/ui/ui.h"
#include "ui/audio_control.h"
#include "ui/key_strings.h"
#include "ui/lg.h"

namespace game {

BEHAVIOUR(UI_RoleChat) {
  FIELD(bubble);
  FIELD(des);
  FIELD(tail);
  FIELD(panels).optional();
  FIELD(_randomPerUP);
}

namespace {

constexpr float kLine = 1, kCloses = 0.5f;  ///< seconds
constexpr Vec2 kBeside{30, 30}, kOverHead{0, 60};
constexpr Vec2 kPadding{40, 28};
constexpr float kWidest = 440, kTail = 34;
constexpr float kFromPanels = 8, kUpperEdge = 92;  ///< from what would cover it, and from the edge
constexpr Vec2 kHead{70, 75};                      ///< of a hero, below the place of its bar
constexpr float kBody = 130;                       ///< from there to its feet
constexpr float kBelow = 40;                       ///< so much lower may it lie beside the head instead
// A whole head has 70 * 75 = 5250 square units, and 5250 / 40 is about 131.
constexpr float kFarAway = 40;                     ///< a covered head is as bad as 130 units from the speaker

struct Area {
  Vec2 low, high;
  float sharedWith(const Area& other) const {
    const Vec2 size = glm::min(high, other.high) - glm::max(low, other.low);
    // Each side is cut at 0 by itself; two areas apart in both directions would otherwise give a
    // positive product of two negative sides.
    return std::max(size.x, 0.f) * std::max(size.y, 0.f);
  }
};

Area areaOf(const Object& panel) {
  const Vec2 low =
      world().ui().worldToScreen(panel.position()) - panel.rectSize() * panel.rect().pivot - kFromPanels;
  // The margin counts twice, as low was already moved outwards by one.
  return {low, low + panel.rectSize() + 2 * kFromPanels};
}

/// How much of heroes on the field lies there.
float coveredIn(const Area& area) {
  float covered = 0;
  if (!GameManager::gameManager) return covered;
  for (const Ref<MapCube>& cell : GameManager::gameManager->mapCubeList) {
    const Vec3 bar =
        GameManager::gameManager->mainCamera->worldToScreen(cell->tankAI->hpPosition->position());
    // The place of the bar is the middle of the upper edge, so the area reaches 35 units to each
    // side and 75 down.
    const Vec2 low = Vec2(bar) - Vec2(kHead.x / 2, kHead.y);
    covered += area.sharedWith({low, low + kHead});
  }
  return covered;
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
  // The roll is for the one line that was picked; if it fails, nothing is said and no other line
  // is tried. With 0.2 for the line and 0.1 for _randomPerUP, rolls up to 0.3 speak.
  if (chance().unit() <= line._probability + _randomPerUP) OpenChat(LG::St(line.des), screen, kLine);
}

// Dropped while startchat is set. Otherwise the bubble is hidden first, since OpenChat keeps the
// old text on one that is still up.
void UI_RoleChat::CallTipsChat(const std::string& text, Vec2 screen, float life) {
  if (startchat) return;
  bubble->setActive(false);  // a hero's line that is still being read
  OpenChat(text, screen, life);
  AudioControl::me->GoGUIAudio("hi");
}

// Unlike a tip in battle it doesn't ask for startchat, so it replaces whatever is being said. A
// head without a point on the screen leaves the bubble untouched.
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
  // Takes the hero's last line for a battle, without a roll, and "!" if he has none.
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
  // A bubble that is still being read keeps its text; the call has then only renewed startchat.
  if (bubble->activeSelf()) return;
  bubble->setActive(true);
  // The full width comes first, so that the text is measured as it wraps there; the box then
  // shrinks to the result.
  bubble->setRectSize(Vec2(kWidest, 0) + kPadding);
  des->text = text;
  const Vec2 size = des->measured() + kPadding, place = placeFor(size, screen);
  bubble->setRectSize(size);
  bubble->setAnchoredPosition(place);
  // True when the box ends below the speaker's head. With the speaker at 500, a box at 300 that is
  // 70 high ends at 370, under 425, so the tail sits on its upper edge and is turned round.
  const bool isBelow = place.y + size.y < screen.y - kHead.y;
  tail->setAnchoredPosition({std::clamp(screen.x - place.x, kTail, size.x - kTail), isBelow ? size.y : 0});
  tail->setLocalAngles({0, 0, isBelow ? 180 : 0});
  Animator& animator = *bubble->get<Animator>();
  // A "Close" still pending from the last bubble would shut this one as it opens.
  animator.resetTrigger("Close");
  animator.setTrigger("Awake");
  // The former routine would otherwise hide the new bubble when its own time is up.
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

// Tries six places, above and below the speaker, each to the right, to the left and centred, and
// takes the cheapest. Each is first moved into the visible room and then under any shown panel it
// touches.
Vec2 UI_RoleChat::placeFor(Vec2 size, Vec2 screen) const {
  const Vec2 room = world().ui().visibleSize() - size;
  // Without known panels a wide strip at the upper edge is kept free; with them a small margin is
  // enough, as the loop below avoids them one by one.
  const float highest = room.y - (panels.empty() ? kUpperEdge : kFromPanels);
  Vec2 best{0, 0};
  float least = std::numeric_limits<float>::infinity();
  for (const bool isBelow : {false, true}) {
    const float y = isBelow ? screen.y - kBody - size.y : screen.y + kBeside.y;
    for (const float x : {screen.x + kBeside.x, screen.x - kBeside.x - size.x, screen.x - size.x / 2}) {
      Vec2 place(std::clamp(x, 0.f, room.x), std::min(y, highest));
      for (const Ref<Object>& panel : panels) {
        const Area area = areaOf(*panel);
        if (!isHidden(*panel) && area.sharedWith({place, place + size}) > 0) place.y = area.low.y - size.y;
      }
      const float away = glm::distance(place, Vec2(x, y)) + (isBelow ? kBelow : 0);
      // Covered area is weighed against distance: a free place 20 units off costs 800 and beats
      // one at the wished spot that hides a quarter of a head, about 1312. A place below starts at
      // 1600.
      const float cost = coveredIn({place, place + size}) + kFarAway * away;
      // Equal costs keep the earlier place, so above and to the right is preferred.
      if (cost >= least) continue;
      least = cost;
      best = place;
    }
  }
  return best;
}

}  // namespace game
