#include "game/backend/BackendServices.h"

#include "game/backend/FacadeService.h"
#include "game/backend/PlayfabService.h"
#include "game/base/GameConfig.h"
#include "game/contracts/OnlineServiceFactory.h"

void OfferBackendServices() {
  OnlineServiceFactory::Get().Offer(GameConfig::PLAYFAB_SERVICE_NAME,
                                    [] { return Owned<IOnlineService>(Make<PlayfabService>()); });
  OnlineServiceFactory::Get().Offer(GameConfig::FAKE_SERVICE_NAME, [] { return Owned<IOnlineService>(Make<FacadeService>()); });
}
