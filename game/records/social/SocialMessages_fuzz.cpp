// Reads made-up bytes as the client and as the social server read their streams. What can be read must be written and read again
// without a change.
#include <cstdlib>

#include "game/records/social/PacketProtocol.h"
#include "game/records/social/SocialMessages.h"

namespace SocialServer {
template <class T> static void Try(std::span<const uint8_t> message) try {
  SocialWriter first, second;
  first.Write(SocialReader(message).Read<T>());
  Bytes written = first.Take();
  second.Write(SocialReader(written).Read<T>());
  if (second.Take() != written) std::abort();
} catch (const WireFailure&) {  // is expected, as most made-up bytes aren't a message
}

static void TryAll(std::span<const uint8_t> message) {
  Try<PlayerRequestBase>(message);
  if (message.empty()) return;
  std::span<const uint8_t> content = message.subspan(1);
  Try<AuthenticateResponse>(content);
  Try<ChallengeResponse>(content);
  Try<AddFriendResponse>(content);
  Try<AcceptFriendResponse>(content);
  Try<ShopResponse>(content);
  SocialReader reader(content);
  std::optional<ServerEvent> event = ReadServerEvent(reader);
  if (!event) return;
  Bytes written = MessageOf(*event);
  SocialReader again(std::span<const uint8_t>(written).subspan(1));
  if (MessageOf(ReadServerEvent(again).value()) != written) std::abort();
}
}  // namespace SocialServer

extern "C" int LLVMFuzzerTestOneInput(const uint8_t* data, size_t size) {
  PacketProtocol protocol;
  protocol.MessageArrived = [](const Bytes& message) { SocialServer::TryAll(message); };
  try {
    protocol.DataReceived({data, size});
  } catch (const ProtocolViolation&) {  // would close the connection
  }
  return 0;
}
