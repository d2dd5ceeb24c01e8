#pragma once
// What tells the time in a battle, and whether the line is good.
#include "engine/animation/ClipPlayer.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/battle/Battle.h"

/// How long the battle still waits for somebody.
class UIWaitingForPlayersCountdown : public Component {
 public:
  void Initialize(float seconds) { m_timeLeft = seconds, m_secondsShown = -1; }

 protected:
  void OnUpdate(float seconds) override;

 private:
  Ref<Label> text;
  std::string key = "waiting_for_players";  // of a text with a hole for the seconds
  float m_timeLeft = 0;
  int m_secondsShown = -1;
  COMPONENT(UIWaitingForPlayersCountdown, Component, FIELDS(text, key))
};

/// Three, two, one: its clip follows the battle's own time.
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

/// What is left of the fight. Red in its last quarter; its last ten seconds can be heard.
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

/// Shows while the connection is unreliable, and as soon as the arena has fallen silent.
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
  float m_lastTime = 0;  // of the battle
  float m_silence = 0;   // seconds
  COMPONENT(UIConnectionIcon, Component)
};
