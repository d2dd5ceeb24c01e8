#pragma once
#include "engine/objects/TemplateData.h"
#include "engine/render/Sprite.h"

/// The middle of something on a canvas, in the world.
Vec3 MiddleOf(const Object& shown);

/// Lets up to ten pictures fly over the canvas on which `near` lies, and calls `arrived` once, with the first one there. `flight`
/// is a template like shared/CurrencyFlight. What comes from nowhere, `from` being 0, starts in the middle of the canvas.
void FlyReward(Object& near, const Template& flight, Asset<Sprite> picture, int amount, Vec3 from, Vec3 to,
               std::function<void()> arrived);
