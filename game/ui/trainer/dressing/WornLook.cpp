#include "game/ui/trainer/dressing/WornLook.h"

#include <algorithm>

#include "game/data/GameDataManager.h"
#include "game/figures/trainer/EnsureNotNaked.h"

namespace {
/// Gives the member of Skin that such a piece changes. Null for clothes.
OptionalText Skin::*PartOf(const CharacterVisualDef& visual) {
  if (visual.OccupiesSlot(VisualSlots::EYES)) return &Skin::eyesId;
  if (visual.OccupiesSlot(VisualSlots::EYEBROWS)) return &Skin::eyebrowsId;
  if (visual.OccupiesSlot(VisualSlots::MOUTH)) return &Skin::mouthId;
  if (visual.OccupiesSlot(VisualSlots::HAIR)) return &Skin::hairId;
  return nullptr;
}

const Outfit& PlainClothes(Gender gender) {
  const Defaults& defaults = *GameDataManager::Instance().Defaults;
  return gender == Gender::FEMALE ? defaults.DefaultOutfit_Female : defaults.DefaultOutfit_Male;
}
}  // namespace

VisualDef FindVisual(std::string_view id) {
  const VisualDefs& all = GameDataManager::Instance().TrainerVisualDefs;
  auto found = std::ranges::find_if(all, [&](const VisualDef& def) { return def->Id == id; });
  return found == all.end() ? nullptr : *found;
}

VisualDefs GetVisualsForCategories(Gender gender, const std::vector<std::string>& categoryTags) {
  const GameDataManager& data = GameDataManager::Instance();
  std::vector<std::pair<long, VisualDef>> found;
  for (const VisualDef& def : data.TrainerVisualDefs) {
    bool isGuides = std::ranges::any_of(def->CustomTags, [](auto& tag) { return tag == "ZazedaSkin" || tag == "ZazedaClothes"; });
    if (isGuides || def->gender != gender || !std::ranges::count(categoryTags, def->categoryTag)) continue;
    const std::vector<std::string>& order = data.CharacterVisualsUIOrder->entries;
    auto place = std::ranges::find(order, def->Id);
    found.emplace_back(place == order.end() ? -1 : place - order.begin(), def);
  }
  std::ranges::stable_sort(found, {}, &std::pair<long, VisualDef>::first);
  VisualDefs sorted;
  for (auto& [place, def] : found) sorted.push_back(std::move(def));
  return sorted;
}

WornLook WornLook::Of(const ::Skin& skin, const ::Outfit& outfit) {
  WornLook look{skin, {}};
  auto fits = [&](const std::string& id) {
    VisualDef def = FindVisual(id);
    return def && def->gender == skin.gender;
  };
  bool isUsable = outfit.NotEmpty() && std::ranges::all_of(outfit.equippedClothes, fits);
  std::vector<std::string> worn = (isUsable ? outfit : PlainClothes(skin.gender)).equippedClothes;
  std::ranges::reverse(worn);  // if two exclude each other, the first one stays
  for (const std::string& id : worn) look.PutOn(FindVisual(id));
  return look;
}

WornLook WornLook::As(Gender gender) const {
  const Defaults& defaults = *GameDataManager::Instance().Defaults;
  ::Skin skin = gender == Gender::FEMALE ? defaults.Skin_Female : defaults.Skin_Male;
  skin.skinColorIndex = Skin.skinColorIndex;
  skin.eyesColorIndex = Skin.eyesColorIndex;
  skin.kidAdultBlendFactor = Skin.kidAdultBlendFactor;
  return Of(skin, {});
}

bool WornLook::Wears(const TrainerPiece& piece) const {
  switch (piece.kind) {
    case PieceKind::Gender: return int(Skin.gender) == piece.number;
    case PieceKind::SkinColour: return Skin.skinColorIndex == piece.number;
    case PieceKind::EyesColour: return Skin.eyesColorIndex == piece.number;
    case PieceKind::Visual: break;
  }
  if (auto part = PartOf(*piece.visual)) return Skin.*part == piece.visual->Id;
  return std::ranges::count(Outfit.equippedClothes, piece.visual->Id) > 0;
}

void WornLook::PutOn(const TrainerPiece& piece) {
  if (piece.kind == PieceKind::Gender) *this = As(Gender(piece.number));
  if (piece.kind == PieceKind::SkinColour) Skin.skinColorIndex = piece.number;
  if (piece.kind == PieceKind::EyesColour) Skin.eyesColorIndex = piece.number;
  if (piece.kind == PieceKind::Visual) PutOn(piece.visual);
}

void WornLook::PutOn(const VisualDef& visual) {
  if (!visual) return;
  if (auto part = PartOf(*visual)) {
    Skin.*part = visual->Id;
    return;
  }
  std::erase_if(Outfit.equippedClothes, [&](const std::string& id) {
    VisualDef worn = FindVisual(id);
    return !worn || worn->HasSlotsInCommonWith(*visual);
  });
  Outfit.equippedClothes.push_back(visual->Id);
  Cover();
}

void WornLook::TakeOff(const VisualDef& visual) {
  std::erase(Outfit.equippedClothes, visual->Id);
  Cover();
}

void WornLook::Cover() {
  VisualDefs worn;
  for (const std::string& id : Outfit.equippedClothes) worn.push_back(FindVisual(id));
  const Defaults& defaults = *GameDataManager::Instance().Defaults;
  const ::Outfit& plain =
      Skin.gender == Gender::FEMALE ? defaults.AvoidNakedOutfitData_Female : defaults.AvoidNakedOutfitData_Male;
  for (VisualSlots slot : EnsureNotNaked::NakedSlots(worn))
    for (const std::string& id : plain.equippedClothes)
      if (VisualDef def = FindVisual(id); def && def->OccupiesSlot(slot)) Outfit.equippedClothes.push_back(id);
}
