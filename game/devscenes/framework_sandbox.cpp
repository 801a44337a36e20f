/*
 * Exercises file storage, timers, tween playback, layout, template loading and scene entry through
 * small methods meant to be triggered by hand. Results are mostly shown in the log. Timers and
 * catalog loads are kept in members so that they outlive the call that started them, and the
 * screenshot methods share one path, so saving comes before loading.
 */
#include "game/devscenes/framework_sandbox.h"

#include <filesystem>

#include "framework/core/utils/graphic_utils.h"
#include "framework/net/io_utils.h"

namespace game::test {

REGISTER(IOTest)
REGISTER(TimeManagerTest)
REGISTER(TweenPlayerTest)
REGISTER(UILayoutTest)
REGISTER(ContentStateTest)
REGISTER(LayerMaskTest)
REGISTER(PhysicPointerTest)
REGISTER(ITest)
REGISTER(TestTyp1)
REGISTER(TestType2)
REGISTER(SerializeReferenceTest)

namespace {

constexpr auto screenshotPath = "image/screen_shot.png";

void LogCompleted(ITimer& timer) { LogInfo(Format("{0} Completed: {1}", timer.Key(), timer.Percent())); }

}  // namespace

const std::string& IOTest::CheckedJsonPath() const {
    std::filesystem::path path(jsonPath);
    // Compares whole path components: "../a.json" and "json/../a.json" are refused, but
    // "json/a..b.json" passes. The check runs while the arguments are evaluated, so a bad path
    // throws before a file is touched.
    if (path.empty() || path.is_absolute() || std::ranges::count(path, ".."))
        throw std::invalid_argument("jsonPath is not inside the data directory: " + jsonPath);
    return jsonPath;
}

void IOTest::SaveJson() { IOUtils::SaveJson(OrderedMap<std::string, int>{{"abc", 10}, {"def", 23}}, CheckedJsonPath()); }

// IOUtils logs a missing file, here and in LoadTexture.
void IOTest::LoadJson() {
    if (auto entries = IOUtils::LoadJson<OrderedMap<std::string, int>>(CheckedJsonPath()))
        for (auto& [key, value] : *entries) LogInfo(Format("{0}: {1}", key, value));
}

void IOTest::SaveTexture() { IOUtils::SaveTexture2D(*GraphicUtils::GenerateScreenShot(*cam, 1), screenshotPath); }

void IOTest::LoadTexture() {
    auto texture = IOUtils::LoadTexture2D(screenshotPath);
    // Without a texture the image keeps its present sprite and size.
    if (!texture) return;
    image->SetSprite(GraphicUtils::GenerateSprite(texture));
    // Comes after SetSprite because the native size is taken from the sprite.
    image->SetNativeSize();
}

void TimeManagerTest::TestRealTimer() {
    // A repeated call replaces the timer held here with a new one.
    realTimer = MakeShared<RealTimer>("test1", frequency);
    realTimer->SetCallbacks({}, {this, [](RealTimer& timer) { LogCompleted(timer); }})->Run(duration);
}

void TimeManagerTest::TestAppTimer() {
    auto logTime = [](AppTimer& timer) {
        // The backslash escapes the colon within the minutes and seconds format, so 75 seconds
        // reads 1:15.
        LogInfo(Format("Launched: {0:m\\:ss} Remaining{1:m\\:ss}", timer.ExecutionTime(), timer.RemainingTime()));
    };
    appTimer = MakeShared<AppTimer>("test2", frequency, false);
    appTimer->SetCallbacks({this, logTime}, {this, [](AppTimer& timer) { LogCompleted(timer); }})->Run(duration);
}

void TweenPlayerTest::PlayForward() {
    player->PlayForward({this, [] { LogInfo("On PlayForward Completed"); }});
}

void TweenPlayerTest::PlayBackward() {
    player->PlayBackward({this, [] { LogInfo("On PlayBackward Completed"); }});
}

void UILayoutTest::TestVerticalLayout2() {
    // The group must be on while the rebuild runs, and it is switched off again so that it takes
    // part in this pass alone.
    verticalLayout->SetEnabled(true);
    RebuildLayoutNow(*rt);
    verticalLayout->SetEnabled(false);
}

void ContentStateTest::Load() {
    // Instantiation waits for the callback, and the cache method ties the loaded template to the
    // current scene.
    AssetLoader::AssetRequest<Template>(reference, CacheMethod::CacheUntilSceneExit)
        ->OnCompleted({this, &ContentStateTest::OnAssetReady})
        ->Load();
}

void ContentStateTest::OnAssetReady(AssetRequest<Template>& request) {
    LogInfo("OnAssetReady");
    Instantiate(*request.Result()->object);
}

void ContentStateTest::Instance() {
    StartRoutine(this, "instance", IfRunning::Parallel, StopWhen::Destroyed, InstantiateFromCatalog());
}

Routine ContentStateTest::InstantiateFromCatalog() {
    rt::Load<Template> load(reference);
    // Stored before the wait, so the component holds the load even after the routine and its local
    // copy are gone. The list grows by one per call.
    trackedLoads.push_back(load);
    auto loaded = co_await load;
    Instantiate(*loaded->object);
    LogInfo("OnInstanceReady");
}

void PhysicPointerTest::OnEnterScene(SceneArguments, Action<> onSceneReady) {
    eventSystem->MakePersistent();
    Engine::UIManager()->SetEventSystem(true);
    // Entering is reported at once because nothing here has to be awaited.
    onSceneReady();
}

}  // namespace game::test
