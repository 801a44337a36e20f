// The login calendar: one week of daily rewards per page, and the button that claims today's.
#pragma once
#include "game/ui/progression/claims/claim_utils.h"

namespace game {

class HeroCg;

class LoginRewardItem : public Component {
    COMPONENT(LoginRewardItem, Component)
    FIELDS(centerBg, itemIcon, itemClassImage, itemButton, amountText, hintImage, psE80151, psE80154, psE84904)

public:
    void Set(const DailyRewardData& rewardData, bool hasReceiveReward);
    void ShowRewardEffect(bool isShow);
    void SetRewardedState(Action<> onTweenEndCallback);

private:
    Routine PlayReceived(Action<> onEnd);

    Ref<NorvaneMultiStateImage> centerBg;
    Ref<Image> itemIcon, itemClassImage, hintImage;
    Ref<NorvaneButton> itemButton;
    Ref<NorvaneText> amountText;
    Ref<ParticleSystem> psE80151;    // the burst
    Ref<Object> psE80154, psE84904;  // the glow of the claimable day, and of a special one
};

class LoginRewardPanel : public Component {
    COMPONENT(LoginRewardPanel, Component)
    FIELDS(bannerImage, dayImage, rewardImage, heroCg, loginRewardItemArr, dayText, receiveRewardBtn, nextPageBtn, prevPageBtn,
           hintText)

public:
    static bool CanClaim();
    void Set();
    void OnPageSwitch(bool canReceiveReward, int pageIndex);

private:
    void TurnPage(int by);
    void ShowPictures(const std::vector<Shared<const DailyRewardData>>& days);
    void OnClickReceiveRewardBtn();
    void OnClaimed(DGetDailyReward& response);
    void ShowReceived(bool hasItems, const Amounts& rewards);
    UICanvasBase& BaseCanvas() const { return *GetObject().GetInParents<UICanvasBase>(); }

    Ref<Image> bannerImage, dayImage, rewardImage;
    Ref<HeroCg> heroCg;
    std::vector<Ref<LoginRewardItem>> loginRewardItemArr;
    std::vector<Ref<NorvaneText>> dayText;
    Ref<NorvaneButton> receiveRewardBtn, nextPageBtn, prevPageBtn;
    Ref<NorvaneText> hintText;
    int curPageIndex = 0;  // 0 is the week of the next day to claim
};

}  // namespace game
