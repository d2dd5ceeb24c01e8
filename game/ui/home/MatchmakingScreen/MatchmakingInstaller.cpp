#include "game/ui/home/MatchmakingScreen/MatchmakingInstaller.h"

void MatchmakingInstaller::CreateAll() {
  m_model = Make<UIMatchmakingScreenModel>();
  m_controller = Make<MatchmakingScreenController>();
}

void MatchmakingInstaller::BindAll(Injector& injector) {
  injector.Bind(m_model);
  injector.Bind(m_controller);
}
