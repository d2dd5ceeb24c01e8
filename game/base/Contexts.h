#pragma once
#include "game/base/Injector.h"

/// Creates services, owns them, and binds them in its context's injector. The context calls CreateAll() of all its installers,
/// then BindAll() of all, and so on. An installer's OnCreate() runs before that of its context, so it may prepare something.
class InstallerBase : public Component {
 public:
  static constexpr int order = -300;
  /// Ends the service that was made last first, as it may use the others until then.
  ~InstallerBase() override {
    while (!m_provided.empty()) m_provided.pop_back();
  }
  virtual void CreateAll() {}
  /// Binds what Provide() has made. An installer that overrides BindAll() or InjectAll() must call the base's, too.
  virtual void BindAll(Injector& injector);
  virtual void InjectAll(Injector& injector);
  virtual void InitializeAll(Injector&) {}

 protected:
  /// Makes a service of each class. Call this in CreateAll(). Each service is bound under its class and its Interfaces, gets its
  /// injected members, and lives as long as the installer.
  template <class... Services> void Provide() { (Keep(Make<Services>()), ...); }
  /// Does the same with a service that has been made already.
  template <class S> S& Keep(Owned<S> service) {
    S* made = service.Get();
    auto bind = [made](Injector& injector) { injector.Bind(made); };
    auto inject = [made]([[maybe_unused]] Injector& injector) {
      if constexpr (requires { typename S::Self; })
        injector.Inject(*made);
      else
        (void)made;
    };
    m_provided.push_back({std::move(service), bind, inject});
    return *made;
  }

 private:
  struct Provided {
    Owned<Owner> service;
    std::function<void(Injector&)> bind, inject;
  };
  std::vector<Provided> m_provided;
  COMPONENT(InstallerBase, Component)
};

/// Base of the three contexts: an injector, and the installers that fill it.
class Context : public Component {
 public:
  Injector& injector() const { return *m_injector; }
  /// Adds an installer after all others. Call this before the context's OnCreate().
  void AddInstaller(InstallerBase& installer) { Installers.push_back(&installer); }

 protected:
  std::vector<Ref<InstallerBase>> Installers;

  void CreateInjector(const std::string& name, Injector* parent) { m_injector = Make<Injector>(name, parent); }
  void RunInstallers();

 private:
  Owned<Injector> m_injector;
  COMPONENT(Context, Component, FIELDS(Installers))
};

/// Holds the services of the whole run. It is made from the template "ProjectContext" when it is first needed, and survives all
/// scenes.
class ProjectContext : public Context {
 public:
  /// Throws if the template or something that a service needs is missing.
  static ProjectContext& Instance();
  static bool Exists();
  /// Gives a service of the whole run to what no context injects. Null if there is none, as in a battle without the game.
  template <class T> static Ref<T> Find() { return Exists() ? Instance().injector().TryGet<T>() : Ref<T>(); }

 protected:
  void OnCreate() override;

 private:
  std::exception_ptr m_failure;
  COMPONENT(ProjectContext, Context)
};

/// Holds the services of one scene, and injects them into all its components before their OnCreate(). If one is missing, the
/// scene stays inactive, and loading it fails with a message that names the service.
class SceneContext : public Context {
 public:
  static constexpr int order = -200;

 protected:
  void OnCreate() override;
  COMPONENT(SceneContext, Context)
};

/// Gives an object and all below it services of their own, in addition to those of the scene. If one is missing, these objects
/// stay inactive.
class ObjectContext : public Context {
 public:
  static constexpr int order = -100;

 protected:
  Ref<Injector> m_parentInjector;
  void OnCreate() override;
  COMPONENT(ObjectContext, Context, INJECTED(m_parentInjector))
};
