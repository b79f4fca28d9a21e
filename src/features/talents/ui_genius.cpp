/*
 * Builds the genius tree from the table and lets the player learn from it or take everything back.
 * started makes the heads and then the ways between them once; BtnOpenSet loads the player's
 * choices and points into tree_, and ResetShow redraws everything from there. PointToUp and
 * ResetPoint change tree_ and TalentsState together and raise geniusIsChge, which BtnCloseSet
 * checks before it saves. frame moves the selection mark to the head whose description is open.
 */
#include "features/talents/ui_genius.h"

#include <algorithm>
#include <cmath>
#include <numbers>
#include <set>

#include "backend/play_fab_manager.h"
#include "data/state/levels_state.h"
#include "data/state/talents_state.h"
#include "data/tables.h"
#include "engine/base/palette.h"
#include "engine/content/description.h"
#include "ui/audio_control.h"
#include "ui/lg.h"
#include "ui/sounds.h"
#include "ui/ui_description.h"
#include "ui/ui_effect_manager.h"
#include "ui/ui_manager.h"

namespace game {

namespace {

constexpr int kLearnEffect = 3;
constexpr float kFirstLayer = 300, kLayerPitch = 148;  ///< from the branch's left edge
constexpr float kSmall = 0.85f;                        ///< heads that share their layer with two others
constexpr float kIconAbove = 15;                       ///< its middle, over the middle of the head
const Color kTaken = Color::hex(palette::kGold), kOpen = Color::hex(palette::kAccent),
            kFar = Color::hex(0x1B273D);

/// Where a head of a layer is, from the layer's middle. The last layer, which has room beside it, stands in
/// columns of two.
Vec2 placeIn(std::size_t head, std::size_t heads, bool isLast) {
  // An inner layer is one column of all its heads; the last is filled two by two. There must be at
  // least one head, or high would be 0 and divide.
  const std::size_t high = isLast ? 2 : heads, column = head / high;
  // Heads in this column: of three in the last layer, the third stands alone in column 1, so here
  // is 3 - 2 = 1.
  const std::size_t here = std::min(high, heads - column * high);
  const float pitch = here > 2 ? 97 : 138;
  // Centres the column on the layer's middle with the first head on top: two heads stand at 69 and
  // -69, three at 97, 0 and -97, a lone one at 0.
  return {kLayerPitch * float(column), pitch * (float(here - 1) / 2 - float(head % high))};
}

/// Rows of a layer of a branch, from top to bottom.
std::vector<int> rowsOf(int branch, int layer) {
  const auto& geniuses = *Tables::me->dataGeniusM;
  std::vector<int> rows;
  // Table order decides the order within a layer, so moving rows in the table moves heads on the
  // screen.
  for (int row = 0; row < geniuses.Count(); ++row) {
    if (geniusBranch(row) == branch && geniuses[row]._layer == layer) rows.push_back(row);
  }
  return rows;
}

int layersOf(int branch) {
  // Stops at the first empty layer: layers must be numbered from 0 without gaps, or those behind a
  // gap are neither counted here nor built by makeHeads.
  int layers = 0;
  while (!rowsOf(branch, layers).empty()) ++layers;
  return layers;
}

}  // namespace

BEHAVIOUR(UI_GeniusHead) {
  FIELD(icon);
  FIELD(tx_name);
  FIELD(activeLight);
  FIELD(openLight);
}

BEHAVIOUR(UI_Genius) {
  FIELD(branches);
  FIELD(tx_taken);
  FIELD(geniusHead);
  FIELD(way);
  FIELD(ef_check);
  FIELD(tx_havePoint);
  FIELD(redPoint);
  FIELD(btn_Reset);
  ACTION(BtnOpenSet);
  ACTION(BtnCloseSet);
  ACTION(ResetPoint);
}

void UI_GeniusHead::SetStatus(GeniusState state, bool hasPoint) {
  const GeniusDataClass genius = (*Tables::me->dataGeniusM)[_myDataLine];
  const bool isTaken = state == GeniusState::Taken;
  activeLight->setActive(isTaken);
  openLight->setActive(state == GeniusState::Available);
  Lookups::SetImageGrayBlue(*icon, state == GeniusState::Locked);
  tx_name->text = LG::St(genius.name);
  tx_name->color = isTaken ? kTaken : state == GeniusState::Available ? Color() : Color::hex(0x8C9DB5);
  UI_Description& description = *icon->object().get<UI_Description>();
  description.des = titled(LG::St(genius.name), LG::St(genius.des));
  // The state and hasPoint are captured as they are now, so SetStatus has to run again after each
  // change or the button would offer what no longer holds. ResetShow does that for the whole tree.
  description.offers = [this, state, hasPoint] {
    if (state == GeniusState::Taken) return std::vector<Offer>();
    // A locked genius still gets its button, but one that can't be used; a learnt one gets none.
    return std::vector<Offer>{{.caption = LG::St("L_genius_learn"),
                               .act = [this] { UI_Genius::me->PointToUp(_myDataLine); },
                               .isPossible = hasPoint && state == GeniusState::Available}};
  };
}

void UI_Genius::created() {
  OnlyOne::created();
  // The templates stay hidden; their copies are switched on one by one.
  geniusHead->object().setActive(false);
  way->setActive(false);
}

void UI_Genius::started() {
  tree_.takenBefore = TalentsState::me->list_AddedGeniusLine.size();
  // The heads come first, since makeWays reads their positions out of heads_.
  makeHeads();
  makeWays();
}

void UI_Genius::frame() {
  const Ref<UI_Description> explained =
      UIManager::b_descpriOpen ? UIManager::uiManager->selectDescription : nullptr;
  // The description sits on the icon, whose parent is the head. An open description of something
  // else ends up without a head and so hides the mark.
  const Ref<UI_GeniusHead> head = explained ? explained->object().parent()->get<UI_GeniusHead>() : nullptr;
  // The rest runs only when the selection changes. Learning closes the description first, so the
  // mark doesn't linger with an outdated "Image".
  if (head == selectGenius) return;
  selectGenius = head;
  ef_check->setActive(bool(head));
  if (!head) return;
  ef_check->setParent(head->object(), Keep::Local);
  ef_check->setSiblingIndex(1);  // below its name
  ef_check->child("Image")->setActive(head->openLight->activeSelf());
}

void UI_Genius::makeHeads() {
  for (int branch = 0; branch < int(branches.size()); ++branch) {
    for (int layer = 0;; ++layer) {
      const std::vector<int> rows = rowsOf(branch, layer);
      if (rows.empty()) break;
      // Looks one layer ahead, because the last layer is laid out in columns and keeps its full
      // size.
      const bool isLast = rowsOf(branch, layer + 1).empty();
      for (std::size_t i = 0; i < rows.size(); ++i) {
        const Ref<Object> made = world().copy(geniusHead->object(), branches[std::size_t(branch)]);
        UI_GeniusHead& head = *made->get<UI_GeniusHead>();
        head._myDataLine = rows[i];
        head.icon->sprite = Lookups::GetGeniusSprite((*Tables::me->dataGeniusM)[rows[i]].head);
        // Layer 2, for instance, has its middle at 300 + 2 * 148 = 596 from the left edge.
        made->setAnchoredPosition(Vec2(kFirstLayer + kLayerPitch * float(layer), 0) +
                                  placeIn(i, rows.size(), isLast));
        if (rows.size() > 2 && !isLast) made->setLocalScale(Vec3(kSmall));
        made->setActive(true);
        heads_[rows[i]] = head;
      }
    }
  }
}

void UI_Genius::makeWays() {
  for (const auto& [from, head] : heads_) {
    const int branch = geniusBranch(from);
    // Joins every head with every one of the next layer, so two heads before three make six ways.
    // The last layer finds no rows and adds none.
    for (const int to : rowsOf(branch, (*Tables::me->dataGeniusM)[from]._layer + 1)) {
      const Vec2 above{0, kIconAbove};
      const Vec2 start = head->object().anchoredPosition() + above;
      const Vec2 along = heads_.at(to)->object().anchoredPosition() + above - start;
      const Ref<Object> made = world().copy(way, branches[std::size_t(branch)]);
      // Puts the line before the heads among the siblings, so that they are drawn over it.
      made->setFirstSibling();
      made->setRectSize({std::hypot(along.x, along.y), made->rectSize().y});
      // The line is as long as the distance, lies at its middle and is turned along it. From a
      // lone head to the upper of two in the next layer along is (148, 69): about 163 long, turned
      // by 25 degrees.
      made->setAnchoredPosition(start + along / 2.f);
      made->setLocalAngles({0, 0, std::atan2(along.y, along.x) * 180 / std::numbers::pi_v<float>});
      made->setActive(true);
      ways_.push_back({from, to, made->get<Image>()});
    }
  }
}

void UI_Genius::BtnOpenSet() {
  // Works on a copy of the player's list; points are derived anew from the user level, so levels
  // gained since the last opening count. Both must be set before ResetShow.
  tree_.taken = TalentsState::me->list_AddedGeniusLine;
  tree_.points = GetAllPoint(LevelsState::me->_userLevel);
  UIManager::uiManager->SetOpenPannel_LastSibling(object());
  AudioControl::me->GoGUIAudioFormChild(sounds::kPanel);
  ResetShow();
}

void UI_Genius::BtnCloseSet() {
  UIManager::uiManager->CloseDescription();
  if (PlayFabManager::me->geniusIsChge) PlayFabManager::me->SaveToServer_Genius();
  UIManager::uiManager->SetClosePannel(object());
}

void UI_Genius::ResetShow() {
  const auto& geniuses = *Tables::me->dataGeniusM;
  OrderedMap<int, GeniusState> states;
  // Sets count a layer once, which keeps the number comparable with layersOf.
  std::vector<std::set<int>> taken(branches.size());  // layers
  for (const auto& [row, head] : heads_) {
    // This pass fills the states of all heads first, because the ways below look up both of their
    // ends.
    states[row] = geniusState(tree_, row, geniuses);
    head->SetStatus(states[row], tree_.GetNowGeniusPoint() > 0);
    if (states[row] == GeniusState::Taken) taken[std::size_t(geniusBranch(row))].insert(geniuses[row]._layer);
  }
  for (const Way& each : ways_) {
    const bool begins = states.at(each.from) == GeniusState::Taken;
    const GeniusState end = states.at(each.to);
    // A way is gold between two learnt heads and lit from a learnt one to one that can be learnt;
    // the rest stay dark.
    each.line->tint = begins && end == GeniusState::Taken       ? kTaken
                      : begins && end == GeniusState::Available ? kOpen
                                                                : kFar;
  }
  for (std::size_t i = 0; i < tx_taken.size(); ++i) {
    tx_taken[i]->text =
        std::to_string(taken[i].size()) + "<color=text><size=80%> / " + std::to_string(layersOf(int(i)));
  }
  tx_havePoint->text =
      KeyStrings::ReplaceF1(LG::St("L_genius_points"), std::to_string(tree_.GetNowGeniusPoint()));
  redPoint->setActive(tree_.GetNowGeniusPoint() > 0);
  btn_Reset->clickable = !tree_.taken.empty();
}

void UI_Genius::PointToUp(int line) {
  UIManager& ui = *UIManager::uiManager;
  ui.CloseDescription();
  const GeniusState state = geniusState(tree_, line, *Tables::me->dataGeniusM);
  if (state != GeniusState::Available || tree_.GetNowGeniusPoint() == 0) {
    // Tries the same row with one more point: if it would then be available, only the point is
    // missing, otherwise the way to it isn't open yet.
    GeniusTree richer = tree_;
    ++richer.points;
    const bool lacksPoint = geniusState(richer, line, *Tables::me->dataGeniusM) == GeniusState::Available;
    return showRefusal(state == GeniusState::Taken ? "L_gnius_notsamep"
                       : lacksPoint                ? "L_gnius_nopoint"
                                                   : "L_gnius_notp");
  }
  tree_.taken.push_back(line);
  // The player's state follows at once, and the flag makes BtnCloseSet save it.
  TalentsState::me->list_AddedGeniusLine = tree_.taken;
  PlayFabManager::me->geniusIsChge = true;
  ResetShow();
  AudioControl::me->GoGUIAudioFormChild(sounds::kLearned);
  UIEffectManager::me->CallUIEffectFrmChild(kLearnEffect, heads_.at(line)->icon->object(), 1);
}

void UI_Genius::ResetPoint() {
  // With nothing learnt the flag stays as it is, so closing doesn't save for nothing.
  if (tree_.taken.empty()) return;
  tree_.taken.clear();
  tree_.takenBefore = 0;
  TalentsState::me->list_AddedGeniusLine.clear();
  PlayFabManager::me->geniusIsChge = true;
  ResetShow();
}

}  // namespace game
