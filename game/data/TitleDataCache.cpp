#include "game/data/TitleDataCache.h"

#include <algorithm>

#include "engine/base/Codec.h"
#include "engine/base/Log.h"
#include "engine/device/Files.h"

namespace {
constexpr const char* dataFile = "TitleData";
/// This file has the title's id and the data's hash. If writing was interrupted, they don't fit together.
constexpr const char* ownerFile = "TitleData.title";

std::string OwnerText(const std::string& titleId, const std::string& data) { return titleId + " " + ToHex(Sha256(data)); }
}  // namespace

TitleData TitleDataCache::Read(const std::string& titleId) {
  const Folder& folder = Files().data;
  if (!folder.Has(dataFile)) return {};
  TitleData data;
  try {
    std::string text = folder.Read(dataFile);
    if (folder.Read(ownerFile) != OwnerText(titleId, text)) throw std::runtime_error("another title's, or damaged");
    ReadJson(text, data).ThrowIfAny();
  } catch (const std::exception& failure) {
    LogWarning("Cached title data is corrupt or invalid. Will request it again. {}", failure.what());
    return {};
  }
  return data;
}

void TitleDataCache::Write(const std::string& titleId, const TitleData& data) {
  std::string text = WriteJson(data).Text();
  try {
    Files().data.Write(dataFile, text);
    Files().data.Write(ownerFile, OwnerText(titleId, text));
  } catch (const std::exception& failure) {
    LogWarning("The title data can't be kept: {}", failure.what());
  }
}

void TitleDataCache::Delete() {
  try {
    Files().data.Delete(dataFile);
    LogInfo("Deleted {}", Files().data.Path(dataFile));
  } catch (const std::exception& failure) {
    LogWarning("Couldn't delete {} Error: {}", Files().data.Path(dataFile), failure.what());
  }
}

std::vector<ManifestEntry> ManifestOfHeld(const std::vector<ManifestEntry>& before, const std::vector<ManifestEntry>& remote,
                                          const TitleData& answered) {
  std::vector<ManifestEntry> held;
  for (const ManifestEntry& entry : remote) {
    auto old = std::ranges::find(before, entry.DataName, &ManifestEntry::DataName);
    if (answered.contains(entry.DataName))
      held.push_back(entry);
    else if (old != before.end())
      held.push_back(*old);
  }
  return held;
}
