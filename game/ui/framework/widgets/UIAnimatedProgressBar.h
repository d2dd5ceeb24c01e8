#pragma once
#include <optional>

#include "engine/ui/Label.h"
#include "engine/ui/controls/Slider.h"

/// A bar for experience or candy. It ticks while it grows, and looks different when it is full.
class UIAnimatedProgressBar : public Component {
 public:
  using Required = Neighbours<Slider>;
  static constexpr bool single = true;

  void Initialize(int value, int max, bool enableTickSound, bool enableCompletionSound);
  /// Shows a text instead of the numbers. An empty text shows the numbers again.
  void SetText(std::string text);
  /// Lets the bar grow by `amount` after a delay. Does nothing if the bar is already moving. The bar is switched on, and waits
  /// while it is switched off.
  void AddValue(int amount, float time, float delay);
  void ShowLevelIcon() { SetLevelIcon(true); }
  void HideLevelIcon() { SetLevelIcon(false); }
  /// Shows or hides everything on the bar. It is hidden if the bar is locked.
  void ShowIcons() { SetGraphics(true); }
  void HideIcons() { SetGraphics(false); }

  float value() const { return m_curValue; }

 protected:
  void OnCreate() override;
  void OnUpdate(float seconds) override;

 private:
  struct Fill {
    float from, amount, seconds, delay;
    float passed = 0;
    float nextTick = 0;
  };
  void Move(float seconds);
  void Refresh();
  void SetLevelIcon(bool shown);
  void SetGraphics(bool shown);

  Ref<Image> m_bar;
  Asset<Sprite> m_fullSprite;
  Ref<Image> m_icon;  // may be empty
  Asset<Sprite> m_fullIcon;
  Ref<Label> m_valueText;
  std::string m_textFormat = "{0}/{1}";
  float m_maxValue = 1;
  float m_curValue = 0;

  Asset<Sprite> m_normalSprite, m_normalIcon;
  Vec3 m_scale{1, 1, 1};
  std::string m_text;
  std::optional<Fill> m_fill;
  std::optional<float> m_shownValue;  // is empty if the bar must be drawn again
  bool m_wasFull = false;
  bool m_tickSoundEnabled = false, m_completionSoundEnabled = false;
  COMPONENT(UIAnimatedProgressBar, Component,
            NAMED(m_bar, "bar") NAMED(m_fullSprite, "fullSprite") NAMED(m_icon, "icon") NAMED(m_fullIcon, "fullIcon")
                NAMED(m_valueText, "valueText") NAMED(m_textFormat, "textFormat") NAMED(m_maxValue, "maxValue")
                    NAMED(m_curValue, "curValue"))
};
