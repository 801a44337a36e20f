// What a sketched screen promises: whatever its class asks for is there, can be pressed and can be read.
#include "framework/ui/controls/norvane_button.h"
#include "framework/ui/test_interface.h"
#include "framework/ui/ui_canvas_base.h"
#include "runtime/base/plan.h"
#include "runtime/input/event_system.h"
#include "runtime/object/scene.h"
#include "runtime/object/transform.h"
#include "runtime/standin/controls.h"
#include "runtime/standin/sketch.h"
#include "runtime/ui/label.h"

#include <gtest/gtest.h>

namespace samples {
namespace {

using namespace Norvane;

// Runs five tests on each sample screen at several window sizes. SetUp sets the size, starts the
// interface and opens the screen named by the Case, in that order, so that the screen opens at the
// size under test. The tests then walk its object with Each and check fields, press handlers,
// coverage, text sizes and layout. Visitors record into locals captured by reference, since Each
// passes them by value.
struct Case {
    const char* screen;
    Vector2 pixels;
};

class SampleScreens : public InterfaceTest, public testing::WithParamInterface<Case> {
protected:
    void SetUp() override {
        SetScreen(GetParam().pixels);
        Start({});
        screen = &Open(GetParam().screen);
    }
    // Fetch hands the component over through the callback, so opened is null until that has run.
    // It has to run within the first StepFrames: opened is used right after, and the callback
    // writes to a local of this function. The second StepFrames lets frames pass before a test
    // measures the screen.
    Object& Open(const std::string& name) {
        UICanvasBase* opened = nullptr;
        Action<Component&> ready(manager->AsEntity(), [&](Component& c) { opened = static_cast<UICanvasBase*>(&c); });
        manager->Fetch(name, *FindClass(name), ready, CacheMethod::CacheUntilSceneExit, IUIManager::Copies::One);
        StepFrames(0.1);
        opened->Open();
        StepFrames(0.5);
        return opened->GetObject();
    }

    // Goes depth first, parent before children. With shownOnly, an inactive object ends the walk
    // for its whole subtree, so an active child under it is not visited either.
    template <class Visit> static void Each(Object& object, bool shownOnly, Visit visit) {
        if (shownOnly && !object.ActiveSelf()) return;
        visit(object);
        for (auto& child : object.Children()) Each(*child, shownOnly, visit);
    }

    Object* screen = nullptr;
};

TEST_P(SampleScreens, EveryFieldIsFilled) {
    int fields = 0;
    // The field's name travels as a void pointer to a string, and is used only for the failure
    // message.
    auto check = [](void* name, const Key&, const void* value) {
        EXPECT_TRUE(static_cast<const AnyRef*>(value)->Get()) << *static_cast<std::string*>(name);
    };
    Each(*screen, false, [&](Object& object) {
        for (auto& component : object.Components()) {
            auto& type = component->GetType();
            auto* control = FindOwnControl(type);
            if (type.Is(Transform::rtType) || (control && control->equip)) continue;  // these look after their own
            for (auto& field : type.fields) {
                std::string name = type.name + ("." + std::string(field.name));
                const void* value = reinterpret_cast<char*>(component.get()) + field.offset;
                if (field.type->kind == Kind::Reference) check(&name, {}, value);
                else if (field.type->element && field.type->element->kind == Kind::Reference)
                    field.type->each(value, &name, check);
                ++fields;
            }
        }
    });
    // At least three fields must have been looked at, so a walk that finds nothing fails.
    EXPECT_GT(fields, 2);
}

// What the template, were there one, would have a press do.
const TemplateCalls& CallsOf(NorvaneButton& button) {
    bool exact;
    auto* column = Plan::Of(NorvaneButton::rtType).Find("OnClick", exact);
    return *reinterpret_cast<TemplateCalls*>(reinterpret_cast<char*>(&button) + column->offset);
}

// Names gather in a set over the visible buttons, so several buttons may share a method, but each
// method of the description needs at least one.
TEST_P(SampleScreens, EveryMethodHasAControlThatIsSeen) {
    std::set<std::string> called;
    Each(*screen, true, [&](Object& object) {
        if (auto* button = object.Get<NorvaneButton>())
            for (auto& call : CallsOf(*button)) {
                EXPECT_EQ(call.target.get(), screen);
                called.insert(call.method);
            }
    });
    for (auto& method : screen->Get<UICanvasBase>()->GetType().description->methods)
        EXPECT_TRUE(called.contains(method.name)) << method.name;
}

TEST_P(SampleScreens, NothingCoversTheButtons) {
    int buttons = 0;
    Each(*screen, true, [&](Object& object) {
        if (!object.Get<NorvaneButton>() || object.GetInParents<RectMask>()) return;
        Rect place = object.GetTransform().AsRect()->BoxIn(screen->GetTransform());
        // Only the center is tried, and the target must be the button's own object, not a child of
        // it.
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
        // One unit of slack across and eight down: in room of 100 by 30, text of 101 by 38 still
        // passes.
        EXPECT_LE(size.x, room.x + 1) << label->Text() << " in " << object.Parent()->name;
        EXPECT_LE(size.y, room.y + 8) << label->Text() << " in " << object.Parent()->name;
    });
    Rect canvas = CanvasRect().Grown(1);
    Each(*screen, true, [&](Object& object) {
        if (!object.Get<NorvaneButton>() || object.GetInParents<RectMask>()) return;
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
            if (object.Get<NorvaneButton>() && !object.GetInParents<RectMask>())
                places[object.name] = object.GetTransform().AsRect()->BoxIn(screen->GetTransform());
        });
        return places;
    };
    // Whatever the size that they were laid out for, in another one they stand as if they had been laid out for it.
    auto moved = places({1700, 800});
    // The member is set anew because places reads it and the old object is gone. The window still
    // has 1700 by 800 here, so the fresh screen is laid out for that size.
    screen->DestroyNow();
    screen = &World::Main().root.Add(SketchScreen(*FindClass(GetParam().screen), CanvasRect().Size()));
    for (auto& [name, place] : places({1700, 800})) {
        EXPECT_NEAR(moved[name].Center().x, place.Center().x, 40) << name;
        EXPECT_NEAR(moved[name].Center().y, place.Center().y, 40) << name;
    }
}

// Nine screens in three sizes make 27 cases, from 4:3 at 1024 by 768 to about 2.17:1 at 2340 by
// 1080. The name joins screen and width, as in SampleHome1280, so a new size needs a width of its
// own or two cases would share a name.
INSTANTIATE_TEST_SUITE_P(All, SampleScreens, testing::ValuesIn([] {
                             std::vector<Case> all;
                             for (auto* screen : {"SampleTitle", "SampleNaming", "SampleHome", "SampleMarket", "SampleClan",
                                                  "SampleHeroes", "SampleQuest", "SampleSummon", "SampleDialogue"})
                                 for (Vector2 pixels : {Vector2{1280, 720}, Vector2{2340, 1080}, Vector2{1024, 768}})
                                     all.push_back({screen, pixels});
                             return all;
                         }()),
                         [](auto& info) { return info.param.screen + std::to_string(int(info.param.pixels.x)); });

}  // namespace
}  // namespace samples
