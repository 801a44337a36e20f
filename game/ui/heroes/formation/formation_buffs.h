// Shows the buffs that a deck earns from its mix of weapons: a summary beside the deck, and a window with all of them.
#pragma once
#include "game/shell/components/ui_canvas_base_blur.h"
#include "game/ui/screen.h"

namespace game {

using DeckWeaponCounts = OrderedMap<EWeapon, int>;

// The summary beside a deck. Set has to be called again after the deck changes, because the area
// works on its own copy.
class FormationBuffArea : public Component {
    COMPONENT(FormationBuffArea, Component)
    FIELDS(triggeredBuffCountText, detailBtn, jobIconArr, hintImageArr)

public:
    void Set(const PlayerDeckData& deckData);

protected:
    void OnEnable() override;

private:
    void OpenList() const;

    Ref<NorvaneText> triggeredBuffCountText;
    Ref<NorvaneButton> detailBtn;
    // Parallel arrays: the same index means the same card, so there must be a hint for each icon
    // that can be filled.
    std::vector<Ref<Image>> jobIconArr, hintImageArr;
    // The deck of the last Set, kept for the window that the detail button opens.
    PlayerDeckData deckDataCache;
};

class FormationBuffListItem : public Component {
    COMPONENT(FormationBuffListItem, Component)
    FIELDS(bgImage, buffNameText, buffContentText, jobIconArr)

public:
    // The caller decides whether the row is triggered; here that only selects the colors.
    void Set(bool isTriggered, const FormationData& data);

private:
    Ref<Image> bgImage;
    Ref<NorvaneText> buffNameText, buffContentText;
    std::vector<Ref<Image>> jobIconArr;
};

// Set rebuilds the entries from scratch, so it can be called repeatedly with different decks.
class UIFormationBuffList : public UICanvasBaseBlur {
    COMPONENT(UIFormationBuffList, UICanvasBaseBlur)
    FIELDS(scroll, closeBtn, buffListItemRef)

public:
    static constexpr const char* AssetName = "ui_formation_buff_list";

    void Set(const PlayerDeckData& deckData);

protected:
    void Awake() override;

private:
    Ref<ScrollView> scroll;
    Ref<NorvaneButton> closeBtn;
    // The template for the entries; Set adds one for each row of the Formation table.
    Ref<FormationBuffListItem> buffListItemRef;
};

}  // namespace game
