#include "framework/core/event_manager.h"

#include <gtest/gtest.h>

#include "framework/core/engine.h"
#include "framework/core/update_manager.h"
#include "runtime/base/log.h"
#include "runtime/base/type.h"
#include "runtime/frame/frame.h"
#include "runtime/object/object.h"

namespace Norvane {
namespace {

ENUM(EOther, Zero, One)

struct Listener : Entity, IUpdateHandler {
    explicit Listener(std::string name, std::string& told) : name(std::move(name)), told(told) {}
    void Hear() { told += name; }
    void HearNumber(const EventArguments& arguments) {
        auto* number = arguments.Get<int>(0);
        told += name + (number ? std::to_string(*number) : "-");
    }
    void OnUpdate() override {
        told += name;
        if (leaves) leaves->RemoveUpdateHandler(this);
    }
    std::string name;
    std::string& told;
    IUpdateManager* leaves = nullptr;
};

class ServicesTest : public testing::Test {
protected:
    void TearDown() override { rt::ClearAll(); }
    std::string Told() { return std::exchange(told, {}); }
    std::string told;
    Object& root = Object::Create("root");
};

TEST_F(ServicesTest, EventsGoByEnumerationAndValue) {
    auto& bus = root.AddComponent<EngineEventManager>();
    Listener a("a", told), b("b", told);
    bus.AddEventHandler(EEngineEvent::AfterExitMainScene, {&a, &Listener::HearNumber}, CacheMethod::Permanent);
    bus.AddEventHandler(EEngineEvent::AfterExitMainScene, {&b, &Listener::Hear}, CacheMethod::CacheUntilSceneExit);
    bus.AddEventHandler(EEngineEvent::AfterExitMainScene, {&b, &Listener::Hear}, CacheMethod::CacheUntilSceneExit);
    bus.AddEventHandler(EOther::One, {&b, &Listener::Hear}, CacheMethod::Permanent);
    bus.SendEvent(EEngineEvent::AfterExitMainScene, 7);
    EXPECT_EQ(Told(), "a7b");
    bus.SendEvent(EEngineEvent::AfterExitMainScene, std::string("text"));
    EXPECT_EQ(Told(), "a-b");
    bus.CleanUp();
    bus.SendEvent(EEngineEvent::AfterExitMainScene);
    EXPECT_EQ(Told(), "a-");
    bus.SendEvent(EOther::One);
    EXPECT_EQ(Told(), "b");
    bus.RemoveHandler(EOther::One, {&b, &Listener::Hear});
    bus.SendEvent(EOther::One);
    EXPECT_EQ(Told(), "");
}

TEST_F(ServicesTest, UpdatesWalkTheListAsItStands) {
    auto& updates = root.AddComponent<EngineUpdateManager>();
    Listener a("a", told), b("b", told), c("c", told);
    for (auto* one : {&a, &b, &c, &c}) updates.AddUpdateHandler(one, CacheMethod::CacheUntilSceneExit);
    a.leaves = &updates;
    updates.OnUpdate();
    EXPECT_EQ(Told(), "acc");
    updates.OnUpdate();
    EXPECT_EQ(Told(), "bcc");
    updates.CleanUp();
    updates.OnUpdate();
    EXPECT_EQ(Told(), "");
}

TEST_F(ServicesTest, ASecondServiceIsRefusedAndHarmless) {
    auto& first = root.AddComponent<EngineUpdateManager>();
    rt::LogWatch log;
    auto& second = Object::Create("second").AddComponent<EngineUpdateManager>();
    EXPECT_TRUE(log.Has("要新增的 service: IUpdateManager 已存在，將不會繼續"));
    second.GetObject().DestroyNow();
    EXPECT_EQ(Engine::GetService<IUpdateManager>(), &first);
    root.DestroyNow();
    EXPECT_EQ(Engine::GetService<IUpdateManager>(), nullptr);
}

}  // namespace
}  // namespace Norvane
