#pragma once
#include "game/base/Injector.h"

/// Creates services, owns them and binds them. A context runs each pass over all its installers before the next.
/// Wakes before its context, so that its own OnCreate may prepare.
class InstallerBase : public Component {
 public:
  static constexpr int order = -300;
  virtual void CreateAll() {}
  /// Those that were provided. An installer that overrides one of these two calls it as well.
  virtual void BindAll(Injector& injector);
  virtual void InjectAll(Injector& injector);
  virtual void InitializeAll() {}

 protected:
  /// In CreateAll(): a service of each class, made without arguments, bound under the class and its Interfaces, with its
  /// injected members filled. They live as long as the installer.
  template <class... Services> void Provide() { (Keep(Make<Services>()), ...); }

 private:
  struct Provided {
    Owned<Owner> service;
    std::function<void(Injector&)> bind, inject;
  };
  template <class S> void Keep(Owned<S> service) {
    S* made = service.Get();
    auto bind = [made](Injector& injector) { injector.Bind(made); };
    auto inject = [made]([[maybe_unused]] Injector& injector) {
      if constexpr (requires { typename S::Self; })
        injector.Inject(*made);
      else
        (void)made;
    };
    m_provided.push_back({std::move(service), bind, inject});
  }
  std::vector<Provided> m_provided;
  COMPONENT(InstallerBase, Component)
};

/// Base of the three contexts: an injector, and the installers that fill it.
class Context : public Component {
 public:
  Injector& injector() const { return *m_injector; }
  /// Before it wakes: one more, after all others.
  void AddInstaller(InstallerBase& installer) { Installers.push_back(&installer); }

 protected:
  std::vector<Ref<InstallerBase>> Installers;

  void CreateInjector(const std::string& name, Injector* parent) { m_injector = Make<Injector>(name, parent); }
  void RunInstallers();

 private:
  Owned<Injector> m_injector;
  COMPONENT(Context, Component, FIELDS(Installers))
};

/// The services of the whole run. Made from the template "ProjectContext" when it is first asked for; survives all scenes.
class ProjectContext : public Context {
 public:
  /// Throws when the template or one of its services' bindings is missing.
  static ProjectContext& Instance();
  static bool Exists();

 protected:
  void OnCreate() override;

 private:
  std::exception_ptr m_failure;
  COMPONENT(ProjectContext, Context)
};

/// The services of one scene; fills all its components before any of them wakes. When one is missing, the scene stays asleep,
/// and its load fails with a message that names it.
class SceneContext : public Context {
 public:
  static constexpr int order = -200;

 protected:
  void OnCreate() override;
  COMPONENT(SceneContext, Context)
};

/// Gives one object's subtree services of its own, beside those of the injector that filled this component. Without all of them
/// the subtree stays asleep.
class ObjectContext : public Context {
 public:
  static constexpr int order = -100;

 protected:
  Ref<Injector> m_parentInjector;
  void OnCreate() override;
  COMPONENT(ObjectContext, Context, INJECTED(m_parentInjector))
};
