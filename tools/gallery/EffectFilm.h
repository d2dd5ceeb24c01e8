#pragma once
#include <string>
#include <vector>

#include "engine/base/Task.h"
#include "engine/objects/World.h"
#include "engine/render/Picture.h"

/// Keeps pictures of what is shown: a strip of ten for each scene, and sheets with the strongest one of each.
class EffectFilm : public Owner {
 public:
  EffectFilm(World& world, std::string folder);

  void Begin() { m_isRunning = true; }
  /// What came before is no candidate for the strongest picture.
  void Mark() { m_mark = m_pictures.size(); }
  /// Done when the strip is written.
  Task<> End(std::string name);
  /// Writes the sheet that isn't full yet.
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
