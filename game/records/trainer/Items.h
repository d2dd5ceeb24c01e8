#pragma once
// What a trainer can wear: the catalog's definitions, and the items that a player owns.
#include "engine/base/Describe.h"
#include "game/records/trainer/TrainerLook.h"

struct ItemDef {
  std::string Id;
  explicit ItemDef(std::string id) : Id(std::move(id)) {}
  virtual ~ItemDef() = default;
  virtual bool IsCompatibleWithGender(Gender) const { return true; }
};

/// A definition that fits one gender.
struct GenderedItemDef : ItemDef {
  ::Gender Gender;
  GenderedItemDef(std::string id, ::Gender gender) : ItemDef(std::move(id)), Gender(gender) {}
  bool IsCompatibleWithGender(::Gender gender) const override { return gender == Gender; }
};
struct HairDef : GenderedItemDef {
  using GenderedItemDef::GenderedItemDef;
};
struct EyebrowsDef : GenderedItemDef {
  using GenderedItemDef::GenderedItemDef;
};
struct GarmentDef : GenderedItemDef {
  std::string DropGroup;
  GarmentDef(std::string id, ::Gender gender, std::string dropGroup = {})
      : GenderedItemDef(std::move(id), gender), DropGroup(std::move(dropGroup)) {}
};

/// All of them, in the backend's order. Definitions never change.
struct Catalog {
  std::vector<std::shared_ptr<const ItemDef>> Items;

  auto Clothes() const { return Of<GarmentDef>(); }
  auto Hairs() const { return Of<HairDef>(); }
  auto Eyebrows() const { return Of<EyebrowsDef>(); }

 private:
  template <class T> std::vector<std::shared_ptr<const T>> Of() const {
    std::vector<std::shared_ptr<const T>> found;
    for (auto& item : Items)
      if (auto def = std::dynamic_pointer_cast<const T>(item)) found.push_back(std::move(def));
    return found;
  }
};

/// Garments that stand for each other when the trainer's gender changes.
struct GenderCorrespondenceEntry {
  std::string FemaleGarment;
  std::string MaleGarment;
  DESCRIBE(GenderCorrespondenceEntry, Nothing, FIELDS(FemaleGarment, MaleGarment))
};

/// An owned item.
struct Item {
  std::string UID;
  std::string ItemDefId;  // in the catalog
  virtual ~Item() = default;
  DESCRIBE(Item, Nothing, FIELDS(UID, ItemDefId))
};
struct Garment : Item {
  DESCRIBE(Garment, Item)
};

/// Whoever owns a trainer's look; items are applied to it.
class ICharacterOwner {
 public:
  virtual ~ICharacterOwner() = default;
  virtual void SetCharacterEyebrows(const EyebrowsDef& eyebrowsDef) = 0;
  virtual void SetCharacterHair(const HairDef& hairDef) = 0;
};
