#include "game/data/LocalizedLabels.h"

#include "engine/objects/Object.h"
#include "game/data/LocalizationManager.h"

void LocalizedText::OnStart() { object->Get<Label>()->SetText(GetLocalizedValue(key)); }

void LocalizedTextLabel::OnCreate() {
  if (!text) text = object->Get<Label>();
  if (text) originalSize = text->fontSize();
}
void LocalizedTextLabel::OnEnable() { Show().Forget(); }

void LocalizedTextLabel::SetKey(std::string newKey) {
  key = std::move(newKey);
  if (text) text->SetText(GetLocalizedValue(key));
}

/// The label keeps the size that it found in these frames.
Routine LocalizedTextLabel::Show() {
  if (!text || key.empty()) co_return;
  text->SetText(GetLocalizedValue(key));
  if (!forceAutoSizeOnEnable) co_return;
  co_await NextFrame();
  Range before = text->autoSize();
  text->SetAutoSize({originalSize / 2, originalSize});
  co_await Frames(3);
  text->SetAutoSize(before);
}
