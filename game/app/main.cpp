// vornhelm [--set NAME=VALUE]… [--help] [options of engine/ui/driver/RunClient.h]
#include <iostream>

#include "engine/audio/Audio.h"
#include "engine/audio/Sound.h"
#include "engine/base/Log.h"
#include "engine/device/App.h"
#include "engine/device/Prefs.h"
#include "engine/objects/TemplateData.h"
#include "engine/render/Sprite.h"
#include "engine/ui/driver/RunClient.h"
#include "game/app/classes.h"
#include "game/base/AudioManager.h"
#include "game/base/DataKeys.h"
#include "game/base/GameConfig.h"
#include "game/base/LoggingSetup.h"
#include "game/base/RecentLog.h"

namespace {
void Start(Client& client) {
  AudioManager::Instance().Initialize();
  AddSounds();
  Audio().StartAsAsked();
  client.world.LoadScene("Bootstrap");
}

/// The files that the first picture needs.
struct FirstFiles {
  Asset<SceneData> scene;
  std::vector<Template> templates;
  Asset<Sprite> background;

  void Read() {
    RegisterAllClasses();
    scene = Assets().Load<SceneData>("Bootstrap");
    for (const char* address : {"LoadingScreen", "LoadingCover", "CharacterHeadshotHelper"})
      templates.push_back(Assets().Load<TemplateData>(address));
    background = Assets().Load<Sprite>("LoadingScreenBackground");
  }
};

/// False if a setting is wrong.
bool ApplySettings(const std::vector<std::string>& words) {
  for (size_t i = 0; i < words.size(); i++) {
    if (words[i] != "--set") continue;
    std::string mistake = i + 1 < words.size() ? GameConfig::Set(words[i + 1]) : "--set needs NAME=VALUE";
    if (mistake.empty()) continue;
    std::cerr << mistake << "\nvornhelm --help lists the settings.\n";
    return false;
  }
  return true;
}
}  // namespace

int main(int argc, char** argv) {
  App().arguments.assign(argv + 1, argv + argc);
  if (std::ranges::count(App().arguments, "--help")) {
    std::cout << "vornhelm [--set NAME=VALUE]… [--size 2400x1080] [--headless] [--sound FILE] [--drive FILE] [--fast] "
                 "[--frames]\n\nSettings:\n"
              << GameConfig::Help();
    return 0;
  }
  if (!ApplySettings(App().arguments)) return 2;
  KeepRecentLog();
#ifdef RELEASE
  LogWarning("Compiled with RELEASE directive!");
#endif
  if (Prefs().GetInt(ENABLE_LOG_FILE_KEY) == 1) InitializeLogging();
  FirstFiles files;
  return RunClient("Vornhelm", Start, [&] { files.Read(); });
}
