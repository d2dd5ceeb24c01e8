#pragma once
#include <filesystem>
#include <string>

#include "engine/render/Window.h"
#include "engine/render/world/Camera.h"
#include "engine/testing/Await.h"
#include "engine/ui/Client.h"
#include "game/data/TestGameData.h"

/// Where thumbnails are taken: the game's content and figures, and a camera without a picture of its own.
struct Studio {
  Window window{{.title = "thumbnails", .width = 64, .height = 64, .headless = true}};
  TestGameData content;
  Client client;
  Camera& camera;

  /// `list`: the file in `out` that tells the client of the pictures.
  Studio(const std::filesystem::path& out, const char* list);
  ~Studio();
  /// From where the camera sees so many units of the world.
  static float DistanceFor(float reach);
  Picture Draw(IVec2 size);
  /// As a sprite of that name.
  void Keep(const std::string& name, const Picture& picture);

 private:
  std::filesystem::path m_out;
  std::string m_listPath, m_list;  // written whole at the end: other tools read the folder meanwhile
};
