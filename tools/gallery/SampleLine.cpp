#include "tools/gallery/SampleLine.h"

#include "engine/device/App.h"
#include "engine/objects/TemplateData.h"
#include "game/battle/BattleMessages.h"

std::string Option(std::string_view word, std::string otherwise) {
  const std::vector<std::string>& words = App().arguments;
  for (size_t i = 0; i + 1 < words.size(); i++)
    if (words[i] == word) return words[i + 1];
  return otherwise;
}

SampleLine::SampleLine(World& world) : server(Make<NetServer>(world)), client(Make<NetClient>(world)) {
  server->Start(MakeMemoryTransport(), 0);
  for (const char* name : {"Prefabs/Battle", "Prefabs/Player", "Prefabs/Monster"})
    client->RegisterTemplate(Assets().Now<TemplateData>(name));
  BattleMessages::Handle(*client, *client);
  client->connected.Connect(client.Get(), [client = client.Get()] { client->Ready(); });
}
