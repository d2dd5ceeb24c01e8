#pragma once
#include "engine/objects/TemplateData.h"
#include "engine/render/Sprite.h"

/// Gives the middle of an element in the world's coordinates.
Vec3 MiddleOf(const Object& shown);

/// Lets up to ten pictures fly over the canvas of `near`, and calls `arrived` when the first has arrived. `flight` is a template
/// like shared/CurrencyFlight. If `from` is 0, they start in the middle of the canvas.
void FlyReward(Object& near, const Template& flight, Asset<Sprite> picture, int amount, Vec3 from, Vec3 to,
               std::function<void()> arrived);
