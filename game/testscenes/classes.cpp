#include "game/testscenes/classes.h"

#include "game/testscenes/SampleActions.h"
#include "game/testscenes/SampleHead.h"
#include "game/testscenes/SampleRoom.h"
#include "game/ui/framework/registry/RegisterScreen.h"

void RegisterTestScenes() {
  RegisterClasses<SampleActions, SampleHead, SamplePlace, SampleMonster>();
  for (const char* sample : {"TeamEditorScreen", "MonsterEditorScreen", "MonsterInfoScreen", "MonsterCustomizationScreen",
                             "ShopSelectionScreen", "LeaderboardScreen", "PlayerProfileScreen", "SamplePopup", "OptionsPopup"})
    RegisterScreen<Screen>(sample);
}
