#include "game/contracts/IPhoneStore.h"

#include "engine/base/Codec.h"

std::string SealOfOrder(std::string_view order) { return ToHex(Sha256("the store's stand-in: " + std::string(order))); }
