// The screen over a collaboration chapter's map. It shows the event's deadline, and has no friends, star crumbs or star rewards.
#pragma once
#include "game/maps/area_ui/ui_area_map_main.h"

namespace game {

class UIAreaMapMainCollab : public UIAreaMapMain {
    COMPONENT(UIAreaMapMainCollab, UIAreaMapMain)
    FIELDS(collabDeadlineText)

public:
    static constexpr const char* AssetName = "ui_area_map_main_collab";

    void Init() override;
    void SetUI() override { ShowChapterName(); }
    void SetFriend(const std::vector<Ref<MapStation>>&) override {}
    void ShowFriend(bool) override {}
    void ShowStarCrumbPrompt(bool) override {}
    void UpdateReceiveAllStarCrumbBtn() override {}
    void CheckStarRewardEfx() override {}
    Routine StartPlayGetStar(std::vector<Vector3>) override { co_return; }

protected:
    bool WantsStationTag() const override;
    Routine StartCheckAppear() override { co_return; }
    void ZoomOut() override;
    void OnBackButtonClick() override;

private:
    Ref<NorvaneText> collabDeadlineText;
};

}  // namespace game
