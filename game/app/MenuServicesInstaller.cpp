#include "game/app/MenuServicesInstaller.h"

#include "game/contracts/IMonsterMallService.h"
#include "game/contracts/IRewardedAdService.h"
#include "game/figures/portraits/ProfilePictureService.h"

void MenuServicesInstaller::CreateAll() {
  m_newsService = Make<NewsService>();
  m_playerProfileService = Make<PlayerProfileService>();
  m_monsterTeamService = Make<MonsterTeamServiceOnline>();
  m_userDataParseService = Make<UserDataParseService>();
}

void MenuServicesInstaller::BindAll(Injector& injector) {
  injector.Bind(m_newsService);
  injector.Bind(m_playerProfileService);
  injector.BindAs<IProfilePictureService>(ProfilePictureServiceHelper::Instance().Get());
  injector.Bind(m_monsterTeamService);
  injector.Bind(m_userDataParseService);
  injector.BindAs<IRewardedAdService>(nullptr);  // none, unless another installer of the scene brings one
  injector.BindAs<IMonsterMallService>(nullptr);
}

void MenuServicesInstaller::InjectAll(Injector& injector) {
  injector.Inject(*m_newsService);
  injector.Inject(*m_playerProfileService);
  ProfilePictureServiceHelper::Inject(injector);
  injector.Inject(*m_monsterTeamService);
  injector.Inject(*m_userDataParseService);
}
