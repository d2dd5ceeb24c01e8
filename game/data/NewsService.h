#pragma once
#include "game/contracts/IOnlineService.h"
#include "game/data/UserData.h"

class INewsService {
 public:
  virtual ~INewsService() = default;
  /// Fetches them once a run into GameDataManager's News; none when they can't be had.
  virtual Task<std::optional<std::vector<TitleNewsItem>>> RetrieveNews() = 0;
  /// The player has opened it.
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
