#pragma once
#include "engine/objects/Object.h"
#include "engine/ui/Label.h"
#include "game/contracts/IFriendsService.h"

/// The button that opens the friends' screen. Shows how many friends are online and how many requests wait, and glows while there
/// is an invitation.
class UISocialScreenButton : public Component {
 protected:
  void OnCreate() override;

 private:
  void Refresh();
  void Shine(bool on) { m_glowEffect->SetActive(on); }

  Ref<Object> m_glowEffect;
  Ref<Label> m_onlinePlayersCounterText;
  Ref<Object> m_requestsCounter;
  Ref<Label> m_requestsCounterText;
  Ref<IFriendsService> m_friendsService;
  COMPONENT(UISocialScreenButton, Component,
            FIELDS(m_glowEffect, m_onlinePlayersCounterText, m_requestsCounter, m_requestsCounterText) INJECTED(m_friendsService))
};
