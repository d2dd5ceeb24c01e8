#include "game/figures/trainer/CommonReferences.h"

#include <stdexcept>

namespace {
template <class T> Task<Asset<T>> LoadOrFail(std::string address) {
  Asset<T> asset = Assets().Load<T>(address);
  Task<> loaded = asset.Loaded();
  co_await loaded;
  if (!asset) throw std::runtime_error(address + ": " + asset.failure());
  co_return asset;
}
}  // namespace

Task<> CommonReferences::Retrieve() {
  if (m_colorOptions) co_return;
  Task<std::vector<Asset<ItemDatabase>>> databases = Assets().LoadAll<ItemDatabase>(visualDefsAssetTag);
  m_databases = co_await databases;
  m_visualDefs.clear();
  for (const Asset<ItemDatabase>& database : m_databases)
    m_visualDefs.insert(m_visualDefs.end(), database->CharacterVisualDefs.begin(), database->CharacterVisualDefs.end());
  Task<Asset<::Defaults>> defaults = LoadOrFail<::Defaults>(defaultsAddress);
  m_defaults = co_await defaults;
  Task<Asset<ColorOptions>> colours = LoadOrFail<ColorOptions>(colorOptionsAddress);
  m_colorOptions = co_await colours;
}

VisualDef CommonReferences::Find(std::string_view id, Gender gender) const {
  auto found = std::ranges::find_if(m_visualDefs, [&](const VisualDef& def) { return def->gender == gender && def->Id == id; });
  return found == m_visualDefs.end() ? nullptr : *found;
}
