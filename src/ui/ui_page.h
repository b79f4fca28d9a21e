// A tab, with the light that it shares with the others of its row.
#pragma once

#include "engine/ui/widgets.h"
#include "game.h"

namespace game {

enum class PageType { job, other };

class UI_Page final : public Behaviour {
 public:
  Ref<Image> selecLight;
  PageType pageType = PageType::job;  ///< job: shows only the heroes of one class in the team editor
  int _jobID = 0;
  bool b_firstSibling = false;  ///< the light lies behind what is on the tab
  Vec2 v2_fix{0, 0};            ///< its place there
  Ref<Object> auidoObj;         ///< carries a sound

  void SetMe();

 protected:
  void started() override;
};

}  // namespace game
