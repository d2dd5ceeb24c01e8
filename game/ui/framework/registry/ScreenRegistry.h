#pragma once
#include <functional>
#include <string>
#include <vector>

#include "game/base/Injector.h"

/// Prepares the data that a screen shows in the gallery and in tests. It fills the models that the screen reads, and replaces the
/// services that it uses.
class SampleData {
 public:
  explicit SampleData(Injector& injector) : m_injector(injector) {}
  bool isAlone = true;  // whether this is the only screen; otherwise it must not change the player
  /// Gives an object that is already bound, for example a screen's model. If the sample menu has none, it is made here.
  template <class T> T& Get() {
    if constexpr (std::is_default_constructible_v<T>)
      if (!Has<T>()) return Add<T>();
    return *m_injector.Get<T>();
  }
  template <class T> bool Has() const { return bool(m_injector.TryGet<T>()); }
  /// Makes an object that replaces a service, and binds it under its class and its Interfaces. It lives as long as this.
  template <class T, class... A> T& Add(A&&... arguments) {
    Owned<T> made = Make<T>(std::forward<A>(arguments)...);
    T& added = *made;
    m_injector.Bind(&added);
    if constexpr (Described<T>) m_injector.Inject(added);
    m_owned.push_back(std::move(made));
    return added;
  }
  /// Binds nothing, for a service that the screen doesn't really need.
  template <class T> void AddNone() { m_injector.BindAs<T>(nullptr); }

 private:
  Injector& m_injector;
  std::vector<Owned<Owner>> m_owned;
};

/// Connects screens with their sample data. This belongs in a `_sample.cpp`, which the players' client doesn't contain: `const
/// ScreenSamples friends{{"FriendScreen", SampleFriendList}, …};`
struct ScreenSamples {
  using Fill = std::function<void(SampleData&)>;
  ScreenSamples(std::initializer_list<std::pair<std::string, Fill>> samples);
};
/// Does nothing if the screen has no sample.
void FillSample(std::string_view address, SampleData& data);

/// A screen, popup, window or tab that RegisterScreen() has added.
struct RegisteredScreen {
  std::string address;
  bool isTop = false;                     // whether it opens in the menu's root
  std::vector<const ClassInfo*> classes;  // the screen's own class is the first
  bool wasOpened = false;                 // whether it was opened in this run
  /// Lists what its template has forgotten: the screen's class on the root, and references like "UIOptionsPopup.title".
  /// References of the class Screen may be missing.
  std::vector<std::string> Unset(Object& screen) const;
};

/// The first one registered is the first.
std::vector<RegisteredScreen>& RegisteredScreens();
/// Gives the addresses of all screens that open in the menu's root.
std::vector<std::string> TopScreens();
/// Replaces a screen with the same address.
void AddScreen(RegisteredScreen screen);
const RegisteredScreen* FindScreen(std::string_view address);
/// For scripts: lists the screens that weren't opened in this run, without those in `others`.
std::string UnopenedScreens(const std::vector<std::string>& others);
