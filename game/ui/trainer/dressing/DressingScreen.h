#pragma once
#include "game/contracts/ScreenModels.h"
#include "game/data/UserData.h"
#include "game/ui/framework/screens/Screen.h"
#include "game/ui/trainer/dressing/PieceCell.h"

/// Base of the screens on which trainers are dressed. Without an override all pieces are free.
class DressingScreen : public Screen {
 public:
  virtual std::vector<TrainerPiece> PiecesOf(const CategoryButton& category) const;
  /// While this is false, an empty list only means that the pieces haven't been loaded yet.
  virtual bool KnowsPieces() const { return true; }
  virtual PieceState StateOf(const TrainerPiece&) const { return PieceState::Free; }
  virtual void Choose(const TrainerPiece& piece);
  bool Wears(const TrainerPiece& piece) const { return panel().look().Wears(piece); }
  /// Whether the player has chosen the piece that the trainer wears. In shops this means that it is in the cart.
  bool IsChosen(const TrainerPiece& piece) const;
  /// Whether the next touch takes the piece off. Otherwise it puts the piece on.
  virtual bool IsTakenOff(const TrainerPiece&) const { return false; }

 protected:
  TrainerPanel& panel() const { return *object->Get<TrainerPanel>(); }
  /// Gives the look of the player's own trainer.
  WornLook StoredLook() const;
  /// Gives the look after the player has tapped on a gender.
  virtual WornLook LookAs(Gender gender) const;
  /// Whether the screen closes because the player gets more gold or gems. What was chosen shall still be there afterwards.
  bool GoesForMoney() const { return m_mall && !m_mall->SectionToShowOnOpen.empty(); }
  Ref<UserData> m_userData;

 private:
  Ref<UIShopScreenModel> m_mall;
  COMPONENT(DressingScreen, Screen, INJECTED(m_userData, m_mall))
};
