#include "game/ui/common/widgets/MenuWidgets.h"

#include <fmt/format.h>

#include "engine/base/Codec.h"
#include "engine/base/Time.h"
#include "engine/device/App.h"
#include "game/base/GameConfig.h"
#include "game/contracts/OnlineServiceFactory.h"
#include "game/ui/framework/screens/Screen.h"
#include "game/ui/framework/widgets/UIWindowBase.h"

void UIPopupClose::OnPointerClick(const PointerEvent& event) {
  if (event.pressed != object) return;
  if (auto* window = object->Get<UIWindowBase>())
    window->Close();
  else if (auto* screen = object->Get<Screen>())
    screen->TriggerClose();
  else if (auto* canvas = object->Get<Canvas>())
    canvas->SetEnabled(false);
  else
    object->SetActive(false);
}

void LinkOpener::OnPointerClick(const PointerEvent& event) {
  if (std::string address = object->Get<Label>()->LinkAt(event.position); !address.empty()) OpenUrl(address);
}

void UIVersionText::OnStart() { object->Get<Label>()->SetText("Ver: " + App().version); }

void UIVersionText::OnUpdate(float) {
  Ref<IOnlineService> online = OnlineServiceHelper::Present();
  if (!online || online->PlayerInfo().PlayerId == m_playerId) return;
  m_playerId = online->PlayerInfo().PlayerId;
  object->Get<Label>()->SetText("Ver: " + App().version + " - UID: " + ToBase64(m_playerId));
}

void UIPerformanceStats::OnUpdate(float) {
  text->SetEnabled(GameConfig::DEBUG_SHOWPERF != 0);
  m_frames++;
  double now = Time().real, passed = now - m_since;
  if (passed < 1) return;
  if (text->enabled()) text->SetText(fmt::format("{:.0f} fps, {:.1f} ms", m_frames / passed, 1000 * passed / m_frames));
  m_frames = 0;
  m_since = now;
}
