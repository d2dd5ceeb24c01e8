#include "game/records/player/Serializers.h"

#include "game/records/TextCodec.h"

namespace {
constexpr size_t mostOutfitBytes = 1 << 20;

/// Reads a value only if all of it is valid. A JSON null gives an empty result.
template <class T> std::optional<T> ReadWhole(std::string_view text, const JsonChoices& choices, std::string* failure = nullptr) {
  T value;
  ParsedJson parsed = ParseJson(text);
  Findings wrong;
  if (!parsed)
    wrong.Add(parsed.failure);
  else if (parsed.json.IsNull())
    wrong.Add("the text holds nothing");
  else
    wrong = ReadJson(parsed.json, value, choices);
  if (wrong.Empty()) return value;
  if (failure) *failure = wrong.Text();
  return {};
}
}  // namespace

std::string SkinJSONSerializer::Serialize(const Skin& skin) { return WriteJson(skin, {.leaveNullsOut = true}).Text(); }

Skin SkinJSONSerializer::Deserialize(std::string_view text) { return ReadWhole<Skin>(text, {}).value_or(Skin()); }

std::string OutfitJSONSerializer::Serialize(const std::vector<Outfit>& outfits) { return Compress(WriteJson(outfits).Text()); }

std::vector<Outfit> OutfitJSONSerializer::Deserialize(std::string_view text) {
  std::optional<std::string> plain = PlainText(text, mostOutfitBytes);
  if (!plain) return {};
  return ReadWhole<std::vector<Outfit>>(*plain, {}).value_or(std::vector<Outfit>());
}

std::optional<Json> RemoteConfigJSONSerializer::Deserialize(std::string_view text) {
  ParsedJson parsed = ParseJson(text);
  if (!parsed || !parsed.json.IsObject()) return {};
  return std::move(parsed.json);
}

std::optional<AdChestPeriodicQueueConfiguration> AdChestPeriodicQueueConfigurationJSONSerializer::Deserialize(
    std::string_view text) {
  static const JsonTypes types = JsonTypes().Add<AdChestPeriodicQueueConfiguration>("AdChestPeriodicQueueConfiguration");
  return ReadWhole<AdChestPeriodicQueueConfiguration>(text, {.types = &types});
}

std::string AdChestPeriodicQueueDataJSONSerializer::Serialize(const AdChestPeriodicQueueData& data) {
  return WriteJson(data).Text();
}

AdChestPeriodicQueueData AdChestPeriodicQueueDataJSONSerializer::Deserialize(std::string_view text) {
  static const JsonTypes types = JsonTypes().Add<AdChestEntryData>("AdChestEntryData");
  std::string failure;
  auto data = ReadWhole<AdChestPeriodicQueueData>(text, {.types = &types}, &failure);
  if (!data) throw std::runtime_error(failure);
  return std::move(*data);
}
