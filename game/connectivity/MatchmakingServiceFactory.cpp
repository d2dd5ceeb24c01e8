#include "game/connectivity/MatchmakingServiceFactory.h"

#include "game/base/GameReset.h"
#include "game/connectivity/NullMatchmakingService.h"
#include "game/connectivity/OnlineMatchmakingService.h"

namespace {
struct MadeService {
  Owned<Owner> owner;
  Ref<IMatchmakingService> service;
  std::function<void(Injector&)> inject;
};

std::map<std::string, MadeService>& Made() {
  static auto& made = *new std::map<std::string, MadeService>;
  return made;
}

template <class T> MadeService MakeService() {
  Owned<T> made = Make<T>();
  T* service = made.Get();
  return {std::move(made), service, [service](Injector& injector) { injector.Inject(*service); }};
}

MadeService MakeServiceCalled(const std::string& name) {
  if (name == "VRX_MM_SERVICE") return MakeService<OnlineMatchmakingService>();
  if (name == "FAKE_MM_SERVICE") return MakeService<NullMatchmakingService>();
  throw std::invalid_argument("there is no matchmaking service called \"" + name + "\"");
}
}  // namespace

Ref<IMatchmakingService> MatchmakingServiceFactory::GetService(const std::string& name) {
  auto known = Made().find(name);
  if (known != Made().end()) return known->second.service;
  MadeService& made = Made()[name] = MakeServiceCalled(name);
  made.service->Initialize();
  return made.service;
}

void MatchmakingServiceFactory::InjectAll(Injector& injector) {
  for (auto& [name, made] : Made()) made.inject(injector);
}

void MatchmakingServiceFactory::Destroy() { Made().clear(); }
static const ForgetOnReset forgetMatchmaking(&MatchmakingServiceFactory::Destroy);
