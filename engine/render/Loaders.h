#pragma once

/// Lets Assets() load textures, sprites, shaders and materials. A material's file:
///
///   shader=effects/grey
///   _Color=#ff8800          numbers, vectors, colours
///   _MainTex=arenas/sky     the address of a texture
void RegisterRenderLoaders();

/// Adds the drawn pictures of the content to the catalogue, in the version that fits best when a canvas shows so many
/// pixels for each of its units. Once, at the start.
void AddPictures(float pixelsPerUnit);
