#pragma once
#include <string>
#include <vector>

#include "engine/base/Task.h"
#include "engine/objects/World.h"
#include "engine/render/Picture.h"

/// Takes pictures of effects: a strip of ten for each scene, and sheets with the most striking picture of each.
class EffectFilm : public Owner {
 public:
  EffectFilm(World& world, std::string folder);

  void Begin() { m_isRunning = true; }
  /// From here on, pictures may be chosen for the sheet.
  void Mark() { m_mark = m_pictures.size(); }
  /// Ends when the strip has been written.
  Task<> End(std::string name);
  /// Writes the last sheet, even if it isn't full.
  void Finish();

 private:
  void WantPicture();
  void KeepPicture();
  void AddToSheet(const Picture& strongest);

  std::string m_folder;
  bool m_isRunning = false;
  int m_frame = 0;
  size_t m_mark = 0;
  std::vector<Task<Picture>> m_pictures;
  std::vector<Picture> m_sheet;
  int m_sheets = 0;
};
