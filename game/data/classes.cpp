#include "game/data/classes.h"

#include "engine/assets/AssetStore.h"
#include "engine/objects/Classes.h"
#include "game/data/ItemDatabase.h"
#include "game/data/LocalizationManager.h"
#include "game/data/LocalizedLabels.h"
#include "game/data/MainMenuManager.h"
#include "game/records/skins/SkinDefs.h"

namespace {
/// Registers content whose file is the JSON of one record. If anything in it is wrong, loading fails, and tells all errors.
template <class T> void AddRecordLoader() {
  Assets().AddSimpleLoader<T, T>(
      {"json"},
      [](const AssetFile& file) {
        ParsedJson parsed = ParseJson(file.bytes, {.comments = true});
        if (!parsed) throw std::runtime_error(parsed.failure);
        T record;
        ReadJson(parsed.json, record).ThrowIfAny();
        return record;
      },
      [](T record) { return std::make_shared<T>(std::move(record)); });
}
}  // namespace

void RegisterDataClasses() {
  RegisterClasses<MainMenuManager, LocalizedTextLabel, LocalizedHint>();
  AddRecordLoader<LocalizedLanguageDef>();
  AddRecordLoader<ItemDatabase>();
  AddRecordLoader<FamilySkinDef>();
  AddRecordLoader<MonsterHeadAsset>();
  AddRecordLoader<BattleStageDefs>();
  AddRecordLoader<Defaults>();
  AddRecordLoader<ConfigurableOutfit>();
  AddRecordLoader<CharacterVisualsUIOrder>();
  AddRecordLoader<ColorOptions>();
  AddRecordLoader<CategoryDefs>();
  AddRecordLoader<BoneScaleSet>();
  Assets().AddSimpleLoader<TextFile, TextFile>(
      {"csv"},
      [](const AssetFile& file) {
        return TextFile{file.entry.address, file.bytes};
      },
      [](TextFile file) { return std::make_shared<TextFile>(std::move(file)); });
}
