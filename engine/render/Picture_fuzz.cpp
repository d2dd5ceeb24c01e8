// Pictures come from other players and from servers, so any bytes must be read safely.
#include <stdexcept>

#include "engine/render/Picture.h"

extern "C" int LLVMFuzzerTestOneInput(const uint8_t* data, size_t size) {
  try {
    Picture picture = ReadPicture(std::string_view(reinterpret_cast<const char*>(data), size), 256);
    if (ReadPicture(WritePng(picture)).width != picture.width) __builtin_trap();
  } catch (const std::runtime_error&) {  // this is how a broken picture is reported
  }
  return 0;
}
