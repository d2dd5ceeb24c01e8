#pragma once
#include "engine/assets/Content.h"
#include "engine/base/MainLoop.h"
#include "engine/objects/TemplateData.h"
#include "engine/render/Loaders.h"
#include "engine/ui/Ui.h"
#include "game/data/GameDataManager.h"
#include "game/data/classes.h"
#include "game/records/tables/TableFiles.h"

/// Loads the definitions and the content of the sample game, without a backend. They stay until this is destroyed.
class TestGameData {
 public:
  TestGameData() {
    [[maybe_unused]] static const bool known = (Prepare(), true);
    Findings report;
    GameDataManager::Instance().SetTables(ReadDefinitionTables(GetTitleDataDictionaryFromFiles("content", true), report));
    report.ThrowIfAny();
    Task<bool> loading = GameDataManager::Instance().LoadGameAssets();
    MainLoop::Get().RunUntil([&] { return loading.Done(); }, 30);
    if (!loading.Get()) throw std::runtime_error("the content can't be loaded");
  }
  ~TestGameData() { GameDataManager::Destroy(); }

 private:
  static void Prepare() {
    RegisterRenderLoaders();
    RegisterTemplateLoaders();
    RegisterUi();
    RegisterDataClasses();
    AddPictures(1);
    AddContent();
  }
};
