#pragma once
void RegisterTrainerScreens();
