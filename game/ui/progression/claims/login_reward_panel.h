// The login calendar: one week of daily rewards per page, and the button that claims today's.
#pragma once
#include "game/ui/common/forward.h"
#include "game/ui/progression/claims/claim_utils.h"

namespace game {

class LoginRewardItem : public Component {
    COMPONENT(LoginRewardItem, Component)
    FIELDS(centerBg, lightFrame, itemIcon, itemClassImage, itemButton, amountText, hintImage, centerCanvas, psE80151, psE80154,
           psE84904)

public:
    void Set(const DailyRewardData& rewardData, bool hasReceiveReward);
    void ShowRewardEffect(bool isShow);
    void SetRewardedState(Action<> onTweenEndCallback);

private:
    void OnClickItemButton() { PreviewRewards("242", "1914", itemDataList); }  // "Rewards", "You may receive:"
    void ShowBehind(Ref<Object>& effect, const Object& sample);                // creates the effect on first use
    Routine PlayReceived(Action<> onEnd);

    Ref<NorvaneMultiStateImage> centerBg;
    Ref<Image> lightFrame, itemIcon, itemClassImage, hintImage;
    Ref<NorvaneButton> itemButton;
    Ref<NorvaneText> amountText;
    Ref<CanvasGroup> centerCanvas;             // decides whether the item takes taps
    Ref<Object> psE80151, psE80154, psE84904;  // samples: the burst, the claimable day's glow, a special day's glow

    Ref<Object> efxObj, specialEfxObj;
    std::vector<ItemCount> itemDataList;
};

class LoginRewardPanel : public Component {
    COMPONENT(LoginRewardPanel, Component)
    FIELDS(baseCanvas, bannerImage, dayImage, rewardImage, heroCg, loginRewardItemArr, dayText, receiveRewardBtn, nextPageBtn,
           prevPageBtn, hintText)

public:
    static bool CanClaim();
    void Set();
    void OnPageSwitch(bool canReceiveReward, int pageIndex);

private:
    void TurnPage(int by);
    void ShowImages(const std::vector<Shared<const DailyRewardData>>& days);
    void OnClickReceiveRewardBtn();
    void OnClaimed(DGetDailyReward& response);
    void ShowReceived(bool hasItems, const Amounts& rewards);

    Ref<UICanvasBase> baseCanvas;
    Ref<Image> bannerImage, dayImage, rewardImage;
    Ref<HeroCg> heroCg;
    std::vector<Ref<LoginRewardItem>> loginRewardItemArr;
    std::vector<Ref<NorvaneText>> dayText;
    Ref<NorvaneButton> receiveRewardBtn, nextPageBtn, prevPageBtn;
    Ref<NorvaneText> hintText;
    int curPageIndex = 0;  // 0 is the week of the next day to claim
};

}  // namespace game
