#pragma once
#include "game/data/UserData.h"
#include "game/ui/framework/screens/Screen.h"
#include "game/ui/trainer/dressing/PieceCell.h"

/// Base of the screens on which a trainer is dressed. Here everything can be had.
class DressingScreen : public Screen {
 public:
  virtual std::vector<TrainerPiece> PiecesOf(const CategoryButton& category) const;
  /// Before that, no pieces doesn't mean that there are none.
  virtual bool KnowsPieces() const { return true; }
  virtual PieceState StateOf(const TrainerPiece&) const { return PieceState::Free; }
  virtual void Choose(const TrainerPiece& piece);
  bool Wears(const TrainerPiece& piece) const { return panel().look().Wears(piece); }
  /// Worn, and a touch could have done it; in shops, in the bag.
  bool IsChosen(const TrainerPiece& piece) const;
  /// By the next touch; else that puts it on.
  virtual bool IsTakenOff(const TrainerPiece&) const { return false; }

 protected:
  TrainerPanel& panel() const { return *object->Get<TrainerPanel>(); }
  /// As the player's trainer is.
  WornLook StoredLook() const;
  /// After a tap on the other gender, or back on the first one.
  virtual WornLook LookAs(Gender gender) const;
  Ref<UserData> m_userData;
  COMPONENT(DressingScreen, Screen, INJECTED(m_userData))
};
