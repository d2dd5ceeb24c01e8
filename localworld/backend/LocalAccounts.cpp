// Calls that log in, and those that change an account's name, e-mail or devices.
#include <algorithm>
#include <openssl/evp.h>

#include "engine/base/Codec.h"
#include "engine/base/Text.h"
#include "localworld/backend/LocalCalls.h"

namespace {
std::string PasswordHash(const std::string& password, const std::string& salt) {
  std::string hash(32, '\0');
  PKCS5_PBKDF2_HMAC(password.data(), int(password.size()), reinterpret_cast<const unsigned char*>(salt.data()), int(salt.size()),
                    10'000, EVP_sha256(), int(hash.size()), reinterpret_cast<unsigned char*>(hash.data()));
  return salt + ":" + ToHex(hash);
}
bool HasPassword(const LocalPlayer& player, const std::string& password) {
  return !player.password.empty() &&
         PasswordHash(password, player.password.substr(0, player.password.find(':'))) == player.password;
}

LocalPlayer* ByEmail(LocalCall& call, const std::string& email) {
  return call.backend.players.FindIf([&](const LocalPlayer& player) { return !email.empty() && Iequals(player.email, email); });
}
LocalPlayer* ByUsername(LocalCall& call, const std::string& username) {
  return call.backend.players.FindIf(
      [&](const LocalPlayer& player) { return !username.empty() && Iequals(player.username, username); });
}
LocalPlayer* ByDevice(LocalCall& call, const std::string& deviceId) {
  return call.backend.players.FindIf(
      [hash = HashOf(deviceId)](const LocalPlayer& player) { return std::ranges::count(player.devices, hash) > 0; });
}

/// Throws if the name, the e-mail or the password isn't allowed, or if somebody else has it.
void SetCredentials(LocalCall& call, LocalPlayer& player, const std::string& username, const std::string& email) {
  std::string password = call.TextOr("Password", "");
  if (username.size() < 3 || username.size() > 20) throw LocalError{1007, "InvalidUsername"};
  if (password.size() < 6 || password.size() > 100) throw LocalError{1008, "InvalidPassword"};
  if (ByUsername(call, username)) throw LocalError{1009, "UsernameNotAvailable"};
  if (ByEmail(call, email)) throw LocalError{1006, "EmailAddressNotAvailable"};
  player.username = username;
  player.email = email;
  player.password = PasswordHash(password, RandomDigits(16));
}

void CheckEmail(const std::string& email) {
  if (email.find('@') == std::string::npos) throw LocalError{1005, "InvalidEmailAddress"};
}
}  // namespace

Json LoginWithAndroidDeviceID(LocalCall& call) {
  std::string deviceId = call.Text("AndroidDeviceId");
  LocalPlayer* player = ByDevice(call, deviceId);
  if (player) return call.backend.LogIn(*player, call.request["InfoRequestParameters"], false);
  if (call.request["CreateAccount"] != Json(true)) throw LocalError{1001, "AccountNotFound", "User not found"};
  LocalPlayer& created = call.backend.players.Create();
  created.devices.push_back(HashOf(deviceId));
  return call.backend.LogIn(created, call.request["InfoRequestParameters"], true);
}

Json LoginWithEmailAddress(LocalCall& call) {
  LocalPlayer* player = ByEmail(call, call.Text("Email"));
  if (!player) throw LocalError{1001, "AccountNotFound", "User not found"};
  if (!HasPassword(*player, call.Text("Password"))) throw LocalError{1142, "InvalidEmailOrPassword"};
  return call.backend.LogIn(*player, call.request["InfoRequestParameters"], false);
}

Json RegisterPlayFabUser(LocalCall& call) {
  LocalPlayer player;
  SetCredentials(call, player, call.Text("Username"), call.TextOr("Email", ""));
  LocalPlayer& created = call.backend.players.Create();
  created.username = player.username;
  created.email = player.email;
  created.password = player.password;
  created.displayName = call.TextOr("DisplayName", "");
  Json data = call.backend.LogIn(created, {}, true);
  data.Set("Username", created.username);
  return data;
}

Json GetAccountInfo(LocalCall& call) {
  const LocalPlayer* player = call.player;
  if (std::string id = call.TextOr("PlayFabId", ""); !id.empty())
    player = call.backend.players.Find(id);
  else if (std::string name = call.TextOr("TitleDisplayName", ""); !name.empty())
    player = call.backend.players.FindByName(name);
  if (!player) throw LocalError{1001, "AccountNotFound", "User not found"};
  return Json::Object({{"AccountInfo", AccountInfo(*player, player == call.player)}});
}

Json AddUsernamePassword(LocalCall& call) {
  if (!call.player->username.empty()) throw LocalError{1011, "AccountAlreadyLinked"};
  std::string email = call.Text("Email");
  CheckEmail(email);
  SetCredentials(call, *call.player, call.Text("Username"), email);
  return Json::Object({{"Username", call.player->username}});
}

Json SendAccountRecoveryEmail(LocalCall& call) {
  std::string email = call.Text("Email");
  CheckEmail(email);
  if (!ByEmail(call, email)) throw LocalError{1325, "NoContactEmailAddressFound"};
  return Json::Object();
}

Json LinkAndroidDeviceID(LocalCall& call) {
  std::string deviceId = call.Text("AndroidDeviceId");
  if (LocalPlayer* owner = ByDevice(call, deviceId); owner && owner != call.player) {
    if (call.request["ForceLink"] != Json(true)) throw LocalError{1118, "LinkedDeviceAlreadyClaimed"};
    std::erase(owner->devices, HashOf(deviceId));
    call.backend.players.Save(*owner);
  }
  std::erase(call.player->devices, HashOf(deviceId));
  call.player->devices.push_back(HashOf(deviceId));
  return Json::Object();
}

Json UnlinkAndroidDeviceID(LocalCall& call) {
  if (std::erase(call.player->devices, HashOf(call.Text("AndroidDeviceId"))) == 0) throw LocalError{1120, "DeviceNotLinked"};
  return Json::Object();
}

Json LinkGoogleAccount(LocalCall& call) {
  call.Text("ServerAuthCode");
  return Json::Object();
}

Json UpdateAvatarUrl(LocalCall& call) {
  call.player->avatarUrl = call.TextOr("ImageUrl", "");
  return Json::Object();
}

Json SetProfileLanguage(LocalCall& call) {
  call.player->language = call.TextOr("Language", "");
  return Json::Object({{"OperationResult", "Updated"}});
}
