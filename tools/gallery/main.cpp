// gallery [--page NAME] [--long] [--set NAME=VALUE] [options of engine/ui/driver/RunClient.h]: shows every widget, every shared
// template and every screen with sample data, and the menu with sample screens. --long: in a language whose texts are 40 %
// longer.
// --help lists the scenes to try things in, and the screens.
// tools/gallery/save makes pictures of all pages.
#include <algorithm>
#include <filesystem>
#include <fmt/format.h>
#include <iostream>
#include <set>
#include <stdexcept>

#include "engine/audio/Audio.h"
#include "engine/base/MainLoop.h"
#include "engine/device/App.h"
#include "engine/device/Files.h"
#include "engine/objects/Classes.h"
#include "engine/ui/driver/RunClient.h"
#include "game/app/classes.h"
#include "game/base/GameConfig.h"
#include "game/data/LocalizationManager.h"
#include "game/testscenes/classes.h"
#include "game/ui/framework/registry/SampleMenu.h"
#include "tools/gallery/Gallery.h"
#include "tools/gallery/SampleBattle.h"
#include "tools/gallery/SampleDuel.h"
#include "tools/gallery/SampleGuide.h"
#include "tools/gallery/SampleLooks.h"
#include "tools/gallery/SampleMotion.h"
#include "tools/gallery/SampleNumbers.h"
#include "tools/gallery/SampleRows.h"
#include "tools/gallery/SampleTrainers.h"
#include "tools/gallery/SampleWorld.h"

namespace {
void Start(Client& client) {
  GameConfig::ONLINE_SERVICE_NAME = GameConfig::FAKE_SERVICE_NAME;  // no page may call a real backend
  SampleMenu::Prepare();
  RegisterAllClasses();
  RegisterTestScenes();
  Task<bool> texts = LocalizationManager::Instance().LoadLocalizationAssets();  // in the device's language
  MainLoop::Get().RunUntil([&] { return texts.Done(); }, 30);
  Audio().StartAsAsked();
  RegisterClasses<Gallery, SampleLooks, SampleRows, SampleTeller, SampleWorld, SampleActor, SampleSounds, SampleNumbers,
                  SampleNumberRow, SampleCardPanel, SampleFlyer, SampleBattle, SampleDuel>();
  RegisterClasses<SampleTrainers, SamplePortraits, SampleGuide>();
  Template home = Assets().Now<TemplateData>("gallery/Home");
  if (!home) throw std::runtime_error("The gallery has no home: " + home.failure());
  Gallery& gallery = *client.world.Instantiate(home)->Below<Gallery>();
  const std::vector<std::string>& words = App().arguments;
  for (size_t i = 0; i + 1 < words.size(); i++) {
    if (words[i] == "--page") gallery.Stay(words[i + 1]);
    std::string mistake = words[i] == "--set" ? GameConfig::Set(words[i + 1]) : "";
    if (!mistake.empty()) throw std::runtime_error(mistake);
  }
}

/// The first line of each scene says what it is for.
void TellPages() {
  std::cout << "gallery [--page NAME] [--long] [--size 2400x1080] [--headless] [--drive FILE]\n\nScenes to try things in:\n";
  std::set<std::filesystem::path> files;
  for (const auto& entry : std::filesystem::directory_iterator("content/scenes")) files.insert(entry.path());
  for (const std::filesystem::path& file : files) {
    std::string text = ReadFile(file);
    std::cout << fmt::format("  gallery --page scenes/{:24}{}\n", file.stem().string(), text.substr(2, text.find('\n') - 2));
  }
  std::cout << "\nScreens with sample data:\n";
  RegisterAllClasses();
  RegisterTestScenes();
  for (const RegisteredScreen& screen : RegisteredScreens()) std::cout << "  gallery --page " << screen.address << "\n";
}
}  // namespace

int main(int argc, char** argv) {
  App().arguments.assign(argv + 1, argv + argc);
  if (std::ranges::count(App().arguments, "--help")) return TellPages(), 0;
  return RunClient("Vornhelm's gallery", Start);
}
