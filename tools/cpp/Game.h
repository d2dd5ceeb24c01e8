// Our headers that nearly every source above game/data has: read once and kept precompiled, see cmake/Compiling.cmake.
#pragma once
#include "engine/objects/TemplateReader.h"
#include "engine/objects/World.h"
#include "engine/render/world/Camera.h"
#include "game/data/GameDataManager.h"
#include "game/data/UserData.h"
#include "tools/cpp/Standard.h"
