#pragma once
#include <string>

#include "engine/base/Task.h"

/// What the store's own rating dialog says.
struct StoreReviewTexts {
  std::string title, message, lowRating, highRating;
  std::string postpone, refuse, rate, cancel, feedback;  // buttons
};

/// The phone's store asks for a rating in a dialog of its own.
class IStoreReview {
 public:
  virtual ~IStoreReview() = default;
  /// Done when it has closed; what the player answered stays with the store.
  virtual Task<> ShowDialog(StoreReviewTexts texts) = 0;
};
