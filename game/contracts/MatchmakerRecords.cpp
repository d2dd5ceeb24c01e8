#include "game/contracts/MatchmakerRecords.h"

#include "engine/base/Log.h"

namespace {
struct SentPlayerInfo {
  std::string DisplayName;
  std::string PlayerId;
  OptionalText SerializedSkin;
  OptionalText SerializedOutfit;
  uint32_t Fame = 0;
  bool IsBot = false;
  DESCRIBE(SentPlayerInfo, Nothing, FIELDS(DisplayName, PlayerId, SerializedSkin, SerializedOutfit, Fame, IsBot))
};

/// If a look can't be read, the opponent is shown without it, but the battle still begins.
template <class T> std::optional<T> ReadLook(const std::string& text) {
  if (text.empty()) return {};
  T look;
  Findings wrong = ReadJson(text, look);
  if (wrong.Empty()) return look;
  LogWarning("An opponent's look can't be read: {}", wrong.Text());
  return {};
}
template <class T> OptionalText WriteLook(const std::optional<T>& look) {
  return look ? OptionalText(WriteJson(*look).Text()) : OptionalText();
}
}  // namespace

void ReadValue(JsonReader& reader, const Json& json, PlayerInfoForClient& out) {
  SentPlayerInfo sent;
  reader.Read(json, sent);
  out = {std::move(sent.DisplayName),
         std::move(sent.PlayerId),
         ReadLook<Skin>(sent.SerializedSkin),
         ReadLook<Outfit>(sent.SerializedOutfit),
         sent.Fame,
         sent.IsBot};
}

Json WriteValue(const JsonChoices& choices, const PlayerInfoForClient& in) {
  return WriteValue(choices,
                    SentPlayerInfo{in.DisplayName, in.PlayerId, WriteLook(in.skin), WriteLook(in.outfit), in.Fame, in.IsBot});
}
