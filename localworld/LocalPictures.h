#pragma once
#include "localworld/backend/LocalBackend.h"

/// Keeps the players' pictures. Whoever is logged in can upload one, and everybody can download all. tools/faces has made those
/// of the bots.
class LocalPictures {
 public:
  LocalPictures(WebServer& server, LocalBackend& backend, std::string folder);

 private:
  ServerReply SavePicture(const ServerRequest& request);
  ServerReply Give(const std::string& path);

  LocalBackend& m_backend;
  Folder m_folder;
};
