#pragma once
#include "engine/assets/AssetStore.h"
#include "engine/objects/Component.h"
#include "game/data/ItemDatabase.h"
#include "game/figures/trainer/Visual.h"

/// The definitions of which a character is made.
class CommonReferences : public Component {
 public:
  /// Loads them. Throws if one of them can't be loaded.
  Task<> Retrieve();
  const ::VisualDefs& VisualDefs() const { return m_visualDefs; }
  const ::Defaults& Defaults() const { return *m_defaults; }
  const ColorOptions& Colors() const { return *m_colorOptions; }
  /// Null if it is unknown.
  VisualDef Find(std::string_view id, Gender gender) const;

 private:
  std::string visualDefsAssetTag = "TrainerVisualDefinitions";
  std::string defaultsAddress = "CharacterDefaults";
  std::string colorOptionsAddress = "CharacterColorOptions";
  ::VisualDefs m_visualDefs;
  std::vector<Asset<ItemDatabase>> m_databases;
  Asset<::Defaults> m_defaults;
  Asset<ColorOptions> m_colorOptions;
  COMPONENT(CommonReferences, Component, FIELDS(visualDefsAssetTag, defaultsAddress, colorOptionsAddress))
};
