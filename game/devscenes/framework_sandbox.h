// Sandbox behaviors that try out single services of the framework. Each has a scene in content/devscenes:
//
//   ./play --scene time_manager_test
#pragma once
#include "game/ui/screen.h"
#include "runtime/draw/camera.h"

namespace game::test {

// Writes and reads a JSON file and a screenshot in the data directory.
class IOTest : public Component {
    COMPONENT(IOTest, Component)
    FIELDS(cam, image, jsonPath)
    METHODS(SaveJson, LoadJson, SaveTexture, LoadTexture)

public:
    void SaveJson();
    void LoadJson();
    void SaveTexture();
    void LoadTexture();

private:
    const std::string& CheckedJsonPath() const;  // throws if the path leaves the data directory

    Ref<Camera> cam;
    Ref<Image> image;
    std::string jsonPath = "json/test.json";
};

class TimeManagerTest : public Component {
    COMPONENT(TimeManagerTest, Component)
    FIELDS(duration, frequency)
    METHODS(Pause, Resume, HalfTimeScale, ResetTimeScale, TestRealTimer, TestAppTimer)

public:
    void Pause() { Engine::TimeManager()->Pause(); }
    void Resume() { Engine::TimeManager()->Resume(); }
    void HalfTimeScale() { Engine::TimeManager()->SetGlobalTimeScale(0.15f); }
    void ResetTimeScale() { Engine::TimeManager()->SetGlobalTimeScale(1); }
    void TestRealTimer();
    void TestAppTimer();

private:
    float duration = 10;
    EUpdateFrequency frequency{};
    Shared<RealTimer> realTimer;
    Shared<AppTimer> appTimer;
};

class TweenPlayerTest : public Component {
    COMPONENT(TweenPlayerTest, Component)
    FIELDS(player)
    METHODS(PlayForward, PlayBackward, LogTest1, LogTest2)

public:
    void PlayForward();
    void PlayBackward();
    void LogTest1() { LogInfo("Log Test1"); }
    void LogTest2() { LogInfo("Log Test2"); }

private:
    Ref<TweenPlayer> player;
};

// Forced layout rebuilds.
class UILayoutTest : public Component {
    COMPONENT(UILayoutTest, Component)
    FIELDS(verticalLayout, rt)
    METHODS(TestVerticalLayout1, TestVerticalLayout2)

public:
    void TestVerticalLayout1() { RebuildLayoutNow(*rt); }
    void TestVerticalLayout2();  // enables the group for this one rebuild

private:
    Ref<VerticalLayoutGroup> verticalLayout;
    Ref<RectTransform> rt;
};

// Instantiates a template in two ways: through the asset manager, and directly from the catalog.
class ContentStateTest : public Component {
    COMPONENT(ContentStateTest, Component)
    FIELDS(reference)
    METHODS(Load, Instance)

public:
    void Load();
    void Instance();

private:
    void OnAssetReady(AssetRequest<Template>& request);
    Routine InstantiateFromCatalog();

    std::string reference;  // the template's address
    std::vector<rt::Load<Template>> trackedLoads;
};

class LayerMaskTest : public Component {
    COMPONENT(LayerMaskTest, Component)
    FIELDS(layerMask, layerNames)
    METHODS(SetLayer, SetLayerExclude, AddLayer, RemoveLayer)

public:
    void SetLayer() { layerMask = LayerMaskUtils::GetLayerMask(layerNames); }
    void SetLayerExclude() { layerMask = LayerMaskUtils::GetLayerMaskExclude(layerNames); }
    void AddLayer() { layerMask |= HighlightBit(); }
    void RemoveLayer() { layerMask ^= HighlightBit(); }  // flips the bit

private:
    static std::uint32_t HighlightBit() { return LayerMaskUtils::GetLayerMask({"SkillCutSceneHighlight"}); }

    std::uint32_t layerMask = 0;
    std::vector<std::string> layerNames;
};

// A scene root that turns pointer input on, and keeps its event system's object across scene loads.
class PhysicPointerTest : public NorvaneSceneBase {
    COMPONENT(PhysicPointerTest, NorvaneSceneBase)
    FIELDS(eventSystem)

public:
    void OnEnterScene(SceneArguments arguments, Action<> onSceneReady) override;
    void OnExitScene(Action<> onCompleted) override { onCompleted(); }

private:
    Ref<Object> eventSystem;
};

class ITest : public Entity {
    CLASS(ITest, Reflected)
    FIELDS()
};

class TestTyp1 : public ITest {
    CLASS(TestTyp1, ITest)
    FIELDS(label)

public:
    std::string label;
};

class TestType2 : public ITest {
    CLASS(TestType2, ITest)
    FIELDS(number)

public:
    int number = 0;
};

// A list whose elements keep their concrete classes when it is serialized.
class SerializeReferenceTest : public Component {
    COMPONENT(SerializeReferenceTest, Component)
    FIELDS(list)
    METHODS(Test1, Test2, Clear)

public:
    void Test1() { list.emplace_back(new TestTyp1); }
    void Test2() { list.emplace_back(new TestType2); }
    void Clear() { list.clear(); }

private:
    std::vector<Polymorphic<ITest>> list;
};

}  // namespace game::test
