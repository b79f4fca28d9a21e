// What nearly every source file of the game uses, compiled once. Not the JSON library: it would add two
// seconds to every file.
#pragma once
#include "engine/content/description.h"
#include "engine/precompiled.h"
#include "engine/ui/widgets.h"
