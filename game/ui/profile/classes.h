#pragma once

void RegisterProfileScreens();
