#include "localworld/chests/LocalAdChests.h"

#include "game/base/DataKeys.h"
#include "game/records/TextCodec.h"
#include "game/records/player/Serializers.h"

LocalAdChests::LocalAdChests(LocalBackend& backend, LocalPlayer& player) : m_player(player) {
  Json config = ParseJson(backend.title.data.at(PlayfabKeys::REMOTE_CONFIG)).json;
  AdChestPeriodicQueueConfiguration configuration;
  ReadJson(config[PlayfabKeys::AD_CHEST_PERIODIC_QUEUE_CONFIGURATION], configuration).ThrowIfAny();
  AdChestEntryData entry{uint32_t(std::max(player.statistics[FAME_KEY], 0))};
  if (std::string text = player.ReadOnlyData(PlayfabKeys::AD_CHEST_PERIODIC_QUEUE_DATA); !text.empty())
    *m_data = AdChestPeriodicQueueDataJSONSerializer::Deserialize(text);
  else
    *m_data = {std::vector(configuration.InitialAdChestsQueued, entry), Clock().Now()};
  m_queue.emplace(m_data, configuration);
  m_queue->AutoUpdateTo(entry, Clock().Now());
  Save();
}

std::string LocalAdChests::CompressedData() const { return Compress(AdChestPeriodicQueueDataJSONSerializer::Serialize(*m_data)); }

void LocalAdChests::Take() {
  m_queue->DequeueEntry(Clock().Now());
  Save();
}

void LocalAdChests::Save() const {
  m_player.SetReadOnlyData(PlayfabKeys::AD_CHEST_PERIODIC_QUEUE_DATA, AdChestPeriodicQueueDataJSONSerializer::Serialize(*m_data));
}
