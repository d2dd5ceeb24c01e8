#pragma once

void RegisterMonsterScreens();
