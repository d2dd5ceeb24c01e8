#include "game/ui/framework/installers/MenuInstallers.h"

#include "engine/objects/World.h"
#include "game/records/shop/ShoppingCart.h"
#include "game/ui/framework/screens/ScreenManager.h"

void MenuUiInstaller::CreateAll() {
  m_UIResourceManager = Make<UIResourceManager>();
  m_screenCache = Make<ScreenCache>(m_UIResourceManager);
  m_popupManager = Make<PopupManager>(PopupRootTransform);
}

void MenuUiInstaller::BindAll(Injector& injector) {
  injector.Bind(world().First<ScreenManager>(true));
  injector.Bind(m_popupManager);  // it also becomes the IScreenListener, instead of the screen manager
  injector.Bind(m_UIResourceManager);
  injector.Bind(m_screenCache);
}

void UIModelInstaller::CreateAll() {
  Provide<GenericDialogModel, UIMonsterEditorModel, SkillInfoPopupModel, UIChestPopupModel, UIChestOpenWindowModel,
          UIEggActionPopupModel, UIEggHatchWindowModel, UIReRollConfirmationPopupModel, UIMonsterRecolorWindowModel,
          UIMonsterNicknameSelectionPopupModel, UILevelUpWindowModel, UIEvolutionWindowModel, UIShopScreenModel,
          UITooExpensivePopupModel, UIFriendPopupModel, UISkinBuyConfirmationPopupModel, UISeasonRewardPopupModel,
          ShoppingCart>();
}

void UIModelInstaller::BindAll(Injector& injector) {
  InstallerBase::BindAll(injector);
  m_facade = Make<GameUIFacade>();
  m_facade->SetRewardQueue(injector.TryGet<IRewardEventQueue>());
  injector.Inject(*m_facade);
  injector.Bind(m_facade);
}
