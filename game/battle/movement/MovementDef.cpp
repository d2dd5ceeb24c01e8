#include "game/battle/movement/MovementDef.h"

#include <map>

#include "engine/assets/AssetStore.h"
#include "engine/base/Json.h"
#include "engine/base/Log.h"

namespace {
constexpr const char* folder = "EntityMovementDefs/";

struct MovementTexts {
  std::string curveZ = "0=0 1=1", curveY;
  DESCRIBE(MovementTexts, Nothing, FIELDS(curveZ, curveY))
};

Curve ReadCurve(const std::string& text) {
  Curve curve;
  std::string mistake = FromText(text, curve);
  if (!mistake.empty()) throw std::runtime_error(text + ": " + mistake);
  return curve;
}

MovementDef ReadMovement(const AssetFile& file) {
  ParsedJson parsed = ParseJson(file.bytes, {.comments = true});
  if (!parsed) throw std::runtime_error(parsed.failure);
  MovementTexts texts;
  ReadJson(parsed.json, texts).ThrowIfAny();
  return {ReadCurve(texts.curveZ), ReadCurve(texts.curveY)};
}
}  // namespace

const MovementDef& GetMovementDef(const std::string& name) {
  static std::map<std::string, Asset<MovementDef>> loaded;
  Asset<MovementDef>& movement = loaded[name];
  if (!movement && Assets().Knows<MovementDef>(folder + name)) movement = Assets().Now<MovementDef>(folder + name);
  if (!movement) {
    LogWarning("Entity movement could not be found. Loading the default one.");
    movement = Assets().Now<MovementDef>(std::string(folder) + "Melee_Standard");
  }
  return *movement;
}

void RegisterMovementDefs() {
  Assets().AddSimpleLoader<MovementDef, MovementDef>(
      {"json"}, ReadMovement, [](MovementDef movement) { return std::make_shared<MovementDef>(std::move(movement)); });
}
