#pragma once
#include "engine/objects/TemplateData.h"
#include "engine/testing/Testing.h"
#include "engine/ui/Client.h"
#include "game/ui/framework/registry/SampleMenu.h"
#include "game/unused/classes.h"

/// Tries templates with this folder's components, on a canvas or in the world.
struct UnusedTest : testing::Test {
  Client client;
  World& world = client.world;
  Ref<Object> root;

  UnusedTest() {
    SampleMenu::Prepare();
    [[maybe_unused]] static const bool known = (RegisterUnused(), true);
  }
  Ref<Object> Make(const std::string& text) { return root = world.Instantiate(ReadTemplate(text)); }
  void MakeOnCanvas(const std::string& text) {
    Make("Canvas Root  reference=0,0\n" + text);
    Frames(2);
  }
  void Frames(int count, double seconds = 0.02) {
    for (int i = 0; i < count; i++) world.Frame(seconds);
  }
  Object& At(const std::string& name) { return *root->Find(name); }
  void Tap(Vec2 point) {
    client.input.Press(point);
    client.input.Release(point);
    Frames(3);
  }
};
