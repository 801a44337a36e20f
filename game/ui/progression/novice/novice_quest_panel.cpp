#include "game/ui/progression/novice/novice_quest_panel.h"

#include "game/shell/ui_root.h"
#include "game/ui/common/popups/ui_item_check_box.h"
#include "game/ui/common/widgets.h"
#include "runtime/motion/particles.h"

namespace game {

REGISTER(NoviceQuestItem)
REGISTER(NovicePageItem)
REGISTER(NovicePageScroll)
REGISTER(NoviceQuestPanel)

namespace {

constexpr int longStep = 5;

NoviceQuestData& NoviceRecord(ECareerQuestType type) { return Game::PlayerData()->records->GetNoviceQuest(type); }

std::vector<ItemCount> ChestContents(const PointRewardData& chest) {
    if (chest.BasicRewardType != dropRewardType) return {{chest.BasicRewardId, chest.BasicRewardCount}};
    return GameTable::DropData(chest.BasicRewardId)->DropItemList;
}

}  // namespace

void NoviceQuestItem::Set(const CareerQuestData& questData) {
    titleText->SetText(questData.NameMsg());
    contentText->SetText(MessageOf(questData.ContentMsgId));
    if (questData.IconType == 1) iconImage->SetSprite(Game::GetStationIcon(questData.Icon));
    if (questData.IconType == 2) iconImage->SetSprite(Game::GetQuestIcon(questData.Icon));
    int count = ProgressOf(NoviceRecord(questData.QuestType), questData);
    bool isComplete = count >= questData.TargetCount;
    iconObj->SetActive(!isComplete);
    SetShown(contentText, !isComplete);
    SetShown(completeImage, isComplete);
    if (originalBarWidth < 0) originalBarWidth = progressBarRect->Size().x;
    float fraction = isComplete ? 1 : float(count) / float(questData.TargetCount);
    progressBarRect->SetSize(Axis::Horizontal, fraction * originalBarWidth);
    progressText->SetText(Format("{0}/{1}", count, questData.TargetCount));
    frameImageCtrl->SetSpriteState(isComplete ? 2 : 0);
}

void NovicePageItem::Set(const NoviceGroup& group) {
    ClearEntries(*questLayout);
    for (auto& slot : group.slots) AddEntry(questItemRef, *questLayout).Set(*slot.quest);
}

void NovicePageScroll::SetCallback(Action<> backCb, Action<> nextCb) {
    backCbFunc = std::move(backCb);
    nextCbFunc = std::move(nextCb);
}

void NovicePageScroll::OnBeginDrag(const PointerEvent& e) {
    dragItemBeginPosition = content->LocalPosition().x;
    ScrollView::OnBeginDrag(e);
}

void NovicePageScroll::OnEndDrag(const PointerEvent& e) {
    ScrollView::OnEndDrag(e);
    float moved = content->LocalPosition().x - dragItemBeginPosition;
    if (moved > 0) backCbFunc();
    if (moved < 0) nextCbFunc();
}

void NoviceQuestPanel::Awake() {
    for (auto& [button, pages] : {std::pair(nextOneBtn, 1), {prevOneBtn, -1}, {nextFiveBtn, longStep}, {prevFiveBtn, -longStep}})
        button->OnClick += {this, [this, pages] { Step(pages); }};
    auto drag = [this](int pages) {
        return Action<>(this, [=, this] {
            Game::PlayOneShotSFX("sou_004");
            Step(pages);
        });
    };
    pageScroll->SetCallback(drag(-1), drag(1));
}

void NoviceQuestPanel::Set(Action<int> setBannerCb) {
    if (setBannerCb) setBannerCbCache = std::move(setBannerCb);
    questType = NoviceGroup::CurrentType();
    noviceDic = NoviceGroup::AllOf(questType);
    auto unfinished = std::ranges::find_if(noviceDic, [&](auto& group) { return !group.IsFinished(NoviceRecord(questType)); });
    curIndex = progressIndex = int(unfinished - noviceDic.begin());
    OnPageSwitch(std::min(progressIndex, int(noviceDic.size()) - 1), unfinished == noviceDic.end());
}

void NoviceQuestPanel::Step(int pages) {
    if (noviceDic.empty()) return;
    curIndex = std::clamp(curIndex + pages, 0, int(noviceDic.size()) - 1);
    OnPageSwitch(curIndex, false);
}

void NoviceQuestPanel::OnPageSwitch(int pageIndex, bool isAllQuestComplete) {
    int count = int(noviceDic.size());
    titleText->SetText(Game::GetMessage("1902", pageIndex + 1));  // "Stage {0}"
    pageHintText->SetText(Format("{0} / {1}", pageIndex + 1, count));
    allCompleteHintObj->SetActive(isAllQuestComplete);
    lockStateAreaObj->SetActive(!isAllQuestComplete);
    pageDragItem->SetRaycastTarget(!isAllQuestComplete);
    SetShown(pageItemRef, !isAllQuestComplete);
    SetShown(nextFiveBtn, curIndex + longStep < count);
    SetShown(prevFiveBtn, curIndex >= longStep);
    if (isAllQuestComplete) {
        SetClaimableLoop(false);
        return;
    }
    auto& group = noviceDic.at(std::size_t(pageIndex));
    UpdateLockState(group);
    pageItemRef->Set(group);
    setBannerCbCache(group.id);
}

void NoviceQuestPanel::UpdateLockState(const NoviceGroup& group) {
    int reached = group.ReachedCount(NoviceRecord(questType));
    effectLogList.clear();
    for (std::size_t i = 0; i < frameToggle.size(); ++i) {
        bool isReached = int(i) < reached;
        if (i < lineToggle.size()) {
            SetShown(lineToggle[i], i + 1 < group.slots.size());
            lineToggle[i]->SetSpriteState(isReached);
        }
        SetShown(frameToggle[i], i < group.slots.size());
        auto chest = i < group.slots.size() ? group.slots[i].chest : nullptr;
        SetShown(prizeBtn.at(i), bool(chest));
        SetShown(stateToggle.at(i), !chest && i < group.slots.size());
        stateToggle[i]->SetSpriteState(isReached);
        frameToggle[i]->SetSpriteState(0);
        frameToggle[i]->GetTransform().SetLocalScale({1, 1, 1});
        if (chest) ShowChest(i, chest, isReached);
    }
    ActiveEffect(showsEffects);
    SetClaimableLoop(!effectLogList.empty());
}

void NoviceQuestPanel::ShowChest(std::size_t slot, const PointRewardRow& chest, bool isReached) {
    auto& button = prizeBtn[slot];
    bool isDrop = chest->BasicRewardType == dropRewardType;
    if (isDrop || ItemReward::IsKnown(chest->BasicRewardId))
        button->TargetImage().SetSprite(
            Game::GetWeaponIcon(isDrop ? "ic_item_20" : GameTable::ItemData(chest->BasicRewardId)->Icon));
    button->handlerId = chest->Id;
    if (isReached && ListsId(NoviceRecord(questType).rewardList, chest->Id)) {
        frameToggle[slot]->SetSpriteState(1);
        button->Freeze();
        return;
    }
    frameToggle[slot]->GetTransform().SetLocalScale({1.5f, 1.5f, 1});
    button->Resume();
    if (isReached) effectLogList.insert(slot);
    auto onClicked = [=, this] {
        if (isReached) Collect(slot, chest);
        // "Chest contents", "You may receive:"
        else PreviewRewards("1913", "1914", ChestContents(*chest));
    };
    SetClickHandler(button, {this, onClicked});
}

void NoviceQuestPanel::ActiveEffect(bool isActive) {
    showsEffects = isActive;
    for (std::size_t i = 0; i < rewardEffect.size(); ++i) rewardEffect[i]->SetActive(isActive && effectLogList.contains(i));
}

void NoviceQuestPanel::Collect(std::size_t slot, const PointRewardRow& chest) {
    if (chest->BasicRewardType != dropRewardType) {
        SendGetRewardApi(*chest, {this, [=, this] { PlayCollectEffect(slot); }});
        return;
    }
    Amounts items;
    for (auto [id, count] : ChestContents(*chest)) items[id] = count;
    WithScreen<UIItemCheckBox>([=, claim = Action<>(this, [=, this] { SendGetRewardApi(*chest, {}); })](UIItemCheckBox& popup) {
        popup.Set(Game::GetMessage("1915"), items, claim, true);  // "Rewards received"
        popup.Open();
    });
}

void NoviceQuestPanel::SendGetRewardApi(const PointRewardData& chest, Action<> onSuccess) {
    auto onClaimed = [=, this] {
        Game::AddOrUpdateNoviceQuestNode(questType, 0);
        Game::EventManager().SendEvent(EUIEvent::UpdateNoviceQuestPrompt);
        if (!GetObject().IsActive()) return;
        Set();
        onSuccess();
    };
    ClaimPointReward(chest.Id, {this, onClaimed});
}

void NoviceQuestPanel::PlayCollectEffect(std::size_t slot) {
    Vector3 from = prizeBtn[slot]->GetTransform().Position();
    psE81081->GetTransform().SetPosition(from);
    PlayBurst(psE81081);
    Game::PlayOneShotSFX(claimSound);
    for (int i = 0; i < 5; ++i) {
        auto& copy = AddEntry(prizeBtn[slot]->targetImage, UIRoot::Instance()->RewardGoalAnchor());
        copy.GetObject().name = Format("flyCard_{0}", i);
        copy.SetMaterial(nullptr);
        copy.GetTransform().SetPosition(from);
        UIUtils::PlayRewardFlyTween(copy.GetObject(), i);
    }
}

}  // namespace game
