#include "engine/objects/Object.h"
#include "engine/ui/controls/Button.h"

void Toggle::Set(bool value) {
  if (value == m_value) return;
  Show(value);
  changed(value);
}

void Toggle::Show(bool value) {
  m_value = value;
  if (m_mark) m_mark->SetActive(value);
  if (m_blank) m_blank->SetActive(!value);
}

void Toggle::OnCreate() {
  Control::OnCreate();
  Show(m_value);
}
