#include "game/ui/framework/screens/UIResourceManager.h"

#include <algorithm>

#include "engine/base/Log.h"

int UIResourceManager::GetReferenceCount(const std::string& assetAddress) const {
  auto holding = m_assets.find(assetAddress);
  return holding == m_assets.end() ? 0 : int(holding->second.owners.size());
}

Task<> UIResourceManager::ReleaseAsset(std::string assetAddress, Key owner) {
  auto holding = m_assets.find(assetAddress);
  if (holding == m_assets.end()) throw std::out_of_range("\"" + assetAddress + "\" is not loaded");
  std::vector<Key>& owners = holding->second.owners;
  if (auto entry = std::ranges::find(owners, owner); entry != owners.end()) owners.erase(entry);
  Task<> loaded(holding->second.record->loaded);
  co_await loaded;
  if (GetReferenceCount(assetAddress) == 0) m_assets.erase(assetAddress);  // there may be a new owner meanwhile
}

void UIResourceManager::Drop(const std::shared_ptr<AssetRecord>& failed) {
  auto holding = m_assets.find(failed->address);
  if (holding == m_assets.end() || holding->second.record != failed) return;  // the failure was already reported
  LogError("{} cannot be loaded: {}", failed->address, failed->failure);
  m_assets.erase(holding);
}
