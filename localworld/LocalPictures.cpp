#include "localworld/LocalPictures.h"

#include "engine/render/Picture.h"

namespace {
constexpr int largestSide = 1024;

/// The content of a part of the form. Empty if there is no such part.
std::string_view PartOf(const ServerRequest& request, std::string_view name) {
  std::string type = request.Header("Content-Type");
  size_t mark = type.find("boundary=");
  if (mark == type.npos) return {};
  std::string_view body = request.body;
  std::string end = "\r\n--" + type.substr(mark + 9), wanted = "name=\"" + std::string(name) + "\"";
  size_t part = body.find(wanted), begin = body.find("\r\n\r\n", part);
  if (part == body.npos || begin == body.npos) return {};
  begin += 4;
  return body.substr(begin, body.find(end, begin) - begin);
}
}  // namespace

LocalPictures::LocalPictures(WebServer& server, LocalBackend& backend, std::string folder)
    : m_backend(backend), m_folder(std::move(folder)) {
  server.Serve("/api/Upload", [this](ServerRequest request) { return DoneTask(SavePicture(request)); });
  server.Serve("/images/", [this](ServerRequest request) { return DoneTask(Give(request.path)); });
}

ServerReply LocalPictures::SavePicture(const ServerRequest& request) {
  const LocalPlayer* player = m_backend.PlayerOf(std::string(PartOf(request, "token")));
  if (!player) return {401, "nobody is logged in with that token"};
  std::string_view png = PartOf(request, "file");
  try {
    ReadPicture(png, largestSide);
  } catch (const std::runtime_error& mistake) {
    return {400, mistake.what()};
  }
  m_folder.Write(player->id + ".png", png);
  return {200, "stored"};
}

ServerReply LocalPictures::Give(const std::string& path) {
  constexpr std::string_view end = "_profile.png";
  std::string name = path.substr(path.rfind('/') + 1);
  if (!name.ends_with(end)) return {404, ""};
  const LocalPlayer* player = m_backend.players.Find(name.substr(0, name.size() - end.size()));
  std::string file = player ? player->id + ".png" : "";
  if (player && m_folder.Has(file)) return {200, m_folder.Read(file)};
  Folder faces(Files().program.Path("faces"));
  if (player && player->isBot && faces.Has(file)) return {200, faces.Read(file)};
  return {404, ""};
}
