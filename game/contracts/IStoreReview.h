#pragma once
#include <string>

#include "engine/base/Task.h"

/// The texts of the store's dialog that asks for a rating.
struct StoreReviewTexts {
  std::string title, message, lowRating, highRating;
  std::string postpone, refuse, rate, cancel, feedback;  // these are buttons
};

/// The dialog in which the phone's store asks players to rate the game.
class IStoreReview {
 public:
  virtual ~IStoreReview() = default;
  /// Ends when the dialog has closed. The game doesn't learn what the player has answered.
  virtual Task<> ShowDialog(StoreReviewTexts texts) = 0;
};
