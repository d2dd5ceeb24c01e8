#pragma once
// What trainers can wear: the definitions in the catalog, and the items that players own.
#include "engine/base/Describe.h"
#include "game/records/trainer/TrainerLook.h"

struct ItemDef {
  std::string Id;
  explicit ItemDef(std::string id) : Id(std::move(id)) {}
  virtual ~ItemDef() = default;
  virtual bool IsCompatibleWithGender(Gender) const { return true; }
};

/// An item that only one gender can wear.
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

/// All definitions in the backend's order. They never change.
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

/// A garment for women and the one for men that replaces it when the trainer's gender changes.
struct GenderCorrespondenceEntry {
  std::string FemaleGarment;
  std::string MaleGarment;
  DESCRIBE(GenderCorrespondenceEntry, Nothing, FIELDS(FemaleGarment, MaleGarment))
};

/// An item that a player owns.
struct Item {
  std::string UID;
  std::string ItemDefId;  // the definition's id in the catalog
  virtual ~Item() = default;
  DESCRIBE(Item, Nothing, FIELDS(UID, ItemDefId))
};
struct Garment : Item {
  DESCRIBE(Garment, Item)
};

/// Has a trainer's look, which items can change.
class ICharacterOwner {
 public:
  virtual ~ICharacterOwner() = default;
  virtual void SetCharacterEyebrows(const EyebrowsDef& eyebrowsDef) = 0;
  virtual void SetCharacterHair(const HairDef& hairDef) = 0;
};
