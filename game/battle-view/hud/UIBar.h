#pragma once
#include <functional>

#include "engine/objects/Object.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"

/// Behind a life bar: what the last blow took, which runs out after it. After a heavy one it waits a moment first.
class UIBarDamageMarker : public Component {
 public:
  /// Shares of the bar.
  void OnDamage(float before, float after);
  void Clear();

 protected:
  void OnUpdate(float seconds) override;

 private:
  Ref<Image> marker;
  float normalSpeed = 0.45f, burstSpeed = 1.5f;  // shares a second
  float burstThreshold = 0.2f, burstDelay = 0.3f;
  float m_goal = 0, m_speed = 0, m_delay = 0;
  bool m_isShowing = false;
  COMPONENT(UIBarDamageMarker, Component, FIELDS(marker, normalSpeed, burstSpeed, burstThreshold, burstDelay))
};

/// Shows how much there is of something, as a filled picture and in numbers. It asks for it in each frame.
class UIBar : public Component {
 public:
  struct Amount {
    float value = 0, max = 0;
    bool operator==(const Amount&) const = default;
  };
  void Init(std::function<Amount()> source);
  /// As it is now, without a show: for another monster.
  void UpdateValues();

 protected:
  void OnCreate() override {
    m_damageMarker = object->Get<UIBarDamageMarker>();
    if (m_damageMarker) m_damageMarker->Clear();  // Init() may have come before
  }
  void OnUpdate(float) override;

 private:
  void ShowAmount(Amount amount);

  Ref<Image> barImage;
  Ref<Label> valueText;
  Ref<UIBarDamageMarker> m_damageMarker;  // beside it; most have none
  bool invertValue = false;               // what has passed, not what is left
  float leastShown = 0;                   // share that shows of whatever isn't 0
  std::function<Amount()> m_source;
  Amount m_shown{-1, -1};
  float m_share = 0;
  COMPONENT(UIBar, Component, FIELDS(barImage, valueText, invertValue, leastShown))
};
