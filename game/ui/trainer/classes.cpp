#include "game/ui/trainer/classes.h"

#include "game/ui/framework/registry/RegisterScreen.h"
#include "game/ui/trainer/BodyLabScreen/UIBodyLabScreen.h"
#include "game/ui/trainer/CharacterCreationScreen/TrainerNaming.h"
#include "game/ui/trainer/CharacterCreationScreen/UITutorialSkinCustomizationScreen.h"
#include "game/ui/trainer/ShoppingCartPopup/ShoppingCartView.h"
#include "game/ui/trainer/TrainerInstaller.h"
#include "game/ui/trainer/WardrobeScreen/UIWardrobeScreen.h"

void RegisterTrainerScreens() {
  RegisterClasses<TrainerInstaller, TrainerOrbitCameraController, UITrainerViewControls, UICameraZoomSlider, TrainerPanel,
                  CategoryButton, PieceList, PieceCell>();
  RegisterTopScreen<UITutorialSkinCustomizationScreen, TrainerNaming>("CharacterCreationScreen");
  RegisterTopScreen<UIWardrobeScreen>("WardrobeScreen");
  RegisterTopScreen<UIBodyLabScreen>("BodyLabScreen");
  RegisterTopScreen<TrainerShopScreen>("FashionShopScreen");
  RegisterTopScreen<TrainerShopScreen>("HairSalonScreen");
  RegisterScreen<ShoppingCartView, ShoppingCartScrollPanel, ShoppingCartProductView>("ShoppingCartPopup");
}
