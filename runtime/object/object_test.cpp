/*
 * Checks the order of hooks, copying, method calls and reparenting by driving real objects through
 * StepFrame. Teller appends a letter and its object's name to the shared trace for each hook, so
 * "Aa Ea " means Awake and then OnEnable on a. TakeTrace returns the trace and empties it, which
 * lets each expectation cover only what happened since the last one.
 */
#include "runtime/object/object.h"

#include "runtime/base/log.h"
#include "runtime/base/type.h"
#include "runtime/content/template.h"
#include "runtime/frame/clock.h"
#include "runtime/layouts/layout_reader.h"
#include "runtime/loop/main_loop.h"
#include "runtime/object/scene.h"
#include "runtime/object/transform.h"

#include <gtest/gtest.h>

namespace rt {
namespace {

std::string trace;

class Teller : public Component {
    COMPONENT(Teller, Component)
    FIELDS(friends, first, amount, words)
    METHODS(Say, Add)

public:
    void Say(std::string text) { trace += text; }
    void Add(int more) { amount += more; }
    void Awake() override { trace += "A" + Name() + " "; }
    void OnEnable() override { trace += "E" + Name() + " "; }
    void Start() override { trace += "S" + Name() + " "; }
    void Update() override { trace += "U" + Name() + " "; }
    void OnDisable() override { trace += "D" + Name() + " "; }
    void OnDestroy() override { trace += "X" + Name() + " "; }

    std::vector<Ref<Teller>> friends;
    Ref<Object> first;
    int amount = 1;
    std::vector<std::string> words;
};
class LoudTeller : public Teller {
    COMPONENT(LoudTeller, Teller)
    FIELDS(volume)

public:
    float volume = 0.5f;
};
// Runs a test-defined action in OnEnable.
class Restless : public Teller {
    COMPONENT(Restless, Teller)
    FIELDS()

public:
    void OnEnable() override {
        Teller::OnEnable();
        act(*this);
    }
    void OnDestroy() override {
        Teller::OnDestroy();
        if (heir) heir->Destroy();
    }
    // One pointer for all instances; a test must set it before enabling a Restless.
    static inline void (*act)(Restless&);
    Ref<Teller> heir;
};
// Sets the time scale to 0.
class Stopper : public Component {
    COMPONENT(Stopper, Component)
    FIELDS()

public:
    void FixedUpdate() override {
        trace += "F ";
        Clock::SetScale(0);
    }
};
REGISTER(Teller)
REGISTER(LoudTeller)
REGISTER(Restless)
REGISTER(Stopper)

class ObjectTest : public testing::Test {
protected:
    void SetUp() override { trace.clear(); }
    static std::string TakeTrace() { return std::exchange(trace, {}); }
};

TEST_F(ObjectTest, HooksFollowTheTree) {
    auto& a = Object::Create("a");
    a.AddComponent<Teller>();
    EXPECT_EQ(TakeTrace(), "Aa Ea ");
    auto& b = Object::Create("b", &a);
    b.SetActive(false);
    b.AddComponent<Teller>();
    EXPECT_EQ(TakeTrace(), "");
    StepFrame();
    // b is inactive and has not woken, so only a starts and updates.
    EXPECT_EQ(TakeTrace(), "Sa Ua ");
    b.SetActive(true);
    a.SetActive(false);
    // Disabling runs from parent to child too: Da comes before Db.
    EXPECT_EQ(TakeTrace(), "Ab Eb Da Db ");
    a.SetActive(true);
    StepFrame();
    // a has started before, so only b gets Start.
    EXPECT_EQ(TakeTrace(), "Ea Eb Sb Ua Ub ");
    Ref<Teller> inner = b.Get<Teller>();
    a.Destroy();
    // The Ref is null at once, but OnDisable and OnDestroy wait for the end of the frame.
    EXPECT_FALSE(inner);
    EXPECT_EQ(TakeTrace(), "");
    StepFrame();
    EXPECT_EQ(TakeTrace(), "Da Xa Db Xb ");
    Object::Create("c").AddComponent<Teller>().GetObject().DestroyNow();
    // No S: the object is gone before a frame could call Start.
    EXPECT_EQ(TakeTrace(), "Ac Ec Dc Xc ");
}

TEST_F(ObjectTest, NoComponentIsSkippedWhenHooksChangeTheTree) {
    void (*acts[])(Restless&) = {[](Restless& r) { r.GetObject().SetAsLast(); }, [](Restless& r) { r.GetObject().SetAsFirst(); },
                                 [](Restless& r) { r.GetObject().Destroy(); }, [](Restless& r) { r.Destroy(); }};
    for (auto act : acts) {
        Restless::act = act;
        auto& all = Object::Create("all");
        // Built while inactive, so that all three wake in one pass over the children.
        all.SetActive(false);
        for (auto* name : {"a", "b", "c"}) Object::Create(name, &all).AddComponent<Restless>();
        all.Child(0)->AddComponent<Teller>();
        all.SetActive(true);
        auto woken = TakeTrace();
        // The rest of the trace depends on the action, so only the presence of each Awake is
        // checked. When b moves itself first, a slides into slot 1 and is visited again, without a
        // second Awake.
        for (auto* hook : {"Aa ", "Ab ", "Ac "}) EXPECT_NE(woken.find(hook), std::string::npos) << woken;
        all.DestroyNow();
        StepFrame();
        TakeTrace();
    }
}

TEST_F(ObjectTest, OnDestroyMayDestroyMore) {
    Restless::act = [](Restless&) {};
    auto& object = Object::Create("o");
    auto& heir = Object::Create("heir").AddComponent<Teller>();
    object.AddComponent<Restless>().heir = &heir;
    StepFrame();
    TakeTrace();
    object.Destroy();
    StepFrame();
    // heir still updates in this frame; its own destruction is queued by the OnDestroy of o and
    // handled in the same pass.
    EXPECT_EQ(TakeTrace(), "Uheir Do Xo Dheir Xheir ");
}

TEST_F(ObjectTest, FixedStepMayPauseTheGame) {
    Object::Create("o").AddComponent<Stopper>();
    StepFrame(0.1);
    // Exactly one F: no further fixed step may follow in this frame once the scale is 0.
    EXPECT_EQ(TakeTrace(), "F ");
}

TEST_F(ObjectTest, CopyRedirectsInternalReferences) {
    LogWatch log;
    auto sample = ReadLayout(R"(
        <object name="sample">
          <LoudTeller friends="inner ." first="inner/leaf" amount="7" volume="2" words="x"/>
          <object name="inner" hidden="true">
            <Teller friends="sample"/>
            <object name="leaf"/>
          </object>
        </object>)",
                             "sample");
    EXPECT_EQ(log.lines.size(), 0u) << log.lines[0].text;
    EXPECT_EQ(TakeTrace(), "");
    auto& copy = Instantiate(*sample);
    // inner is hidden, so its Teller does not wake.
    EXPECT_EQ(TakeTrace(), "Asample Esample ");
    auto& teller = *copy.Get<LoudTeller>();
    // The references must now point into the copy: entry 0 at the Teller of its inner child, entry
    // 1 at the teller itself.
    EXPECT_EQ(teller.friends[0].get(), copy.Find("inner")->Get<Teller>());
    EXPECT_EQ(teller.friends[1].get(), &teller);
    EXPECT_EQ(teller.first.get(), copy.Find("inner/leaf"));
    EXPECT_EQ(teller.amount, 7);
    EXPECT_EQ(teller.volume, 2);
    EXPECT_EQ(teller.words, std::vector<std::string>{"x"});
    teller.amount = 9;
    // Passing a component copies its whole object and returns the matching component; 9 comes from
    // the changed copy, while the sample still has 7.
    auto& second = Instantiate(teller);
    EXPECT_EQ(second.amount, 9);
    EXPECT_EQ(second.friends[1].get(), &second);
    EXPECT_GT(second.Id(), teller.Id());
}

TEST_F(ObjectTest, CallsGoToListedMethods) {
    auto& object = Object::Create("o");
    auto& teller = object.AddComponent<LoudTeller>();
    TakeTrace();
    TemplateCall say{&object, "Say", "hello"}, add{&object, "Add", "5"}, unknown{&object, "Awake", ""};
    say(teller);
    add(teller);
    EXPECT_EQ(TakeTrace(), "hello");
    EXPECT_EQ(teller.amount, 6);
    LogWatch log;
    // Awake exists but is not listed in METHODS, so the call is refused with a log line.
    unknown(teller);
    EXPECT_TRUE(log.Has("o has no method Awake"));
}

TEST_F(ObjectTest, ReparentingKeepsTheWorldTransform) {
    auto &a = Object::Create("a"), &b = Object::Create("b");
    a.GetTransform().SetLocalPosition({10, 0, 0});
    a.GetTransform().SetLocalRotation(Quaternion::Euler({0, 90, 0}));
    a.GetTransform().SetLocalScale({2, 2, 2});
    b.GetTransform().SetLocalPosition({1, 2, 3});
    b.SetParent(&a);
    EXPECT_EQ(b.GetTransform().Position(), Vector3(1, 2, 3));
    // a has scale 2, so b needs a local scale of 1 / 2 = 0.5 to keep its world size of 1.
    EXPECT_EQ(b.GetTransform().LocalScale(), Vector3(0.5f, 0.5f, 0.5f));
    b.SetParent(nullptr, false);
    EXPECT_EQ(b.GetTransform().LocalScale(), Vector3(0.5f, 0.5f, 0.5f));
    EXPECT_EQ(b.GetTransform().Position(), b.GetTransform().LocalPosition());
    EXPECT_THROW(a.SetParent(&a), std::logic_error);
}

}  // namespace
}  // namespace rt
