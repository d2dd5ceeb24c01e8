#include "game/testscenes/classes.h"

#include "game/testscenes/SampleActions.h"
#include "game/testscenes/SampleHead.h"
#include "game/ui/framework/registry/RegisterScreen.h"

void RegisterTestScenes() {
  RegisterClasses<SampleActions, SampleHead>();
  for (const char* sample :
       {"HomeScreen", "TeamEditorScreen", "MonsterEditorScreen", "MonsterInfoScreen", "MonsterCustomizationScreen",
        "ShopSelectionScreen", "LeaderboardScreen", "PlayerProfileScreen", "SamplePopup", "OptionsPopup"})
    RegisterScreen<Screen>(sample);
}
