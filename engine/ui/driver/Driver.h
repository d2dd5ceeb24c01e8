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

/// What a program can tell of itself, by name: each gets the other words of `check`, and gives what is wrong.
using DriveCheck = std::function<std::string(const std::vector<std::string>& words)>;
std::map<std::string, DriveCheck>& DriveChecks();

/// Plays a script as a person would: it sees what shows, and sends real presses and keys. What isn't ready yet gets a few
/// seconds, as a person would wait too.
class Driver : public Owner {
 public:
  Driver(Client& client, std::vector<DriveCommand> commands);

  /// Done after `quit`, the last command, or the first one that failed.
  Task<> Run();
  /// At the end: what failed, with its place and what was there instead; empty if all was done.
  std::string Failure() const;
  /// The command under way, as it stands in the script.
  std::string Command() const { return m_begun > 0 ? m_commands[m_begun - 1].text : ""; }
  /// Of this frame.
  bool WantsPicture() const { return m_wantsPicture; }

 private:
  static constexpr double patience = 5;  // seconds
  /// Gives what is wrong, or an empty text when it worked.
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
  /// All at once.
  Task<> PressKeys(std::vector<KeyCode> keys);
  Task<> DoRandomly(int steps, int seed);
  Task<> SavePicture(std::string file);
  Task<> Check(std::string name, std::vector<std::string> words);
  Task<> UntilDelivered();

  /// The middle of the one object of that name; waits until it rests.
  std::string Aim(const std::string& name, SeenObject& target);
  std::string AimAtReceiver(const std::string& name, SeenObject& target);
  Vec2 RandomPoint(Random& random);
  void KeepPicture();

  Client& m_client;
  std::vector<DriveCommand> m_commands;
  size_t m_begun = 0;
  std::string m_failure;
  Area m_lastSeen;  // of what is being aimed at
  bool m_wantsPicture = false;
  Task<Picture> m_picture;
};
