// The achievement page of the lord window: a tab for each badge type. Its lists are built one after the other, so that opening
// the window does not stall.
#pragma once
#include "game/ui/common/subscriptions.h"
#include "game/ui/progression/achievements/lord_achievement_roots.h"

namespace game {

class LordAchievement : public Component {
    COMPONENT(LordAchievement, Component)
    FIELDS(submenus, submenuToggleGroup, achievementScores, hero, equipment, govern, mainstory, badge, tipWindow, buffInfoWindow,
           getAllRewardBtn)
    METHODS(OnSubmenuToggleChanged)

public:
    static bool CheckLordAchievementPromp(PromptNode& node);  // i.e. prompt

    void Init();
    void Dispose();
    bool TryCloseOpenedPanel();

private:
    Routine InitSubmenus();
    LordAchievementRootBase* RootOf(EBadgeType type) const;  // null for a type without a tab
    void OnSubmenuToggleChanged();
    void SetAchievementScore();
    void OnScoreChanged() { SetAchievementScore(); }

    void OnClickBadge(UIBadgeAchievement& clicked);
    void OpenBadgeTipWindow(const UIBadgeAchievement& clicked) { tipWindow->Set(clicked); }
    void CheckAllRewardButton(EBadgeType type);
    void OnGetAllRewardOnClick(EBadgeType type);
    void OnCollected(EBadgeType type, const Amounts& received, Vector3 position, bool isAll);
    void CheckAllGetStatus(EBadgeType type);

    std::vector<Ref<Object>> submenus;
    Ref<NorvaneToggleGroup> submenuToggleGroup;  // the handler ids are the badge types
    std::vector<Ref<NorvaneText>> achievementScores;
    Ref<LordAchievementHeroRoot> hero;
    Ref<LordAchievementEquipmentRoot> equipment;
    Ref<LordAchievementGovernRoot> govern;
    Ref<LordAchievementMainstoryRoot> mainstory;
    Ref<LordAchievementBadgeRoot> badge;
    Ref<LordAchievementTipWindow> tipWindow;
    Ref<LordAchievementBuffInfoWindow> buffInfoWindow;
    Ref<NorvaneButton> getAllRewardBtn;

    BadgeAction onBadgeClicked;  // empty while the window is closed
    Vector3 rewardBadgePos;
    Subscriptions subscriptions;
};

}  // namespace game
