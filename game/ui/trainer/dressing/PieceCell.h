#pragma once
#include "game/ui/framework/prices/UIPriceTag.h"
#include "game/ui/trainer/dressing/TrainerPanel.h"

/// What stands in the way of a touch.
enum class PieceState {
  Free,
  Locked,     // the player has none
  Available,  // for money
  InShoppingCart,
  Owned,  // and so not for sale any more
};

/// Shows one piece. What a template lacks is none.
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
