#pragma once
#include "engine/assets/AssetStore.h"
#include "engine/objects/Component.h"
#include "game/data/ItemDatabase.h"
#include "game/figures/trainer/Visual.h"

/// The definitions that a character is made of. Loaded once for all.
class CommonReferences : public Component {
 public:
  /// Fails when one of them can't be had.
  Task<> Retrieve();
  const ::VisualDefs& VisualDefs() const { return m_visualDefs; }
  const ::Defaults& Defaults() const { return *m_defaults; }
  const ColorOptions& Colors() const { return *m_colorOptions; }
  /// None for an unknown one.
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
