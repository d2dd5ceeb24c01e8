#include "game/figures/trainer/EnsureNotNaked.h"

#include "engine/base/Log.h"
#include "game/figures/trainer/Character.h"

std::vector<VisualSlots> EnsureNotNaked::NakedSlots(const VisualDefs& equippedVisualDefs) {
  constexpr int outerLayer = 2;
  std::vector<VisualSlots> naked;
  for (VisualSlots slot : {VisualSlots::SHIRT, VisualSlots::TROUSERS})
    if (!std::ranges::any_of(equippedVisualDefs,
                             [&](const VisualDef& def) { return def->layer == outerLayer && def->OccupiesSlot(slot); }))
      naked.push_back(slot);
  return naked;
}

VisualDefs EnsureNotNaked::GetVisualsToCoverNakedSlots(const VisualDefs& equippedVisualDefs) const {
  VisualDefs covers;
  if (!enabled()) return covers;
  for (VisualSlots slot : NakedSlots(equippedVisualDefs))
    if (VisualDef cover = GetDefaultForSlot(slot)) covers.push_back(cover);
  return covers;
}

VisualDef EnsureNotNaked::GetDefaultForSlot(VisualSlots slot) const {
  const Character& character = *object->Get<Character>();
  Gender gender = character.Skin().gender;
  const Defaults& defaults = character.Defaults();
  const Outfit& outfit = gender == Gender::FEMALE ? defaults.AvoidNakedOutfitData_Female : defaults.AvoidNakedOutfitData_Male;
  for (const VisualDef& def : character.VisualDefs()) {
    if (def->gender != gender || !def->OccupiesSlot(slot) || !std::ranges::count(outfit.equippedClothes, def->Id)) continue;
    LogWarning("[TrainerView3D - EnsureNotNaked] - covering the slot {} with {}", NameOf(slot), def->Id);
    return def;
  }
  LogError("[TrainerView3D - EnsureNotNaked] - nothing covers the slot {}", NameOf(slot));
  return nullptr;
}
