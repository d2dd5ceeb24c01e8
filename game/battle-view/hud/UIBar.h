#pragma once
#include <functional>

#include "engine/objects/Object.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"

/// Marks on a life bar what the last blow has taken. The mark then shrinks, after a heavy blow only after a moment.
class UIBarDamageMarker : public Component {
 public:
  /// Both are shares of the whole bar.
  void OnDamage(float before, float after);
  void Clear();

 protected:
  void OnUpdate(float seconds) override;

 private:
  Ref<Image> marker;
  float normalSpeed = 0.45f, burstSpeed = 1.5f;  // shares of the bar a second
  float burstThreshold = 0.2f, burstDelay = 0.3f;
  float m_goal = 0, m_speed = 0, m_delay = 0;
  bool m_isShowing = false;
  COMPONENT(UIBarDamageMarker, Component, FIELDS(marker, normalSpeed, burstSpeed, burstThreshold, burstDelay))
};

/// Shows an amount as a filled picture and as a number. It calls `source` in each frame.
class UIBar : public Component {
 public:
  struct Amount {
    float value = 0, max = 0;
    bool operator==(const Amount&) const = default;
  };
  void Init(std::function<Amount()> source);
  /// Shows the present amount at once, without marking a loss. Needed when another monster comes.
  void UpdateValues();

 protected:
  void OnCreate() override {
    m_damageMarker = object->Get<UIBarDamageMarker>();
    if (m_damageMarker) m_damageMarker->Clear();  // the marker may have been shown by Init(), which can be called before this
  }
  void OnUpdate(float) override;

 private:
  void ShowAmount(Amount amount);

  Ref<Image> barImage;
  Ref<Label> valueText;
  Ref<UIBarDamageMarker> m_damageMarker;  // null for most bars
  bool invertValue = false;               // whether it shows what is gone, and not what is left
  float leastShown = 0;                   // a share that is shown at least, unless the value is 0
  std::function<Amount()> m_source;
  Amount m_shown{-1, -1};
  float m_share = 0;
  COMPONENT(UIBar, Component, FIELDS(barImage, valueText, invertValue, leastShown))
};
