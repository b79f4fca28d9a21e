// Panels that one test opens, presses and looks at. Each tells how to open it with something to show:
//
//   PANEL(bag) { UI_Bag::me->BtnOpenSet(); }
//
// in the test file of that panel. The lobby is open, with the player of player.h.
#pragma once

#include <ostream>
#include <string>
#include <vector>

namespace game {

struct PanelSample {
  std::string name;
  void (*open)();
};

/// In messages of failed tests.
inline void PrintTo(const PanelSample& sample, std::ostream* to) {
  *to << sample.name;
}

inline std::vector<PanelSample>& panelSamples() {
  static std::vector<PanelSample> samples;
  return samples;
}

}  // namespace game

#define PANEL(name_)                                                              \
  static void open_##name_();                                                     \
  [[maybe_unused]] static const auto& sample_##name_ =                            \
      game::panelSamples().emplace_back(game::PanelSample{#name_, open_##name_}); \
  static void open_##name_()
