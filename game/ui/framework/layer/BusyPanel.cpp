#include "game/ui/framework/layer/BusyPanel.h"

#include <algorithm>

#include "engine/objects/TemplateData.h"
#include "engine/objects/World.h"

void BusyPanel::Show(Key instigator) {
  if (!std::ranges::count(m_instigators, instigator)) m_instigators.push_back(instigator);
  Panel().SetActive(true);
}

void BusyPanel::Hide(Key instigator) {
  std::erase(m_instigators, instigator);
  if (m_instigators.empty()) Panel().SetActive(false);
}

/// A menu may end while its task goes on. Then the next menu needs no panel.
void BusyPanel::OnUpdate(float) {
  size_t ended = std::erase_if(m_instigators, [](const Key& each) { return !each.Live(); });
  if (ended > 0 && m_instigators.empty()) Panel().SetActive(false);
}

Task<> BusyPanel::ShowWhile(Key instigator, Task<> task, ErrorCallback errorCallback) {
  Show(instigator);
  std::exception_ptr failure;
  try {
    co_await task;
  } catch (const ::Ended&) {  // the task's owner was destroyed, for example with its scene
  } catch (...) {
    failure = std::current_exception();
  }
  try {
    if (failure) errorCallback(failure);
  } catch (...) {
    ReportFailure(std::current_exception(), "an error callback");
  }
  Hide(instigator);
}

Object& MakePermanent(const std::string& address) {
  Template source = Assets().Now<TemplateData>(address);
  if (!source) throw std::runtime_error("the template \"" + address + "\" cannot be used: " + source.failure());
  Ref<Object> object = TheWorld().Instantiate(source);
  TheWorld().SurviveScenes(*object);
  return *object;
}
