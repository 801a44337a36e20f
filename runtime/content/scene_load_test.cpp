/*
 * These tests load small scenes from replaced content and compare a global trace of Awake and
 * OnDestroy calls. A load only takes effect in StepFrame, so each test starts a load, steps one
 * frame and then takes the trace, which also empties it for the next check.
 */
#include "runtime/content/scene_load.h"

#include "runtime/base/log.h"
#include "runtime/base/type.h"
#include "runtime/content/test_content.h"
#include "runtime/loop/main_loop.h"
#include "runtime/object/scene.h"

#include <gtest/gtest.h>

namespace rt {
namespace {

std::string trace;

// Records its Awake and OnDestroy calls, and whether its reference was bound by then.
class Actor : public Component {
    COMPONENT(Actor, Component)
    FIELDS(other)

public:
    void Awake() override {
        // For actor "a" bound to "b" this adds "+ab"; an unbound reference adds "+b?".
        trace += "+" + Name() + (other ? other->Name() : "?");
        // Awake also creates an object, which shows where objects made during the wake-up land.
        Object::Create("prop of " + Name());
    }
    void OnDestroy() override { trace += "-" + Name(); }
    Ref<Actor> other;
};
REGISTER(Actor)

class SceneLoadTest : public testing::Test {
protected:
    void SetUp() override {
        trace.clear();
        // "a" refers to "b", which stands later in the file, so the reference can only be bound
        // after both exist.
        SetTestContent({{"scenes/town.xml", R"(
        <object>
          <object name="a"><Actor other="b"/></object>
          <object name="b"><Actor/></object>
        </object>)"},
                        {"scenes/hill.xml", R"(<object><object name="c"><Actor/></object></object>)"},
                        {"scenes/ruin.xml", "<object>"}});
    }
    static std::string TakeTrace() { return std::exchange(trace, {}); }
};

TEST_F(SceneLoadTest, TheOldSceneIsDestroyedBeforeTheNewOneWakes) {
    auto& lasting = Object::Create("lasting");
    lasting.MakePersistent();
    SceneLoad town("town", SceneMode::Main);
    EXPECT_FALSE(town.Result());
    StepFrame();
    EXPECT_EQ(TakeTrace(), "+ab+b?");
    ASSERT_EQ(town.Result(), &World::Main());
    EXPECT_EQ(World::Main().name, "town");
    // Two actors and the prop that each created on waking.
    EXPECT_EQ(World::Main().root.Children().size(), 4u);

    // The handle is dropped at once, yet the scene still loads.
    std::ignore = SceneLoad("hill", SceneMode::Additive);
    StepFrame();
    EXPECT_EQ(TakeTrace(), "+c?");
    EXPECT_EQ(&World::Main(), town.Result());
    World::RemoveScene(*World::FindScene("hill"));
    EXPECT_EQ(TakeTrace(), "-c");

    SceneLoad hill("hill", SceneMode::Main);
    // "b" is destroyed just before its scene is replaced; its OnDestroy must still run once, and
    // before "c" wakes.
    World::Main().root.Find("b")->Destroy();
    StepFrame();
    EXPECT_EQ(TakeTrace(), "-a-b+c?");
    EXPECT_FALSE(town.Result());
    // The persistent scene and "hill" remain.
    EXPECT_EQ(World::Scenes().size(), 2u);
    EXPECT_EQ(World::Persistent().root.Children().size(), 1u);
}

TEST_F(SceneLoadTest, AFailureChangesNothing) {
    SceneLoad town("town", SceneMode::Main);
    StepFrame();
    TakeTrace();
    // "nowhere" has no file and "ruin" has an unclosed element.
    for (auto* address : {"nowhere", "ruin"}) {
        LogWatch log;
        SceneLoad load(address, SceneMode::Main);
        StepFrame();
        EXPECT_EQ(load.Status(), LoadStatus::Failed);
        EXPECT_TRUE(log.Has(std::string("scene ") + address + " cannot be loaded"));
    }
    EXPECT_EQ(TakeTrace(), "");
    EXPECT_EQ(town.Result(), &World::Main());
}

}  // namespace
}  // namespace rt
