#include "game/testscenes/classes.h"

#include "game/testscenes/SampleActions.h"
#include "game/testscenes/SampleFlight.h"
#include "game/testscenes/SampleHead.h"
#include "game/testscenes/SampleRoom.h"
#include "game/ui/framework/registry/RegisterScreen.h"

void RegisterTestScenes() {
  RegisterClasses<SampleActions, SampleHead, SampleFlight, SampleTeam, SampleStageRoom, SamplePlace, SampleMonster>();
  for (const char* sample : {"HomeScreen", "TeamEditorScreen", "MonsterEditorScreen", "MonsterInfoScreen",
                             "MonsterCustomizationScreen", "ShopSelectionScreen", "LeaderboardScreen", "PlayerProfileScreen",
                             "SamplePopup", "SampleFeast", "SampleStates", "OptionsPopup"})
    RegisterScreen<Screen>(sample);
}
