#include "game/records/social/SocialMessages.h"

namespace SocialServer {

namespace {
template <size_t... I> std::optional<ServerEvent> EmptyEvent(size_t number, std::index_sequence<I...>) {
  std::optional<ServerEvent> event;
  ((number == I ? void(event.emplace(std::in_place_index<I>)) : void()), ...);
  return event;
}
}  // namespace

std::optional<ServerEvent> ReadServerEvent(SocialReader& reader) try {
  auto event = EmptyEvent(reader.Read<uint8_t>(), std::make_index_sequence<std::variant_size_v<ServerEvent>>());
  if (event) std::visit([&](auto& fields) { reader.Read(fields); }, *event);
  return event;
} catch (const WireFailure&) {
  return {};
}

Bytes MessageOf(const PlayerRequestBase& request) {
  SocialWriter writer;
  writer.Write(request);
  return writer.Take();
}

Bytes MessageOf(const ServerEvent& event) {
  SocialWriter writer;
  writer.Write(NetMessageTypes::ServerEvent);
  writer.Write(uint8_t(event.index()));
  std::visit([&](auto& fields) { writer.Write(fields); }, event);
  return writer.Take();
}

}  // namespace SocialServer
