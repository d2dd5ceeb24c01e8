#pragma once
#include "game/figures/trainer/Visual.h"
#include "game/records/shop/Product.h"

enum class PieceKind { Visual, Gender, SkinColour, EyesColour };
ENUM(PieceKind, Visual, Gender, SkinColour, EyesColour)

/// Something that can be chosen for a trainer: a piece, a gender or a colour.
struct TrainerPiece {
  std::string id;  // is also the key of its name, and the beginning of its picture's address
  PieceKind kind = PieceKind::Visual;
  VisualDef visual = {};  // null for genders and colours
  int number = 0;         // for genders and colours
  Colour colour = {};
  std::shared_ptr<const Product> product = {};  // null outside shops
};

/// How a trainer shall look. It changes at once, even if the figure is still loading. No two pieces exclude each other, and the
/// trainer is never naked.
struct WornLook {
  ::Skin Skin;
  ::Outfit Outfit;

  /// Pieces that can't be worn, or don't exist, are replaced by the gender's plain ones, just as the figure does it.
  static WornLook Of(const ::Skin& skin, const ::Outfit& outfit);
  /// Keeps the colours, but gets the other gender's plain face and clothes.
  WornLook As(Gender gender) const;

  bool Wears(const TrainerPiece& piece) const;
  void PutOn(const TrainerPiece& piece);
  /// Takes off whatever excludes the new piece.
  void PutOn(const VisualDef& visual);
  /// Only clothes can be taken off.
  void TakeOff(const VisualDef& visual);
  bool operator==(const WornLook&) const = default;

 private:
  void Cover();
};

/// Null if there is no such piece.
VisualDef FindVisual(std::string_view id);
/// Gives all pieces of these categories in the order of the lists, but without the guide's own.
VisualDefs GetVisualsForCategories(Gender gender, const std::vector<std::string>& categoryTags);
