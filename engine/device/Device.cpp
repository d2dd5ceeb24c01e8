#include "engine/device/Device.h"

#include <SDL.h>
#include <openssl/rand.h>
#include <stdexcept>

#include "engine/base/Codec.h"
#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "engine/device/Files.h"

namespace {
constexpr std::string_view idFile = "device-id";

std::string RandomId() {
  unsigned char bytes[16];
  if (RAND_bytes(bytes, sizeof bytes) != 1) throw std::runtime_error("this device gives no random numbers");
  return ToLower(ToHex({reinterpret_cast<char*>(bytes), sizeof bytes}));
}
}  // namespace

std::string DeviceId() {
  // If the file can't be read, this throws, as with a new id the player would lose the account. If it is empty, the id is lost
  // anyway.
  if (Files().data.Has(idFile)) {
    std::string id(Trim(Files().data.Read(idFile)));
    if (!id.empty()) return id;
    LogError("The device's id is gone: the backend will take this for a new device");
  }
  SetDeviceId(RandomId());
  return std::string(Trim(Files().data.Read(idFile)));
}

void SetDeviceId(const std::string& id) { Files().data.Write(idFile, id); }

std::string DeviceModel() {
  try {
    std::string name(Trim(ReadFile("/sys/devices/virtual/dmi/id/product_name")));
    if (!name.empty()) return name;
  } catch (const std::exception&) {  // this machine has no such file
  }
  return SDL_GetPlatform();
}
