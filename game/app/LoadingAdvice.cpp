#include "game/app/LoadingAdvice.h"

#include "engine/base/Random.h"
#include "engine/base/Text.h"
#include "game/base/LoadingScreenManager.h"
#include "game/data/LocalizationManager.h"

void LoadingAdvice::OnStart() {
  LoadingScreenManager::Instance().OnShow.Connect(this, [this] { m_rest = 0; });
}

void LoadingAdvice::OnUpdate(float seconds) {
  m_rest -= seconds;
  if (m_rest <= 0 && LoadingScreenManager::IsShown()) Choose();
}

void LoadingAdvice::Choose() {
  constexpr float readingTime = 7;
  const LocalizationManager& texts = LocalizationManager::Instance();
  if (!texts.HasLocalizedValue("loading_advice")) return;  // at the first start the texts haven't been loaded yet
  std::string text = texts.GetLocalizedValue("loading_advice");
  std::vector<std::string_view> lines = Split(text, '\n');
  m_line = (m_line + size_t(Random().Whole(1, std::max(1, int(lines.size()) - 1)))) % lines.size();  // always another line
  object->Get<Label>()->SetText(std::string(lines[m_line]));
  m_rest = readingTime;
}
