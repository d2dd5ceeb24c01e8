// A table on which players push each other's pieces, to try the game-object library by hand:
//   netsample server 7777          netsample Ann 7777          netsample Bob 7777
// A player writes "Bob 2 -1" to push Bob's piece. Everybody prints the table when it changes.
#include <cstdio>
#include <iostream>
#include <sstream>
#include <thread>

#include "engine/base/Threads.h"
#include "engine/net/NetClasses.h"
#include "engine/net/NetManager.h"
#include "engine/objects/TemplateData.h"

namespace {
class Piece : public NetObject {
 public:
  Synced<std::string> name;
  Synced<int> x, y;
  void Push(std::string whose, int right, int up) {
    for (Piece* piece : world().All<Piece>())
      if (piece->name.Get() == whose) {
        piece->x = piece->x + right;
        piece->y = piece->y + up;
      }
  }
  COMPONENT(Piece, NetObject, SYNCED(name, x, y) COMMANDS(Push))
};

/// Sent by a player who wants to join. The player gets the piece with this name.
struct Seat {
  std::string name;
  DESCRIBE(Seat, Nothing, FIELDS(name))
};

struct Table {
  World world;
  std::string shown;
  Template piece;

  Table() {
    RegisterNetObjects<Piece>();
    RegisterNetMessages<Seat>();
    piece = ReadTemplate("Piece Piece\n", "Piece");
  }
  Piece* Find(const std::string& name) const {
    for (Piece* found : world.All<Piece>())
      if (found->name.Get() == name) return found;
    return nullptr;
  }
  void Run(const std::function<bool()>& goOn) {
    while (goOn()) {
      world.Frame(0.02);
      std::string table;
      for (Piece* found : world.All<Piece>()) table += fmt::format("{} {},{}  ", found->name.Get(), int(found->x), int(found->y));
      if (table != shown) std::puts((shown = table).c_str());
      std::fflush(stdout);
      std::this_thread::sleep_for(std::chrono::milliseconds(20));
    }
  }
};

int Serve(uint16_t port) {
  Table table;
  NetServer server(table.world);
  server.Handle<Seat>(server, [&](NetConnection& player, const Seat& seat) {
    if (Piece* waiting = table.Find(seat.name)) return server.SetOwner(*waiting, &player);
    server.Spawn(table.piece, &player, [&](NetObject& object) { static_cast<Piece&>(object).name = seat.name; });
  });
  server.disconnected.Connect(server, [&](NetConnection& player) {
    for (Piece* piece : table.world.All<Piece>())
      if (piece->owner() == &player) server.SetOwner(*piece, nullptr);
  });
  if (!server.Start(MakeUdpTransport(), port)) return std::fprintf(stderr, "port %d is taken\n", port), 1;
  std::printf("port %d\n", server.port());
  table.Run([] { return true; });
  return 0;
}

int Play(const std::string& name, uint16_t port) {
  Table table;
  NetClient client(table.world);
  client.RegisterTemplate(table.piece);
  client.connected.Connect(client, [&] {
    client.Ready();
    client.Send(Seat{name});
  });
  std::thread([&] {
    for (std::string line; std::getline(std::cin, line);)
      Post([&, line] {
        std::string whose;
        int right = 0;
        int up = 0;
        if (std::istringstream(line) >> whose >> right >> up) table.Find(name)->Command(&Piece::Push, whose, right, up);
      });
  }).detach();
  client.Start(MakeUdpTransport(), "localhost", port);
  table.Run([&] { return client.IsActive(); });
  std::puts(("the end " + client.failure()).c_str());
  std::fflush(stdout);
  std::_Exit(0);  // ends the program although the thread above still waits for input
}
}  // namespace

int main(int argc, char** argv) {
  if (argc != 3) return std::puts("netsample server|NAME PORT"), 2;
  OnMainThread();
  std::string name = argv[1];
  uint16_t port = uint16_t(std::atoi(argv[2]));
  return name == "server" ? Serve(port) : Play(name, port);
}
