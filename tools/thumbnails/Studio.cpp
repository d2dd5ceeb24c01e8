#include "tools/thumbnails/Studio.h"

#include <fstream>

#include "engine/animation/Animation.h"
#include "engine/device/Files.h"
#include "game/figures/classes.h"
#include "game/figures/monsters/classes.h"

static constexpr float fieldOfView = 8;

Studio::Studio(const std::filesystem::path& out, const char* list)
    : camera(client.world.Create("Camera")->Add<Camera>()), m_out(out), m_listPath(out / list) {
  RegisterAnimation();
  RegisterFigureClasses();
  RegisterMonsterFigures();
  camera.SetEnabled(false);
  camera.fieldOfView = fieldOfView;
}

Studio::~Studio() { WriteFile(m_listPath, m_list); }

float Studio::DistanceFor(float reach) { return reach / 2 / std::tan(glm::radians(fieldOfView) / 2); }

Picture Studio::Draw(IVec2 size) {
  auto target = std::make_shared<RenderTexture>(size, true, "thumbnail", 4);
  camera.SetTarget(target);
  camera.Render();
  return Await(target->ReadBack());
}

void Studio::Keep(const std::string& name, const Picture& picture) {
  std::ofstream(m_out / (name + ".png"), std::ios::binary) << WritePng(picture);
  std::string size = std::to_string(picture.width) + "," + std::to_string(picture.height);
  m_list += "png thumbnails/" + name + " " + name + ".png\n";
  m_list += "sprite " + name + " - part=thumbnails/" + name + ",0,0," + size + ",0,0," + size + ",0,0,0,0,0.5,0.5,100,15\n";
}
