#pragma once
#include "game/contracts/IOnlineService.h"
#include "game/data/UserData.h"

class INewsService {
 public:
  virtual ~INewsService() = default;
  /// Fetches the news into GameDataManager::News, once in each run. Empty if that fails.
  virtual Task<std::optional<std::vector<TitleNewsItem>>> RetrieveNews() = 0;
  /// Remembers that the player has opened this news item.
  virtual void OnNewSeen(std::string newsId) = 0;
};

class NewsService : public Owner, public INewsService {
 public:
  using Interfaces = Implements<INewsService>;
  Task<std::optional<std::vector<TitleNewsItem>>> RetrieveNews() override;
  void OnNewSeen(std::string newsId) override;

 private:
  Ref<UserData> m_userData;
  Ref<IOnlineService> m_onlineService;
  DESCRIBE(NewsService, Nothing, INJECTED(m_userData, m_onlineService))
};
