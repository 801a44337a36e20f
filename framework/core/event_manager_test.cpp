/*
 * Drives the event bus and the update list through listeners that append their names to one
 * string, so a single comparison shows who was called, how often and in what order. The fixture
 * owns that string and a root object. The tests add a service to an object, call it directly and
 * take the collected text, which also empties it for the next step.
 */
#include "framework/core/event_manager.h"

#include <gtest/gtest.h>

#include "framework/core/engine.h"
#include "framework/core/update_manager.h"
#include "runtime/base/log.h"
#include "runtime/base/type.h"
#include "runtime/object/object.h"

namespace Norvane {
namespace {

ENUM(EOther, Zero, One)

struct Listener : Entity, IUpdateHandler {
    explicit Listener(std::string name, std::string& events) : name(std::move(name)), events(events) {}
    void OnEvent() { events += name; }
    // Get returns null if there is no argument or it is not an int, so sending 7 gives "a7", while
    // a text or nothing gives "a-".
    void OnNumberEvent(const EventArguments& arguments) {
        auto* number = arguments.Get<int>(0);
        events += name + (number ? std::to_string(*number) : "-");
    }
    void OnUpdate() override {
        events += name;
        if (leaves) leaves->RemoveUpdateHandler(this);
    }
    std::string name;
    std::string& events;
    IUpdateManager* leaves = nullptr;
};

class ServicesTest : public testing::Test {
protected:
    std::string TakeEvents() { return std::exchange(events, {}); }
    std::string events;
    Object& root = Object::Create("root");
};

TEST_F(ServicesTest, EventsAreKeyedByEnumTypeAndValue) {
    auto& bus = root.AddComponent<EngineEventManager>();
    Listener a("a", events), b("b", events);
    bus.AddEventHandler(EEngineEvent::AfterExitMainScene, {&a, &Listener::OnNumberEvent}, CacheMethod::Permanent);
    bus.AddEventHandler(EEngineEvent::AfterExitMainScene, {&b, &Listener::OnEvent}, CacheMethod::CacheUntilSceneExit);
    // Repeats b's registration; the result below is "a7b", not "a7bb".
    bus.AddEventHandler(EEngineEvent::AfterExitMainScene, {&b, &Listener::OnEvent}, CacheMethod::CacheUntilSceneExit);
    // One and AfterExitMainScene both come second in their enumerations, so the type has to tell
    // the keys apart.
    bus.AddEventHandler(EOther::One, {&b, &Listener::OnEvent}, CacheMethod::Permanent);
    bus.SendEvent(EEngineEvent::AfterExitMainScene, 7);
    EXPECT_EQ(TakeEvents(), "a7b");
    bus.SendEvent(EEngineEvent::AfterExitMainScene, std::string("text"));
    EXPECT_EQ(TakeEvents(), "a-b");
    // Drops b's scene-scoped handler, but not its permanent one for EOther::One.
    bus.CleanUp();
    bus.SendEvent(EEngineEvent::AfterExitMainScene);
    EXPECT_EQ(TakeEvents(), "a-");
    bus.SendEvent(EOther::One);
    EXPECT_EQ(TakeEvents(), "b");
    bus.RemoveHandler(EOther::One, {&b, &Listener::OnEvent});
    bus.SendEvent(EOther::One);
    EXPECT_EQ(TakeEvents(), "");
}

TEST_F(ServicesTest, UpdatesIterateOverTheLiveList) {
    auto& updates = root.AddComponent<EngineUpdateManager>();
    Listener a("a", events), b("b", events), c("c", events);
    for (auto* one : {&a, &b, &c, &c}) updates.AddUpdateHandler(one, CacheMethod::CacheUntilSceneExit);
    a.leaves = &updates;
    updates.OnUpdate();
    // a removes itself during its own call, so b slips into its place and is passed over until the
    // next round. c was added twice and runs twice.
    EXPECT_EQ(TakeEvents(), "acc");
    updates.OnUpdate();
    EXPECT_EQ(TakeEvents(), "bcc");
    updates.CleanUp();
    updates.OnUpdate();
    EXPECT_EQ(TakeEvents(), "");
}

TEST_F(ServicesTest, ASecondServiceIsRefusedAndHarmless) {
    auto& first = root.AddComponent<EngineUpdateManager>();
    rt::LogWatch log;
    auto& second = Object::Create("second").AddComponent<EngineUpdateManager>();
    EXPECT_TRUE(log.Has("要新增的 service: IUpdateManager 已存在，將不會繼續"));
    // Destroying the refused service must not unregister the first one.
    second.GetObject().DestroyNow();
    EXPECT_EQ(Engine::GetService<IUpdateManager>(), &first);
    root.DestroyNow();
    EXPECT_EQ(Engine::GetService<IUpdateManager>(), nullptr);
}

}  // namespace
}  // namespace Norvane
