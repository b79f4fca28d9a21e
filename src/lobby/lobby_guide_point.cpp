#include "lobby/lobby_guide_point.h"

#include "features/not_there_yet.h"

namespace game {

Ref<LobbyGuidePoint> LobbyGuidePoint::me;
bool LobbyGuidePoint::guideDoing = false;

BEHAVIOUR(LobbyGuidePoint) {}

void LobbyGuidePoint::created() {
  me = *this;
}

void LobbyGuidePoint::ShowGuide(int) {
  notThereYet("LobbyGuidePoint::ShowGuide");
}

void LobbyGuidePoint::CreatForceBtn(int, float) {
  notThereYet("LobbyGuidePoint::CreatForceBtn");
}

}  // namespace game
