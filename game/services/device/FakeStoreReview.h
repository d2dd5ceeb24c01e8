#pragma once
#include "engine/base/Owner.h"
#include "game/base/Injector.h"
#include "game/contracts/IStoreReview.h"

/// Replaces the store's dialog with a message of the operating system.
class FakeStoreReview : public Owner, public IStoreReview {
 public:
  using Interfaces = Implements<IStoreReview>;
  Task<> ShowDialog(StoreReviewTexts texts) override;
};
