#include "game/ui/trainer/dressing/DressingScreen.h"

#include "game/data/GameDataManager.h"

namespace {
std::vector<TrainerPiece> ColoursOf(PieceKind kind) {
  const ColorOptions& options = *GameDataManager::Instance().TrainerColorOptions;
  std::vector<TrainerPiece> pieces;
  for (const Colour& colour : kind == PieceKind::SkinColour ? options.skinColorOptions : options.irisColorOptions) {
    int number = int(pieces.size());
    pieces.push_back({.id = "color_" + std::to_string(number), .kind = kind, .number = number, .colour = colour});
  }
  return pieces;
}
}  // namespace

std::vector<TrainerPiece> DressingScreen::PiecesOf(const CategoryButton& category) const {
  if (category.kind == PieceKind::Gender)
    return {{.id = "female_gender", .kind = category.kind, .number = int(Gender::FEMALE)},
            {.id = "male_gender", .kind = category.kind, .number = int(Gender::MALE)}};
  if (category.kind != PieceKind::Visual) return ColoursOf(category.kind);
  std::vector<TrainerPiece> pieces;
  for (const VisualDef& visual : GetVisualsForCategories(panel().look().Skin.gender, category.tags))
    pieces.push_back({.id = visual->Id, .visual = visual});
  return pieces;
}

void DressingScreen::Choose(const TrainerPiece& piece) {
  if (Wears(piece)) return;
  WornLook look = panel().look();
  if (piece.kind == PieceKind::Gender)
    look = LookAs(Gender(piece.number));
  else
    look.PutOn(piece);
  panel().Wear(std::move(look), piece.id);
}

bool DressingScreen::IsChosen(const TrainerPiece& piece) const {
  PieceState state = StateOf(piece);
  return state == PieceState::InShoppingCart || (state == PieceState::Free && Wears(piece));
}

WornLook DressingScreen::StoredLook() const {
  const CharacterConfig& config = m_userData->CharacterConfig;
  std::shared_ptr<Outfit> worn = config.GetCurrentOutfit();
  return WornLook::Of(config.Skin, worn ? *worn : Outfit());
}

WornLook DressingScreen::LookAs(Gender gender) const {
  WornLook stored = StoredLook();
  if (stored.Skin.gender == gender) return stored;
  const CharacterConfig& config = m_userData->CharacterConfig;
  const OutfitConfig& clothes = gender == Gender::FEMALE ? config.FemaleOutfitConfig : config.MaleOutfitConfig;
  return WornLook::Of(panel().look().As(gender).Skin, *clothes.GetCurrentOutfit());
}
