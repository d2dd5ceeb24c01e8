#pragma once
#include "engine/render/canvas/ImageShape.h"
#include "engine/ui/Graphic.h"

/// Shows a picture, or without one a plain rectangle of its colour.
class Image : public Graphic {
 public:
  using ServedBy = Graphic;

  const Asset<Sprite>& sprite() const { return m_sprite; }
  /// None clears it.
  void SetSprite(Asset<Sprite> sprite);
  /// Shows another one for a while, until none is given.
  void SetOverride(Asset<Sprite> sprite);
  ImageType type() const { return m_type; }
  void SetType(ImageType type);
  /// From 0 to 1, for a filled one.
  float fillAmount() const { return m_fillAmount; }
  void SetFillAmount(float amount);
  /// How it fills. The origin is one of those that ImageLook lists.
  void SetFill(FillMethod method, int origin = 0, bool clockwise = true);
  void SetKeepAspect(bool keep);
  /// Enlarges borders, tiles and the native size.
  float pixelScale() const { return m_pixelScale; }
  void SetPixelScale(float scale);
  /// As large as its picture.
  void SetNativeSize();
  /// Points where the picture is less opaque than this aren't met; 0: its whole rectangle is.
  void SetHitAlpha(float alpha) { m_hitAlpha = alpha; }

  float PreferredSize(int axis, float width) override;
  bool IsHitAt(Vec2 localPoint, const Area& area) const override;

 protected:
  void Build(Shape& shape, const Area& area, float pixelsPerUnit) override;

 private:
  const Asset<Sprite>& Shown() const { return m_override.status() == AssetStatus::Ready ? m_override : m_sprite; }
  /// Pixels of the picture for each unit of the canvas.
  float PixelsPerUnit() const;
  ImageLook Look() const;

  Asset<Sprite> m_sprite;
  Asset<Sprite> m_override;
  ImageType m_type = ImageType::Simple;
  bool m_keepAspect = false;
  bool m_fillCentre = true;
  FillMethod m_fillMethod = FillMethod::Radial360;
  float m_fillAmount = 1;
  bool m_fillClockwise = true;
  int m_fillOrigin = 0;
  float m_pixelScale = 1;
  float m_hitAlpha = 0;
  COMPONENT(Image, Graphic,
            NAMED(m_sprite, "sprite") NAMED(m_type, "type") NAMED(m_keepAspect, "keepAspect") NAMED(m_fillCentre, "fillCentre")
                NAMED(m_fillMethod, "fillMethod") NAMED(m_fillAmount, "fillAmount") NAMED(m_fillClockwise, "fillClockwise")
                    NAMED(m_fillOrigin, "fillOrigin") NAMED(m_pixelScale, "pixelScale") NAMED(m_hitAlpha, "hitAlpha"))
};
