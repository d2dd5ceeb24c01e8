#pragma once
#include <string>

/// Writes what a stand-in would send to a service: a line each in "sent/NAME.txt", below the user's data folder. When the player
/// has opted out, nothing more is ever written on this device.
class SentFile {
 public:
  explicit SentFile(std::string name) : m_name(std::move(name)) {}
  void Add(const std::string& line) const;
  void OptOut() const;

 private:
  std::string m_name;
};
