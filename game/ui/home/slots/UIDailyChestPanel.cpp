#include "game/ui/home/slots/UIDailyChestPanel.h"

#include <algorithm>
#include <cmath>
#include <numbers>

#include "engine/base/Log.h"
#include "engine/base/Time.h"
#include "engine/ui/controls/Slider.h"
#include "game/base/AudioManager.h"
#include "game/base/DataUtils.h"
#include "game/base/DateTimeHelper.h"
#include "game/base/GameConfig.h"
#include "game/data/GameIcons.h"
#include "game/data/LocalizationManager.h"
#include "game/ui/framework/layer/Tooltips.h"

void UIDailyChestPanel::OnCreate() {
  for (const Ref<Object>& view : {m_emptyStatePanel, m_lockedStatePanel, m_unlockedStatePanel}) view->SetActive(false);
}

Object* UIDailyChestPanel::ViewOf(States state) const {
  switch (state) {
    case States::Unavailable: return m_unavailableStatePanel.Get();
    case States::Empty: return m_emptyStatePanel.Get();
    case States::Locked: return m_lockedStatePanel.Get();
    case States::Unlocked: return m_unlockedStatePanel.Get();
    case States::None: break;
  }
  return nullptr;
}

void UIDailyChestPanel::UpdateValues(int koCountOverride) {
  m_localKoCount = koCountOverride;
  if (m_userData->IsInTheTutorial()) {
    m_nextState = States::Unavailable;
    return;
  }
  std::vector<std::shared_ptr<ChestData>> daily;
  for (auto& chest : m_userData->Chests)
    if (chest->Type == ChestType::Daily && chest->ChestDef) daily.push_back(chest);
  auto oldest = std::ranges::min_element(daily, {}, [](auto& chest) { return chest->ObtainedTimestamp; });
  m_chestData = oldest == daily.end() ? nullptr : *oldest;
  if (!m_chestData)
    m_nextState = States::Empty;
  else
    m_nextState = m_localKoCount < m_chestData->monstersToDefeat ? States::Locked : States::Unlocked;
  if (m_nextState == States::Locked) UpdateKoCounterBar(m_localKoCount);
  constexpr double stackedAfterHours = 24;
  if (daily.size() == 1 && m_userData->KoChestTimerOrigin + TimeSpan::Hours(stackedAfterHours) <= DateTimeHelper::UtcNow())
    RequestStackedChest().Forget();
}

void UIDailyChestPanel::OnUpdate(float) {
  if (m_nextState != m_currentState) Enter(m_nextState);
  if (m_currentState == States::Empty) ShowTimeLeft();
}

void UIDailyChestPanel::Enter(States state) {
  if (Object* view = ViewOf(m_currentState)) view->SetActive(false);
  m_currentState = state;
  m_pushNotificationService->CancelDailyChestNotification();  // another player's may still be pending
  Object* view = ViewOf(state);
  if (!view) return;
  view->SetActive(true);
  m_nextTexts = 0;
  if (state == States::Empty && TimeLeft().ticks > 0)
    m_pushNotificationService->AddDailyChestNotification(Clock().LocalNow() + TimeLeft());
  if (state == States::Unlocked) m_audio->PlayOneShot("KOChestReady");
  if (Object* picture = view->Find("ChestSprite"); picture && m_chestData)
    picture->Get<Image>()->SetSprite(GetSpriteForChest(m_chestData->ChestDef->sprite));
}

void UIDailyChestPanel::UpdateKoCounterBar(int koCount) {
  int wanted = m_chestData->monstersToDefeat;
  Object& bar = *m_lockedStatePanel->Find("KillCounterBar");
  bar.Get<Slider>()->Show(std::clamp(float(koCount) / float(wanted), 0.f, 1.f));
  bar.Below<Label>(true)->SetText(FormatText("{0} / {1}", koCount, wanted));
}

// --- The next chest ---

TimeSpan UIDailyChestPanel::TimeLeft() const {
  return m_userData->KoChestTimerOrigin + TimeSpan::Hours(GameConfig::KO_CHEST_PERIOD) - DateTimeHelper::UtcNow();
}

void UIDailyChestPanel::ShowTimeLeft() {
  if (Time().game < m_nextTexts) return;
  m_nextTexts = Time().game + 1;
  TimeSpan left = TimeLeft();
  m_emptyStatePanel->Find("TimerText")->Get<Label>()->SetText(FormatRushTime(std::max(left, TimeSpan())));
  if (left.ticks <= 0 && !m_requestInProgress) RequestDailyChest().Forget();
}

/// Asks again and again until there is a chest. The pauses get longer, as the backend may have a reason to refuse.
Task<> UIDailyChestPanel::RequestDailyChest() {
  constexpr double shortest = 10, longest = 600;  // in seconds
  m_requestInProgress = true;
  for (double seconds = shortest;; seconds = std::min(2 * seconds, longest)) {
    bool granted = co_await m_gifts->TakeDailyChests();
    if (granted) break;
    co_await RealSeconds(seconds);
  }
  m_requestInProgress = false;
  Initialize();
}

Task<> UIDailyChestPanel::RequestStackedChest() {
  if (m_stackedRequestInProgress) co_return;
  m_stackedRequestInProgress = true;
  bool granted = co_await m_gifts->TakeDailyChests();
  m_stackedRequestInProgress = false;
  LogInfo("{}", granted ? "RequestDailyChest - Got a stacked KO Chest" : "RequestDailyChest - No stacked KO Chest available");
}

// --- Taps and knock-outs ---

void UIDailyChestPanel::OnClick() {
  constexpr int usualKnockOuts = 25;
  if (m_currentState == States::Unlocked)
    m_gameUI->OpenChestRewardWindow(m_chestData, {}, object, {}, true);
  else
    object->Get<ShowTooltip>()->ShowCustomText(
        GetLocalizedValueFormat("daily_chest_how", m_chestData ? m_chestData->monstersToDefeat : usualKnockOuts));
}

void UIDailyChestPanel::AddKOs(int initialValue, int amount) {
  if (m_currentState != States::Locked) return;
  Ref<Object> bar = m_lockedStatePanel->Find("KillCounterBar");
  auto kos = std::make_shared<int>(initialValue);
  m_counting.Cancel();
  m_counting = Tween(*this, 0, 1, 0.1525f,
                     [=](float t) { bar->transform.SetLocalScale(1 + 0.06f * std::sin(t * std::numbers::pi_v<float>)); });
  m_counting.Repeat(amount, [=, this] {
    if (m_currentState != States::Locked) return;
    ++*kos;
    if (*kos >= m_chestData->monstersToDefeat) {
      m_nextState = States::Unlocked;
      return;
    }
    UpdateKoCounterBar(*kos);
    m_audio->Play("KOsAdded", nullptr, 1, std::exp2(float(*kos - initialValue - 1) / 12));  // the pitch rises with each knock-out
  });
}
