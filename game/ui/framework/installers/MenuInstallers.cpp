#include "game/ui/framework/installers/MenuInstallers.h"

#include "engine/objects/World.h"
#include "game/records/shop/ShoppingCart.h"
#include "game/ui/framework/screens/GameUIFacade.h"
#include "game/ui/framework/screens/ScreenManager.h"

void MenuUiInstaller::CreateAll() {
  Keep(Make<ScreenCache>(&Keep(Make<UIResourceManager>())));
  Keep(Make<PopupManager>(PopupRootTransform));
}

void MenuUiInstaller::BindAll(Injector& injector) {
  injector.Bind(world().First<ScreenManager>(true));
  InstallerBase::BindAll(injector);  // the popup manager replaces the screen manager as the IScreenListener
}

void UIModelInstaller::CreateAll() {
  Provide<GenericDialogModel, UIMonsterEditorModel, SkillInfoPopupModel, UIChestPopupModel, UIChestOpenWindowModel,
          UIEggActionPopupModel, UIEggHatchWindowModel, UIReRollConfirmationPopupModel, UIMonsterRecolorWindowModel,
          UIMonsterNicknameSelectionPopupModel, UILevelUpWindowModel, UIEvolutionWindowModel, UIShopScreenModel,
          UITooExpensivePopupModel, UIFriendPopupModel, UISkinBuyConfirmationPopupModel, UISeasonRewardPopupModel, ShoppingCart,
          GameUIFacade>();
}

void UIModelInstaller::InitializeAll(Injector& injector) {
  injector.Get<GameUIFacade>()->SetRewardQueue(injector.TryGet<IRewardEventQueue>());
}
