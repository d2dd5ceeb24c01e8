#include "game/records/TextCodec.h"
#include "game/records/shop/TrainerOrders.h"
#include "localworld/functions/Functions.h"

/// The goods of one of the trainer's shops.
Json GetShop(FunctionCall& call) {
  GetShopRequest request;
  ReadJson(call.argument, request).ThrowIfAny();
  auto shop = call.backend.title.trainers.shops.find(request.ShopId);
  if (shop == call.backend.title.trainers.shops.end()) throw std::runtime_error("there is no shop " + request.ShopId);
  return WriteJson(GetShopResponse{Compress(WriteJson(shop->second, ShopContentsSerializerSettings()).Text())});
}
