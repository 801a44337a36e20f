#include "game/ui/progression/claims/mission_items.h"

#include "game/shell/redirect_button.h"
#include "game/ui/common/popups/ui_item_check_box.h"
#include "game/ui/common/popups/ui_material_list.h"
#include "game/ui/common/widgets.h"
#include "runtime/motion/particles.h"

namespace game {

REGISTER(CycleMissionItem)
REGISTER(CycleRewardStateItem)

namespace {

void AnnounceClaim(bool isWorldWarMode) {
    Game::EventManager().SendEvent(EUIEvent::UpdateCycleRewardPrompt);
    if (isWorldWarMode) Game::EventManager().SendEvent(EUIEvent::UpdateWorldWarCycleRewardPrompt);
}

}  // namespace

void CycleMissionItem::Set(const CareerQuestData& questData, Action<> refreshCb, Action<int, Vector3> diamondCb) {
    refreshCbCache = std::move(refreshCb);
    diamondCbCache = std::move(diamondCb);
    missionContentText->SetText(MessageOf(questData.ContentMsgId));
    rewardPointText->SetText(Format("x{0}", questData.RewardPoint));
    auto* record = Game::GetMission(questData.QuestType);
    bool isOffered = record && record->recordMap.Contains(questData.Id);
    GetObject().SetActive(isOffered);
    if (!isOffered) return;

    enum { InProgress, Done, Collected };
    int state = !IsComplete(*record, questData) ? InProgress : ListsId(record->ptList, questData.Id) ? Collected : Done;
    SetShown(redirectBtn, state == InProgress);
    redirectBtn->handlerId = questData.RedirectIndex;
    redirectBtn->SetInteractable(questData.RedirectIndex > 0);
    SetClickHandler(redirectBtn, {this, &CycleMissionItem::OnClickRedirectBtn});
    SetShown(getRewardBtn, state == Done);
    getRewardBtn->handlerId = questData.Id;
    SetClickHandler(getRewardBtn, {this, &CycleMissionItem::OnClickGetRewardPtBtn});
    SetShown(completeImage, state == Collected);
    bgImageCtrl->SetSpriteState(state);
    barImageCtrl->SetSpriteState(state);
    iconImage->SetMaterial(state == Collected ? grayMat : nullptr);

    int progress = ProgressOf(*record, questData);
    progressText->SetText(Format("{0}/{1}", progress, questData.TargetCount));
    barImageCtrl->baseImage->SetFillAmount(state == InProgress ? float(progress) / float(questData.TargetCount) : 1);
}

void CycleMissionItem::OnClickGetRewardPtBtn(NorvaneButton& source) {
    UReceivePt request;
    request.CareerId(source.handlerId);
    // The row may be gone by then: refreshing the list destroys it.
    auto onResponse = [refresh = refreshCbCache, fly = diamondCbCache, isWar = isWorldWarMode,
                       from = source.GetTransform().Position()](DReceivePt& response) {
        LogInfo(response.Succeeded() ? "OnClickGetRewardPtBtn SUCCESS" : "OnClickGetRewardPtBtn Fail");
        if (!response.Succeeded()) return;
        refresh();
        if (auto* diamonds = response.diffItems.Find(Currency::FreeDiamond)) fly(*diamonds, from);
        AnnounceClaim(isWar);
    };
    ServerAPI::RequestReceivePt(request, {Game::UIManager().AsEntity(), onResponse});
}

void CycleMissionItem::OnClickRedirectBtn(NorvaneButton& source) { SetAsRedirectButton(source, refreshCbCache, 0); }

void CycleRewardStateItem::Set(ECareerQuestType type, PointRewardRow rewardTableData, Action<> onClaimed, bool worldWarMode) {
    questType = type;
    pointRewardData = std::move(rewardTableData);
    callbackCache = std::move(onClaimed);
    isWorldWarMode = worldWarMode;
    pointText->SetText(ToText(pointRewardData->PointRequirement));
    SetClickHandler(previewBtn, {this, &CycleRewardStateItem::Preview});
    SetClickHandler(prizeBtn, {this, &CycleRewardStateItem::SendGetRewardApi});
    auto& reward = *pointRewardData;
    itemList = RewardContents(reward.BasicRewardType, reward.BasicRewardId, reward.BasicRewardCount);
    randomItemList = RewardContents(reward.RandomRewardType, reward.RandomRewardId, reward.RandomRewardCount);
    if (reward.BasicRewardId > 0) ShowIcon();
}

void CycleRewardStateItem::ShowIcon() {
    auto& reward = *pointRewardData;
    if (reward.BasicRewardType == dropRewardType) {
        int look = reward.BasicRewardIconType;
        icon->SetSprite(Game::GetWeaponIcon(look < 1 ? "ic_item_20" : Format("ic_item_2{0}", look + 5)));
        icon->GetTransform().SetLocalScale(Vector3(1, 1, 1) * (look == 3 ? 1.3f : 1));
    } else if (ItemReward::IsKnown(reward.BasicRewardId)) {
        icon->SetSprite(Game::GetWeaponIcon(GameTable::ItemData(reward.BasicRewardId)->Icon));
        icon->GetTransform().SetLocalScale(reverseRatio);
    }
}

bool CycleRewardStateItem::UpdateState(int point) {
    if (!pointRewardData) {
        LogError("順序不對，先執行Set");  // call Set first
        return false;
    }
    currentPoint = point;
    auto* record = Game::GetMission(questType);
    bool isClaimed = record && ListsId(record->rewardList, pointRewardData->Id);
    bool isReached = point >= pointRewardData->PointRequirement;
    bg->SetSpriteState(isReached);
    SetShown(icon, !isClaimed);
    SetShown(clearMark, isClaimed);
    SetShown(previewBtn, !isReached);
    SetShown(prizeBtn, isReached && !isClaimed);
    ShowRewardEffect(isReached && !isClaimed);
    return isReached && !isClaimed;
}

void CycleRewardStateItem::ShowRewardEffect(bool isShow) {
    if (isShow && !psObj80474) psObj80474 = &SpawnEffect(*psE80474, *effectAnchorTrans);
    if (psObj80474) psObj80474->SetActive(isShow);
}

void CycleRewardStateItem::Preview() const {
    if (randomItemList.empty()) {
        PreviewRewards("1913", "1898", itemList);  // "Chest contents", "You will receive:"
        return;
    }
    WithScreen<UIMaterialList>([fixed = itemList, random = randomItemList](UIMaterialList& list) {
        // "Chest contents", "You will receive:", "You may receive:"
        list.Set(Game::GetMessage("1913"), Game::GetMessage("1898"), Game::GetMessage("1914"), WithItemRows(fixed),
                 WithItemRows(random));
        list.Open();
    });
}

void CycleRewardStateItem::SendGetRewardApi() {
    auto onReceived = [this](DReceiveLordReward& response) {
        UpdateState(currentPoint);
        PlayReceive();
        callbackCache();
        AnnounceClaim(isWorldWarMode);
        WithScreen<UIItemCheckBox>([fixed = response.FixedReward, bonus = response.BonusReward](UIItemCheckBox& popup) {
            popup.SetWithBonus(Game::GetMessage("1915"), fixed, bonus, {}, true);  // "Rewards received"
            popup.Open();
        });
    };
    ClaimPointReward(pointRewardData->Id, {this, onReceived});
}

void CycleRewardStateItem::PlayReceive() {
    ShowRewardEffect(false);
    if (psObj80474) DestroyEffectLater(*psObj80474);
    auto burst = [this] { DestroyEffectLater(SpawnEffect(*psE80471, *effectAnchorTrans)); };
    StampMark(clearMark, 6, Ease::OutQuad).OnComplete({this, burst});
}

}  // namespace game
