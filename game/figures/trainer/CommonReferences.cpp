#include "game/figures/trainer/CommonReferences.h"

#include <stdexcept>

namespace {
template <class T> Task<Asset<T>> LoadOrFail(std::string address) {
  Asset<T> asset = Assets().Load<T>(address);
  co_await asset.Loaded();
  if (!asset) throw std::runtime_error(address + ": " + asset.failure());
  co_return asset;
}
}  // namespace

Task<> CommonReferences::Retrieve() {
  if (m_colorOptions) co_return;
  m_databases = co_await Assets().LoadAll<ItemDatabase>(visualDefsAssetTag);
  m_visualDefs.clear();
  for (const Asset<ItemDatabase>& database : m_databases)
    m_visualDefs.insert(m_visualDefs.end(), database->CharacterVisualDefs.begin(), database->CharacterVisualDefs.end());
  m_defaults = co_await LoadOrFail<::Defaults>(defaultsAddress);
  m_colorOptions = co_await LoadOrFail<ColorOptions>(colorOptionsAddress);
}

VisualDef CommonReferences::Find(std::string_view id, Gender gender) const {
  auto found = std::ranges::find_if(m_visualDefs, [&](const VisualDef& def) { return def->gender == gender && def->Id == id; });
  return found == m_visualDefs.end() ? nullptr : *found;
}
