// How far players have come by the battles of the story.
#pragma once

namespace game {

/// The level that heroes usually have when they fight a battle of the story: its enemies are set for it.
/// Difficulties 1 to 3; levels are rows of the story.
int usualHeroLevel(int difficulty, int storyLevel);

}  // namespace game
