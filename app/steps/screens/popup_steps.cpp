// The script step "popup KIND", which opens a shared popup or notice with sample values.
#include "app/driver.h"
#include "app/steps/screens/fill_and_open.h"
#include "game/ui/common/notices/notice_windows.h"
#include "game/ui/common/popups/ui_get_reward_bubble.h"
#include "game/ui/common/popups/ui_item_check_box.h"
#include "game/ui/common/popups/ui_material_list.h"
#include "game/ui/common/popups/ui_player_level_up.h"

namespace game {

namespace {

template <class Screen> void OpenAreaNotice() {
    FillAndOpen<Screen>([](Screen& notice) { notice.Set(Game::GetMessage("chapter_101"), 0.4f, 0.655f); });
}

void OpenPopupStep(Driver&, std::string_view kind) {
    static const UIItemCheckBox::Items few{{101, 5000}, {102, 100}, {23031, 1}},
        more{{1004, 2}, {15031, 5}, {5011, 1}, {108, 60}};
    auto title = Game::GetMessage("2030");
    if (kind == "rewards") FillAndOpen<UIItemCheckBox>([=](auto& popup) { popup.Set(title, few, {}, true); });
    else if (kind == "bonus") FillAndOpen<UIItemCheckBox>([=](auto& popup) { popup.SetWithBonus(title, more, few, {}, false); });
    else if (kind == "salary") FillAndOpen<UIItemCheckBox>([](auto& popup) { popup.SetSalary(few, {}, true); });
    else if (kind == "replace") Game::CheckItemReplace({{1001, 2000}, {1002, 1500}}, {});
    else if (kind == "materials")
        FillAndOpen<UIMaterialList>([](auto& list) {
            list.Set(Game::GetMessage("224"), Game::GetMessage("2778"), std::vector{EItemType::Other, EItemType::Resource});
        });
    else if (kind == "odds")
        FillAndOpen<UIMaterialList>([](auto& list) {
            list.Set("208", "2778", std::vector<ProbData>{{1, 1101, 1, 0.02f}, {2, 22031, 1, 0.18f}, {2, 1002, 5, 0.8f}});
        });
    else if (kind == "bubble") {
        UIGetRewardBubble::AddReward({{"HERO_UPGRADE", 50}});
        WithScreen<UIGetRewardBubble>([](UIGetRewardBubble& bubble) { bubble.Open("HERO_UPGRADE", {}); });
    } else if (kind == "level") {
        auto& cards = *Game::PlayerData()->cards;
        cards.UpdateCorpsScore(cards.corpsScore + 1200);
        FillAndOpen<UIPlayerLevelUp>([](auto& popup) { popup.Init(18, 19); });
    } else if (kind == "exp") Game::ShowPlayerExpAdd(0.25f, 0.6f);
    else if (kind == "lost") Game::EventManager().SendEvent(ENetworkEvent::HttpError, 503);
    else if (kind == "fatal") Game::ShowFatalError();
    else if (kind == "prosperity") OpenAreaNotice<UINoticeProsperity>();
    else if (kind == "security") OpenAreaNotice<UINoticeSecurity>();
    else if (kind == "boss") OpenAreaNotice<UINoticeVipBossClear>();
    else if (kind == "tier") FillAndOpen<UINoticePvpTier>([](auto& notice) { notice.Set(6); });
    else if (kind == "stars") FillAndOpen<UINoticeStarCrumb>([](auto& notice) { notice.Set("2572", few); });
    else if (kind == "rank") FillAndOpen<UINoticeRankChange>([](auto& notice) { notice.Init(); });
    else throw DriverError("unknown popup " + std::string(kind));
}

[[maybe_unused]] const bool popupStepAdded = Driver::AddStep("popup", OpenPopupStep);

}  // namespace

}  // namespace game
