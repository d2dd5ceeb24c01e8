#pragma once
#include <string>
#include <vector>

#include "engine/animation/Clip.h"
#include "engine/objects/Class.h"

/// A way from one state to another: taken when all its conditions hold.
struct MachineWay {
  struct Condition {
    int parameter;
    bool value;  // a number counts as yes when it isn't 0
  };
  int target = 0;
  float blend = 0;  // seconds
  float at = 0;     // not before this share of the clip is over; 1 is its end
  std::vector<Condition> conditions;
};

/// A StateHook that a state brings along, and its members.
struct MachineHook {
  const ClassInfo* info;
  std::vector<Setter> members;
};

struct MachineState {
  std::string name;
  std::string clipName;  // an animator's own clip of that name is played instead
  Asset<Clip> clip;      // may be none
  float speed = 1;
  int speedParameter = -1;  // multiplied with the speed
  int timeParameter = -1;   // its value is the share of the clip that shows, instead of time
  std::vector<MachineHook> hooks;
  std::vector<MachineWay> ways;
};

/// Runs beside the others; what its clips move stands over the layers before it.
struct MachineLayer {
  std::string name;
  std::vector<MachineState> states;  // the first is where it starts
  std::vector<MachineWay> anywhere;  // from every state but their target

  int Find(std::string_view state) const;
};

/// States with their clips and hooks, and what leads from one to the other. An asset: an entry `machine Name` of a
/// template, or a ".machine" file.
struct Machine {
  struct Parameter {
    std::string name;
    float value;  // at the start
  };
  std::string name;
  std::vector<Parameter> parameters;
  std::vector<MachineLayer> layers;

  int FindParameter(std::string_view parameter) const;
  /// One state for each clip.
  static Asset<Machine> Of(const std::vector<Asset<Clip>>& clips);
};
