#include "game/testscenes/trainer/UITestInstallerBase.h"

#include "game/data/GameDataManager.h"
#include "game/ui/trainer/dressing/WornLook.h"

void UITestInstallerBase::OnStart() { Begin().Forget(); }

void UITestInstallerBase::OnDestroy() { m_menu.reset(); }

Task<> UITestInstallerBase::Begin() {
  co_await InitializeDependencies();
  m_menu = std::make_unique<SampleMenu>();
  m_menu->injector().Bind(&m_texts);
  co_await OpenScreenToBeTested();
}

Task<> UITestInstallerBase::InitializeDependencies() {
  co_await GameDataManager::Instance().LoadGameAssets();  // the log reports what is missing
}

Task<> UITestInstallerBase::OpenScreenToBeTested() {
  CharacterConfig& config = player().CharacterConfig;
  config.Skin = ChosenSkin();
  OutfitConfig& outfits = m_gender == Gender::FEMALE ? config.FemaleOutfitConfig : config.MaleOutfitConfig;
  if (!m_outfit.empty()) outfits.SetCurrentOutfit(std::make_shared<Outfit>(Outfit{m_outfit}));
  co_await m_menu->Open(m_screenToLoad);
}

Skin UITestInstallerBase::ChosenSkin() const {
  Skin skin = player().CharacterConfig.Skin;
  if (skin.gender != m_gender) skin = WornLook{skin, {}}.As(m_gender).Skin;
  skin.skinColorIndex = m_skinColorIndex;
  return skin;
}
