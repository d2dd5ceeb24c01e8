#include "game/ui/framework/registry/SampleMenu.h"

#include "engine/assets/Content.h"
#include "engine/audio/Sound.h"
#include "engine/base/Threads.h"
#include "engine/objects/Classes.h"
#include "engine/objects/TemplateData.h"
#include "engine/objects/World.h"
#include "engine/render/Loaders.h"
#include "game/base/classes.h"
#include "game/data/LocalizationManager.h"
#include "game/data/classes.h"
#include "game/ui/framework/classes.h"

void SampleMenu::Prepare() {
  static bool isPrepared = false;
  if (std::exchange(isPrepared, true)) return;
  RegisterBaseClasses();
  RegisterDataClasses();
  RegisterUiFramework();
  RegisterClasses<SampleInstaller>();
  if (!Assets().Knows<TemplateData>("SampleMenu")) {  // a client has already loaded all this
    RegisterRenderLoaders();
    RegisterTemplateLoaders();
    AddPictures(1);
    AddContent();
  }
  AddSounds();
  if (LocalizationManager::Instance().CurLanguage()) return;  // then the texts are loaded, too
  for (const Asset<TextFile>& texts : Assets().AllNow<TextFile>("texts/EN/"))
    LocalizationManager::Instance().LoadLocalizedText(*texts);
}

void SampleInstaller::InjectAll(Injector& injector) {
  m_samples = std::make_unique<SampleData>(injector);
  m_samples->isAlone = false;
  for (const RegisteredScreen& screen : RegisteredScreens()) try {
      FillSample(screen.address, *m_samples);
    } catch (const InjectorException&) {  // only matters when somebody opens this screen
    }
}

void SampleMenu::ProvideContext() {
  if (ProjectContext::Exists()) return;
  CatalogueEntry own = *Assets().catalogue.Find("SampleProjectContext", {"template"});
  own.address = "ProjectContext";
  Assets().catalogue.Add(own);
}

SampleMenu::SampleMenu(const std::string& menu) {
  Prepare();
  ProvideContext();
  m_menu = TheWorld().Instantiate(Assets().Now<TemplateData>(menu), nullptr, [](Object& copy) {
    SceneContext& context = *copy.Below<SceneContext>(true);
    context.AddInstaller(context.object->Add<SampleInstaller>());
  });
}

SampleMenu::~SampleMenu() {
  if (m_menu) TheWorld().Destroy(m_menu);
}

Injector& SampleMenu::injector() const { return m_menu->Below<SceneContext>()->injector(); }

Task<Ref<IScreen>> SampleMenu::Open(std::string address) {
  m_sample = std::make_unique<SampleData>(injector());
  FillSample(address, *m_sample);
  return popups().OpenPopup(address);
}

Object& SampleMenu::Show(std::string address) {
  Task<Ref<IScreen>> opening = Open(address);
  for (int i = 0; i < 100 && !opening.Done(); i++) {
    WaitForWorkers();
    TheWorld().Frame(0.05);
  }
  Object* screen = opening.Succeeded() ? TheWorld().Named(address) : nullptr;
  if (!screen) throw std::runtime_error("the screen \"" + address + "\" doesn't open");
  return *screen;
}

Task<> SampleMenu::CloseAll() { return popups().CloseAllPopups(); }
