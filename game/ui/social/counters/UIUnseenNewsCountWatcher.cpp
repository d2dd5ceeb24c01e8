#include "game/ui/social/counters/UIUnseenNewsCountWatcher.h"

#include <algorithm>

#include "game/data/GameDataManager.h"

void UIUnseenNewsCountWatcher::OnCreate() {
  GameDataManager::Instance().News.OnChanged.Connect(this, [this] { OnDataChanged(); });
  m_userData->SeenNews.OnChanged.Connect(this, [this] { OnDataChanged(); });
  OnDataChanged();
}

void UIUnseenNewsCountWatcher::OnDataChanged() {
  const std::vector<TitleNewsItem>& news = GameDataManager::Instance().News.ToList();
  auto unseen = std::ranges::count_if(news, [this](auto& item) { return !m_userData->SeenNews.Contains(item.NewsId); });
  m_UINotificationCounter->OnNotificationAmountChanged("UnseenNews", int(unseen));
}
