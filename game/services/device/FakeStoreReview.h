#pragma once
#include "engine/base/Owner.h"
#include "game/contracts/IStoreReview.h"

/// In place of the store's dialog: the system's own message.
class FakeStoreReview : public Owner, public IStoreReview {
 public:
  Task<> ShowDialog(StoreReviewTexts texts) override;
};
