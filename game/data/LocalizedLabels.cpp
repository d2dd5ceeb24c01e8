#include "game/data/LocalizedLabels.h"

#include "engine/objects/Object.h"
#include "engine/ui/controls/InputField.h"
#include "game/data/LocalizationManager.h"

void LocalizedHint::OnStart() {
  if (!key.empty()) object->Get<InputField>()->SetHint(GetLocalizedValue(key));
}

void LocalizedTextLabel::OnCreate() {
  if (!text) text = object->Get<Label>();
  if (!text) return;
  originalSize = text->fontSize();
  originalAutoSize = text->autoSize();
}
void LocalizedTextLabel::OnEnable() { Show().Forget(); }

/// Lets the label choose its size for a few frames, and then keeps that size.
Routine LocalizedTextLabel::Show() {
  if (!text || key.empty()) co_return;
  text->SetText(GetLocalizedValue(key));
  if (!forceAutoSizeOnEnable) co_return;
  co_await NextFrame();
  text->SetAutoSize({originalSize / 2, originalSize});
  co_await Frames(3);
  text->SetFontSize(text->Lines().size);
  text->SetAutoSize(originalAutoSize);
}
