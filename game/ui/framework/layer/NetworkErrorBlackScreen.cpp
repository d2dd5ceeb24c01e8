#include "game/ui/framework/layer/NetworkErrorBlackScreen.h"

#include "engine/objects/Object.h"
#include "game/base/GameEvents.h"

void NetworkErrorBlackScreen::OnStart() {
  GameEvents().ClientShowsErrorPopup.Connect(this, [this] { object->Get<Image>()->SetEnabled(true); });
}
