#pragma once
#include "game/contracts/IOnlineService.h"
#include "game/data/UserData.h"

/// Brings changed outfits to the backend, and doesn't rest before they are there.
class OutfitUploads : public Owner {
 public:
  OutfitUploads();

 private:
  Task<> Send();
  bool m_isSending = false;
  Ref<UserData> m_userData;
  Ref<IOnlineService> m_onlineService;
  DESCRIBE(OutfitUploads, Nothing, INJECTED(m_userData, m_onlineService))
};
