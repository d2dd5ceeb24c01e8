#include "engine/testing/Testing.h"
#include "game/battle/entities/BattleEntitySystem.h"
#include "game/battle/entities/CollisionUtils.h"

namespace {
BattleEntity Entity(EntityShape shape, Vec3 position) { return {1, CollisionType::GIZMO, std::move(shape), position}; }

BattleEntityMessage Message(int id, EntityShape shape, Vec3 position = Vec3(0)) {
  BattleEntityMessage message;
  message.id = id;
  message.shape = std::move(shape);
  message.position = position;
  return message;
}
}  // namespace

TEST(BattleEntity, TouchesWhatItReaches) {
  struct Case {
    const char* name;
    EntityShape one, other;
    Vec3 distance;
    bool touch;
  };
  BoxEntity cube{2, 2, 2};
  for (const Case& c : {Case{"spheres that only just touch", SphereEntity{1}, SphereEntity{2}, {0, 0, 3}, true},
                        Case{"spheres apart", SphereEntity{1}, SphereEntity{2}, {0, 0, 3.01f}, false},
                        Case{"boxes that share a face", cube, cube, {2, 0, 0}, false},
                        Case{"boxes that overlap", cube, cube, {1.9f, 1.9f, 1.9f}, true},
                        Case{"a sphere at a face", SphereEntity{1}, cube, {0, 2, 0}, false},
                        Case{"a sphere past a corner", SphereEntity{1}, cube, {1.8f, 1.8f, 0}, false},
                        Case{"a sphere over an edge", SphereEntity{1}, cube, {1.6f, 1.6f, 0}, true},
                        Case{"a capsule touches nobody", CapsuleEntity{{0, 1, 0}, 1}, cube, {0, 0, 0}, false}}) {
    BattleEntity one = Entity(c.one, Vec3(0)), other = Entity(c.other, c.distance);
    EXPECT_EQ(one.CollidesWith(other), c.touch) << c.name;
    EXPECT_EQ(other.CollidesWith(one), c.touch) << c.name << ", asked the other way";
  }
}

TEST(BattleEntity, RespectsItsWalls) {
  struct Case {
    const char* name;
    EntityShape shape;
    Vec3 position;
    bool touches;
  };
  for (const Case& c : {Case{"a sphere on the ground", SphereEntity{1}, {0, 0.7f, 0}, true},
                        Case{"a sphere in the air", SphereEntity{1}, {0, 0.9f, 0}, false},
                        Case{"a box on the ground", BoxEntity{1, 2, 1}, {0, 0.7f, 0}, true},
                        Case{"a box wholly below", BoxEntity{1, 2, 1}, {0, -2, 0}, false},
                        Case{"behind its own side", SphereEntity{1}, {0, 5, -16}, true},
                        Case{"a capsule's far end", CapsuleEntity{{0, 5, 16}, 1}, {0, 5, 0}, true},
                        Case{"there are none at the sides", SphereEntity{1}, {500, 5, 0}, false}}) {
    BattleEntity entity = Entity(c.shape, c.position);
    EXPECT_EQ(entity.CollidesWithBoundaries(), c.touches) << c.name;
    entity.boundaryCollisionFlags = SideWalls;
    EXPECT_FALSE(entity.CollidesWithBoundaries()) << c.name << ", without them";
  }
}

TEST(CollisionUtils, RefusesSlantedPlanes) {
  ExpectLog("the plane received is not axis aligned");
  EXPECT_FALSE(CollisionUtils::AxisAlignedBox_AxisAlignedPlane({0, 0, 0}, {2, 2, 2}, {0, 0, 0}, {0, -1, 0}));
}

TEST(BattleEntitySystem, FollowsTheServersWord) {
  BattleEntitySystem entities;
  std::string story;
  entities.OnEntityUpdated(Message(7, SphereEntity{1}, {1, 2, 3}));
  BattleEntity& shot = *entities.GetById(7);
  shot.OnSizeChanged.Connect(shot, [&] { story += "size "; });
  shot.OnCollisionEnter.Connect(shot, [&](BattleEntity* other, Vec3) { story += other ? "enter " : "wall "; });
  shot.OnCollisionExit.Connect(shot, [&] { story += "exit "; });
  shot.OnDestroyed.Connect(shot, [&] { story += entities.GetById(7) ? "destroyed " : "gone "; });
  entities.OnEntityUpdated(Message(7, SphereEntity{1}));
  entities.OnEntityUpdated(Message(7, SphereEntity{2}));
  ExpectLog("Entity 7 has another kind of shape");
  entities.OnEntityUpdated(Message(7, BoxEntity{9, 9, 9}));
  EXPECT_EQ(shot.GetDepth(), 4);

  entities.OnEntityUpdated(Message(8, BoxEntity{1, 1, 1}));
  entities.OnEntityCollided({7, 8, Vec3(0), false});
  entities.OnEntityCollided({7, 8, Vec3(0), false});
  entities.OnEntityCollided({7, 8, Vec3(0), true});
  EXPECT_FALSE(shot.WasCollidingWith(8)) << "however often it was told";
  entities.OnEntityCollided({7, -1, Vec3(0), false});
  ExpectLog("OnEntityCollided: Entity1 99 not found");
  entities.OnEntityCollided({99, 7, Vec3(0), false});
  entities.OnEntityDestroyed(Message(7, SphereEntity{1}));
  EXPECT_EQ(story, "size enter enter exit wall destroyed ");
  ExpectLog("OnEntityDestroyed: Entity with id 7 not found");
  entities.OnEntityDestroyed(Message(7, SphereEntity{1}));
  EXPECT_EQ(entities.Count(), 1u);
}

TEST(BattleEntitySystem, ShapesSurviveTheWire) {
  for (const EntityShape& shape :
       {EntityShape(SphereEntity{2}), EntityShape(CapsuleEntity{{1, 2, 3}, 4}), EntityShape(BoxEntity{5, 6, 7})}) {
    ByteWriter writer;
    writer.Write(Message(3, shape, {1, 2, 3}));
    ByteReader reader(writer.bytes());
    EXPECT_EQ(reader.Read<BattleEntityMessage>().shape, shape);
    EXPECT_EQ(reader.left(), 0u);
  }
  ByteWriter message, expected;
  message.Write(Message(3, SphereEntity{2}, {1, 2, 3}));
  expected.Write(false, int32_t(0), 3, uint32_t(0), Vec3(1, 2, 3), int32_t(0), true, 2.0f);
  EXPECT_EQ(message.Take(), expected.Take()) << "the kind of shape comes before the id";
  ByteWriter writer;
  writer.Write(3);
  ByteReader reader(writer.bytes());
  EXPECT_THROW(reader.Read<EntityShape>(), WireFailure);
}
