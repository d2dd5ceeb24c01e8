#include "game/ui/framework/layer/Toasts.h"

#include <algorithm>

#include "engine/objects/TemplateData.h"
#include "engine/ui/Canvases.h"
#include "engine/ui/Label.h"
#include "game/base/AudioManager.h"

Task<> ToastPool::Init() {
  if (IsReady()) return DoneTask();
  if (m_preparing.Done()) m_preparing = Prepare();
  return m_preparing;
}

Task<> ToastPool::Prepare() {
  m_parent = TheWorld().Named(m_parentName, true);
  if (!m_parent) throw std::runtime_error("there is no object \"" + m_parentName + "\" for toasts");
  Template toast = Assets().Load<TemplateData>("Prefabs/UI/Toast.prefab");
  co_await toast.Loaded();
  if (!toast) throw std::runtime_error("there are no toasts: " + toast.failure());
  if (!m_parent) co_return;  // the scene has ended while the template was loading
  m_pool = std::make_unique<SimplePool>(toast, 2, true, m_parent.Get(), true);
}

void ToastPool::Show(std::string_view text) {
  constexpr size_t most = 3;
  constexpr float gap = 4;  // in units of the canvas
  if (!IsReady()) return;
  std::erase_if(m_shown, [](const Ref<Object>& toast) { return !toast || !toast->IsActive(); });
  if (std::ranges::any_of(m_shown, [&](auto& toast) { return toast->template Below<Label>(true)->text() == text; })) return;
  if (m_shown.size() == most) {
    m_shown.front()->SetActive(false);
    m_shown.pop_front();
  }
  Ref<Object> toast = m_pool->Get();
  toast->Below<Label>(true)->SetText(text);
  LayoutNow(*toast);
  for (Toast* earlier : TheWorld().All<Toast>())  // also those of the other pool
    if (toast != earlier->object) earlier->MoveDown(toast->rect()->height() + gap);
  m_shown.push_back(toast);
  AudioManager::Instance().PlayOneShot("ToastShown");
}

Task<> ToastController::InitAndShow(std::string text) {
  co_await m_toasts.Init();
  m_toasts.Show(text);
}

namespace {
ToastPool& MenuToasts() {
  static ToastPool& toasts = *new ToastPool("Toasts");
  return toasts;
}
}  // namespace

Task<> UISystem::Init() { return MenuToasts().Init(); }
void UISystem::ShowToast(std::string_view text) { MenuToasts().Show(text); }

void Toast::OnEnable() {
  m_sliding.Cancel();
  m_lowered = 0;
  object->rect()->SetPosition(m_top);
  Run().Forget();
}

void Toast::MoveDown(float height) {
  m_lowered += height;
  m_sliding.Cancel();
  m_sliding = Tween(*this, object->rect()->position().y, m_top.y - m_lowered, 0.16f, [this](float place) {
    object->rect()->SetPosition({m_top.x, place});
  });
}

Routine Toast::Run() {
  constexpr float coming = 0.18f, going = 0.3f;
  CanvasGroup& group = *object->Get<CanvasGroup>();
  group.SetAlpha(0);
  object->SetIndex(int(object->parent()->childCount()));  // above all earlier ones
  FadeTo(group, 1, coming);
  co_await Seconds(coming + seconds);
  FadeTo(group, 0, going);
  co_await Seconds(going);
  object->SetActive(false);
}
