#pragma once
#include <functional>
#include <map>
#include <string>
#include <vector>

#include "engine/base/Random.h"
#include "engine/base/Task.h"
#include "engine/render/Picture.h"
#include "engine/ui/Client.h"
#include "engine/ui/driver/DriveScript.h"
#include "engine/ui/driver/SeenObjects.h"

/// A test that scripts can call with `check` and its name. It gets the other words of the command, and gives what is wrong.
using DriveCheck = std::function<std::string(const std::vector<std::string>& words)>;
std::map<std::string, DriveCheck>& DriveChecks();

/// Plays a script as a person would: it looks for visible things, and sends touches and keys. If something isn't there yet, it
/// waits for a few seconds.
class Driver : public Owner {
 public:
  Driver(Client& client, std::vector<DriveCommand> commands);

  /// Plays the script until its end, until `quit`, or until a command fails.
  Task<> Run();
  /// Which command has failed, where it stands, and what was there instead. Empty if none has.
  std::string Failure() const;
  /// The command that is being carried out.
  std::string Command() const { return m_begun > 0 ? m_commands[m_begun - 1].text : ""; }
  /// Whether it needs a picture of this frame.
  bool WantsPicture() const { return m_wantsPicture; }

 private:
  static constexpr double patience = 5;  // in seconds: so long it waits for something
  /// Tries something, and gives what is wrong, or an empty text if it has worked.
  using Attempt = std::function<std::string()>;
  Task<> Do(DriveCommand command);
  Task<> Insist(Attempt attempt, double seconds);
  Task<> Wait(std::string name, double seconds);
  Task<> Pause(double seconds);
  Task<> Tap(std::string name, double seconds = patience);
  Task<> TryToTap(std::string name);
  Task<> TapAt(Vec2 point);
  Task<> TapUntil(std::string wanted, double seconds, std::vector<std::string> names);
  Task<> Drag(std::string from, std::string to);
  Task<> DragAlong(Vec2 from, Vec2 to);
  Task<> Type(std::string name, std::string text);
  Task<> Back() { return PressKeys({KeyCode::Escape}); }
  /// Presses all these keys together.
  Task<> PressKeys(std::vector<KeyCode> keys);
  Task<> DoRandomly(int steps, int seed);
  Task<> SavePicture(std::string file);
  Task<> Check(std::string name, std::vector<std::string> words);
  Task<> UntilDelivered();

  /// Finds the object with this name, of which there must be only one. It isn't hit while it moves.
  std::string Aim(const std::string& name, SeenObject& target);
  std::string AimAtReceiver(const std::string& name, SeenObject& target);
  Vec2 RandomPoint(Random& random);
  void KeepPicture();

  Client& m_client;
  std::vector<DriveCommand> m_commands;
  size_t m_begun = 0;
  std::string m_failure;
  Area m_lastSeen;  // where the object was in the last frame
  bool m_wantsPicture = false;
  Task<Picture> m_picture;
};
