#include "localworld/LocalWorld.h"

#include "game/base/DataKeys.h"
#include "game/base/GameConfig.h"

LocalWorld::LocalWorld(const Options& options)
    : web(options.port),
      matchmakerWeb(options.matchmakerPort),
      backend(web, options.backend),
      pictures(web, backend, Folder(options.backend.folder).Path("pictures")),
      matchmaker(matchmakerWeb, backend),
      social(backend, options.socialPort) {
  // Clients find the addresses of the other servers in the remote configuration, like all other settings.
  Json config = ParseJson(backend.title.data[PlayfabKeys::REMOTE_CONFIG]).json;
  RegionDef region{GameConfig::GAME_SERVER_REGION_CODE, "127.0.0.1", echo.port()};
  config.Set("REGION_DEFS", WriteJson(std::vector{region}));
  config.Set("PROFILE_PICTURE_SERVICE_UPLOAD_URL", web.address() + "/api/Upload");
  backend.title.data[PlayfabKeys::REMOTE_CONFIG] = config.Text();
}

void LocalWorld::StartGames(World& world, uint16_t port) {
  games = Make<LocalGameServer>(world, matchmaker, backend, port);
  web.Serve("/EndRooms", [this](ServerRequest request) {
    games->EndRooms(request.body != "untold");
    return DoneTask(ServerReply{});
  });
}
