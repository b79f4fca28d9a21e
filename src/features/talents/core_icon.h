// Talent cores of the player in the lists of panels.
#pragma once

#include <string>

#include "features/talents/ui_talent.h"

namespace game {

/// The quality in a core's key, "12|3".
int GetTalentQuality(const std::string& core);

/// Adds the icon of a core, `status` tells where it
/// is, see UI_TalentBookItem: in a list to choose from it explains itself only while it is held.
UI_TalentBookItem& SetTalentBookDetail(const Ref<Object>& grid, const std::string& key, int count,
                                       const std::string& status);
/// Shows what changes with the player: how many there are, the talent's level, its lock and its heart.
void showCore(UI_TalentBookItem& core, int count);

}  // namespace game
