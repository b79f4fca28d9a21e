// The invasion: a map of the invaders on their way to the base.
#pragma once

#include <string>
#include <vector>

#include "backend/calls/invasion.h"
#include "engine/io/web.h"
#include "engine/scene/only_one.h"
#include "features/invasion/invasion_parts.h"

namespace game {

class UI_JinJiMoWuPoint;

class UI_JinJiMoWu final : public OnlyOne<UI_JinJiMoWu>, public InvasionParts {
 public:
  /// Of a service that publishes the invasion for everybody; empty: the game's own tells it.
  std::string server;

  bool iAmOpen = false;
  bool b_isFailure = false, b_isWin = false;  ///< it is over
  std::string lastGetDataTime;                ///< when the document came; empty: never
  Ref<UI_JinJiMoWuPoint> selectJinJiPoint;    ///< pressed last
  int _sceneType = 0, _sceneLine = 0;         ///< where its battle is: kind of place, and battle scene

  void CallMe();
  void BtnCloseSet();
  /// Zooms the map. At -12 the isles have their usual size, at -24 twice that. Invaders keep theirs, and have
  /// more room.
  void BtnSet(int size);
  /// Fetches the document, unless it is fresh.
  void ForceRefresh();
  /// The document is two minutes old.
  bool CanReGet() const;
  /// Shows the battle against the invader at a point, as soon as the document is fresh.
  void DoPointer(int point);
  /// What enemies gain at the place of the battle.
  std::string GetMapDes() const;

  /// Offers ten tickets.
  void BtnCallAddCount();
  void Server_GetEndItem();
  void CloseEndRank();
  void Server_GetMonsterDeadBoxReward();
  static std::string GetRankPosName(int position);

 protected:
  void created() override;

 private:
  static constexpr int kUsualSize = -12;

  void frame() override;

  // The document
  Routine GetServerDataIE();
  /// Takes it from an answer. Both: false, and nothing changes, when something is wrong with it.
  bool GetJinjiData(const WebReply& reply);
  bool take(const calls::InvasionDocument& document);
  void endRefresh(bool isFresh);

  // The map
  void RefreshLevelPoints();
  void CreatPoint(const calls::InvaderRecord& invader);
  /// So that each can be seen and pressed.
  void spreadPoints();
  void showLines();
  void CreatLine(const UI_JinJiMoWuPoint& point);
  void TopTipsSet(int alive);
  void TriggerToPoint(int point);
  const UI_JinJi_SceneType& sceneTypeAt(const Vec3& place) const;

  void RereshRiZhi();
  void EndSet();
  bool isClaimed() const;
  /// When the map was left open until the next invasion.
  bool goesOnToTheNext();
  void Server_GetEndItemOverSet(const calls::InvasionEnd& end);
  void CheckShowMonsterHeadBox();
  void showRedPoint();
  void ResetTicket();

  calls::InvasionDocument document_;
  std::vector<Ref<Object>> places_;  ///< by point
  std::vector<Ref<UI_JinJiMoWuPoint>> points_;
  int _size = kUsualSize;  ///< of the map
  bool isFetching_ = false;
  int _regetCount = 0;   ///< failures since the last document
  int saveDopoint = -1;  ///< pressed while the document was old
};

}  // namespace game
