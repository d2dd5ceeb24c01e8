#include "game/ui/menu/MenuControllersInstaller.h"

#include "game/ui/menu/HomeScreen/HomeScreenController.h"
#include "game/ui/menu/MessageInbox.h"
#include "game/ui/menu/ResidualChestsAutoOpener.h"

namespace {
/// All are bound before the first is filled, so that they may know each other.
template <class... Controllers> std::vector<Owned<Owner>> BindNew(Injector& injector) {
  std::vector<Owned<Owner>> made;
  auto bind = [&]<class C>(Owned<C> controller) {
    C* bound = controller.Get();
    injector.Bind(bound);
    made.push_back(std::move(controller));
    return bound;
  };
  std::tuple controllers{bind(Make<Controllers>())...};
  std::apply([&](auto*... each) { (injector.Inject(*each), ...); }, controllers);
  return made;
}
}  // namespace

void MenuControllersInstaller::BindAll(Injector& injector) {
  m_controllers = BindNew<HomeScreenController, ResidualChestsAutoOpener, MessageInbox>(injector);
}
