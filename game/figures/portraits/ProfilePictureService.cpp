#include "game/figures/portraits/ProfilePictureService.h"

#include "engine/assets/AssetStore.h"
#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "engine/base/Threads.h"
#include "engine/device/Files.h"
#include "game/base/GameConfig.h"
#include "game/data/GameIcons.h"

namespace {
constexpr size_t largestPicture = 4 * 1024 * 1024;
constexpr double longestTransfer = 30;  // seconds; otherwise a server that never answers would keep each connection

/// The address without what follows a question mark, as that may be a key.
std::string ForLog(const std::string& address) { return address.substr(0, address.find('?')); }
}  // namespace

Asset<Sprite> ProfilePictureService::GetDefaultPicture() { return GetSpriteForUnknownTrainer(); }

Task<std::string> ProfilePictureService::EncodeToPNG(Asset<Sprite> picture) {
  const Picture* pixels = picture && picture->texture ? picture->texture->picture() : nullptr;
  if (!pixels) throw std::runtime_error("tex.EncodeToPNG() failed");
  auto write = [copy = *pixels] { return WritePng(copy); };
  return OnWorker(std::move(write));
}

Task<Asset<Sprite>> ProfilePictureService::Decode(std::string png) {
  auto read = [png = std::move(png)] { return ReadPicture(png, 1024); };
  try {
    Picture picture = co_await OnWorker(std::move(read));
    Asset<Texture> texture = NewTexture(std::move(picture));
    co_return Sprite::Of(texture, {0, 0});
  } catch (const std::runtime_error& failure) {
    LogError("A profile picture can't be read: {}", failure.what());
  }
  co_return Asset<Sprite>();
}

std::string ProfilePictureService::FileNameOf(const std::string& playerId) {
  constexpr const char* digits = "0123456789ABCDEF";
  std::string name;
  for (char c : playerId) {
    uint8_t byte = uint8_t(c);
    if ((std::isalnum(byte) && byte < 128) || c == '-' || c == '_')
      name += c;
    else
      name += {'%', digits[byte >> 4], digits[byte & 15]};
  }
  return name;
}

// --- At the backend ---

/// Pictures are downloaded from the server to which they are uploaded.
std::string BackendProfilePictureService::DownloadAddress(const std::string& playerId) {
  const std::string& upload = GameConfig::PROFILE_PICTURE_SERVICE_UPLOAD_URL;
  size_t host = upload.find("://");
  std::string storage = upload.substr(0, upload.find('/', host == upload.npos ? 0 : host + 3));
  return FormatText("{0}/{1}/{2}/{3}_profile.png", storage, "images", GameConfig::TITLE_ID, FileNameOf(playerId));
}

Task<bool> BackendProfilePictureService::SaveProfilePicture(Asset<Sprite> picture, std::string playerId) {
  constexpr int sessionRefused = 401;
  std::string png = co_await EncodeToPNG(std::move(picture));
  if (m_userData->PlayerId != playerId || m_userData->SessionToken.empty()) co_return false;  // has logged out meanwhile
  HttpAnswer answer = co_await Upload(png);
  bool isRenewed = false;
  if (answer.status == sessionRefused) isRenewed = co_await m_onlineService->RenewSession();
  if (isRenewed && m_userData->PlayerId == playerId) answer = co_await Upload(png);
  // Without the answer's text: it may hold the form, and with it the session.
  if (answer.status != 200)
    LogError("Failed uploading profile picture: {}", answer.Answered() ? std::to_string(answer.status) : answer.failureText);
  co_return answer.status == 200;
}

Task<HttpAnswer> BackendProfilePictureService::Upload(std::string png) {
  std::string address = GameConfig::PROFILE_PICTURE_SERVICE_UPLOAD_URL;
  HttpRequest request;
  request.url = address;
  request.maxSeconds = longestTransfer;
  request.form.push_back({"token", m_userData->SessionToken});
  request.form.push_back({"file", std::move(png), "file", "image/png"});
  LogInfo("Uploading to {}", ForLog(address));
  HttpAnswer answer = co_await Http(std::move(request));
  if (answer.status == 200) LogInfo("Upload to {} COMPLETE", ForLog(address));
  co_return answer;
}

Task<Asset<Sprite>> BackendProfilePictureService::GetProfilePictureSprite(std::string playerId) {
  if (playerId.empty()) co_return GetDefaultPicture();
  Asset<Sprite> known = m_profilePictureCacheService->TryGetProfilePictureByPlayerId(playerId);
  if (known) co_return known;
  HttpRequest request;
  request.url = DownloadAddress(playerId);
  request.maxBytes = largestPicture;
  request.maxSeconds = longestTransfer;
  Ref<BackendProfilePictureService> self = this;
  HttpAnswer answer = co_await Http(std::move(request));
  Asset<Sprite> picture;
  if (answer.Succeeded()) picture = co_await Decode(std::move(answer.body));
  if (!picture) picture = GetDefaultPicture();
  bool isKnown = answer.Answered();  // without an answer, the player may still have a picture
  if (isKnown && self && m_profilePictureCacheService) m_profilePictureCacheService->CacheProfilePicture(playerId, picture);
  co_return picture;
}

// --- On this device ---

namespace {
std::string PathOf(const std::string& fileName) { return "ProfilePics/" + fileName + ".png"; }
}  // namespace

Task<bool> FileProfilePictureService::SaveProfilePicture(Asset<Sprite> picture, std::string playerId) {
  Task<std::string> encoding = EncodeToPNG(picture);
  spriteCache[playerId] = picture;
  std::string png = co_await encoding;
  std::string path = PathOf(FileNameOf(playerId));
  Files().cache.Write(path, png);
  LogInfo("Saved profile picture to: {}", Files().cache.Path(path));
  co_return true;
}

Task<Asset<Sprite>> FileProfilePictureService::GetProfilePictureSprite(std::string playerId) {
  if (auto saved = spriteCache.find(playerId); saved != spriteCache.end()) co_return saved->second;
  std::string path = PathOf(FileNameOf(playerId));
  if (!Files().cache.Has(path)) co_return GetDefaultPicture();
  std::string png = Files().cache.Read(path);
  Asset<Sprite> picture = co_await Decode(std::move(png));
  co_return picture ? picture : GetDefaultPicture();
}
