// All heroes and their troops, as cards.
#include "app/samples/data.h"
#include "framework/ui/controls/norvane_button.h"
#include "framework/ui/controls/norvane_toggle.h"
#include "framework/ui/controls/norvane_toggle_group.h"
#include "framework/ui/controls/text/norvane_text.h"
#include "framework/ui/ui_canvas_base.h"
#include "runtime/base/type.h"
#include "runtime/standin/controls.h"
#include "runtime/standin/sketch.h"
#include "runtime/ui/image.h"
#include "runtime/ui/rect_transform.h"
#include "runtime/ui/scroll_view.h"

namespace samples {

using namespace Norvane;

// Fills the hero screen with sample cards. Start attaches the close handler, then copies the hero
// and troop card models and passes the SampleCard inside each copy to Fill. Fill writes picture,
// level, name and stars from the card's index and leaves the stars to StarRow. Because hero and
// troop cards both hold a SampleCard, one function serves both.
class StarRow : public Component {
    COMPONENT(StarRow, Component)
    FIELDS((stars, Count{5}))

public:
    void Show(int count) {
        // Stars above the count are dimmed, not removed. With five stars and a count of 3, indexes
        // 0 to 2 get alpha 1 and the other two .25; a count of 0 or less dims the whole row.
        for (int i = 0; i < int(stars.size()); ++i) stars[std::size_t(i)]->SetColor(Color{1, 1, 1, i < count ? 1.f : .25f});
    }
    std::vector<Ref<Image>> stars;
};
REGISTER(StarRow)
[[maybe_unused]] static const bool sketched = AddControl(StarRow::rtType, ControlKind::Stars);

class SampleCard : public Component {
    COMPONENT(SampleCard, Component)
    FIELDS(icon, backgroundImage, typeImage, stars, frame, levelText, nameText)

public:
    Ref<Image> icon, backgroundImage, typeImage, frame;
    Ref<StarRow> stars;
    Ref<NorvaneText> levelText, nameText;
};
REGISTER(SampleCard)

class HeroCard : public Component {
    COMPONENT(HeroCard, Component)
    FIELDS(cardBase, button, bagButton)

public:
    Ref<SampleCard> cardBase;
    Ref<NorvaneButton> button, bagButton;
};
REGISTER(HeroCard)

class TroopCard : public Component {
    COMPONENT(TroopCard, Component)
    FIELDS(cardBase, button, exclusiveLock)

public:
    Ref<SampleCard> cardBase;
    Ref<NorvaneButton> button;
    Ref<Object> exclusiveLock;
};
REGISTER(TroopCard)

class SampleHeroes : public UICanvasBase {
    COMPONENT(SampleHeroes, UICanvasBase)
    FIELDS((filterToggles, Entries{"all melee ranged magic"}), filterGroup, cardScroll, heroContent, troopContent, heroCardModel,
           troopCardModel, bagButton, recycleButton, academyButton, closeButton)

protected:
    void Start() override {
        UICanvasBase::Start();
        filterGroup->NotifyToggles(0);
        closeButton->OnClick += {this, &UICanvasBase::Close};
        // Both loops count from 0, so hero 2 and troop 2 get the same name, level 54 and three
        // stars, and differ in their sprite address.
        for (int i = 0; i < 11; ++i) Fill(*AddCopy(*heroCardModel).cardBase, "hero_card_", i);
        for (int i = 0; i < 6; ++i) Fill(*AddCopy(*troopCardModel).cardBase, "troop_card_", i);
    }

private:
    static void Fill(SampleCard& card, std::string address, int i) {
        card.icon->SetSprite(GetContent<Sprite>(address + std::to_string(i)));
        card.levelText->SetText("Lv." + std::to_string(60 - i * 3));
        card.nameText->SetText(NameOf(i));
        // The remainder runs from 0 to 3, so cards show 5, 4, 3, 2 and then 5 stars again.
        card.stars->Show(5 - i % 4);
    }

    std::vector<Ref<NorvaneToggle>> filterToggles;
    Ref<NorvaneToggleGroup> filterGroup;
    Ref<ScrollView> cardScroll;
    Ref<RectTransform> heroContent, troopContent;
    Ref<HeroCard> heroCardModel;
    Ref<TroopCard> troopCardModel;
    Ref<NorvaneButton> bagButton, recycleButton, academyButton, closeButton;
};
REGISTER(SampleHeroes)
HINTS(SampleHeroes, {.caption = "hero"})

}  // namespace samples
