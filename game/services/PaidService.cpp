#include "game/services/PaidService.h"

#include "engine/base/Random.h"

Json PaidService::Claimed(Json request, std::string claim) {
  request.Set("Claim", claim.empty() ? std::to_string(Random().Bits()) : std::move(claim));
  return request;
}
