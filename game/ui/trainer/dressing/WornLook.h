#pragma once
#include "game/figures/trainer/Visual.h"
#include "game/records/shop/Product.h"

enum class PieceKind { Visual, Gender, SkinColour, EyesColour };
ENUM(PieceKind, Visual, Gender, SkinColour, EyesColour)

/// What can be chosen for a trainer.
struct TrainerPiece {
  std::string id;  // of its picture and its name
  PieceKind kind = PieceKind::Visual;
  VisualDef visual = {};  // none for genders and colours
  int number = 0;         // of a gender or colour
  Colour colour = {};
  std::shared_ptr<const Product> product = {};  // in shops
};

/// How a trainer shall look. Changes at once, while the figure still loads what belongs to it. Nothing in it gets in another's
/// way, and nobody is naked.
struct WornLook {
  ::Skin Skin;
  ::Outfit Outfit;

  /// What can't be worn, or is nothing, becomes the gender's own plain clothes, as the figure would do it.
  static WornLook Of(const ::Skin& skin, const ::Outfit& outfit);
  /// The same colours, with the other gender's plain face and clothes.
  WornLook As(Gender gender) const;

  bool Wears(const TrainerPiece& piece) const;
  void PutOn(const TrainerPiece& piece);
  /// Takes off what is in its way.
  void PutOn(const VisualDef& visual);
  /// Only clothes.
  void TakeOff(const VisualDef& visual);
  bool operator==(const WornLook&) const = default;

 private:
  void Cover();
};

/// None for an unknown one.
VisualDef FindVisual(std::string_view id);
/// Of those kinds, in the order in which lists show them. Never the guide's own.
VisualDefs GetVisualsForCategories(Gender gender, const std::vector<std::string>& categoryTags);
