#pragma once
// How the effect of a skill or buff moves. Lengths are in metres, times in seconds.
#include <string>

#include "engine/base/Json.h"

enum class MovementType { Insta, Melee, Charge, Projectile, Disconnected_Projectile, Beam, Explosion, Custom };
ENUM(MovementType, Insta, Melee, Charge, Projectile, Disconnected_Projectile, Beam, Explosion, Custom)
inline Json WriteValue(const JsonChoices&, MovementType in) { return NameOf(in).empty() ? Json(int(in)) : Json(NameOf(in)); }

enum class ProjectileShape { Sphere, Box };
ENUM(ProjectileShape, Sphere, Box)

/// For effects that aren't projectiles, such as an area or a jump along a curve.
struct MovementParams {
  float projectileEntityRadius = 0;
  float projectileEntityFinalRadius = 0;
  float flightTime = 0;
  float flightZLength = 0;
  std::string curveName;
  float curveMaxHeight = 0;
  float heightOffset = 0;
  bool isAreaOfEffect = false;
  bool aimToTheFeet = false;
  float effectPeriod = 0;
  bool collideWithGround = false;
  bool operator==(const MovementParams&) const = default;
  DESCRIBE(MovementParams, Nothing,
           FIELDS(projectileEntityRadius, projectileEntityFinalRadius, flightTime, flightZLength, curveName, curveMaxHeight,
                  heightOffset, isAreaOfEffect, aimToTheFeet, effectPeriod, collideWithGround))
};

struct ProjectileMovementParams {
  MovementType type = MovementType::Insta;  // Insta stands for "not set"
  ProjectileShape projectileShape = ProjectileShape::Sphere;
  float projectileEntityHeight = 0;
  float projectileEntityWidth = 0;
  float projectileEntityDepth = 0;
  float projectileEntityRadius = 0;
  float projectileSpeed = 0;
  float flightTime = 0;
  bool isAreaOfEffect = false;
  bool collidesWithMonsters = true;
  bool collidesWithOtherProjectiles = true;
  bool continueOnCollision = false;
  bool aimToTheFeet = false;
  bool flyHorizontal = true;
  float effectPeriod = 0;
  bool collideWithGround = false;
  bool collideWithWalls = true;
  bool startOnGround = false;
  bool spawnRelativeToEnemy = false;
  float offsetX = 0;
  float offsetY = 0;
  float offsetZ = 0;
  float projectilePower = 1;
  bool customCollisionHandler = false;
  bool operator==(const ProjectileMovementParams&) const = default;
  DESCRIBE(ProjectileMovementParams, Nothing,
           FIELDS(type, projectileShape, projectileEntityHeight, projectileEntityWidth, projectileEntityDepth,
                  projectileEntityRadius, projectileSpeed, flightTime, isAreaOfEffect, collidesWithMonsters,
                  collidesWithOtherProjectiles, continueOnCollision, aimToTheFeet, flyHorizontal, effectPeriod, collideWithGround,
                  collideWithWalls, startOnGround, spawnRelativeToEnemy, offsetX, offsetY, offsetZ, projectilePower,
                  customCollisionHandler))
};

/// How monsters of one race jump at their target. A skill's parameter "curveParamsPerMonster" has these by the race's id, or for
/// "default".
struct CurveParamsPerMonster {
  std::string curveName;
  float flightTime = 0;
  float curveMaxHeight = 0;
  bool operator==(const CurveParamsPerMonster&) const = default;
  DESCRIBE(CurveParamsPerMonster, Nothing, FIELDS(curveName, flightTime, curveMaxHeight))
};
