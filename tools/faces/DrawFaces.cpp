// draw_faces OUT: a portrait of each of the game's own players, as a client sends its player's to the local world. CMake runs it
// when one of them has changed.
#include <fstream>

#include "engine/animation/Animation.h"
#include "engine/base/Threads.h"
#include "engine/render/Window.h"
#include "engine/ui/Client.h"
#include "game/data/BotVisualsGenerator.h"
#include "game/data/TestGameData.h"
#include "game/figures/classes.h"
#include "game/figures/portraits/CharacterHeadshotHelper.h"
#include "game/figures/portraits/ProfilePictureCacheService.h"
#include "localworld/backend/LocalBots.h"

void DrawInto(const std::filesystem::path& out) {
  Window window({.title = "faces", .width = 64, .height = 64, .headless = true});
  TestGameData content;
  RegisterAnimation();
  RegisterFigureClasses();
  Client client;
  Owned<ProfilePictureCacheService> taken = Make<ProfilePictureCacheService>();
  Injector injector("faces");
  injector.Bind(taken);
  Ref<Object> helper = client.world.Instantiate(Assets().Now<TemplateData>("CharacterHeadshotHelper"));
  injector.Inject(*helper->Get<CharacterHeadshotHelper>());
  for (const LocalPlayer& bot : MakeBots(LocalTitle("content", Folder(out)))) {
    BotVisualsGenerator::Look look = *BotVisualsGenerator::GenerateVisuals(bot.displayName, bot.statistics.at("Fame"));
    Task<Asset<Sprite>> taking = helper->Get<CharacterHeadshotHelper>()->GetCharacterHeadshot(bot.id, look.Skin, look.Outfit);
    while (!taking.Done()) {
      WaitForWorkers();
      client.world.Frame(0.02);
    }
    std::ofstream(out / (bot.id + ".png"), std::ios::binary) << WritePng(*taking.Get()->texture->picture());
  }
  std::ofstream(out / "done.txt") << "done\n";
}
