#pragma once
#include "game/battle/monster/MonsterController.h"

namespace Buffs {
/// Grows by a level with each use, up to the definition's most; 0 is no limit.
class LevelBuff : public BuffControllerBase {
 public:
  void OnCreate() override { BuffLevel = std::max(BuffLevel, 1); }  // who comes late is told a higher one
  void OnRefresh() override {
    if (mDef->maxBufflevel == 0 || BuffLevel < mDef->maxBufflevel) BuffLevel++;
  }
};

/// Loses a level each time that its time is up, and ends with the last one. Clients reckon alike, and hear the level with each
/// change: cast again at the last moment, it might have grown on one side and faded first on the other.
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
  /// Server.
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
  std::optional<int> m_toldLevel;  // for the restart that is due
};
}  // namespace Buffs
