// One of the four quest buttons of the selected station, and the window that lists a quest's chest drops.
#pragma once
#include "game/ui/common/forward.h"
#include "game/ui/screen.h"

namespace game {

class AreaQuestButton : public Component {
    COMPONENT(AreaQuestButton, Component)
    FIELDS(button, rewardTipButton, rewardIconImage, fristClearRewardTypeImage, focusImage, lockImage, bgImage, iconImage,
           countText, frameImage, lineImage, starImgs)

public:
    void SetData(Shared<const QuestData> quest);
    void SetImgs(const QuestData& quest);
    void SetRecord(bool unlocked, int stars, QuestQuota count);
    void SetRecord(int stars);
    void SetCount(QuestQuota count);
    void SetInteractive(bool on) { button->SetInteractable(on); }
    void SetLock(bool locked) { lockImage->GetObject().SetActive(locked); }
    void SetFocus(bool focus);

protected:
    void Awake() override;

private:
    void ShowRewardButton();
    void OpenFirstClearTip();
    void OpenDropTip();
    void OnUpdateDailyQuest();

    Ref<NorvaneButton> button, rewardTipButton;
    Ref<Image> rewardIconImage, focusImage, lockImage, bgImage, iconImage;
    Ref<NorvaneMultiStateImage> fristClearRewardTypeImage, frameImage;  // i.e. first
    Ref<NorvaneMultiStateImage> lineImage;                              // optional
    Ref<NorvaneText> countText;
    std::vector<Ref<Image>> starImgs;
    Shared<const QuestData> questData;
};

class UIAreaDropTip : public UICanvasBase {
    COMPONENT(UIAreaDropTip, UICanvasBase)
    FIELDS(closeBtn, rewardSample, rewardScroll)

public:
    static constexpr const char* AssetName = "ui_area_drop_tip";

    void Set(const QuestData& quest);
    void Open(Action<> closed = {}) override;  // the map keeps rendering behind it

protected:
    void Awake() override;

private:
    Ref<NorvaneButton> closeBtn;
    Ref<ItemReward> rewardSample;
    Ref<ScrollView> rewardScroll;
};

}  // namespace game
