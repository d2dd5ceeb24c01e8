#include "game/base/SimplePool.h"

#include <algorithm>

SimplePool::SimplePool(Template source, int size, bool willGrow, Object* parent, bool keepPosition)
    : m_source(std::move(source)), m_willGrow(willGrow), m_keepPosition(keepPosition), m_parent(parent) {
  for (int i = 0; i < size; i++) Copy()->SetActive(false);
}

Ref<Object> SimplePool::Copy() {
  Ref<Object> copy = TheWorld().Instantiate(m_source, m_parent.Get());
  if (!m_keepPosition) {
    copy->transform.SetLocalScale(1);
    copy->transform.SetLocalPosition({0, 0, 0});
  }
  m_pool.push_back(copy);
  return copy;
}

Object* SimplePool::FirstFree() const {
  for (auto& copy : m_pool)
    if (copy && !copy->IsActive()) return copy.Get();
  return nullptr;
}

Ref<Object> SimplePool::Get() {
  if (Object* free = FirstFree()) {
    free->SetActive(true);
    return free;
  }
  return m_willGrow ? Copy() : Ref<Object>();
}

Ref<Object> SimplePool::Get(Vec3 position, Quat rotation) {
  if (Object* free = FirstFree()) {
    free->transform.SetRotation(rotation);
    free->transform.SetPosition(position);
    free->SetActive(true);
    return free;
  }
  if (!m_willGrow) return {};
  m_pool.push_back(TheWorld().Instantiate(m_source, nullptr, {}, Placement::At(position, rotation)));
  return m_pool.back();
}

void SimplePool::DisableAll() {
  for (auto& copy : m_pool)
    if (copy) copy->SetActive(false);
}

int SimplePool::GetActiveCount() const {
  return int(std::ranges::count_if(m_pool, [](auto& copy) { return copy && copy->IsActive(); }));
}

int SimplePool::Count() const {
  return int(std::ranges::count_if(m_pool, [](auto& copy) { return copy && !copy->IsActive(); }));
}
