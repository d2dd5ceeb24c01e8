#include "game/base/SimplePool.h"

#include "engine/objects/TemplateData.h"
#include "engine/objects/World.h"
#include "engine/testing/Testing.h"

TEST(SimplePool, UsesFreeCopiesAgain) {
  World world;
  Ref<Object> parent = world.Create("Parent");
  SimplePool pool(ReadTemplate("Object Toast  scale=3"), 1, false, parent.Get());
  Ref<Object> toast = pool.Get();
  EXPECT_EQ(toast->transform.localScale(), Vec3(1));
  EXPECT_FALSE(pool.Get());
  parent->SetActive(false);  // now its copy is free, as an object above it is switched off
  EXPECT_EQ(pool.Count(), 1);
  EXPECT_EQ(pool.Get(), toast);
  SimplePool growing(ReadTemplate("Object Toast"), 0, true, nullptr);
  EXPECT_NE(growing.Get().Get(), growing.Get().Get());
  EXPECT_EQ(growing.GetActiveCount(), 2);
}
