#include "game/testscenes/panels/BotVisualsGeneratorTests.h"

#include "engine/input/Input.h"
#include "game/data/BotVisualsGenerator.h"
#include "game/data/GameDataManager.h"

void BotVisualsGeneratorTests::OnStart() { GameDataManager::Instance().AsyncLoadItemDefs().Forget(); }

void BotVisualsGeneratorTests::OnUpdate(float) {
  if (Keys(KeyCode::Space).pressed) PreviewVisuals();
}

void BotVisualsGeneratorTests::PreviewVisuals() {
  if (auto look = BotVisualsGenerator::GenerateVisuals(m_botName, m_botFame))
    m_character->Initialize(look->Skin, look->Outfit).Forget();
}
