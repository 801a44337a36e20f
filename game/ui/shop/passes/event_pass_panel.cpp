#include "game/ui/shop/passes/event_pass_panel.h"

#include "game/shell/redirect_button.h"
#include "game/ui/common/popups/ui_item_check_box.h"
#include "game/ui/common/row_lists.h"
#include "game/ui/common/subscriptions.h"
#include "game/ui/progression/claims/claim_utils.h"
#include "game/ui/shop/mall/mart_buy_panel.h"

namespace game {

REGISTER(EventMissionItem)
REGISTER(EventPointRewardItem)
REGISTER(EventPassPanel)

namespace {

// In display order.
enum class EventMissionState { Ready, InProgress, Collected, Absent };

EventMissionState StateOf(const CareerQuestData& mission) {
    auto* record = EventPassRecord(mission.GroupId);
    auto* progress = record ? record->recordMap.Find(mission.Id) : nullptr;
    if (!progress) return EventMissionState::Absent;
    if (*progress < mission.TargetCount) return EventMissionState::InProgress;
    return ListsId(record->ptList, mission.Id) ? EventMissionState::Collected : EventMissionState::Ready;
}

Shared<PassInfoData> FindPassInfo(int groupId) {
    auto& passes = Game::ServerGeneralData()->eventPassInfoData;
    auto found = std::ranges::find_if(passes, [=](auto& pass) { return pass->groupId == groupId; });
    return found == passes.end() ? nullptr : *found;
}

float FractionOf(int part, int whole) { return whole > 0 ? float(part) / float(whole) : 0; }

}  // namespace

void EventMissionItem::Set(const CareerQuestData& questData, Action<> refreshCb) {
    using enum EventMissionState;
    refreshCbCache = std::move(refreshCb);
    auto state = StateOf(questData);
    GetObject().SetActive(state != Absent);
    if (state == Absent) return;
    if (!questData.Icon.empty()) mssionIcon->SetOverrideSprite(Game::GetGeneralIcon(questData.Icon));
    missionContentText->SetText(MessageOf(questData.ContentMsgId));
    rewardPointText->SetText(std::to_string(questData.RewardPoint));

    SetShown(redirectBtn, state == InProgress);
    redirectBtn->handlerId = questData.RedirectIndex;
    redirectBtn->SetInteractable(questData.RedirectIndex > 0);
    SetClickHandler(redirectBtn, {this, &EventMissionItem::OnClickRedirectBtn});
    SetShown(getRewardBtn, state == Ready);
    getRewardBtn->handlerId = questData.Id;
    SetClickHandler(getRewardBtn, {this, &EventMissionItem::OnClickGetRewardPtBtn});
    completeImage->SetActive(state == Collected);
    for (auto& image : {bgImageCtrl, barImageCtrl}) image->SetSpriteState(state == InProgress ? 0 : state == Ready ? 1 : 2);

    int progress = EventPassRecord(questData.GroupId)->recordMap.At(questData.Id);
    progressText->SetText(Format("{0}/{1}", progress, questData.TargetCount));
    barImageCtrl->baseImage->SetFillAmount(FractionOf(progress, questData.TargetCount));
}

void EventMissionItem::OnClickGetRewardPtBtn(NorvaneButton& source) {
    UReceivePt request;
    request.CareerId(source.handlerId);
    auto onResponse = [refresh = refreshCbCache](DReceivePt& response) {
        if (response.Succeeded()) {
            refresh();
            Game::EventManager().SendEvent(EUIEvent::UpdateNoviceQuestPrompt);
        }
        LogInfo(response.Succeeded() ? "OnClickGetRewardPtBtn SUCCESS" : "OnClickGetRewardPtBtn Fail");
    };
    ServerAPI::RequestReceivePt(request, {this, onResponse});
}

void EventMissionItem::OnClickRedirectBtn(NorvaneButton& source) { SetAsRedirectButton(source, refreshCbCache, 0); }

void EventPointRewardItem::Set(int group, Step pointRewardData, Step nextRewardData, Action<int, bool> refreshCb) {
    groupId = group;
    rewardDataCache = std::move(pointRewardData);
    nextRewardDataCache = std::move(nextRewardData);
    callbackCache = std::move(refreshCb);
    auto& step = *rewardDataCache;
    pointText->SetText(std::to_string(step.PointRequirement));
    GetObject().name = Format("pointReward_{0}", step.PointRequirement);
    basicItemReward->Set(step.BasicRewardType, step.BasicRewardId, step.BasicRewardCount);
    advanceItemReward_1->Set(step.PassRewardType_1, step.PassRewardId_1, step.PassRewardCount_1);
    advanceItemReward_2->Set(step.PassRewardType_2, step.PassRewardId_2, step.PassRewardCount_2);
    SetClickHandler(totalRewardBtn, {this, &EventPointRewardItem::GetPrizePreview});
    SetShown(baseSign, nextRewardDataCache != nullptr);
    SetShown(completeSign, nextRewardDataCache != nullptr);
}

bool EventPointRewardItem::Check(bool hasPass, int currentPoint, bool& itemCanGetReward) {
    using Glow = PassRewardSlot::Glow;
    auto& step = *rewardDataCache;
    auto& record = *EventPassRecord(groupId);
    bool isReached = currentPoint >= step.PointRequirement;

    bool hasBasic = step.BasicRewardId > 0 && (step.BasicRewardType == 0 || step.BasicRewardType == dropRewardType);
    canGetRewardBasic = isReached && hasBasic && !ListsId(record.rewardList, step.Id);
    basicItemReward->SetMarks(isReached, isReached && hasBasic && !canGetRewardBasic);
    basicItemReward->SetRewardEffect(canGetRewardBasic ? Glow::Claimable : Glow::None);

    // A waiting pass reward glows even without the pass.
    bool isPassWaiting = isReached && !ListsId(record.passList, step.Id);
    canGetRewardPass = isPassWaiting && hasPass;
    for (auto& slot : {advanceItemReward_1, advanceItemReward_2}) {
        slot->SetMarks(isReached && hasPass, isReached && hasPass && !isPassWaiting);
        slot->SetRewardEffect(isPassWaiting ? Glow::Claimable : Glow::None);
    }

    itemCanGetReward = canGetRewardBasic || canGetRewardPass;
    SetShown(totalRewardBtn, itemCanGetReward);
    completeObj->SetActive(isReached);
    if (nextRewardDataCache)
        completeSign->SetFillAmount(!isReached ? 0 : currentPoint < nextRewardDataCache->PointRequirement ? 0.5f : 1);
    return isReached;
}

void EventPointRewardItem::SetSpecialRewardEffect() {
    auto& record = *EventPassRecord(groupId);
    if (!ListsId(record.rewardList, rewardDataCache->Id)) basicItemReward->SetRewardEffect(PassRewardSlot::Glow::Special);
    if (ListsId(record.passList, rewardDataCache->Id)) return;
    for (auto& slot : {advanceItemReward_1, advanceItemReward_2}) slot->SetRewardEffect(PassRewardSlot::Glow::Special);
}

void EventPointRewardItem::GetPrizePreview() {
    Amounts items;
    bool hasPackage = false;
    auto add = [&](int type, int id, int count) {
        if (type == 0 && id > 0) items[id] += count;
        if (type != dropRewardType) return;
        hasPackage = true;
        for (auto& item : GameTable::DropData(id)->DropItemList) items[item.id] += item.count;
    };
    auto& step = *rewardDataCache;
    if (canGetRewardBasic) add(step.BasicRewardType, step.BasicRewardId, step.BasicRewardCount);
    if (canGetRewardPass) {
        add(step.PassRewardType_1, step.PassRewardId_1, step.PassRewardCount_1);
        add(step.PassRewardType_2, step.PassRewardId_2, step.PassRewardCount_2);
    }
    // The refresh hands this row out again for another step, so the icons fly first.
    auto onClaimed = [this](bool animates) {
        if (animates && canGetRewardBasic) basicItemReward->PlayClaim();
        if (animates && canGetRewardPass) {
            advanceItemReward_1->PlayClaim();
            advanceItemReward_2->PlayClaim();
        }
        callbackCache(groupId, false);
    };
    ClaimPassStep(step.Id, hasPackage ? &items : nullptr, {this, onClaimed});
}

void EventPassPanel::Init() {
    missionItemPool = {missionScroll->content->GetObject(), missionItemRef->GetObject()};
    rewardItemPool = {rewardScroll->content->GetObject(), rewardItemRef->GetObject()};
    buyPassBtn->OnClick += {this, &EventPassPanel::OnClickBuyPassBtn};
    buyPointBtn->OnClick += {this, &EventPassPanel::OnClickBuyPointBtn};
    getAllRewardBtn->OnClick += {this, &EventPassPanel::OnClickGetAllRewardBtn};
    FollowPlayerData(*this, {this, &EventPassPanel::Refresh});
}

void EventPassPanel::Set(int groupId, bool resetScrollPos) {
    if (!std::exchange(isInit, true)) Init();
    groupIdCache = groupId;
    resetScrollPosCache = resetScrollPos;
    auto info = FindPassInfo(groupId);
    auto* record = EventPassRecord(groupId);
    if (!info || !record) LogError(Format("event pass {0} has no {1}", groupId, record ? "server data" : "record"));
    if (!record) return;

    bool isForSale = info && FindMallProduct(info->mallId);
    pointObj->SetActive(info && !info->chargeId.empty());
    buyPassHintEffect->SetActive(isForSale && !record->buyPass);
    StartCountdown(*record);

    auto missions = GameTable::CareerQuest->Where(
        [=](auto& row) { return row.QuestType == ECareerQuestType::EventPass && row.GroupId == groupId; });
    if (missions.empty()) return;
    // Only some missions carry the event's name.
    auto named = std::ranges::find_if(missions, [](auto& mission) { return !mission->NameMsgId.empty(); });
    eventNameText->SetText(named == missions.end() ? "" : (*named)->NameMsg());
    std::ranges::stable_sort(missions, {}, [](auto& mission) { return std::pair(StateOf(*mission), mission->Id); });
    StartRoutine(this, "missions", IfRunning::Replace, StopWhen::Destroyed, LoadMissions(std::move(missions)));
    SetShown(buyPassBtn, isForSale);
    if (isForSale) buyPassBtn->handlerId = info->mallId;
    ShowSteps(*record);
}

void EventPassPanel::Refresh() {
    if (isInit) Set(groupIdCache, resetScrollPosCache);
}

// Rows beyond the first screenful are added only as the player nears the end of the list.
Routine EventPassPanel::LoadMissions(std::vector<Shared<const CareerQuestData>> missions) {
    missionItemPool.ReturnAll();
    ScrollToTop(*missionScroll);
    Action<> refresh(this, &EventPassPanel::Refresh);
    for (std::size_t i = 0; i < missions.size(); ++i) {
        co_await Until([&] { return i < 8 || missionScroll->NormalizedPosition(Axis::Vertical) < 0.2f; });
        auto& row = missionItemPool.Get();
        row.GetObject().SetAsLast();
        row.Set(*missions[i], refresh);
        if (i > 5) co_await NextFrame();
    }
}

void EventPassPanel::ShowSteps(const EventPassData& record) {
    auto steps = GameTable::PointReward->Where([this](auto& step) { return step.GroupId == groupIdCache; });
    SortBy(steps, &PointRewardData::PointRequirement);
    int points = record.GetTotalPoint(), top = steps.empty() ? 0 : steps.back()->PointRequirement;

    rewardItemPool.ReturnAll();
    std::optional<int> claimPosition;
    int takenPosition = 0;
    for (std::size_t i = 0; i < steps.size(); ++i) {
        auto& row = TakeRow(rewardItemPool);
        bool isTop = i + 1 == steps.size(), canGet = false;
        row.Set(groupIdCache, steps[i], isTop ? nullptr : steps[i + 1], {this, &EventPassPanel::Set});
        row.Check(record.buyPass, points, canGet);
        if (isTop) row.SetSpecialRewardEffect();
        if (canGet) claimPosition = int(i);
        else if (ListsId(record.rewardList, steps[i]->Id) || (record.buyPass && ListsId(record.passList, steps[i]->Id)))
            takenPosition = int(i);
    }
    getAllRewardBtn->SetInteractable(claimPosition.has_value());
    SetClaimableLoop(claimPosition.has_value());
    if (resetScrollPosCache && !steps.empty()) ScrollToStep(claimPosition.value_or(takenPosition));

    pointProgressBar->SetFillAmount(FractionOf(points, top));
    pointProgressText->SetText(Format("{0}/{1}", points, top));
    buyPointBtn->SetInteractable(points < top);
    buyPointBtn->handlerId = std::max(top - points, 0);
}

void EventPassPanel::ScrollToStep(int position) {
    ComponentExtension::ForceRebuildLayoutRecursively(RectTransform::Of(*this));
    float rowHeight = RectTransform::Of(*rewardItemRef).Size().y + rewardScroll->content->Get<VerticalLayoutGroup>()->Spacing();
    float view = rewardScroll->viewport->Size().y, hidden = rewardScroll->content->Size().y - view;
    float down = hidden > 0 ? ((float(position) + 0.5f) * rowHeight - view / 2) / hidden : 0;
    KillTweens(rewardScroll);
    TweenTo(
        rewardScroll.get(), [](ScrollView& list) { return list.NormalizedPosition(Axis::Vertical); },
        [](ScrollView& list, float to) { list.SetNormalizedPosition(Axis::Vertical, to); }, 1 - std::clamp(down, 0.f, 1.f), 0.5)
        .SetEase(Ease::OutQuint);
}

void EventPassPanel::StartCountdown(const EventPassData& record) {
    RemoveTimer();
    timer = MakeShared<RealTimer>(Format("EVENTPASS_TIMER_{0}", groupIdCache), EUpdateFrequency::PerSecond);
    timer->Run(record.startTime, record.endTime);
    auto onUpdate = [this](RealTimer& running) {
        auto left = std::max(running.RemainingTime(), TimeSpan());
        remainTimeText->SetText(
            Game::GetMessage("1907", left.DaysPart(), left.HoursPart(), left.MinutesPart(), left.SecondsPart()));
    };
    timer->AddUpdateEvent({this, onUpdate});
}

void EventPassPanel::RemoveTimer() {
    if (auto running = std::exchange(timer, nullptr)) running->Remove();
}

void EventPassPanel::RefreshAfterCommand() {
    Set(groupIdCache, true);
    Game::EventManager().SendEvent(EUIEvent::UpdateNoviceQuestPrompt);
}

void EventPassPanel::OnClickBuyPassBtn(NorvaneButton& source) {
    auto rewards = EventPassRewards(groupIdCache);
    Game::EventManager().SendEvent(EUIEvent::UpdateBuyPassInfo, source.handlerId, EventPassRecord(groupIdCache)->buyPass,
                                   rewards.all, rewards.current, groupIdCache);
}

void EventPassPanel::OnClickBuyPointBtn(NorvaneButton& source) {
    auto& charge = *GameTable::ChargeData(FindPassInfo(groupIdCache)->chargeId);
    // "Buy pass points", "Points"
    MartBuyPanel::Offer(Game::GetMessage("1920"), Game::GetMessage("1908"), charge.Type, charge.value, source.handlerId,
                        {this, &EventPassPanel::BuyPoints});
}

void EventPassPanel::BuyPoints(int count) {
    UBuyPt request;
    request.type(int(ECareerQuestType::EventPass));
    request.groupId(groupIdCache);
    request.amount(count);
    auto onResponse = [this](DBuyPt& response) {
        if (response.Succeeded()) RefreshAfterCommand();
        LogInfo(response.Succeeded() ? "RequestBuyPt SUCCESS" : "RequestBuyPt Fail");
    };
    ServerAPI::RequestBuyPt(request, {this, onResponse});
}

void EventPassPanel::OnClickGetAllRewardBtn() {
    UFastReceiveLordReward request;
    request.type(ECareerQuestType::EventPass);
    request.groupId(groupIdCache);
    auto onResponse = [this](DFastReceiveLordReward& response) {
        if (!response.Succeeded()) {
            LogInfo("RequestFastReceiveLordReward Fail");
            return;
        }
        response.FixedReward.Erase(Currency::Energy);
        response.BonusReward.Erase(Currency::Energy);
        if (response.Items.empty()) Game::ShowMessageBox("1836", {});  // "There was nothing to claim"
        else
            WithScreen<UIItemCheckBox>([fixed = response.FixedReward, bonus = response.BonusReward](UIItemCheckBox& popup) {
                popup.SetWithBonus(Game::GetMessage("1812"), fixed, bonus, {}, true);  // "Rewards received"
                popup.Open();
            });
        RefreshAfterCommand();
    };
    ServerAPI::RequestFastReceiveLordReward(request, {this, onResponse});
}

}  // namespace game
