#pragma once
#include <string>
#include <vector>

#include "engine/animation/Clip.h"
#include "engine/objects/Class.h"

/// Leads from one state to another as soon as all its conditions are true.
struct MachineWay {
  struct Condition {
    int parameter;
    bool value;  // what the parameter must be; every number but 0 counts as true
  };
  int target = 0;
  float blend = 0;  // seconds that the transition takes
  float at = 0;     // it can't begin before this share of the clip has been played; 1 is the end
  std::vector<Condition> conditions;
};

/// The class and the members of a StateHook that a state has.
struct MachineHook {
  const ClassInfo* info;
  std::vector<Setter> members;
};

struct MachineState {
  std::string name;
  std::string clipName;  // if the Animator has a clip with this name, that is played instead of `clip`
  Asset<Clip> clip;      // may be empty
  float speed = 1;
  int speedParameter = -1;  // a parameter by which the speed is multiplied
  int timeParameter = -1;   // a parameter that says, instead of time, which share of the clip shows
  std::vector<MachineHook> hooks;
  std::vector<MachineWay> ways;
};

/// States that are played at the same time as those of other layers. If two layers move the same member, the later one counts.
struct MachineLayer {
  std::string name;
  std::vector<MachineState> states;  // the first is where it starts
  std::vector<MachineWay> anywhere;  // ways that can begin in any state but their target

  int Find(std::string_view state) const;
};

/// States with their clips and hooks, and what leads from one to the other. An asset: an entry `machine Name` of a
/// template, or a ".machine" file.
struct Machine {
  struct Parameter {
    std::string name;
    float value;  // the first one
  };
  std::string name;
  std::vector<Parameter> parameters;
  std::vector<MachineLayer> layers;

  int FindParameter(std::string_view parameter) const;
  /// Makes a machine with a state for each clip.
  static Asset<Machine> Of(const std::vector<Asset<Clip>>& clips);
};
