#pragma once
#include "game/battle/monster/MonsterController.h"

namespace Buffs {
/// Gains a level each time it is cast, up to the definition's maximum. 0 means that there is none.
class LevelBuff : public BuffControllerBase {
 public:
  void OnCreate() override { BuffLevel = std::max(BuffLevel, 1); }  // a client that comes late already knows a higher level
  void OnRefresh() override {
    if (mDef->maxBufflevel == 0 || BuffLevel < mDef->maxBufflevel) BuffLevel++;
  }
};

/// Loses a level each time its time is up, and ends after the last one. Clients do the same, but the server also tells them each
/// new level: if it is cast again at the last moment, one side might lose a level before the new one is added, and the other side
/// after it.
class FadingBuff : public LevelBuff {
 public:
  void OnRefresh() override {
    LevelBuff::OnRefresh();
    if (Decides())
      TellLevel();
    else
      BuffLevel = std::exchange(m_toldLevel, {}).value_or(BuffLevel);
  }
  bool ShouldExpire() override {
    if (BuffLevel <= 1) return true;
    SetLevel(BuffLevel - 1);
    if (Decides()) TellLevel();
    return false;
  }
  void ReceiveMessage(ByteReader& reader) override {
    int level = reader.Read<int>();
    if (ShouldBeRestarted())
      m_toldLevel = level;
    else if (level != BuffLevel)
      SetLevel(level);
  }

 protected:
  virtual float LifetimeOfLevel() const { return mDef->lifeTimeInSecs; }
  /// Server: sends the present level to clients.
  virtual void TellLevel() {
    ByteWriter message;
    message.Write(BuffLevel);
    SendPayload(message.Take());
  }

 private:
  void SetLevel(int level) {
    BuffLevel = level;
    SetLifetime(LifetimeOfLevel());
    mMonster->BuffLevelCustomUpdatedEvent(*this);
  }
  std::optional<int> m_toldLevel;  // a level that came from the server, for the restart that is due
};
}  // namespace Buffs
