#pragma once
#include "game/records/trainer/Items.h"
#include "game/records/trainer/VisualDef.h"

/// An item for trainers from the content: its id, and how it looks. The catalog adds its definition.
class TrainerItem {
 public:
  std::string Id;
  std::shared_ptr<const CharacterVisualDef> visualDef;

  virtual ~TrainerItem() = default;
  const std::string& GetId() const { return Id; }
  /// Null until the catalog has been loaded, or if it doesn't have the item.
  virtual const ItemDef* GetDefinition() const = 0;
  /// A definition of the wrong class leaves the item without one.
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

/// All parts of trainers' looks, and the items that players can own among them. In the file each item names its part:
///
///   { "CharacterVisualDefs": [{"Id": "cap_red", …}], "Garments": [{"Id": "cap_red", "visualDef": "cap_red"}] }
struct ItemDatabase {
  std::vector<std::shared_ptr<HairItem>> Hairs;
  std::vector<std::shared_ptr<EyebrowsItem>> Eyebrows;
  std::vector<std::shared_ptr<GarmentItem>> Garments;
  std::vector<std::shared_ptr<const CharacterVisualDef>> CharacterVisualDefs;

  /// Gives hairs, eyebrows and garments together.
  std::vector<std::shared_ptr<TrainerItem>> GetItemDefs() const;
  /// Adds the item to the list for its class, if it isn't there yet.
  void AddItem(const std::shared_ptr<TrainerItem>& item);
  void AddCharacterVisualDef(const std::shared_ptr<const CharacterVisualDef>& visual);
};
void ReadValue(JsonReader& reader, const Json& json, ItemDatabase& out);
