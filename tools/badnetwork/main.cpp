// Simulates a bad connection to a server on this machine. Clients must connect to this program's port instead.
#include <cstdio>
#include <thread>

#include "engine/base/FromText.h"
#include "engine/net/BadNetwork.h"

namespace {
const char* s_help =
    "badnetwork udp|tcp LISTEN SERVER [NAME=VALUE…]\n"
    "  badnetwork udp 8000 7777 delay=0.25 jitter=0.1 loss=0.1 doubles=0.1\n"
    "  badnetwork tcp 8000 14242 cutAt=5     breaks the connection within the server's fifth message\n"
    "  badnetwork tcp 8000 14242 silentFrom=5\n"
    "Times in seconds, one way; shares from 0 to 1; seed=2 decides differently.\n";

/// Sets a value, as in "delay=0.25".
bool Set(BadLine& line, std::string_view choice) {
  size_t equals = choice.find('=');
  bool known = false;
  EachField<BadLine>([&](const char* name, auto field) {
    if (choice.substr(0, equals) == name && equals != choice.npos)
      known = FromText(choice.substr(equals + 1), line.*field).empty();
  });
  return known;
}
}  // namespace

int main(int argc, char** argv) {
  BadLine line;
  bool good = argc >= 4 && (std::string_view(argv[1]) == "udp" || std::string_view(argv[1]) == "tcp");
  for (int i = 4; i < argc; i++) good = Set(line, argv[i]) && good;
  if (argv[1] && argv[1][0] == 'u' && line.cutAt) good = false;  // datagrams have no connection that could be cut
  if (!good) return std::fputs(s_help, stderr), 2;
  auto kind = argv[1][0] == 'u' ? BadNetwork::Kind::Datagrams : BadNetwork::Kind::Connections;
  BadNetwork network(kind, "127.0.0.1", uint16_t(std::atoi(argv[3])), line, uint16_t(std::atoi(argv[2])));
  std::printf("%s from port %d to %s\n", argv[1], network.port(), argv[3]);
  std::fflush(stdout);
  while (true) std::this_thread::sleep_for(std::chrono::hours(1));
}
