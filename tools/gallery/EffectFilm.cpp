#include "tools/gallery/EffectFilm.h"

#include <algorithm>
#include <filesystem>

#include "engine/base/Waits.h"
#include "engine/device/Display.h"
#include "engine/device/Files.h"
#include "engine/render/RenderTexture.h"

namespace {
constexpr int framesApart = 5;  // frames between two pictures
constexpr size_t inStrip = 10, inSheet = 40, inRow = 5;

/// Makes the picture half as large.
Picture Smaller(const Picture& picture) {
  Picture small(picture.width / 2, picture.height / 2);
  for (int y = 0; y < small.height; y++)
    for (int x = 0; x < small.width; x++)
      for (int i = 0; i < 4; i++)
        small.At(x, y)[i] = uint8_t((picture.At(2 * x, 2 * y)[i] + picture.At(2 * x + 1, 2 * y)[i] +
                                     picture.At(2 * x, 2 * y + 1)[i] + picture.At(2 * x + 1, 2 * y + 1)[i]) /
                                    4);
  return small;
}

/// How different two pictures are. Changes of the far monster count more than the near one's movements.
int Difference(const Picture& a, const Picture& b) {
  int changed = 0;
  for (int y = 0; y < a.height; y += 3)
    for (int x = 0; x < a.width; x += 3) {
      int difference = 0;
      for (int i = 0; i < 3; i++) difference += std::abs(a.At(x, y)[i] - b.At(x, y)[i]);
      if (difference > 60) changed += x > a.width * 0.55 ? 4 : 1;
    }
  return changed;
}

/// Writes all pictures into one file, five in a row.
void Write(const std::string& file, const std::vector<Picture>& pictures) {
  int width = pictures[0].width, height = pictures[0].height, rows = int((pictures.size() + inRow - 1) / inRow);
  Picture all(width * int(inRow), height * rows);
  for (size_t i = 0; i < pictures.size(); i++)
    for (int y = 0; y < height; y++)
      std::copy_n(pictures[i].At(0, y), size_t(width) * 4,
                  all.At(int(i % inRow) * width, (rows - 1 - int(i / inRow)) * height + y));
  WriteFile(file, WritePng(all));
}
}  // namespace

EffectFilm::EffectFilm(World& world, std::string folder) : m_folder(std::move(folder)) {
  std::filesystem::create_directories(m_folder);
  world.At(Phase::Arrivals).Connect(this, &EffectFilm::WantPicture);
  world.At(Phase::Release).Connect(this, &EffectFilm::KeepPicture);
}

void EffectFilm::WantPicture() {
  bool wants = m_isRunning && ++m_frame % framesApart == 0;
  Display().watched = Display().stale = wants;
}

void EffectFilm::KeepPicture() {
  if (Display().watched && m_isRunning) m_pictures.push_back(ReadBackTarget());
}

Task<> EffectFilm::End(std::string name) {
  m_isRunning = false;
  std::vector<Picture> seen;
  for (size_t i = 0; i < m_pictures.size(); i++) {
    Picture picture = co_await m_pictures[i];
    seen.push_back(Smaller(picture));
  }
  m_pictures.clear();
  if (seen.empty()) co_return;
  std::vector<Picture> strip;
  for (size_t i = 0; i < inStrip; i++) strip.push_back(seen[i * (seen.size() - 1) / (inStrip - 1)]);
  Write(m_folder + "/" + name + ".png", strip);
  auto strongest = std::ranges::max_element(seen.begin() + long(std::min(m_mark, seen.size() - 1)), seen.end(), {},
                                            [&](const Picture& picture) { return Difference(picture, seen[0]); });
  AddToSheet(*strongest);
}

void EffectFilm::AddToSheet(const Picture& strongest) {
  m_sheet.push_back(strongest);
  if (m_sheet.size() == inSheet) Finish();
}

void EffectFilm::Finish() {
  if (!m_sheet.empty()) Write(m_folder + "/sheet" + std::to_string(m_sheets++) + ".png", m_sheet);
  m_sheet.clear();
}
