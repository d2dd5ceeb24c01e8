#include "game/app/UILoadingBar.h"

#include <cmath>

#include "engine/base/Format.h"
#include "engine/base/Number.h"
#include "game/base/LoadingScreenManager.h"
#include "game/contracts/IGameManager.h"

void UILoadingBar::OnStart() {
  Show(0);
  LoadingScreenManager& screen = LoadingScreenManager::Instance();
  screen.OnShow.Connect(this, [this] {
    Show(0);
    shouldUpdate = true;
  });
  screen.OnHide.Connect(this, [this] {
    Show(1);
    shouldUpdate = false;
  });
}

void UILoadingBar::Show(float fill) {
  bar->SetFillAmount(fill);
  text->SetText(FormatText("{0}%", CeilToInt(fill * 100)));
}

void UILoadingBar::OnUpdate(float) {
  static constexpr float step = 0.01f;
  if (!shouldUpdate) return;
  float fill = bar->fillAmount(), target = TheGameManager().LoadingProgress();
  if (fill != target) Show(std::abs(target - fill) > step ? fill + std::copysign(step, target - fill) : target);
}
