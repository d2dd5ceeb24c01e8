#include "game/data/UnsentChange.h"

#include "engine/device/Prefs.h"
#include "game/records/player/PlayfabKeys.h"
#include "game/records/player/Serializers.h"

void UnsentChange::Keep(const char* what, const std::string& playerId) const {
  Prefs().Set(playerId + what, WriteJson(*this).Text());
}

std::optional<UnsentChange> UnsentChange::Find(const char* what, const std::string& playerId) {
  UnsentChange change;
  std::string stored = Prefs().GetText(playerId + what);
  if (stored.empty() || !ReadJson(stored, change).Empty()) return {};
  return change;
}

void UnsentChange::Forget(const char* what, const std::string& playerId) { Prefs().Remove(playerId + what); }

namespace {
std::string TextOf(const OutfitConfig& outfits) {
  std::vector<Outfit> all;
  for (const std::shared_ptr<Outfit>& outfit : outfits.Outfits()) all.push_back(*outfit);
  return OutfitJSONSerializer::Serialize(all);
}
}  // namespace

std::map<std::string, std::string> OutfitTexts(const CharacterConfig& look) {
  return {{PlayfabKeys::FEMALE_SELECTED_OUTFIT, std::to_string(look.FemaleOutfitConfig.SelectedOutfitIndex())},
          {PlayfabKeys::FEMALE_TRAINER_OUTFITS_DATA, TextOf(look.FemaleOutfitConfig)},
          {PlayfabKeys::MALE_SELECTED_OUTFIT, std::to_string(look.MaleOutfitConfig.SelectedOutfitIndex())},
          {PlayfabKeys::MALE_TRAINER_OUTFITS_DATA, TextOf(look.MaleOutfitConfig)}};
}
