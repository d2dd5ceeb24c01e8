#pragma once
#include "localworld/backend/LocalBackend.h"

/// Keeps the players' pictures: takes one from each who is logged in, and gives them to everybody. Those of
/// the game's own players were drawn with the project, see tools/faces.
class LocalPictures {
 public:
  LocalPictures(WebServer& server, LocalBackend& backend, std::string folder);

 private:
  ServerReply SavePicture(const ServerRequest& request);
  ServerReply Give(const std::string& path);

  LocalBackend& m_backend;
  Folder m_folder;
};
