// Cells that show what the player owns, needs or gets: copies of the template "item_cell".
#pragma once

#include <string>

#include "engine/ui/widgets.h"
#include "game.h"

namespace game {

/// "1 234 567"
std::string groupedDigits(std::string digits);
std::string groupedDigits(int number);
/// "3 980 diamonds"
std::string inDiamonds(int price);

/// "300 / 1 200": what something takes, and how much there is; red when that isn't enough.
void showNeed(Label& label, int needed, int owned);
/// The same for an item.
void showCost(Label& label, int itemLine, int needed);

// Each also tells the cell's UI_Description, if it has one, what to explain.
void showItem(const Object& cell, int itemLine, int count);
void showWeapon(const Object& cell, int weaponLine, int quality);
/// For kAnyDevice an opened case.
void showDevice(const Object& cell, int deviceLine, int quality);
void showHero(const Object& cell, int heroLine, int quality);
/// A core at the player's level of it.
void showTalent(const Object& cell, int talentLine, int quality);
void showGem(const Object& cell, const std::string& gemKey);

}  // namespace game
