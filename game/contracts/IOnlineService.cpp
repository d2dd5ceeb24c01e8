#include "game/contracts/IOnlineService.h"

bool IsSessionRefused(OnlineServiceErrorCode error) {
  switch (int(error)) {
    case 1074:  // NotAuthenticated
    case 1100:  // InvalidSessionTicket
    case 1334:  // EntityTokenMissing
    case 1335:  // EntityTokenInvalid
    case 1336:  // EntityTokenExpired
    case 1337:  // EntityTokenRevoked
      return true;
    default: return false;
  }
}

bool IsReceiptUsed(OnlineServiceErrorCode error) { return int(error) == 1022; }
