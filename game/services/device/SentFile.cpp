#include "game/services/device/SentFile.h"

#include <fstream>

#include "engine/base/Dates.h"
#include "engine/device/Files.h"
#include "engine/device/Prefs.h"

namespace {
std::string OptedOutKey(const std::string& name) { return "DeviceOptedOutOf_" + name; }
}  // namespace

void SentFile::Add(const std::string& line) const {
  if (Prefs().GetInt(OptedOutKey(m_name)) == 1) return;
  const Folder& data = Files().data;
  std::string file = "sent/" + m_name + ".txt";
  if (!data.Has(file)) data.Write(file, "");  // creates the file in such a way that only the user can read it
  std::ofstream(data.Path(file), std::ios::app) << Clock().Now().CompactText() << ' ' << line << '\n';
}

void SentFile::OptOut() const { Prefs().Set(OptedOutKey(m_name), 1); }
