#pragma once
#include <filesystem>
#include <string>

#include "engine/render/Window.h"
#include "engine/render/world/Camera.h"
#include "engine/testing/Await.h"
#include "engine/ui/Client.h"
#include "game/data/TestGameData.h"

/// Takes thumbnails. It has the game's content and figures, and a camera that draws into a texture.
struct Studio {
  Window window{{.title = "thumbnails", .width = 64, .height = 64, .headless = true}};
  TestGameData content;
  Client client;
  Camera& camera;

  /// `list` is the name of the file in `out` that lists the pictures for the client.
  Studio(const std::filesystem::path& out, const char* list);
  ~Studio();
  /// How far away the camera must be to see so many units of the world.
  static float DistanceFor(float reach);
  Picture Draw(IVec2 size);
  /// Writes the picture as a sprite with this name.
  void Keep(const std::string& name, const Picture& picture);

 private:
  std::filesystem::path m_out;
  std::string m_listPath, m_list;  // the list is written at the end, as other tools read the folder meanwhile
};
