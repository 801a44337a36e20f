// The reward calendar that the player's first purchase unlocks.
#pragma once
#include "game/ui/common/models/hero_cg.h"
#include "game/ui/shop/common/daily_gift_row.h"

namespace game {

class FirstPackageRewardItem : public DailyGiftRow {
    COMPONENT(FirstPackageRewardItem, DailyGiftRow)
    FIELDS(bg)

public:
    void Set(const DailyRewardData& data, bool isGet) { Fill("DAY<size=120>{0}</size>", data, isGet); }
    void SetCheck() override;
    void SetReceiveEfx() override;

private:
    Ref<NorvaneMultiStateImage> bg;  // plain, highlighted
};

class UIMartFirstPackage : public UIPopupBase {
    COMPONENT(UIMartFirstPackage, UIPopupBase)
    FIELDS(closeButton, gotoButton, receiveButton, cg, timeText, rewards)

public:
    static constexpr const char* AssetName = "ui_mart_first_package";

    void Open(Action<> closed = {}) override;
    void Close() override;
    void Unlock() override;  // also refills the screen, for example on returning from the mall
    static bool CanGetReward(PromptNode& node);

protected:
    void Awake() override;

private:
    void SetStatic();
    void SetContent();
    Ref<FirstPackageRewardItem> GetCurrent() const;
    void Refresh();
    void ShowTimeLeft(RealTimer& timer);
    void RemoveTimer();
    void OnGoto();
    void OnReceive();

    Ref<NorvaneButton> closeButton, gotoButton, receiveButton;
    Ref<HeroCg> cg;
    Ref<NorvaneText> timeText;
    std::vector<Ref<FirstPackageRewardItem>> rewards;
    PackageData packageData;
    Ref<FirstPackageRewardItem> currentReward;
    Shared<RealTimer> packageTimer;
};

}  // namespace game
