#pragma once
#include <functional>
#include <memory>
#include <string>
#include <utility>
#include <vector>

#include "engine/assets/Asset.h"
#include "engine/base/Math.h"
#include "engine/render/Gpu.h"
#include "engine/render/Picture.h"
#include "engine/render/PicturePrint.h"

/// How a texture looks away from its own size.
struct TextureLook {
  bool repeat = false;   // beyond its edges the picture begins again, instead of going on with its edge
  bool mipmaps = false;  // smaller versions for surfaces in the distance
  bool smooth = true;    // else hard pixels when enlarged
  bool flat = false;     // few colours and no soft gradients: 16 bits a pixel are enough
  bool slanted = false;  // sharp also on floors, which are seen from the side; costs more
};

/// For a look with `mipmaps`: from the half as large one down to a single pixel.
std::vector<Picture> SmallerVersions(const Picture& picture);

/// A picture that can be drawn: read from a file, made by code, or drawn into by a RenderTexture.
/// Reaches the graphics card when it is first used there, so it can be made and measured without a window.
class Texture {
 public:
  explicit Texture(Picture picture, std::string name = {}, TextureLook look = {});
  /// Without pixels of its own; for what is drawn on the card. All of them look alike, as their memory is used again.
  explicit Texture(IVec2 size, std::string name = {});
  /// Its pixels are read when somebody first asks for them.
  Texture(IVec2 size, std::function<Picture()> read, std::string name, TextureLook look);
  Texture(const Texture&) = delete;
  ~Texture();

  /// For the log, and for callers that use it as a key.
  std::string name;
  IVec2 size() const { return m_size; }
  /// A number that no other texture has ever had.
  uint64_t serial() const { return m_serial; }
  /// Call this after drawing into it.
  void MarkDrawn() { m_drawings++; }
  void AddTo(PicturePrint& print) const {
    print.Add(m_serial);
    print.Add(m_drawings);
  }
  /// Frees the pixels' memory when they are on the card. `readAgain` reads them again if there is another window. Use this for
  /// large pictures that are neither recoloured nor shown small, as this needs the pixels.
  void KeepOnCardOnly(std::function<Picture()> readAgain) { m_readAgain = std::move(readAgain); }
  bool HasPicture() const { return m_readFirst || !m_picture.pixels.empty(); }
  /// Null if the pixels are only on the card.
  const Picture* picture() const {
    if (m_readFirst) m_picture = std::exchange(m_readFirst, nullptr)();
    return m_picture.pixels.empty() ? nullptr : &m_picture;
  }

  /// If another thread makes these, the first frame that draws the texture needn't do so.
  void SetSmallerVersions(std::vector<Picture> smaller) { m_smaller = std::move(smaller); }

  /// Its name on the card, for drawing code; brings it there first. Needs a window.
  uint32_t OnCard() const;
  /// Does the first half of the upload, so that it can be done in two frames.
  void MakeMemory() const;

 private:
  bool IsTarget() const { return !HasPicture() && !m_readAgain; }
  void SendPixels() const;

  mutable Picture m_picture;
  mutable std::vector<Picture> m_smaller;  // until they are on the card
  mutable std::function<Picture()> m_readFirst;
  std::function<Picture()> m_readAgain;
  IVec2 m_size;
  TextureLook m_look;
  uint64_t m_serial;
  uint64_t m_drawings = 0;
  mutable GpuName m_card;
  mutable bool m_isFilled = false;
};

/// A texture that code made, as images, materials and sprites take it.
Asset<Texture> NewTexture(Picture picture, std::string name = {}, TextureLook look = {});
/// One pixel each, for whatever lacks a picture. Shared.
Asset<Texture> WhiteTexture();
Asset<Texture> BlackTexture();
