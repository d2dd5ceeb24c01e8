#include "game/tutorial/TutorialInstaller.h"

#include "game/tutorial/StarterSelectionScreen/UIStarterSelectionModel.h"

void TutorialInstaller::CreateAll() { Provide<UIStarterSelectionModel>(); }
