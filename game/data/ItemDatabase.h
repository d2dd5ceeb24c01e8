#pragma once
#include "game/records/trainer/Items.h"
#include "game/records/trainer/VisualDef.h"

/// A trainer's item as content has it: an id and what it looks like. The catalog adds the definition.
class TrainerItem {
 public:
  std::string Id;
  std::shared_ptr<const CharacterVisualDef> visualDef;

  virtual ~TrainerItem() = default;
  const std::string& GetId() const { return Id; }
  /// None before the catalog has come, and for an item that it lacks.
  virtual const ItemDef* GetDefinition() const = 0;
  /// Takes one of its own kind; any other leaves it without.
  virtual void SetDefinition(const std::shared_ptr<const ItemDef>& newDefinition) = 0;
};

template <class Def> class TrainerItemOf : public TrainerItem {
 public:
  std::shared_ptr<const Def> definition;
  const Def* GetDefinition() const override { return definition.get(); }
  void SetDefinition(const std::shared_ptr<const ItemDef>& newDefinition) override {
    definition = std::dynamic_pointer_cast<const Def>(newDefinition);
  }
};
using HairItem = TrainerItemOf<HairDef>;
using EyebrowsItem = TrainerItemOf<EyebrowsDef>;
using GarmentItem = TrainerItemOf<GarmentDef>;

/// All visuals of trainers, and the items among them. In its file an item names its visual:
///
///   { "CharacterVisualDefs": [{"Id": "cap_red", …}], "Garments": [{"Id": "cap_red", "visualDef": "cap_red"}] }
struct ItemDatabase {
  std::vector<std::shared_ptr<HairItem>> Hairs;
  std::vector<std::shared_ptr<EyebrowsItem>> Eyebrows;
  std::vector<std::shared_ptr<GarmentItem>> Garments;
  std::vector<std::shared_ptr<const CharacterVisualDef>> CharacterVisualDefs;

  /// Hairs, eyebrows, garments.
  std::vector<std::shared_ptr<TrainerItem>> GetItemDefs() const;
  /// Into the list of its kind, once.
  void AddItem(const std::shared_ptr<TrainerItem>& item);
  void AddCharacterVisualDef(const std::shared_ptr<const CharacterVisualDef>& visual);
};
void ReadValue(JsonReader& reader, const Json& json, ItemDatabase& out);
