// The invaders on the map, and where their battles are.
#include <algorithm>
#include <cmath>
#include <numbers>
#include <utility>

#include "data/state/time_state.h"
#include "data/tables.h"
#include "engine/base/numbers.h"
#include "engine/base/random.h"
#include "engine/io/stores.h"
#include "engine/look/look.h"
#include "engine/physics/physics.h"
#include "features/invasion/ui_jin_ji_mo_wu.h"
#include "features/invasion/ui_jin_ji_mo_wu_point.h"
#include "features/invasion/ui_jin_ji_pane.h"
#include "features/invasion/ui_jin_ji_scene_type.h"
#include "lobby/lobby_manager.h"
#include "ui/item_cell.h"
#include "ui/lg.h"
#include "ui/ui_manager.h"

namespace game {

namespace {

constexpr int kLongTime = 7 * 24 * 60;         ///< minutes; who takes longer isn't seen yet
constexpr int kAreas = 13;                     ///< layer of their colliders
constexpr float kStep = 36, kStepTime = 0.8f;  ///< of the ways
// TriggerToPoint writes both and RefreshLevelPoints removes them, so a drawn scene lasts until the
// next document is taken.
constexpr char kSceneTypes[] = "dic_point_scneneType", kScenes[] = "dic_pointAddType_sceneID";

/// Of an invader with its health and who has hit it most.
float widthOf(const Object& invader) {
  // The hunter's plate counts only while it is shown, and then the wider of the two decides.
  const Ref<Object> hunter = invader.find("obj_rankTop");
  const float health = invader.find("slider_hp")->rectSize().x;
  return hunter->activeSelf() ? std::max(health, hunter->rectSize().x) : health;
}

/// Moves two invaders sideways until neither hides the other.
void part(Object& one, Object& other) {
  constexpr float kTall = 175, kGap = 6;
  const Vec3 way = other.position() - one.position();
  // Widths of 100 and 140 need 126 between the centres; when they are 90 apart, 36 is missing and
  // each moves by 18. A difference in height of 175 or more needs no parting.
  const float missing = (widthOf(one) + widthOf(other)) / 2 + kGap - std::abs(way.x);
  if (std::abs(way.y) >= kTall || missing <= 0) return;
  // The sign follows the side on which the other stands, so both move apart and never through each
  // other. When x is equal, the other goes right.
  const Vec2 step{(way.x < 0 ? -missing : missing) / 2, 0};
  one.setAnchoredPosition(one.anchoredPosition() - step);
  other.setAnchoredPosition(other.anchoredPosition() + step);
}

/// Moves an invader out from under the log, and back from the edges and their buttons. `boxes`: where those
/// with rewards begin, at the lower right.
void keepInSight(Object& invader, const Object& map, float boxes) {
  constexpr float kLogEnds = -474, kRight = 940, kTop = 340, kBottom = -440, kButtons = -130;
  const Vec2 at = Vec2(invader.position()) - Vec2(map.position());
  // Half the width is kept free at each side. An invader 200 wide may stand from -374 to 840, but
  // below -130 only as far as 520 when the boxes begin at 620.
  const float half = widthOf(invader) / 2, right = at.y < kButtons ? boxes : kRight;
  const Vec2 seen{std::clamp(at.x, kLogEnds + half, right - half), std::clamp(at.y, kBottom, kTop)};
  // Only the difference is added, so an invader already in sight stays where it is.
  invader.setAnchoredPosition(invader.anchoredPosition() + seen - at);
}

void clear(const Object& parent) {
  while (parent.childCount() > 0) {
    // Detached before it is destroyed, so that childCount falls at once and the loop ends,
    // whenever the object really goes.
    const Ref<Object> child = parent.child(0);
    child->setParent({});
    child->destroy();
  }
}

}  // namespace

void UI_JinJiMoWu::RefreshLevelPoints() {
  // Everything is rebuilt from document_, so pointers to earlier points must not be kept across a
  // refresh. home[0] is read below without a check, because take lets no document without a home
  // through.
  points_.clear();
  for (const Ref<Object>& place : places_) clear(*place);
  int alive = 0;
  for (const calls::InvaderRecord& invader : document_.mowu) {
    const bool isOnItsWay = invader._remainHp > 0 && invader._remainMinutes > 0;
    if (!isOnItsWay || invader._point < 0 || invader._point >= int(places_.size())) continue;
    // Counted before the test for distance: an invader more than 10080 minutes away isn't drawn,
    // yet it keeps the battle from being won.
    ++alive;
    if (invader._remainMinutes <= kLongTime) CreatPoint(invader);
  }
  // Both flags must be set before TopTipsSet and EndSet, which read them. A fallen base is a
  // failure even when no invader is left.
  b_isFailure = document_.home[0]._remainHp < 1;
  b_isWin = !b_isFailure && alive == 0;
  TopTipsSet(alive);
  EndSet();
  CheckShowMonsterHeadBox();
  // Comes after EndSet, which shows or hides the reward box that decides how much room there is at
  // the right.
  spreadPoints();
  Store& saved = world().stores().saveFile;
  for (const char* key : {kSceneTypes, kScenes}) {
    if (saved.has(key)) saved.remove(key);
  }
}

void UI_JinJiMoWu::CreatPoint(const calls::InvaderRecord& invader) {
  const Ref<Object> made = world().copy(LevelPointCach, places_[std::size_t(invader._point)]);
  made->setActive(true);
  const Ref<UI_JinJiMoWuPoint> point = made->get<UI_JinJiMoWuPoint>();
  point->ResetMe(invader);
  point->BtnSet(_size);
  // The button remembers the number of the place, not the point itself, since DoPointer may
  // refresh first and must then find the new point by that number.
  made->get<Button>()->onClick.set(*this, [this, id = invader._point] { DoPointer(id); });
  points_.push_back(point);
}

void UI_JinJiMoWu::spreadPoints() {
  constexpr int kRounds = 8;  // one who gives way may come too near to a third
  // The box for the end of the battle takes more room, so the limit moves left while it is shown.
  const float boxes = btn_overRewardBox->object().activeSelf() ? 620 : 745;
  for (int round = 0; round < kRounds; ++round) {
    for (std::size_t i = 0; i < points_.size(); ++i) {
      for (std::size_t j = i + 1; j < points_.size(); ++j) part(points_[i]->object(), points_[j]->object());
    }
    // Pushing invaders back from an edge can bring two together again, hence the rounds. This step
    // comes last in each, so in a crowd the limits win over the gaps.
    for (const Ref<UI_JinJiMoWuPoint>& point : points_) keepInSight(point->object(), *map, boxes);
  }
  // The ways begin at the invaders, so they are drawn only after the last move.
  showLines();
}

void UI_JinJiMoWu::BtnSet(int size) {
  const auto halfHeight = [](float view) { return std::tan(glm::radians(view) / 2); };
  // `closer` is the change since the last size, `zoom` the size against the usual one. The
  // exchange stores the new size, which must not be 0, as the next call divides by it.
  const float closer = float(size) / float(std::exchange(_size, size)), zoom = float(size) / kUsualSize;
  float& view = obj_scence->getBelow<Camera>()->fieldOfView;
  // The visible height shrinks by `closer`, not the angle: from 60 degrees, a doubled size halves
  // the tangent of 30 degrees, 0.577, to 0.289, which gives about 32.2 degrees.
  view = glm::degrees(2 * std::atan(halfHeight(view) / closer));
  map->setLocalScale(Vec3(zoom));
  // The inverse scale cancels that of the map, here and for the places: distances grow while
  // invaders and steps keep their size. That changes who hides whom, so they are spread again at
  // the end.
  lineParent->setLocalScale(Vec3(1 / zoom));
  for (const Ref<Object>& place : places_) place->setLocalScale(Vec3(1 / zoom));
  for (const Ref<UI_JinJiMoWuPoint>& point : points_) point->BtnSet(size);
  spreadPoints();
}

void UI_JinJiMoWu::showLines() {
  clear(*lineParent);
  for (const Ref<UI_JinJiMoWuPoint>& point : points_) CreatLine(*point);
}

/// The way of an invader to the base.
void UI_JinJiMoWu::CreatLine(const UI_JinJiMoWuPoint& point) {
  constexpr float kHead = 60, kHome = 130;  // where it begins and ends
  const Vec2 way = Vec2(homePoint->position()) - Vec2(point.object().position());
  const Ref<Object> line = world().copy(lineCach, lineParent);
  line->setActive(true);
  line->setPosition(point.object().position());
  line->setLocalAngles({0, 0, std::atan2(way.y, way.x) * 180 / std::numbers::pi_v<float>});
  // The steps hang below a child of the line, so that frame can slide them all together along the
  // turned line without moving its start.
  const Ref<Object> steps = line->child(0);
  // A way of 300 gets steps at 60, 96, 132 and 168, as they must stay below 170. One of 190 or
  // less gets none.
  for (float at = kHead; at < std::hypot(way.x, way.y) - kHome; at += kStep) {
    const Ref<Object> step = world().copy(stepCach, steps);
    step->setAnchoredPosition({at, 0});
    step->get<Image>()->tint = point.slider_hp->fillColor.faded(0.75f);
  }
}

void UI_JinJiMoWu::frame() {
  if (!iAmOpen) return;
  // Runs from 0 to 1 every 0.8 seconds; after 0.2 seconds the steps are 9 further. At the end each
  // has reached the place of the next, so the jump back isn't seen.
  const float share = float(std::fmod(gameClock().realTime(), double(kStepTime))) / kStepTime;
  for (int i = 0; i < lineParent->childCount(); ++i) {
    lineParent->child(i)->child(0)->setAnchoredPosition({share * kStep, 0});
  }
}

void UI_JinJiMoWu::TopTipsSet(int alive) {
  const calls::InvadedHome& home = document_.home[0];
  const int health = std::clamp(home._remainHp, 0, home._allHp);
  tx_remainHomeHP->text = groupedDigits(std::to_string(health));
  slider_hp->set(float(health) / float(home._allHp));
  tx_enemyRemain->text = std::to_string(alive);
  // Widened before the multiplication, as an int would overflow above some 21 million health. The
  // division rounds down, so 999 of 1000 shows 99%. take has made sure that _allHp is above 0.
  tx_topGetPer->text = std::to_string(std::int64_t(health) * 100 / home._allHp) + '%';
  const bool isOver = b_isFailure || b_isWin;
  tx_topTile->object().parent()->setActive(isOver);
  if (!isOver) return;
  tx_topTile->text = LG::St(b_isFailure ? "L_jinji_shibai" : "L_jinji_chenggong");
  tx_topTip->text =
      LG::St("L_jinji_julixiaci") + " <color=#ffffff>" +
      TimeState::GetDifferTimeStringNotMinutes(gameClock().utcNow().text(), home.nextStartDate) + "</color>";
}

void UI_JinJiMoWu::DoPointer(int point) {
  if (CanReGet()) {
    // The press is kept while newer data is fetched; endRefresh then calls this method again, and
    // the data is fresh by that time.
    saveDopoint = point;
    return ForceRefresh();
  }
  UIManager& ui = *UIManager::uiManager;
  if (b_isFailure || b_isWin) return ui.CallPrompt(LG::St("L_zhanyijieshu"), kPlainToast);
  const auto pressed =
      std::ranges::find_if(points_, [point](const auto& each) { return each->myData._point == point; });
  if (pressed == points_.end()) return;  // it has fallen or arrived meanwhile
  // Must be set before TriggerToPoint, which reads the position of the chosen invader to find its
  // scene.
  selectJinJiPoint = *pressed;
  TriggerToPoint(point);
  const Ref<Object> panel = LobbyManager::me->lv_jinjiMoWuPannel;
  ui.SetOpenPannel_LastSibling(panel);
  panel->get<UI_JinJiPane>()->SetJijiMoWuShow(**pressed);
}

const UI_JinJi_SceneType& UI_JinJiMoWu::sceneTypeAt(const Vec3& place) const {
  constexpr float kNear = 0.1f;
  // Used when no area lies there. Where areas overlap, the last one found wins.
  Ref<UI_JinJi_SceneType> found = TimeState::me->B_NowIsNight() ? sctype_shenlinNght : sctype_shenlin;
  for (const Ref<Collider>& there : world().physics().overlapSphere(place, kNear, layerBit(kAreas))) {
    found = there->object().getAbove<UI_JinJi_SceneType>();
  }
  return *found;
}

void UI_JinJiMoWu::TriggerToPoint(int point) {
  const UI_JinJi_SceneType& there = sceneTypeAt(selectJinJiPoint->object().position());
  _sceneType = there._myType;
  const std::string key = std::to_string(point) + '=' + std::to_string(_sceneType);
  Store& saved = world().stores().saveFile;
  auto types = saved.get<OrderedMap<int, int>>(kSceneTypes);
  auto scenes = saved.get<OrderedMap<std::string, int>>(kScenes);
  const int* const type = types.find(point);
  const int* const scene = scenes.find(key);
  // A scene drawn earlier is used again, so a second press leads to the same battle. If the type
  // has changed, as between day and night, a new one is drawn.
  if (type && *type == _sceneType && scene) {
    _sceneLine = *scene;
    return;
  }
  _sceneLine = there._dataLines[std::size_t(chance().whole(0, int(there._dataLines.size())))];
  types[point] = _sceneType;
  scenes[key] = _sceneLine;
  saved.set(kSceneTypes, types);
  saved.set(kScenes, scenes);
}

std::string UI_JinJiMoWu::GetMapDes() const {
  const StringStringDataClass gain = (*Tables::me->dataJinJiAtt_Map)[_sceneType];
  float share = 0;
  parseNumber(gain.string0, share);
  // A share of 0.15 is written as 15%. The row is that of _sceneType, so TriggerToPoint has to run
  // first.
  return KeyStrings::ReplaceF1(LG::St(gain.string1), std::to_string(roundHalfEven(share * 100)) + '%');
}

}  // namespace game
