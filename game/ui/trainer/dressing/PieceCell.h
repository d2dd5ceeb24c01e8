#pragma once
#include "game/ui/framework/prices/UIPriceTag.h"
#include "game/ui/trainer/dressing/TrainerPanel.h"

/// Whether the player can use a piece.
enum class PieceState {
  Free,
  Locked,     // the player doesn't have it
  Available,  // it can be bought
  InShoppingCart,
  Owned,  // the player has it, so it isn't for sale any more
};

/// Shows a single piece. Members that a template doesn't set are empty.
class PieceCell : public ReuseScroller::BaseCell<TrainerPiece> {
 public:
  void UpdateContent(const TrainerPiece& piece) override;
  void ShowState();
  void Choose();

 private:
  TrainerPiece m_piece;
  Ref<Image> picture, shadow;
  Ref<Label> name;
  Ref<UIPriceTag> price;
  Ref<Object> worn, inCart, chosen, owned, locked;
  COMPONENT(PieceCell, ReuseScroller::BaseCell<TrainerPiece>,
            FIELDS(picture, shadow, name, price, worn, inCart, chosen, owned, locked) CALLS(Choose))
};
