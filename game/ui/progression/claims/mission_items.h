// The row of a repeating mission, and a chest on the track that its points fill.
#pragma once
#include "game/ui/progression/claims/claim_utils.h"

namespace game {

class CycleMissionItem : public Component {
    COMPONENT(CycleMissionItem, Component)
    FIELDS(bgImageCtrl, barImageCtrl, missionContentText, progressText, rewardPointText, getRewardBtn, redirectBtn, completeImage,
           iconImage, grayMat, isWorldWarMode)

public:
    // A mission without a progress entry hides its row. diamondCb gets the amount and the button's world position.
    void Set(const CareerQuestData& questData, Action<> refreshCb, Action<int, Vector3> diamondCb);

private:
    void OnClickGetRewardPtBtn(NorvaneButton& source);
    void OnClickRedirectBtn(NorvaneButton& source);

    Ref<NorvaneMultiStateImage> bgImageCtrl, barImageCtrl;
    Ref<NorvaneText> missionContentText, progressText, rewardPointText;
    Ref<NorvaneButton> getRewardBtn, redirectBtn;
    Ref<Image> completeImage, iconImage;
    MaterialPtr grayMat;
    bool isWorldWarMode = false;
    Action<> refreshCbCache;
    Action<int, Vector3> diamondCbCache;
};

class CycleRewardStateItem : public Component {
    COMPONENT(CycleRewardStateItem, Component)
    FIELDS(bg, icon, clearMark, pointText, previewBtn, prizeBtn, effectAnchorTrans, psE80474, psE80471, reverseRatio)

public:
    // onClaimed runs after the chest has been claimed.
    void Set(ECareerQuestType type, PointRewardRow rewardTableData, Action<> onClaimed, bool worldWarMode);
    bool UpdateState(int point);  // returns whether the chest can be claimed
    void ShowRewardEffect(bool isShow);
    void PlayReceive();

private:
    void ShowIcon();
    void Preview() const;
    void SendGetRewardApi();

    Ref<NorvaneMultiStateImage> bg;
    Ref<Image> icon, clearMark;
    Ref<NorvaneText> pointText;
    Ref<NorvaneButton> previewBtn, prizeBtn;
    Ref<Object> effectAnchorTrans;
    Ref<Object> psE80474, psE80471;      // samples of the glow and the burst
    Vector3 reverseRatio{0.67f, 0.67f};  // the scale of a single item's icon
    ECareerQuestType questType{};
    PointRewardRow pointRewardData;
    std::vector<ItemCount> itemList, randomItemList;
    Ref<Object> psObj80474;  // the glow, created on first use
    Action<> callbackCache;
    int currentPoint = 0;
    bool isWorldWarMode = false;
};

}  // namespace game
