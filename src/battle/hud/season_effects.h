// What the season changes in this battle, for enemies and for heroes. Once one was in hand, icons tell.
#pragma once

#include <string>

#include "engine/ui/widgets.h"
#include "game.h"

namespace game {

class SeasonEffects final : public Behaviour {
 public:
  Ref<Object> seasonAttShowPannel;  ///< takes a line for each effect
  Ref<Object> line;                 ///< pattern
  Ref<Object> above;                ///< takes the same corner, and comes first

 protected:
  void started() override;
  void frame() override;

 private:
  void ShowHideSeasonObjs();
  void leaveIcons();
  void add(const std::string& text, const std::string& title, const char* icon, const Color& color);
};

}  // namespace game
