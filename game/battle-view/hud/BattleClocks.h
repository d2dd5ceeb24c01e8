#pragma once
// The clocks of a battle, and the sign for a bad connection.
#include "engine/animation/ClipPlayer.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/battle/Battle.h"

/// Says for how many seconds the battle still waits for a player.
class UIWaitingForPlayersCountdown : public Component {
 public:
  void Initialize(float seconds) { m_timeLeft = seconds, m_secondsShown = -1; }

 protected:
  void OnUpdate(float seconds) override;

 private:
  Ref<Label> text;
  std::string key = "waiting_for_players";  // the key of a text with a place for the seconds
  float m_timeLeft = 0;
  int m_secondsShown = -1;
  COMPONENT(UIWaitingForPlayersCountdown, Component, FIELDS(text, key))
};

/// Counts from three to one. Its clip follows the battle's own time.
class UICountdown : public Component {
 public:
  using Required = Neighbours<ClipPlayer>;
  void Initialize(Battle& battle) { m_battle = &battle; }

 protected:
  void OnUpdate(float) override;

 private:
  Ref<Battle> m_battle;
  int m_step = -1;
  COMPONENT(UICountdown, Component)
};

/// Shows how much time is left. It is red in the last quarter, and ticks in the last ten seconds.
class UIBattleTimer : public Component {
 public:
  void Initialize(Battle& battle) { m_battle = &battle; }

 protected:
  void OnUpdate(float) override;

 private:
  Ref<Label> text;
  Ref<Battle> m_battle;
  int m_secondsShown = -1;
  COMPONENT(UIBattleTimer, Component, FIELDS(text))
};

/// Appears while the connection is unreliable, or if nothing has come from the server for a while.
class UIConnectionIcon : public Component {
 public:
  using Required = Neighbours<CanvasGroup>;
  void Initialize(Battle& battle) { m_battle = &battle; }

 protected:
  void OnCreate() override;
  void OnUpdate(float seconds) override;

 private:
  Ref<Battle> m_battle;
  bool m_isUnreliable = false;
  float m_lastTime = 0;  // the battle's time in the last frame
  float m_silence = 0;   // seconds for which that time has stood still
  COMPONENT(UIConnectionIcon, Component)
};
