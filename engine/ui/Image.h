#pragma once
#include "engine/render/canvas/ImageShape.h"
#include "engine/ui/Graphic.h"

/// Shows a picture, or a plain rectangle if it has none.
class Image : public Graphic {
 public:
  using ServedBy = Graphic;

  const Asset<Sprite>& sprite() const { return m_sprite; }
  /// An empty one removes the picture.
  void SetSprite(Asset<Sprite> sprite);
  /// Shows another picture until this is called with an empty one.
  void SetOverride(Asset<Sprite> sprite);
  ImageType type() const { return m_type; }
  void SetType(ImageType type);
  /// How much of the picture shows, from 0 to 1. See SetFill().
  float fillAmount() const { return m_fillAmount; }
  void SetFillAmount(float amount);
  /// In which way a part of the picture shows. ImageLook lists the origins.
  void SetFill(FillMethod method, int origin = 0, bool clockwise = true);
  void SetKeepAspect(bool keep);
  /// Makes borders, tiles and the native size larger or smaller.
  float pixelScale() const { return m_pixelScale; }
  void SetPixelScale(float scale);
  /// Makes the rectangle as large as the picture.
  void SetNativeSize();
  /// Pointers don't notice it where the picture is less opaque than this. With 0 they notice the whole rectangle.
  void SetHitAlpha(float alpha) { m_hitAlpha = alpha; }

  float PreferredSize(int axis, float width) override;
  bool IsHitAt(Vec2 localPoint, const Area& area) const override;

 protected:
  void Build(Shape& shape, const Area& area, float pixelsPerUnit) override;

 private:
  const Asset<Sprite>& Shown() const { return m_override.status() == AssetStatus::Ready ? m_override : m_sprite; }
  /// How many pixels of the picture fit on a unit of the canvas.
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
