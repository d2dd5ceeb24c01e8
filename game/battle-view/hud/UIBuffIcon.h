#pragma once
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"

class BuffControllerBase;
class MonsterController;

/// Something that works on a monster for a while; wiped away like a clock, and gone with it.
class UIBuffIcon : public Component {
 public:
  void Initialize(MonsterController& monster, BuffControllerBase& buff);
  /// Without following its monster's events: for whoever asks anew in each frame.
  void Show(const BuffControllerBase& buff);

 protected:
  void OnUpdate(float) override;

 private:
  void ShowLevel();

  Ref<Image> buffIconImage, timerBarIconImage;
  Ref<Label> iconText, levelText;
  Asset<Sprite> good, bad;
  Ref<const BuffControllerBase> m_buff;
  bool m_hasBuff = false;  // or had one
  COMPONENT(UIBuffIcon, Component, FIELDS(buffIconImage, timerBarIconImage, iconText, levelText, good, bad))
};
