// What a sketched screen promises: whatever its class asks for is there, can be pressed and can be read.
#include "app/samples/controls.h"
#include "runtime/base/log.h"
#include "runtime/base/plan.h"
#include "runtime/frame/frame.h"
#include "runtime/input/event_system.h"
#include "runtime/object/scene.h"
#include "runtime/object/transform.h"
#include "runtime/standin/controls.h"
#include "runtime/standin/sketch.h"
#include "runtime/ui/canvas.h"
#include "runtime/ui/label.h"
#include "runtime/ui/layout/layout.h"

#include <gtest/gtest.h>

namespace samples {
namespace {

using namespace rt;

struct Case {
    const char* screen;
    Vector2 pixels;
};

class SampleScreens : public testing::TestWithParam<Case> {
protected:
    void SetUp() override {
        SetScreen(GetParam().pixels);
        screen = &World::Main().root.Add(SketchScreen(*FindClass(GetParam().screen), CanvasRect().Size()));
        StepFrames(0.1);
        UpdateLayout();
    }
    void TearDown() override {
        ClearAll();
        SetScreen({1280, 720});
    }

    template <class Visit> static void Each(Object& object, bool shownOnly, Visit visit) {
        if (shownOnly && !object.ActiveSelf()) return;
        visit(object);
        for (auto& child : object.Children()) Each(*child, shownOnly, visit);
    }

    LogWatch log;
    Object* screen = nullptr;
};

TEST_P(SampleScreens, EveryFieldIsFilled) {
    struct Count {
        int all = 0, empty = 0;
    } count;
    Each(*screen, false, [&](Object& object) {
        for (auto& component : object.Components()) {
            auto& type = component->GetType();
            auto* control = FindControl(type);
            if (type.Is(Transform::rtType) || (control && control->equip)) continue;  // these look after their own
            int before = count.empty;
            EachReference(type, component.get(), &count, [](void* context, AnyRef& reference) {
                ++static_cast<Count*>(context)->all;
                static_cast<Count*>(context)->empty += !reference.Get();
            });
            EXPECT_EQ(count.empty, before) << type.name << " on " << object.name;
        }
    });
    EXPECT_GT(count.all, 2);
}

TEST_P(SampleScreens, EveryMethodHasAControlThatIsSeen) {
    std::set<std::string> called;
    Each(*screen, true, [&](Object& object) {
        if (auto* button = object.Get<SampleButton>())
            for (auto& call : button->onClick) {
                EXPECT_EQ(call.target.get(), screen);
                called.insert(call.method);
            }
    });
    for (auto& method : screen->Components().back()->GetType().description->methods)
        EXPECT_TRUE(called.contains(method.name)) << method.name;
}

TEST_P(SampleScreens, NothingCoversTheButtons) {
    int buttons = 0;
    Each(*screen, true, [&](Object& object) {
        if (!object.Get<SampleButton>() || object.GetInParents<RectMask>()) return;
        Rect place = object.GetTransform().AsRect()->BoxIn(screen->GetTransform());
        auto* target = EventSystem::PressTargetAt(CanvasToPixel(place.Center()));
        EXPECT_EQ(target, &object) << object.name << " lies under " << (target ? target->name : "nothing");
        ++buttons;
    });
    EXPECT_GT(buttons, 0);
}

TEST_P(SampleScreens, TextsFitAndNothingLeavesTheScreen) {
    Each(*screen, true, [&](Object& object) {
        auto* label = object.Get<Label>();
        if (!label || label->Text().empty()) return;
        Vector2 room = label->GetRectTransform().Size(), size = label->Shown().size;
        EXPECT_LE(size.x, room.x + 1) << label->Text() << " in " << object.Parent()->name;
        EXPECT_LE(size.y, room.y + 8) << label->Text() << " in " << object.Parent()->name;
    });
    Rect canvas = CanvasRect().Grown(1);
    Each(*screen, true, [&](Object& object) {
        if (!object.Get<SampleButton>() || object.GetInParents<RectMask>()) return;
        Rect place = object.GetTransform().AsRect()->BoxIn(screen->GetTransform());
        EXPECT_TRUE(canvas.Contains(place.Min()) && canvas.Contains(place.Max())) << object.name;
    });
}

TEST_P(SampleScreens, FollowTheWindow) {
    auto places = [&](Vector2 pixels) {
        SetScreen(pixels);
        StepFrame();
        std::map<std::string, Rect> places;
        Each(*screen, true, [&](Object& object) {
            if (object.Get<SampleButton>() && !object.GetInParents<RectMask>())
                places[object.name] = object.GetTransform().AsRect()->BoxIn(screen->GetTransform());
        });
        return places;
    };
    // Whatever the size that they were laid out for, in another one they stand as if they had been laid out for it.
    auto moved = places({1700, 800});
    screen->DestroyNow();
    screen = &World::Main().root.Add(SketchScreen(*FindClass(GetParam().screen), CanvasRect().Size()));
    for (auto& [name, place] : places({1700, 800})) {
        EXPECT_NEAR(moved[name].Center().x, place.Center().x, 40) << name;
        EXPECT_NEAR(moved[name].Center().y, place.Center().y, 40) << name;
    }
}

INSTANTIATE_TEST_SUITE_P(All, SampleScreens, testing::ValuesIn([] {
                             std::vector<Case> all;
                             for (auto* screen : {"SampleTitle", "SampleNaming", "SampleHome", "SampleMarket", "SampleClan",
                                                  "SampleHeroes", "SampleQuest", "SampleSummon"})
                                 for (Vector2 pixels : {Vector2{1280, 720}, Vector2{2340, 1080}, Vector2{1024, 768}})
                                     all.push_back({screen, pixels});
                             return all;
                         }()),
                         [](auto& info) { return info.param.screen + std::to_string(int(info.param.pixels.x)); });

}  // namespace
}  // namespace samples
