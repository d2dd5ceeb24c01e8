#pragma once
#include <string>

/// What a stand-in would send to a service: a line each in "sent/NAME.txt" of the user's data folder, where anybody can read it.
/// Writes nothing once the player has opted out, which holds for this device for good.
class SentFile {
 public:
  explicit SentFile(std::string name) : m_name(std::move(name)) {}
  void Add(const std::string& line) const;
  void OptOut() const;

 private:
  std::string m_name;
};
