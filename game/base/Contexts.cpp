#include "game/base/Contexts.h"

#include "engine/objects/TemplateData.h"
#include "engine/objects/World.h"

void InstallerBase::BindAll(Injector& injector) {
  for (Provided& provided : m_provided) provided.bind(injector);
}
void InstallerBase::InjectAll(Injector& injector) {
  for (Provided& provided : m_provided) provided.inject(injector);
}

void Context::RunInstallers() {
  for (auto& installer : Installers) installer->CreateAll();
  for (auto& installer : Installers) installer->BindAll(injector());
  for (auto& installer : Installers) installer->InjectAll(injector());
  for (auto& installer : Installers) installer->InitializeAll(injector());
}

namespace {
Ref<ProjectContext> s_projectContext;
}

bool ProjectContext::Exists() { return bool(s_projectContext); }

ProjectContext& ProjectContext::Instance() {
  if (s_projectContext) return *s_projectContext;
  Template source = Assets().Now<TemplateData>("ProjectContext");
  if (!source) throw std::runtime_error("the template \"ProjectContext\" cannot be used: " + source.failure());
  Ref<Object> object = TheWorld().Instantiate(source);
  ProjectContext* context = object->Get<ProjectContext>();
  if (!context) throw std::runtime_error("the template \"ProjectContext\" has no ProjectContext on its root");
  if (std::exception_ptr failure = context->m_failure) {
    TheWorld().Destroy(object);
    std::rethrow_exception(failure);
  }
  TheWorld().SurviveScenes(*object);
  s_projectContext = context;
  return *context;
}

void ProjectContext::OnCreate() {
  CreateInjector("ProjectContext", nullptr);
  try {
    RunInstallers();
  } catch (...) {
    m_failure = std::current_exception();  // Instance() throws it
  }
}

void SceneContext::OnCreate() {
  try {
    CreateInjector("SceneContext:" + object->name, &ProjectContext::Instance().injector());
    RunInstallers();
    for (Object* root : world().SceneRoots()) injector().InjectAllComponents(*root);
  } catch (const std::exception& failure) {
    for (Object* root : world().SceneRoots()) root->SetActive(false);  // no object of the scene can work without its services
    throw WakeRefused(failure.what());
  }
}

void ObjectContext::OnCreate() {
  try {
    CreateInjector("ObjectContext:" + object->name, m_parentInjector.Get());
    RunInstallers();
    injector().InjectAllComponents(*object, this);
  } catch (const std::exception& failure) {
    throw WakeRefused(failure.what());
  }
}
