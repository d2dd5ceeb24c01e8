#include "game/data/NewsService.h"

#include "engine/base/Log.h"
#include "game/base/DataKeys.h"
#include "game/data/GameDataManager.h"

namespace {
/// Updates the list, in which items with the same id are the same.
void Refresh(ObservableList<TitleNewsItem>& shown, const std::vector<TitleNewsItem>& news) {
  auto has = [](const auto& list, const TitleNewsItem& item) {
    return std::ranges::find(list, item.NewsId, &TitleNewsItem::NewsId) != list.end();
  };
  for (int i = shown.Count() - 1; i >= 0; i--)
    if (!has(news, shown[i])) shown.RemoveAt(i);
  for (const TitleNewsItem& item : news)
    if (!has(shown.ToList(), item)) shown.Add(item);
}
}  // namespace

Task<std::optional<std::vector<TitleNewsItem>>> NewsService::RetrieveNews() {
  ObservableList<TitleNewsItem>& known = GameDataManager::Instance().News;
  if (known.Count() > 0) co_return known.ToList();
  OnlineAnswer<std::vector<TitleNewsItem>> news = co_await m_onlineService->GetTitleNews();
  if (!news || (!news.isWhole && news.result.empty())) co_return std::nullopt;
  bool isWhole = news.isWhole && !news.result.empty();
  ObservableList<std::string>& seen = m_userData->SeenNews;
  for (int i = seen.Count() - 1; isWhole && i >= 0; i--)
    if (std::ranges::find(news.result, seen[i], &TitleNewsItem::NewsId) == news.result.end()) seen.RemoveAt(i);
  Refresh(GameDataManager::Instance().News, news.result);
  co_return news.result;
}

void NewsService::OnNewSeen(std::string newsId) {
  ObservableList<std::string>& seen = m_userData->SeenNews;
  if (seen.Contains(newsId)) return;
  seen.Add(std::move(newsId));
  m_userData->Save({{SEEN_NEWS, WriteJson(seen.ToList()).Text()}});
}
