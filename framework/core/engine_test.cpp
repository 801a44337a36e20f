/*
 * Runs the engine on small in-memory content and checks scene switches, additive scenes, asset
 * requests, singletons and built-in texts. Scene roots, event handlers and callbacks append words
 * to a string, so one comparison checks both what happened and in which order. Calls such as
 * Switch only ask for work, and the frames stepped afterwards carry it out. Refusals and failures
 * are read from the watched log.
 */
#include "framework/core/engine.h"

#include <gtest/gtest.h>

#include "framework/core/asset_manager.h"
#include "framework/core/build_info.h"
#include "framework/core/default_res_string.h"
#include "framework/core/event_manager.h"
#include "framework/core/scene/scene_manager.h"
#include "framework/core/singleton.h"
#include "runtime/base/log.h"
#include "runtime/base/type.h"
#include "runtime/content/record.h"
#include "runtime/content/test_content.h"
#include "runtime/loop/main_loop.h"
#include "runtime/object/scene.h"

namespace Norvane {
namespace {

// Global because the scene roots, which are created from content, have no link to the fixture.
// SetUp empties it for each test.
std::string events;

// Records entering and leaving, and calls back at once so that a switch is never held up. Without
// arguments, as for the first scene, the " from " part is left out.
class TestRoot : public NorvaneSceneBase {
    COMPONENT(TestRoot, NorvaneSceneBase)
    FIELDS()

public:
    void OnEnterScene(SceneArguments arguments, Action<> ready) override {
        events += "enter " + Name() + (arguments ? " from " + arguments->PrevSceneName() : "") + "; ";
        ready();
    }
    void OnExitScene(Action<> completed) override {
        events += "exit " + Name() + "; ";
        completed();
    }
};
REGISTER(TestRoot)

class FailingRoot : public NorvaneSceneBase {
    COMPONENT(FailingRoot, NorvaneSceneBase)
    FIELDS()

public:
    // Throws instead of calling ready, so "ruin" fails while it is being entered, not while its
    // content is loaded.
    void OnEnterScene(SceneArguments, Action<>) override { throw std::runtime_error("no ground"); }
    void OnExitScene(Action<> completed) override { completed(); }
};
REGISTER(FailingRoot)

class EngineTest : public testing::Test {
protected:
    void SetUp() override {
        events.clear();
        SetTestContent({{"DefaultRes/Engine.xml", R"(<object><Engine preload="facade"/></object>)"},
                        {"facade.xml", R"(<object name="facade"/>)"},
                        {"note.txt", "text"},
                        {"loading.xml", R"(<object/>)"},
                        {"empty.xml", R"(<object/>)"},
                        {"ruin.xml", R"(<object><object name="ruin"><FailingRoot/></object></object>)"},
                        {"map.xml", R"(<object><object name="map"><TestRoot/></object></object>)"},
                        {"bootup.xml", R"(<object><object name="bootup"><TestRoot/></object></object>)"}});
        // The first scene is loaded without the engine and given a frame, since PrepareEngine must
        // come after that scene's Awake calls.
        SceneLoad first("bootup", SceneMode::Main);
        StepFrame();
        Engine::PrepareEngine();
        // The handlers can be added only once PrepareEngine has made the event manager, and must
        // be there before the frame below, in which the first AfterEnterMainScene is sent.
        for (auto event : {EEngineEvent::BeforeExitMainScene, EEngineEvent::AfterExitMainScene,
                           EEngineEvent::BeforeEnterMainScene, EEngineEvent::AfterEnterMainScene}) {
            // Writes the event's name and its first argument if that is an int: AfterExitMainScene
            // with 1 becomes "AfterExitMainScene1; ".
            auto record = [event](const EventArguments& a) {
                events += std::string(NameOf(event)) + (a.Get<int>(0) ? std::to_string(*a.Get<int>(0)) : "") + "; ";
            };
            Engine::EventManager()->AddEventHandler(event, {&owner, record}, CacheMethod::Permanent);
        }
        StepFrame();
    }
    // Also empties the string, so each check sees only what happened since the last one.
    static std::string TakeEvents() { return std::exchange(events, {}); }
    // The first name only travels along in the arguments; it shows up again in "enter map from
    // bootup".
    static void Switch(const std::string& from, const std::string& to) {
        Engine::SceneManager()->LoadMainScene(MakeShared<GeneralSceneArguments>(from, to, ""));
    }
    LogWatch log;
    Entity owner;
};

TEST_F(EngineTest, ScenesFollowOneAnotherInOrder) {
    EXPECT_EQ(TakeEvents(), "enter bootup; AfterEnterMainScene; ");
    // The preloaded object may be in either scene; the test accepts both.
    EXPECT_TRUE(World::FindScene("lasting")->root.Find("facade") || World::Main().root.Find("facade"));
    // The same asset is requested with both lifetimes. After the switch only the permanent request
    // may still be valid.
    auto kept = AssetLoader::AssetRequest<TextAsset>("note", CacheMethod::Permanent);
    auto scenes = AssetLoader::AssetRequest<TextAsset>("note", CacheMethod::CacheUntilSceneExit);
    kept->Load();
    scenes->Load();
    StepFrames(0.1);
    EXPECT_EQ(kept->Result()->text, "text");
    Switch("bootup", "map");
    // Comes while the switch to "map" is still under way, so it is refused with a log entry and
    // leaves no trace in the events below.
    Switch("bootup", "empty");
    EXPECT_TRUE(log.Has("正在載入主場景, 不能重複呼叫LoadScene: sceneName=empty"));
    StepFrames(0.5);
    EXPECT_EQ(TakeEvents(),
              "BeforeExitMainScene; exit bootup; AfterExitMainScene1; BeforeEnterMainScene; enter map from bootup; "
              "AfterEnterMainScene; ");
    EXPECT_EQ(Engine::SceneManager()->MainSceneName(), "map");
    EXPECT_TRUE(kept->IsValid());
    EXPECT_FALSE(scenes->IsValid());
    Switch("map", "empty");
    StepFrames(0.5);
    // "empty" has no scene root, so no "enter" stands between the two events.
    EXPECT_TRUE(TakeEvents().ends_with("BeforeEnterMainScene; AfterEnterMainScene; "));
}

TEST_F(EngineTest, FailedScenesAreReportedAndAllowAnotherSwitch) {
    // Makes "map" fail to load, first as a main scene and then as an additive one. "ruin" does
    // load, but its root throws. Each failure must send the scene's name once, which gives "map
    // map ruin ".
    DeclareBroken("map");
    std::string failed;
    Engine::EventManager()->AddEventHandler(EKeyloadEvent::DownloadFailed,
                                            {&owner, [&](const EventArguments& a) { failed += *a.Get<std::string>(0) + " "; }},
                                            CacheMethod::Permanent);
    Switch("bootup", "map");
    StepFrames(0.5);
    Engine::SceneManager()->LoadAdditiveScene("map");
    StepFrames(0.5);
    Switch("bootup", "ruin");
    StepFrames(0.5);
    EXPECT_EQ(failed, "map map ruin ");
    EXPECT_TRUE(log.Has("讀取主場景失敗: map"));
    EXPECT_TRUE(log.Has("讀取副場景失敗: map"));
    // Shows that the failures have not left the scene manager waiting: another switch still goes
    // through.
    Switch("bootup", "empty");
    StepFrames(0.5);
    EXPECT_EQ(Engine::SceneManager()->MainSceneName(), "empty");
}

TEST_F(EngineTest, AdditiveScenesLoadAndUnload) {
    auto* scenes = Engine::SceneManager();
    // Makes a callback that adds one word to the events. Callbacks that must not run get the word
    // "never".
    auto tell = [&](const char* word) { return Action<>(&owner, [=] { events += word; }); };
    TakeEvents();
    scenes->LoadAdditiveScene("empty", tell("there; "));
    StepFrames(0.1);
    EXPECT_TRUE(World::FindScene("empty"));
    scenes->UnloadAdditiveScene("empty", tell("gone; "));
    StepFrames(0.1);
    EXPECT_FALSE(World::FindScene("empty"));
    // The scene is already gone, so this is logged and its callback is not run.
    scenes->UnloadAdditiveScene("empty", tell("never"));
    EXPECT_TRUE(log.Has("::Norvane.Service.EngineSceneManager:: empty 未讀取過，無法卸除"));
    EXPECT_EQ(TakeEvents(), "there; gone; ");

    // An additive scene that finishes loading after its main scene was left is discarded.
    scenes->LoadAdditiveScene("empty", tell("never"));
    // The order matters: the additive load above is already under way when the switch begins,
    // while the one below is asked for during the switch and refused at once.
    Switch("bootup", "map");
    scenes->LoadAdditiveScene("empty", tell("never"));
    EXPECT_TRUE(log.Has("正在載入主場景, 禁止載入副場景 : empty"));
    StepFrames(0.5);
    EXPECT_FALSE(World::FindScene("empty"));
    EXPECT_EQ(TakeEvents().find("never"), std::string::npos);
}

TEST_F(EngineTest, RequestsCallBackOnceOrNotAtAll) {
    std::string calls;
    auto request = AssetLoader::AssetRequest<TextAsset>("note", CacheMethod::Permanent);
    // A progress of 1 is written as "1" and a lower one as ".", so ".1done " means one partial
    // report, one full report and then the completion.
    request->OnUpdate({&owner, [&](float f) { calls += f == 1 ? "1" : "."; }})->OnCompleted({&owner, [&] { calls += "done "; }});
    request->Load();
    StepFrames(0.1);
    request->Load();  // cached now, and the callbacks are gone
    EXPECT_EQ(calls, ".1done ");
    auto cancelled = AssetLoader::AssetRequest<TextAsset>("facade", CacheMethod::Permanent);
    cancelled->OnCompleted({&owner, [&] { calls += "never"; }})->Load();
    // Cancelled before a frame has passed, so the request stays invalid. Loading it again works,
    // but the old callback must stay silent.
    cancelled->Cancel();
    StepFrames(0.1);
    EXPECT_FALSE(cancelled->IsValid());
    cancelled->Load();
    StepFrames(0.1);
    EXPECT_TRUE(cancelled->IsValid());
    Action<AssetRequest<TextAsset>&> one(&owner, [&] { calls += "one "; });
    Action<AssetListRequest<TextAsset>&> both(&owner, [&] { calls += "both "; });
    // A sequence can hold another one. The callbacks come in the order of appending, "both" from
    // the inner sequence and then "one", with "all" at the very end.
    auto inner = AssetLoader::Sequence()->Append({"note", "empty"}, EMergeMode::Union, both, CacheMethod::Permanent);
    float progress = 0;
    auto sequence = AssetLoader::Sequence()
                        ->Append(inner)
                        ->Append("map", one, CacheMethod::Permanent)
                        ->OnUpdate({&owner, [&](float f) { progress = f; }})
                        ->OnCompleted({&owner, [&] { calls += "all"; }});
    sequence->Load();
    StepFrames(0.2);
    EXPECT_EQ(calls, ".1done both one all");
    EXPECT_EQ(progress, 1);
    // 7 is not one of the merge modes and must be rejected.
    EXPECT_THROW(MergeOf(EMergeMode(7)), std::invalid_argument);
}

class Chronicle : public TSingleton<Chronicle> {
    COMPONENT(Chronicle, TSingleton<Chronicle>)
    FIELDS()
};
REGISTER(Chronicle)

TEST_F(EngineTest, SingletonsAreMadeOnceAndOutliveScenes) {
    EXPECT_FALSE(Chronicle::CheckExist());
    // The first access creates the object, as CheckExist was false just before.
    auto& one = Chronicle::instance();
    // The duplicate goes at once: its log entry and its absence are checked without stepping a
    // frame.
    Object::Create("second").AddComponent<Chronicle>();
    EXPECT_TRUE(log.Has("Duplicated instance will be destroyed: second"));
    EXPECT_EQ(World::Main().root.Find("second"), nullptr);
    Switch("bootup", "empty");
    StepFrames(0.5);
    EXPECT_EQ(&Chronicle::instance(), &one);
    // Once the only instance is destroyed, the next access makes a new one.
    one.GetObject().DestroyNow();
    EXPECT_FALSE(Chronicle::CheckExist());
    EXPECT_NE(&Chronicle::instance(), &one);
}

TEST(BuiltIn, TextsAndVersions) {
    LogWatch log;
    // With no content at all, the lookup logs the missing asset and gives back the id.
    SetTestContent({});
    EXPECT_EQ(DefaultResString::Get("1", SystemLanguage::English), "1");
    EXPECT_TRUE(log.Has("找不到DefaultResString資源"));
    // In this raw string the JSON holds two backslashes and an n, which parse to one backslash and
    // an n. TextOf then makes a line break of them.
    SetTestContent({{"DefaultRes/DefaultResString.json",
                     R"({"listStringData": [{"id": "1", "en": "Wait {0}\\nplease", "kr": "{0} 기다려"}]})"}});
    ThisDevice().language = SystemLanguage::Korean;
    // Unknown leads to the device's language, set to Korean above, and so to the "kr" text.
    EXPECT_EQ(DefaultResString::Get("1", SystemLanguage::Unknown, {7}), "7 기다려");
    EXPECT_EQ(DefaultResString::Get("1", SystemLanguage(3), {"2 s"}), "Wait 2 s\nplease");
    // The text needs an argument for {0} and gets none, so the formatting fails and the id comes
    // back.
    EXPECT_EQ(DefaultResString::Get("1", SystemLanguage::English), "1");
    EXPECT_EQ(DefaultResString::Get("2", SystemLanguage::English), "2");
    EXPECT_TRUE(log.Has("DefaultResString: 找不到id=2"));
    EXPECT_EQ(BuildInfo::Instance().buildVersion, "n/a");

    AppConfig config;
    EXPECT_EQ(config.GetVersionInfo(), "v1.0.0_p0_t0");
    // The patch differs and is taken over, with "12" as its last part. Table version 0 is not
    // above 0, so that flag stays down.
    config.UpdateServerInfo("1.0.0.12", 0);
    EXPECT_EQ(config.GetVersionInfo(), "v1.0.0_p12_t0");
    EXPECT_TRUE(config.NeedUpdatePatch && !config.NeedUpdateTable);
}

}  // namespace
}  // namespace Norvane
