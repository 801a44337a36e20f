// The information page of the lord window: name, introduction, level, medal and belongings.
#pragma once
#include "game/competitive/widgets/pvp_icons.h"
#include "game/ui/common/widgets.h"

namespace game {

// The experience gathered in the current level.
struct LevelProgress {
    explicit LevelProgress(const PlayerStats& stats);
    // Treating a need of 0 as full avoids a division by zero. The casts keep the division from
    // truncating: 250 of 500 gives 0.5, where integers would give 0.
    float Fraction() const { return isMax || needed == 0 ? 1 : float(gathered) / float(needed); }

    // While this is true, gathered and needed are both 0 and must not be shown as progress.
    bool isMax;
    std::int64_t gathered = 0, needed = 0;
};

// A title above a grid of item amounts.
class LordInfoItemGroup : public Component, public LayoutPart {
    COMPONENT(LordInfoItemGroup, Component)
    FIELDS(title, itemLayout, contentRt)

public:
    void Set(ELordItemGroup lordGroup);
    // Makes the group's height follow its number of items. It also copes with contentRt being
    // null, which Set does not.
    LayoutSize GetLayoutSize(Axis axis) override;

private:
    Ref<NorvaneText> title;
    Ref<ItemLayout> itemLayout;
    Ref<RectTransform> contentRt;
};

class LordInfo : public Component {
    COMPONENT(LordInfo, Component)
    FIELDS(editNameWindow, editNameCostItemIcon, editNameInputField, troopNameText, serverText, editNameCostText, editIntroWindow,
           troopIntroScrollContent, editIntroInputField, troopIntroText, expBarImage, levelText, expText, noMedalText, pvpMedal,
           pvpMedalIcon, campMedal, guildLeaderMedal, itemGroup, itemLayoutGroup)
    METHODS(ShowEditTroopNameWindow, CancelEditTroopName, ConfirmEditTroopName, ShowEditTroopIntroWindow, CancelEditTroopIntro,
            ConfirmEditTroopIntro)

public:
    void Init();
    // Hides at most one edit window in a call, the name window first, and returns whether it did.
    bool TryCloseOpenedPanel();

private:
    void ShowTroop();
    void ShowMedal();
    void ShowEditTroopNameWindow();
    // Only hides the window. The typed text stays in the field until the next opening overwrites
    // it with the stored name.
    void CancelEditTroopName() { editNameWindow->SetActive(false); }
    void ConfirmEditTroopName();
    void ShowEditTroopIntroWindow();
    void CancelEditTroopIntro() { editIntroWindow->SetActive(false); }
    void ConfirmEditTroopIntro();

    Ref<Object> editNameWindow, editIntroWindow, pvpMedal, campMedal, guildLeaderMedal;
    Ref<RectTransform> troopIntroScrollContent;
    Ref<ItemIcon> editNameCostItemIcon;
    Ref<InputField> editNameInputField, editIntroInputField;
    Ref<NorvaneText> troopNameText, serverText, editNameCostText, troopIntroText, levelText, expText, noMedalText;
    Ref<Image> expBarImage;
    Ref<PVPBadgeIcon> pvpMedalIcon;
    // The sample that Init hands to AddEntry, once for each item group shown.
    Ref<LordInfoItemGroup> itemGroup;
    Ref<Transform> itemLayoutGroup;
};

}  // namespace game
