// What nearly every source file of the game uses, compiled once.
#pragma once
#include <nlohmann/json.hpp>

#include "engine/content/description.h"
#include "engine/precompiled.h"
#include "engine/ui/widgets.h"
