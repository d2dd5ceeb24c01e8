#pragma once
#include <functional>
#include <string>
#include <vector>

#include "game/base/Injector.h"

/// What screens show in the gallery and in tests: fills the models that it reads, and stands in for the services that it asks.
class SampleData {
 public:
  explicit SampleData(Injector& injector) : m_injector(injector) {}
  bool isAlone = true;  // else there are others, and the player must stay as they want it
  /// What is bound already, as a screen's model; one that the sample menu lacks is made here.
  template <class T> T& Get() {
    if constexpr (std::is_default_constructible_v<T>)
      if (!Has<T>()) return Add<T>();
    return *m_injector.Get<T>();
  }
  template <class T> bool Has() const { return bool(m_injector.TryGet<T>()); }
  /// Makes a stand-in and binds it under its class and its Interfaces, for as long as the sample lives.
  template <class T, class... A> T& Add(A&&... arguments) {
    Owned<T> made = Make<T>(std::forward<A>(arguments)...);
    T& added = *made;
    m_injector.Bind(&added);
    if constexpr (Described<T>) m_injector.Inject(added);
    m_owned.push_back(std::move(made));
    return added;
  }
  /// For what the screen can do without.
  template <class T> void AddNone() { m_injector.BindAs<T>(nullptr); }

 private:
  Injector& m_injector;
  std::vector<Owned<Owner>> m_owned;
};

/// In a `_sample.cpp`, which players' clients leave out: `const ScreenSamples friends{{"FriendScreen", SampleFriendList}, …};`
struct ScreenSamples {
  using Fill = std::function<void(SampleData&)>;
  ScreenSamples(std::initializer_list<std::pair<std::string, Fill>> samples);
};
/// Does nothing where it has no sample.
void FillSample(std::string_view address, SampleData& data);

/// A screen, popup, window or tab as its folder registers it; see RegisterScreen().
struct RegisteredScreen {
  std::string address;
  bool isTop = false;                     // the menu's root hosts it
  std::vector<const ClassInfo*> classes;  // the screen's own, then those of its parts
  bool wasOpened = false;                 // in this run
  /// What its template doesn't set: its class on its root, and the references of its classes ("UIOptionsPopup.title").
  /// Those of Screen itself may stay open.
  std::vector<std::string> Unset(Object& screen) const;
};

/// In the order of registration.
std::vector<RegisteredScreen>& RegisteredScreens();
/// Of all that the menu's root hosts.
std::vector<std::string> TopScreens();
/// Takes the place of an earlier one with that address.
void AddScreen(RegisteredScreen screen);
const RegisteredScreen* FindScreen(std::string_view address);
/// For scripts: the registered screens that nobody has opened in this run, but for those that they name.
std::string UnopenedScreens(const std::vector<std::string>& others);
