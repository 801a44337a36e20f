// Test fixture: a screen with every kind of control.
#include "app/tour/tour_fixture.h"
#include "framework/core/engine.h"
#include "framework/ui/controls/gesture/gesture_sensors.h"
#include "framework/ui/controls/list/norvane_scroll.h"
#include "framework/ui/controls/norvane_bar.h"
#include "framework/ui/controls/norvane_button.h"
#include "framework/ui/controls/norvane_slider.h"
#include "framework/ui/controls/norvane_toggle.h"
#include "framework/ui/controls/norvane_toggle_group.h"
#include "framework/ui/controls/text/norvane_text.h"
#include "framework/ui/screen_names.h"
#include "framework/ui/ui_canvas_base.h"
#include "framework/ui/ui_manager.h"
#include "runtime/base/format.h"
#include "runtime/content/template.h"
#include "runtime/ui/canvas.h"
#include "runtime/ui/image.h"
#include "runtime/ui/label.h"

namespace tour {
namespace {

using namespace Norvane;

// Gives the workshop layout its behaviour and tests it at both screen sizes. The layout's controls
// call the screen's methods by name, and these answer by changing a label, a bar or a picture.
// Start fills in what the layout leaves open: hero rows, gesture handlers, the first tab and the
// opening values. The reward list is built when its tab is first opened, and its rows draw
// themselves from a record's index. The test plays the script, then scrolls the list to see that
// no further rows are made.
class RewardCell : public NorvaneScrollCell {
    COMPONENT(RewardCell, NorvaneScrollCell)
    FIELDS(icon, title, state)

public:
    void SetData(const Shared<NorvaneScrollCellData>& data) override {
        static const char* const things[] = {"item_gift", "item_diamond", "item_coin", "item_book", "item_crown", "item_energy"};
        // A row is used again for other records, so picture, title and state must all be set each
        // time. Index 13 gives item_diamond (13 % 6 = 1), "Reward 14" and "waiting".
        icon->SetSprite(GetContent<Sprite>(things[data->Index % 6]));
        title->SetText(Format("Reward {0}", data->Index + 1));
        state->SetText(data->Index < 12 ? "claimed" : "waiting");
    }

private:
    Ref<Image> icon;
    Ref<NorvaneText> title, state;
};
REGISTER(RewardCell)

class WorkshopScreen : public UICanvasBase, public IDragGestureHandler, public IPinchGestureHandler {
    // The layout calls these methods and fills these fields by name, so a renamed member must be
    // renamed in WorkshopTemplate too.
    COMPONENT(WorkshopScreen, UICanvasBase)
    FIELDS(tabs, bought, waited, chest, leave, left, amount, cost, health, growth, rewards, cells, taken, heroRow, figure, chosen,
           map, mapTouch)
    METHODS(Buy, Wait, OpenChest, SwitchLock, Leave, ChooseAmount, AddAmount, Hit, Rest, ShowReward, TakeReward, ShowHero,
            GetBackButtonClick)

public:
    static constexpr const char* AssetName = "tour_workshop";

protected:
    void Start() override {
        UICanvasBase::Start();
        for (int i = 0; i < 30; ++i) AddHero(i);
        mapTouch->Init(this, this, nullptr, nullptr);
        auto onToggled = [this](int tab, bool) {
            // Tab 2 is the list. An empty count means it has not been filled; on later visits it
            // is left alone and keeps its place.
            if (tab == 2 && cells->Text().empty()) ShowReward(0);
        };
        tabs->OnToggleValueChanged += {this, onToggled};
        // Comes after the listener is added, so that the first notice already reaches it.
        tabs->NotifyToggles(0);
        amount->Set(3);
        health->SetValue(0.8f);
    }

private:
    void Buy() { bought->SetText(Format("bought {0}", ++purchases)); }
    void Wait(std::string how) { waited->SetText(how); }
    // The label is its own state. Any text but "open" counts as closed, so the layout's first
    // caption leads to "open".
    void OpenChest() { chest->SetText(chest->Text() == "open" ? "closed" : "open"); }
    void SwitchLock(NorvaneToggle& lock) { leave->SetInteractable(!lock.IsOn()); }
    void Leave() { left->SetText("departed"); }

    // No limits here: the slider's own range has to hold the result.
    void AddAmount(int more) { amount->SetValue(amount->Value() + float(more)); }
    void ChooseAmount(float potions) {
        cost->SetText(Format("{0} gems", potions * 12));
        growth->SetValue1(0.35f);
        // 5 potions cost 60 gems and bring the second bar to 0.5. The full 20 bring it to 0.95,
        // still short of the end.
        growth->SetValue2(0.35f + potions * 0.03f);
    }
    // Stops at empty: from 0.1 a hit leads to 0, not to -0.15.
    void Hit() { health->PlayBar(std::max(health->Value() - 0.25f, 0.f), 0.4f); }
    void Rest() { health->PlayBar(1, 0.8f); }

    void ShowReward(int index) {
        ScrollRecords records;
        for (int i = 0; i < 1000; ++i) {
            records.push_back(MakeShared<NorvaneScrollCellData>());
            records.back()->Index = i;
        }
        rewards->SetData(std::move(records), index);
        // Counts row components, not records, to show how few serve the thousand.
        int made = int(rewards->GetObject().GetAllInChildren<RewardCell>(false).size());
        cells->SetText(Format("{0} cells", made));
    }
    // The row's name must be its index as a number, or stoi throws. Row "4" gives "took 5".
    void TakeReward(Component& row) { taken->SetText(Format("took {0}", ToText(std::stoi(row.Name()) + 1))); }

    void AddHero(int i) {
        static const char* const names[] = {"Arin", "Bors", "Cato", "Dana", "Ethan", "Fiona"};
        // The pattern is inactive and so is its copy, which is switched on last, once filled in.
        auto& row = Instantiate(*heroRow, heroRow->Parent());
        row.name = "hero" + std::to_string(i);
        row.Find("face")->Get<Image>()->SetSprite(GetContent<Sprite>("hero_" + std::to_string(i)));
        row.Find("heroName")->Get<NorvaneText>()->SetText(names[i % 6]);
        row.Find("heroLevel")->Get<NorvaneText>()->SetText(Format("Level {0}", 60 - i));
        row.SetActive(true);
    }

    void ShowHero(Component& row) {
        figure->SetSprite(GetContent<Sprite>("figure_" + row.Name()));
        chosen->SetText(row.GetObject().Find("heroName")->Get<NorvaneText>()->Text());
    }

    // Clamps the position so that the map's edge never shows.
    void PlaceMap(Vector2 to, float scale) {
        map->SetLocalScale({scale, scale, 1});
        // Half of what juts out past the view: a map 3200 wide in a view of 1920 may move 640
        // either way. The scaled map must not be smaller than the view, as clamp needs its lower
        // bound below its upper one.
        Vector2 most = (map->Size() * scale - map->ParentRect()->Size()) / 2;
        map->SetAnchoredPosition({std::clamp(to.x, -most.x, most.x), std::clamp(to.y, -most.y, most.y)});
    }
    void ProcessDragGesture(Vector2 by) override {
        // The drag comes in pixels, the position is in canvas units: 30 pixels at 1.5 per unit
        // move the map by 20.
        PlaceMap(map->AnchoredPosition() + by / PixelsPerUnit(), map->LocalScale().x);
    }
    void ProcessPinchGesture(float by) override {
        // A pinch as long as the screen is high doubles the scale, within 1 to 2.5.
        float before = map->LocalScale().x, scale = std::clamp(before * (1 + by / ScreenPixels().y), 1.f, 2.5f);
        // Moving by the ratio really applied keeps the point at the view's centre in place: from
        // scale 1 to 1.5, an offset of 100 becomes 150. At a limit the ratio is 1 and nothing
        // shifts.
        PlaceMap(map->AnchoredPosition() * (scale / before), scale);
    }

    Ref<NorvaneToggleGroup> tabs;
    Ref<NorvaneText> bought, waited, chest, left, cost, cells, taken, chosen;
    Ref<NorvaneButton> leave;
    Ref<NorvaneSlider> amount;
    Ref<NorvaneBar> health;
    Ref<NorvaneDoubleBar> growth;
    Ref<NorvaneScroll> rewards;
    Ref<Object> heroRow;
    Ref<Image> figure;
    Ref<rt::RectTransform> map;
    Ref<MultiGestureSensor> mapTouch;
    int purchases = 0;
};
REGISTER_SCREEN(WorkshopScreen, WorkshopScreen::AssetName)

using WorkshopTest = TourFixture;

TEST_P(WorkshopTest, EveryControlReacts) {
    Play("workshop.txt");
    driver.Press("listTab");
    auto cells = [] { return World::Persistent().root.GetAllInChildren<NorvaneScrollCell>(false).size(); };
    auto before = cells();
    // Far below the thousand records: rows are made for little more than what is in view.
    EXPECT_LT(before, 15u);
    for (int i = 0; i < 5; ++i) driver.Drag("rewards", {0, 700});
    // An equal count after five long drags means that rows were reused, not added.
    EXPECT_EQ(cells(), before);
}

INSTANTIATE_TEST_SUITE_P(Sizes, WorkshopTest, screenSizes);

}  // namespace
}  // namespace tour
