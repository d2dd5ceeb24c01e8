#pragma once
#include "game/base/Contexts.h"
#include "game/data/MonsterTeamService.h"
#include "game/data/NewsService.h"
#include "game/data/PlayerProfileService.h"
#include "game/data/UserDataParseService.h"

/// Creates and binds the menu's services, anew with each load of its scene.
class MenuServicesInstaller : public InstallerBase {
 public:
  void CreateAll() override;
  void BindAll(Injector& injector) override;
  void InjectAll(Injector& injector) override;

 private:
  Owned<NewsService> m_newsService;
  Owned<PlayerProfileService> m_playerProfileService;
  Owned<MonsterTeamServiceOnline> m_monsterTeamService;
  Owned<UserDataParseService> m_userDataParseService;
  COMPONENT(MenuServicesInstaller, InstallerBase)
};
