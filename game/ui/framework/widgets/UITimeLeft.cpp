#include "game/ui/framework/widgets/UITimeLeft.h"

#include "engine/assets/AssetStore.h"
#include "engine/base/Time.h"
#include "engine/objects/Object.h"
#include "engine/ui/Image.h"
#include "game/base/DataUtils.h"
#include "game/base/DateTimeHelper.h"

void UITimeLeft::Until(const DateTime& end) {
  m_end = end;
  object->SetActive(end != DateTime::min);
  if (end != DateTime::min) Show();
}

void UITimeLeft::OnUpdate(float) {
  if (m_end != DateTime::min && Time().real >= m_next) Show();
}

void UITimeLeft::Show() {
  m_next = Time().real + 1;
  TimeSpan left = m_end - DateTimeHelper::UtcNow();
  Image& plate = *object->Get<Image>();
  if (!m_calm) m_calm = plate.sprite();
  plate.SetSprite(left < TimeSpan::Hours(1) ? Assets().Now<Sprite>("panels/pill_red") : m_calm);
  object->Below<Label>()->SetText(FormatRushTime(std::max(left, TimeSpan())));
  if (left > TimeSpan()) return;
  m_end = DateTime::min;
  ended();
}
