#include "game/ui/framework/widgets/SmallControls.h"

#include "engine/device/App.h"
#include "engine/objects/World.h"
#include "game/contracts/IDebugConsole.h"

void UIOpenDevConsole::OnPointerClick(const PointerEvent&) {
  double now = Time().game;
  if (now - m_lastClickTime > 1) m_numClicks = 0;
  m_lastClickTime = now;
  if (++m_numClicks < 4) return;
  m_numClicks = 0;
  if (auto* console = world().First<IDebugConsole>()) console->Toggle();
}

void UIOpenUrl::OpenUrl(std::string url) { ::OpenUrl(url); }
