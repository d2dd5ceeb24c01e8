#include "game/services/device/FakeStoreReview.h"

#include "engine/device/Alert.h"

Task<> FakeStoreReview::ShowDialog(StoreReviewTexts texts) {
  Task<int> asked = Alert(texts.title, texts.message, {texts.rate, texts.postpone, texts.refuse});
  co_await First(asked);  // also goes on if the message was closed without an answer
}
