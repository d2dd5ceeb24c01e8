#include "game/app/LoadingAdvice.h"

#include "engine/base/Random.h"
#include "engine/base/Text.h"
#include "game/base/LoadingScreenManager.h"
#include "game/data/LocalizationManager.h"

void LoadingAdvice::OnStart() { LoadingScreenManager::Instance().OnShow.Connect(this, &LoadingAdvice::Choose); }

void LoadingAdvice::Choose() {
  std::string text = GetLocalizedValue("loading_advice");
  std::vector<std::string_view> lines = Split(text, '\n');
  object->Get<Label>()->SetText(std::string(lines[size_t(Random().Whole(0, int(lines.size()) - 1))]));
}
