#pragma once
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"

class BuffControllerBase;
class MonsterController;

/// Shows a buff of a monster. Its cover turns like a clock's hand until the buff ends.
class UIBuffIcon : public Component {
 public:
  void Initialize(MonsterController& monster, BuffControllerBase& buff);
  /// Doesn't connect to the monster's events, for callers that do this again in each frame.
  void Show(const BuffControllerBase& buff);

 protected:
  void OnUpdate(float) override;

 private:
  void ShowLevel();

  Ref<Image> buffIconImage, timerBarIconImage;
  Ref<Label> iconText, levelText;
  Asset<Sprite> good, bad;
  Ref<const BuffControllerBase> m_buff;
  bool m_hasBuff = false;  // stays true when the buff has ended
  COMPONENT(UIBuffIcon, Component, FIELDS(buffIconImage, timerBarIconImage, iconText, levelText, good, bad))
};
