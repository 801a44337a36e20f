/*
 * Takes copies of an empty component from a pool, alters them, returns them and takes them again.
 * A counter on OnInstantiated tells new copies from reused ones.
 */
#include "framework/core/placeable_pool.h"

#include <gtest/gtest.h>

#include "runtime/base/type.h"
#include "runtime/object/transform.h"

namespace Norvane {
namespace {

class Row : public Component {
    COMPONENT(Row, Component)
    FIELDS()
};
REGISTER(Row)

class PlaceablePoolTest : public testing::Test, public Entity {
protected:
    PlaceablePoolTest() {
        source.AddComponent<Row>();
        pool = PlaceablePool<Row>(root, source);
        pool.OnInstantiated += {this, [this] { ++made; }};
    }
    Object& root = Object::Create("rows");
    Object& source = Object::Create("row");
    PlaceablePool<Row> pool;
    int made = 0;
};

TEST_F(PlaceablePoolTest, ReusesReturnedCopies) {
    Ref<Row> row = &pool.Get();
    EXPECT_FALSE(row->GetObject().ActiveSelf());
    EXPECT_EQ(row->GetObject().Parent(), &root);
    row->GetObject().SetParent(nullptr);
    row->GetTransform().SetLocalPosition({3, 4});
    row->GetTransform().SetLocalScale({2, 2, 2});
    pool.Return(row);
    // The copy is already parked, so this is ignored. Queued twice, it would be handed out twice
    // by Get(3) below.
    pool.Return(row);
    pool.Return(nullptr);
    EXPECT_EQ(row->GetObject().Parent(), &root);
    EXPECT_EQ(row->GetTransform().LocalPosition(), Vector3());
    auto rows = pool.Get(3);
    EXPECT_EQ(rows[0], row);
    EXPECT_EQ(row->GetTransform().LocalScale(), Vector3(2, 2, 2));
    EXPECT_NE(rows[1], row);
    // One copy from the first Get, plus two made when Get(3) found a single parked one.
    EXPECT_EQ(made, 3);

    pool.ReturnAll();
    rows[0]->GetObject().Destroy();
    // Get skips the destroyed copy at the front of the queue and takes the next.
    EXPECT_EQ(&pool.Get(), rows[1].get());
    EXPECT_EQ(made, 3);
}

TEST_F(PlaceablePoolTest, CleanUpKeepsCopiesInUse) {
    auto rows = pool.Get(2);
    pool.Return(rows[0]);
    pool.CleanUp();
    EXPECT_FALSE(rows[0]);
    EXPECT_TRUE(rows[1]);
    // CleanUp cleared the source, so there is nothing left to copy.
    EXPECT_ANY_THROW(pool.Get());
}

}  // namespace
}  // namespace Norvane
