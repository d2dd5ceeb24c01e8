/*
 * Keeps a class's own members in declared order, ahead of those that its bases added before.
 */
#include "engine/base/Injected.h"

void InjectedCollector::Add(const InjectedMember& member) { members.insert(members.begin() + ptrdiff_t(m_own++), member); }

void InjectedCollector::BaseDone() {
  for (InjectedMember& member : members) member.own = false;
  m_own = 0;
}
