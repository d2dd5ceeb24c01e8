#include "game/ui/framework/widgets/UIDragBypass.h"

#include "engine/input/Input.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/controls/ScrollView.h"
#include "game/ui/framework/widgets/CustomButton.h"
#include "game/ui/framework/widgets/UIDragAndDrop.h"

bool UIDragBypass::IsIdle() const {
  const UIDragAndDrop* own = object->Get<UIDragAndDrop>();
  return own && own->enabled();
}

void UIDragBypass::Pass(const PointerEvent& event) {
  ScrollView* around = parentHandler ? nullptr : object->Above<ScrollView>();
  if (Object* handler = around ? around->object : parentHandler.Get()) Forward(event, *handler);
}

void UIDragBypass::OnBeginDrag(const PointerEvent& event) {
  if (IsIdle()) return;
  for (Component* pressed : std::initializer_list<Component*>{object->Get<Button>(), object->Get<PressFeedback>()})
    if (pressed && pressed->enabled()) {
      pressed->SetEnabled(false);
      m_switchedOff.push_back(pressed);
    }
  Pass(event);
}

void UIDragBypass::OnDrag(const PointerEvent& event) {
  if (IsIdle()) return;
  m_bypassingDrag = true;
  Pass(event);
}

void UIDragBypass::OnDisable() {
  if (m_bypassingDrag) OnEndDrag({.kind = PointerEvent::Kind::EndDrag});
}

void UIDragBypass::OnEndDrag(const PointerEvent& event) {
  m_bypassingDrag = false;
  if (IsIdle()) return;
  for (const Ref<Component>& component : std::exchange(m_switchedOff, {}))
    if (component) component->SetEnabled(true);
  Pass(event);
}
