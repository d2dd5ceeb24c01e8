#include "localworld/social/LocalSocialServer.h"

#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "game/base/DataKeys.h"
#include "game/records/trainer/TrainerLook.h"
#include "localworld/social/LocalShop.h"

using Type = SocialServer::PlayerRequestTypes;

LocalSocialServer::LocalSocialServer(LocalBackend& backend, uint16_t port) : m_backend(backend), m_lines(port) {
  m_lines.connected.Connect(this, [this](uint64_t line) {
    m_guests[line].line = line;
    AwaitLogin(line).Forget();
  });
  m_lines.received.Connect(this, [this](uint64_t line, const Bytes& bytes) { Receive(line, bytes); });
  m_lines.disconnected.Connect(this, [this](uint64_t line) { Leave(line); });
}

/// Whoever doesn't log in after a while is disconnected, so that others can connect.
Task<> LocalSocialServer::AwaitLogin(uint64_t line) {
  constexpr double patience = 15;
  co_await RealSeconds(patience);
  auto guest = m_guests.find(line);
  if (guest != m_guests.end() && guest->second.playerId.empty()) m_lines.Disconnect(line);
}

void LocalSocialServer::Receive(uint64_t line, const Bytes& bytes) {
  Guest& guest = m_guests.at(line);
  guest.protocol.MessageArrived = [&](const Bytes& message) { Receive(guest, message); };
  try {
    guest.protocol.DataReceived(bytes);
  } catch (const std::runtime_error& failure) {  // the data are no valid message
    LogInfo("A visitor of the social server speaks wrongly: {}", failure.what());
    m_lines.Disconnect(line);
  }
}

void LocalSocialServer::Receive(Guest& guest, const Bytes& message) {
  if (message.empty()) return;
  auto request = SocialReader(message).Read<Request>();
  if (request.type == Type::Authenticate) return LogIn(guest, request);
  LocalPlayer* player = m_backend.players.Find(guest.playerId);
  if (!player) return m_lines.Disconnect(guest.line);  // the client hasn't logged in, or the player has logged in elsewhere
  LogInfo("{} {}", NameOf(request.type), player->id);
  Carry(guest, *player, request);
}

void LocalSocialServer::Carry(Guest& guest, LocalPlayer& player, const Request& request) {
  using State = Invitation::InvitationStates;
  const std::string& text = request.CustomData;
  Response done;
  done.success = true;
  switch (request.type) {
    case Type::GetFriendList: return Answer(guest, request, FriendList(player));
    case Type::AddFriend: return Answer(guest, request, AddFriend(player, text));
    case Type::AcceptFriend: return Answer(guest, request, AcceptFriend(player, text));
    case Type::RemoveFriend: return Answer(guest, request, RemoveFriend(player, text));
    case Type::Challenge: return Answer(guest, request, Challenge(guest, player, text));
    case Type::AcceptChallenge: return Answer(guest, request, AnswerInvitation(guest, text, State::Accepted));
    case Type::DeclineChallenge: return Answer(guest, request, AnswerInvitation(guest, text, State::Declined));
    case Type::CancelChallenge: return Answer(guest, request, AnswerInvitation(guest, text, State::Cancelled));
    case Type::EnterInBattle: SetPresence(guest, PlayerPresenceState::InGame); break;
    case Type::EnterInMenu: SetPresence(guest, PlayerPresenceState::Online); break;
    case Type::GetShop: return Answer(guest, request, GetShop(guest, player));
    case Type::Purchase: return Answer(guest, request, Purchase(guest, player, text));
    case Type::ChangeDisplayName: return Answer(guest, request, ChangeName(player, text));
    case Type::ChangeAvatar: return Answer(guest, request, ChangeAvatar(player, text));
    case Type::ChangeSkin: return Answer(guest, request, ChangeSkin(player, text));
    case Type::RequestUtcTime: done.CustomData = Clock().Now().Text(); break;
    case Type::RefreshPlayerData:  // nothing to do, as it uses the backend's own data
    case Type::Ping: break;
    default: done.success = false;
  }
  Answer(guest, request, done);
}

void LocalSocialServer::LogIn(Guest& guest, const Request& request) {
  SocialServer::AuthenticateResponse answer;
  SocialServer::AuthenticationPayload payload;
  Findings wrong = ReadJson(request.CustomData, payload);
  LocalPlayer* player = m_backend.PlayerOf(payload.Token);
  answer.ServerTime = Clock().Now().Text();
  answer.success = wrong.Empty() && player;
  if (!answer.success) {
    LogInfo("The social server doesn't know a session");
    return Answer(guest, request, answer);
  }
  LogInfo("{} comes to the social server", player->id);
  if (Guest* former = GuestOf(player->id); former && former != &guest) {
    CloseInvitationsOf(player->id);
    Tell(player->id, SocialServer::DisconnectionEvent{DisconnectReason::ConnectedFromAnotherDevice});
    m_lines.Disconnect(former->line);
    guest.presence = former->presence;
    former->playerId.clear();
  }
  guest.playerId = player->id;
  answer = WithCounts(answer, *player);
  Answer(guest, request, answer);
  SetPresence(guest, PlayerPresenceState::Online);
  LetBotsAccept(player->id).Forget();
}

void LocalSocialServer::Leave(uint64_t line) {
  auto gone = m_guests.extract(line);
  Guest& guest = gone.mapped();
  if (guest.playerId.empty()) return;
  LogInfo("{} leaves the social server", guest.playerId);
  CloseInvitationsOf(guest.playerId);
  SetPresence(guest, PlayerPresenceState::Offline);
}

LocalSocialServer::Guest* LocalSocialServer::GuestOf(const std::string& playerId) {
  for (auto& [line, guest] : m_guests)
    if (guest.playerId == playerId) return &guest;
  return nullptr;
}

void LocalSocialServer::Tell(const std::string& playerId, const SocialServer::ServerEvent& event) {
  if (Guest* guest = GuestOf(playerId)) m_lines.Send(guest->line, PacketProtocol::WrapMessage(SocialServer::MessageOf(event)));
}

PlayerPresenceState LocalSocialServer::PresenceOf(const std::string& playerId) {
  Guest* guest = GuestOf(playerId);
  return guest ? guest->presence : PlayerPresenceState::Offline;
}

SocialServer::ChangeNameResponse LocalSocialServer::ChangeName(LocalPlayer& player, const std::string& name) {
  SocialServer::ChangeNameResponse answer;
  if (Icontains(name, "damn"))
    answer.ErrorCode = DisplayNameErrorCodes::ProfaneDisplayName;
  else if (Utf16Length(name) < 3 || !m_backend.players.MayBeCalled(player, name))
    answer.ErrorCode = DisplayNameErrorCodes::NameNotAvailable;
  answer.success = answer.ErrorCode == DisplayNameErrorCodes::Ok;
  if (!answer.success) return answer;
  player.displayName = name;
  m_backend.players.Save(player);
  return answer;
}

LocalSocialServer::Response LocalSocialServer::ChangeAvatar(LocalPlayer& player, const std::string& avatarId) {
  player.avatarUrl = avatarId;
  m_backend.players.Save(player);
  Response answer;
  answer.success = true;
  return answer;
}

LocalSocialServer::Response LocalSocialServer::ChangeSkin(LocalPlayer& player, const std::string& skin) {
  Skin look;
  Response answer;
  answer.success = ReadJson(skin, look).Empty();
  if (!answer.success) return answer;
  player.SetReadOnlyData(TRAINER_SKIN_DATA_KEY, skin);
  m_backend.players.Save(player);
  return answer;
}

namespace {
/// Removes members that are empty or 0, as readers add these by themselves.
Json Shortened(const Json& json) {
  static const Json noDate = WriteJson(DateTime::min);
  auto saysNothing = [](const Json& value) {
    bool isEmpty = value.items().empty() && value.members().empty();
    return value.IsNull() || value == Json("") || value == noDate || value == Json(false) ||
           (value.IsNumber() && value.AsNumber() == 0) || ((value.IsList() || value.IsObject()) && isEmpty);
  };
  if (json.IsList()) {
    Json list = Json::List();
    for (const Json& item : json.items()) list.Add(Shortened(item));
    return list;
  }
  if (!json.IsObject()) return json;
  Json object = Json::Object();
  for (const JsonMember& member : json.members())
    if (Json value = Shortened(member.value); !saysNothing(value)) object.Set(member.name, std::move(value));
  return object;
}
}  // namespace

SocialServer::ShopResponse LocalSocialServer::GetShop(Guest& guest, LocalPlayer& player) try {
  constexpr size_t longest = 32'000;  // bytes; a message can't have more
  SocialServer::ShopResponse answer;
  Shop shop = ShopFor(player);
  std::string text = Shortened(WriteJson(shop, ShopSerializerSettings())).Text();
  answer.success = text.size() <= longest;
  if (!answer.success) {
    LogError("the mall has too many goods for one message: {} bytes", text.size());
    return answer;
  }
  answer.Shop = std::move(text);
  bool isOpen = player.ReadOnlyData(TUTORIAL_STEP_KEY) == NameOf(TutorialStep::DONE);  // new players don't see the shop yet
  if (isOpen) RememberOffers(player, shop), m_backend.players.Save(player);
  guest.shop = std::move(shop);
  return answer;
} catch (const std::runtime_error& mistake) {  // somebody has mistyped in Mall.json
  LogError("the mall is closed: {}", mistake.what());
  return {};
}

SocialServer::PurchaseShopItemResponse LocalSocialServer::Purchase(const Guest& guest, LocalPlayer& player,
                                                                   const std::string& customData) {
  SocialServer::PurchaseShopItemResponse answer;
  std::optional<PurchaseResultData> bought;
  try {
    bought = SellTo(m_backend, player, customData, guest.shop);
  } catch (const std::runtime_error& mistake) {
    LogError("the mall sells nothing: {}", mistake.what());
  }
  answer.success = bought.has_value();
  answer.purchaseResultData = WriteJson(bought.value_or(PurchaseResultData())).Text();
  return answer;
}
