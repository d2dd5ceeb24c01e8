#include "game/ui/trainer/classes.h"

#include "game/ui/framework/registry/RegisterScreen.h"
#include "game/ui/trainer/SampleCart.h"
#include "game/ui/trainer/TrainerNaming.h"

void RegisterTrainerScreens() {
  RegisterClasses<TrainerOrbitCameraController, UITrainerViewControls, SampleCategory, SamplePieces, SamplePieceCell,
                  TrainerNaming>();
  for (const char* room : {"WardrobeScreen", "FashionShopScreen", "HairSalonScreen", "BodyLabScreen", "CharacterCreationScreen"})
    RegisterTopScreen<SampleDressingRoom>(room);
  RegisterScreen<SampleCart, SampleCartList, SampleCartRow>("ShoppingCartPopup");
}
