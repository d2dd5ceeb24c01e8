#pragma once

/// Lets Assets() load textures, sprites, shaders and materials. A material's file:
///
///   shader=effects/grey
///   _Color=#ff8800          numbers, vectors, colours
///   _MainTex=arenas/sky     the address of a texture
void RegisterRenderLoaders();

/// Adds the pictures that the build has made to the catalogue, in the size that fits best if a unit of a canvas has so many
/// pixels. Call this once, at the start.
void AddPictures(float pixelsPerUnit);
