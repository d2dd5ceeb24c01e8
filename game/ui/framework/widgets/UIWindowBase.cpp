#include "game/ui/framework/widgets/UIWindowBase.h"

#include "engine/objects/Object.h"

void UIWindowBase::Open() {
  object->Get<Canvas>()->SetEnabled(true);
  OnOpened();
  OnOpen();
}

void UIWindowBase::Close() {
  object->Get<Canvas>()->SetEnabled(false);
  OnClosed();
  OnClose();
}

void UIWindowBase::OnDestroy() {
  OnOpen.DisconnectAll();
  OnClose.DisconnectAll();
}
